const { writeFileSync } = require('fs');
const path = require('path');
const { packageOf } = require('./packageOf');

/** Writes down of which packages there is code in a bundle. */
module.exports = (config, file) => {
  const packages = new Set();
  config.serializer.processModuleFilter = (module) => {
    // The bundler makes some modules of its own, which lie nowhere.
    if (path.isAbsolute(module.path))
      packages.add(packageOf(path.relative(config.projectRoot, module.path)));
    return true;
  };
  process.on('exit', () => writeFileSync(file, JSON.stringify([...packages].filter(Boolean))));
};
