// Puts the event that a single-event build brings along into the phones' apps.
const fs = require('fs');
const path = require('path');
const { withDangerousMod, withXcodeProject } = require('@expo/config-plugins');

const FOLDER = 'custom';
const sourceIn = (root) => path.join(root, '.build/public', FOLDER);

function copyFolder(root, target) {
  const source = sourceIn(root);
  // What is there goes first, whether or not there is a source. Otherwise a build without initial
  // data would keep the event of an earlier one.
  fs.rmSync(target, { recursive: true, force: true });
  if (fs.existsSync(source)) fs.cpSync(source, target, { recursive: true });
}

const withAndroidAssets = (config) =>
  withDangerousMod(config, [
    'android',
    (mod) => {
      const { projectRoot, platformProjectRoot } = mod.modRequest;
      copyFolder(projectRoot, path.join(platformProjectRoot, 'app/src/main/assets', FOLDER));
      return mod;
    },
  ]);

/** The folder goes into the bundle as a whole, under its own name. */
const withIosResources = (config) =>
  withXcodeProject(config, (mod) => {
    const { projectRoot, platformProjectRoot, projectName } = mod.modRequest;
    // The project must not refer to a folder that was never made, so nothing is added when the
    // build brings none.
    if (!fs.existsSync(sourceIn(projectRoot))) return mod;
    const inProject = path.join(projectName, FOLDER);
    copyFolder(projectRoot, path.join(platformProjectRoot, inProject));
    const project = mod.modResults;
    const group = project.findPBXGroupKey({ name: projectName });
    // The project may already list the folder from an earlier run; a second entry would put it
    // into the bundle twice.
    if (!project.hasFile(inProject))
      project.addResourceFile(inProject, { lastKnownFileType: 'folder' }, group);
    return mod;
  });

module.exports = (config) => withIosResources(withAndroidAssets(config));
