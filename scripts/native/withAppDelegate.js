const fs = require('fs');
const { IOSConfig, withDangerousMod } = require('@expo/config-plugins');
const { replaceOnce } = require('./replaceOnce');

const NEXT = '    let delegate = ReactNativeDelegate()\n';

/** Adds Swift code to the first that the iOS app does. */
exports.withAtStart = (config, code) =>
  withDangerousMod(config, [
    'ios',
    (mod) => {
      const file = IOSConfig.Paths.getAppDelegateFilePath(mod.modRequest.projectRoot);
      fs.writeFileSync(file, replaceOnce(fs.readFileSync(file, 'utf8'), NEXT, code + NEXT));
      return mod;
    },
  ]);
