// Writes the Android and iOS projects of a customer build, and the two files by which its link domain
// vouches for them.
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';

import { prepareBuild } from '../prepareBuild.mjs';
import { root, run, temporaryFolder } from '../processes.mjs';
import { makeAdaptiveIcon, makeNotificationIcon } from './icons.mjs';

const readJson = (file) => JSON.parse(readFileSync(file, 'utf8'));
const linkPaths = readJson(new URL('linkPaths.json', import.meta.url));

async function addIcons(build) {
  const wanted = [
    ['adaptiveIcon.png', 'icon.png', makeAdaptiveIcon],
    ['notificationIcon.png', 'splash.png', makeNotificationIcon],
  ];
  for (const [name, source, make] of wanted) {
    const target = path.join(build, 'native', name);
    if (!existsSync(target)) await make(path.join(build, 'images', source), target);
  }
}

/** The analytics service hands out a file for each system, made for one app. */
function checkServiceFiles(build, { unusedPackages }, { bundleId }) {
  if (unusedPackages.includes('@react-native-firebase/app')) return;
  for (const name of ['google-services.json', 'GoogleService-Info.plist']) {
    const file = path.join(build, 'native', name);
    if (!existsSync(file))
      throw new Error(`ANALYTICS=1 needs the service's file ${name} in the customer's folder.`);
    if (!readFileSync(file, 'utf8').includes(bundleId))
      throw new Error(`${name} was made for another app than ${bundleId}.`);
  }
}

const appleFile = (teamID, bundleId) => ({
  applinks: {
    details: [
      {
        appIDs: [`${teamID}.${bundleId}`],
        // Without a query they are the customer's own pages.
        components: linkPaths.map((place) => ({ '/': place, '?': '?*' })),
      },
    ],
  },
});

const androidFile = (signingFingerprint, bundleId) => [
  {
    relation: ['delegate_permission/common.handle_all_urls'],
    target: {
      namespace: 'android_app',
      package_name: bundleId,
      sha256_cert_fingerprints: [signingFingerprint],
    },
  },
];

/** A link service serves them itself. */
function writeDomainFiles(folder, native, { bundleId, branchDefaultShortUrlDomain: domain }) {
  rmSync(folder, { recursive: true, force: true });
  if (!domain || native.branchKey) return '';
  const files = [
    ['apple-app-site-association', 'teamID', appleFile],
    ['assetlinks.json', 'signingFingerprint', androidFile],
  ];
  mkdirSync(folder, { recursive: true });
  const notes = files.map(([name, setting, make]) => {
    if (!native[setting]) return `Without "properties.app.${setting}" there is no ${name}.`;
    writeFileSync(path.join(folder, name), JSON.stringify(make(native[setting], bundleId)));
    return `https://${domain}/.well-known/${name} must be ${path.join(folder, name)}`;
  });
  return ['Links open the app only when their domain vouches for it:', ...notes].join('\n  ');
}

/** Answers what is left to do. `folder` and what goes to prepareBuild are for tests. */
export async function writeProjects({ folder = root, quiet = false, ...options } = {}) {
  const { properties } = await prepareBuild({ ...options, outFolder: folder, release: true });
  const build = path.join(folder, '.build');
  const native = readJson(path.join(build, 'native.json'));
  checkServiceFiles(build, native, properties.app);
  await addIcons(build);
  const { code, output } = await run('expo', ['prebuild', '--no-install', '--clean'], {
    cwd: folder,
    quiet,
    // It leaves its template behind.
    env: { CI: '1', TMPDIR: temporaryFolder('projects') },
  });
  if (code) throw new Error(`The projects could not be written.\n${output}`);
  return writeDomainFiles(path.join(folder, 'dist', 'well-known'), native, properties.app);
}
