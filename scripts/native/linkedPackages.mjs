// Which packages with native code a phone project links, and what these ask for.
import { existsSync, globSync, readFileSync, realpathSync } from 'node:fs';
import path from 'node:path';

import { autolinking } from './autolinking.mjs';

/** The names that the project's own file leaves out. */
function excludedIn(folder, platform) {
  const file = platform === 'ios' ? 'ios/Podfile' : 'android/settings.gradle';
  const list = /exclude\s*[:=]\s*\[(.*?)\]/.exec(readFileSync(path.join(folder, file), 'utf8'));
  return list ? [...list[1].matchAll(/'(.+?)'/g)].map(([, name]) => name) : [];
}

const POD_ASKED = /\.dependency\(?\s*['"]([^'"/]+)/g;
const PROJECT_ASKED =
  /^\s*['"]?(?:api|implementation|compileOnly)['"]?[\s(]+project\(['"]:@?([^'"]+)/gm;

/** Pods that packages here bring along; others come from the registry of pods. */
function podsHere(folder) {
  const cwd = realpathSync(path.join(folder, 'node_modules'));
  const files = globSync('{*,@*/*}/{,ios/}*.podspec', { cwd });
  const others = files.filter((file) => !file.startsWith('react-native/'));
  return others.map((file) => path.basename(file, '.podspec'));
}

/** By the name that others ask for, the file that says what each linked package asks for. */
const readers = {
  async ios(folder, excluded) {
    const { modules } = await autolinking(folder, 'resolve', 'ios', excluded);
    const { dependencies } = await autolinking(folder, 'react-native-config', 'ios', []);
    const own = modules.flatMap(({ pods }) =>
      pods.map(({ podName, podspecDir }) => path.join(podspecDir, `${podName}.podspec`)),
    );
    const others = Object.values(dependencies).map(({ platforms }) => platforms.ios.podspecPath);
    return new Map([...own, ...others].map((file) => [path.basename(file, '.podspec'), file]));
  },
  async android(folder, excluded) {
    const { modules } = await autolinking(folder, 'resolve', 'android', excluded);
    const { dependencies } = await autolinking(folder, 'react-native-config', 'android', []);
    const own = modules.flatMap(({ projects }) => projects.map((p) => [p.name, p.sourceDir]));
    const others = Object.values(dependencies).map(({ name, platforms }) => [
      name.replace(/^@/, '').replace('/', '_'),
      platforms.android.sourceDir,
    ]);
    const fileIn = (place) => {
      const files = ['build.gradle', 'build.gradle.kts'].map((name) => path.join(place, name));
      return files.find(existsSync);
    };
    return new Map([...own, ...others].map(([name, place]) => [name, fileIn(place)]));
  },
};

/** The names of the linked packages, and what they ask for in vain: "asker: asked". */
export async function readLinkedPackages(folder, platform) {
  const linked = await readers[platform](folder, excludedIn(folder, platform));
  const isIos = platform === 'ios';
  const here = isIos ? podsHere(folder) : undefined;
  const missing = [...linked].flatMap(([asker, file]) =>
    [...readFileSync(file, 'utf8').matchAll(isIos ? POD_ASKED : PROJECT_ASKED)]
      .map(([, asked]) => asked)
      .filter((asked) => !linked.has(asked) && (!here || here.includes(asked)))
      .map((asked) => `${asker}: ${asked}`),
  );
  return { linked: [...linked.keys()], missing };
}
