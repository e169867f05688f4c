// The other npm commands: lint, bundle, native, bench, gallery.
import { installBrowser, installPackages } from './install.mjs';
import { lintCommands } from './lint.mjs';
import { answers, freePort, run, start } from './processes.mjs';

async function inOrder(commands) {
  let failed = 0;
  for (const [command, ...args] of commands) failed ||= (await run(command, args)).code;
  return failed;
}

const commands = {
  lint: () => inOrder(lintCommands),
  bundle: async () => {
    const { bundleAll } = await import('./bundle.mjs');
    await bundleAll();
    return 0;
  },
  native: async () => {
    const { writeProjects } = await import('./native/writeProjects.mjs');
    console.log(await writeProjects());
    return 0;
  },
  bench: async () => {
    const env = { BROWSER_PATH: await installBrowser() };
    return (await run('node', ['bench/run.ts', ...process.argv.slice(3)], { env })).code;
  },
  gallery: async () => {
    const { prepareBuild } = await import('./prepareBuild.mjs');
    await prepareBuild({});
    const port = await freePort(Number(process.env.PORT ?? 3100));
    start('expo', ['start', '--port', String(port)], { env: { GALLERY: '1', CI: '' } });
    await answers(`http://localhost:${port}/`);
    console.log(`Open http://localhost:${port}`);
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
