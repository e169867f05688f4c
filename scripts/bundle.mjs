// Production bundles. The web build keeps its own files in a service worker.
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, readdirSync, statSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import path from 'node:path';

import { compressFiles } from './compressFiles.mjs';
import { writeNotices } from './notices/writeNotices.mjs';
import { environmentOf, prepareBuild } from './prepareBuild.mjs';
import { root, run, temporaryFolder } from './processes.mjs';

const filesBelow = (folder) =>
  readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => path.join(entry.parentPath ?? entry.path, entry.name))
    .sort();

const sources = [
  '.build/editorPage.json',
  '.build/icons',
  'app.config.ts',
  'assets',
  'gallery',
  'index.js',
  'metro.config.js',
  'package-lock.json',
  'scripts/bundle.mjs',
  'scripts/compressFiles.mjs',
  'scripts/joinScripts.js',
  'scripts/keepLastRelease.js',
  'scripts/numberModules.js',
  'src',
];

/** Each of these makes another app of the same sources and the same customer build. */
const switches = ['APP_ENTRY', 'GALLERY'];

/** Changes when anything that goes into a bundle does. */
function sourceHash(buildFolder, env) {
  const hash = createHash('sha256');
  const chosen = { ...process.env, ...env };
  hash.update(JSON.stringify(switches.map((name) => chosen[name] ?? '')));
  const names = [...sources, buildFolder];
  const places = names.map((name) => path.join(root, name)).filter((place) => existsSync(place));
  for (const place of places)
    for (const file of statSync(place).isDirectory() ? filesBelow(place) : [place])
      if (!/\.test\.tsx?$/.test(file))
        hash.update(path.relative(root, file)).update(readFileSync(file));
  return hash.digest('hex');
}

export async function exportApp(platform, folder, { quiet = false, env = {} } = {}) {
  const { code, output } = await run(
    'expo',
    ['export', '--platform', platform, '--output-dir', folder],
    {
      quiet,
      env: {
        ...environmentOf('.build'),
        ...env,
        NODE_ENV: 'production',
        PACKAGE_LIST: path.resolve(root, folder, '.packages'),
      },
    },
  );
  if (code) throw new Error(`The ${platform} bundle failed.\n${output}`);
}

const SCRIPTS = '_expo/static/js/web';

/** A page whose first scripts were lost would stay white. Those that come later are not deferred. */
const rescue = `<script>
  addEventListener('error', ({ target }) => {
    if (target.defer) setTimeout(() => location.reload(), 2000);
  }, true);
</script>`;

/**
 * One lost file ends the installation; the next one goes on from there. Browsers themselves look for a
 * new release only when a page opens.
 */
const registration = `<script>
  let pause = 10000;
  const again = () => setTimeout(keepFiles, (pause *= 2), true);
  const follow = ({ target }) => target.state === 'redundant' && again();
  const keepFiles = (isRetry) =>
    navigator.serviceWorker
      .register('/serviceWorker.js')
      .then((kept) => {
        const watch = () => kept.installing && (kept.installing.onstatechange = follow);
        kept.onupdatefound = watch;
        watch();
        return isRetry && kept.update();
      })
      .catch(again);
  if ('serviceWorker' in navigator) addEventListener('load', () => keepFiles());
</script>`;

/** Kept by the service worker, the code of the next steps is read while the first script runs. */
const readAhead = (scripts) => `<script>
  if (navigator.serviceWorker?.controller)
    for (const href of ${JSON.stringify(scripts)}) {
      const link = document.createElement('link');
      document.head.append(Object.assign(link, { rel: 'preload', as: 'script', href }));
    }
</script>`;

/** What the first visit shows is on its way before the script that asks for it. */
function askForTiles({ server }) {
  // As in `serverAddress.ts`: only a server on this computer is spoken to without encryption.
  const isHere = /^http:\/\/(localhost|127\.0\.0\.1|\[::1\])(?=[:/]|$)/i.test(server.url);
  const url = isHere ? server.url : server.url.replace(/^http:/i, 'https:');
  return `<link rel="preload" as="fetch" crossorigin href="${url}/api/events/latest/grid">`;
}

let workbox;

/** It leaves its temporary files behind, in the folder that is the system's when it loads. */
function loadWorkbox() {
  if (workbox) return workbox;
  const usual = process.env.TMPDIR;
  process.env.TMPDIR = temporaryFolder('workbox');
  workbox = createRequire(import.meta.url)('workbox-build');
  if (usual === undefined) delete process.env.TMPDIR;
  else process.env.TMPDIR = usual;
  return workbox;
}

async function addServiceWorker(folder, { properties }) {
  const scripts = readdirSync(path.join(folder, SCRIPTS))
    .filter((name) => /^(opening|unasked|event)-.*js$/.test(name))
    .map((name) => `/${SCRIPTS}/${name}`);
  const page = path.join(folder, 'index.html');
  const html = readFileSync(page, 'utf8')
    .replace('<head>', `<head>${rescue}${askForTiles(properties)}${readAhead(scripts)}`)
    .replace('</body>', `${registration}</body>`);
  writeFileSync(page, html);
  const worker = path.join(folder, 'serviceWorker.js');
  await loadWorkbox().generateSW({
    globDirectory: folder,
    // The second names the icons' folder: the first passes over those that begin with a dot.
    globPatterns: [
      '**/*.{html,js,mjs,css,json,png,jpg,svg,ico,ttf,woff2,wasm}',
      'assets/.build/**/*.woff2',
    ],
    swDest: worker,
    navigateFallback: '/index.html',
    // Names in these folders carry a hash of their content.
    dontCacheBustURLsMatching: /^(_expo|assets)\//,
    maximumFileSizeToCacheInBytes: 50_000_000,
    // Installing an event fills this store; pictures that are not in it come from the network.
    runtimeCaching: [
      {
        urlPattern: ({ url, sameOrigin }) => sameOrigin && /^\/(_expo|assets)\//.test(url.pathname),
        handler: 'CacheFirst',
        options: { cacheName: 'lastRelease', plugins: [{ cacheWillUpdate: async () => null }] },
      },
      {
        urlPattern: ({ request }) => request.destination === 'image',
        handler: 'CacheFirst',
        options: {
          cacheName: 'pictures',
          matchOptions: { ignoreVary: true },
          plugins: [{ cacheWillUpdate: async () => null }],
        },
      },
    ],
    clientsClaim: true,
    skipWaiting: true,
    inlineWorkboxRuntime: true,
    sourcemap: false,
  });
  const keeper = readFileSync(path.join(root, 'scripts/keepLastRelease.js'), 'utf8');
  writeFileSync(worker, keeper + readFileSync(worker, 'utf8'));
}

/**
 * Exports the web app of a customer build to dist/<name>, unless it lies there already; answers the
 * folder. Two that run at the same time need two names.
 * @param {{ name: string, build?: string, env?: object, release?: boolean, quiet?: boolean }} build
 */
export async function exportWeb({ build, env, name, release, quiet = true }) {
  const buildFolder = `.build/${name}`;
  const settings = await prepareBuild({
    build,
    env: { ...process.env, ...env },
    folder: buildFolder,
    release,
  });
  const folder = path.join(root, 'dist', name);
  const marker = path.join(folder, '.sources');
  const hash = sourceHash(buildFolder, env);
  if (existsSync(marker) && readFileSync(marker, 'utf8') === hash) return folder;
  await exportApp('web', folder, { quiet, env: { ...env, ...environmentOf(buildFolder) } });
  await addServiceWorker(folder, settings);
  await compressFiles(filesBelow(folder), { best: release });
  writeFileSync(marker, hash);
  return folder;
}

const megabytes = (size) => `${(size / 1e6).toFixed(2).padStart(8)} MB`;

function printSizes(platform, folder) {
  const code = filesBelow(path.join(root, folder, '_expo'))
    .filter((file) => /\.(js|hbc)$/.test(file))
    .map((file) => ({ name: path.basename(file), size: statSync(file).size }))
    .sort((a, b) => b.size - a.size);
  const total = code.reduce((sum, { size }) => sum + size, 0);
  console.log(`${platform}\n${megabytes(total)} in ${code.length} files, the largest:`);
  for (const { name, size } of code.slice(0, 5)) console.log(megabytes(size), name);
}

/** Bundles the chosen customer build for every platform. */
export async function bundleAll() {
  await exportWeb({ name: 'web', release: true });
  const options = { quiet: true, env: environmentOf('.build/web') };
  await exportApp('android', 'dist/android', options);
  await exportApp('ios', 'dist/ios', options);
  const { unusedPackages } = JSON.parse(readFileSync(path.join(root, '.build/web/native.json')));
  const withoutLicence = new Set();
  for (const platform of ['web', 'android', 'ios']) {
    const folder = `dist/${platform}`;
    printSizes(platform, folder);
    for (const name of await writeNotices(platform, folder, unusedPackages))
      withoutLicence.add(name);
  }
  console.log('notices.txt beside each names the packages in it, with their licences.');
  console.log(`These bring no text of theirs: ${[...withoutLicence].join(', ')}`);
}
