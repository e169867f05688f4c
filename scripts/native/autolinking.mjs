import { run } from '../processes.mjs';

/** Which packages have native code, as a phone project asks when it is built. */
export async function autolinking(folder, command, platform, excluded) {
  const exclude = excluded.flatMap((name) => ['--exclude', name]);
  const options = ['--platform', platform, '--json', ...exclude];
  const { code, output } = await run('expo-modules-autolinking', [command, ...options], {
    cwd: folder,
    quiet: true,
  });
  if (code) throw new Error(output);
  return JSON.parse(output);
}
