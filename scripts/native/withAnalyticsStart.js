// The service's own plugin doesn't find its place in today's template.
const fs = require('fs');
const { IOSConfig, withDangerousMod } = require('@expo/config-plugins');
const { replaceOnce } = require('./replaceOnce');

const NEXT = '    let delegate = ReactNativeDelegate()\n';

module.exports = (config) =>
  withDangerousMod(config, [
    'ios',
    (mod) => {
      const file = IOSConfig.Paths.getAppDelegateFilePath(mod.modRequest.projectRoot);
      const code = fs.readFileSync(file, 'utf8');
      fs.writeFileSync(file, replaceOnce(code, NEXT, `    FirebaseApp.configure()\n${NEXT}`));
      return mod;
    },
  ]);
