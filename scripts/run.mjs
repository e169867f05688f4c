// The other npm commands: lint, bundle, native, bench, gallery.
import { installBrowser, installPackages } from './install.mjs';
import { lintCommands } from './lint.mjs';
import { answers, freePort, run, start } from './processes.mjs';

async function lint() {
  // The first three words are node, this script and the command's name: `lint --fix src` leaves
  // "src", which is refused.
  const [other] = process.argv.slice(3).filter((option) => option !== '--fix');
  if (other) throw new Error(`npm run lint knows only the option --fix, not ${other}.`);
  let failed = 0;
  // A failing command does not end the loop, so one run shows the complaints of them all.
  for (const [command, ...args] of lintCommands({ fix: process.argv.includes('--fix') }))
    if ((await run(command, args)).code) failed = 1;
  return failed;
}

const commands = {
  lint,
  bundle: async () => {
    // Imported only here, since a static import would load before installPackages() has run.
    const { bundleAll } = await import('./bundle.mjs');
    await bundleAll();
    return 0;
  },
  native: async () => {
    const { writeProjects } = await import('./native/writeProjects.mjs');
    const left = await writeProjects();
    if (left) console.log(left);
    return 0;
  },
  bench: async () => {
    const env = { BROWSER_PATH: await installBrowser() };
    return (await run('node', ['bench/run.ts', ...process.argv.slice(3)], { env })).code;
  },
  gallery: async () => {
    const { environmentOf, prepareBuild } = await import('./prepareBuild.mjs');
    const port = await freePort(Number(process.env.PORT ?? 3100));
    // The port in the name keeps galleries that run side by side out of each other's folder.
    const folder = `.build/gallery-${port}`;
    await prepareBuild({ folder });
    const env = { ...environmentOf(folder), GALLERY: '1', CI: '' };
    start('expo', ['start', '--port', String(port)], { env });
    await answers(`http://localhost:${port}/`);
    console.log(`Open http://localhost:${port}`);
    // Never settles: otherwise process.exit() below would run, and its exit handler in
    // processes.mjs would stop Expo.
    return new Promise(() => undefined);
  },
};

try {
  await installPackages();
  process.exit(await commands[process.argv[2]]());
} catch (error) {
  console.error(error.message);
  process.exit(1);
}
