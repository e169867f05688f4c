// Begins the service worker. A new release takes over at once and removes the files of the last one;
// pages that were opened before still ask for these.
(() => {
  const KEPT = 'lastRelease';
  const pages = () => self.clients.matchAll({ type: 'window', includeUncontrolled: true });

  async function keepFiles() {
    const names = await caches.keys();
    const current = names.find((name) => name.startsWith('workbox-precache'));
    if (!current || !(await pages()).length) return;
    const [from, to] = await Promise.all([caches.open(current), caches.open(KEPT)]);
    for (const request of await from.keys()) {
      const file = /\/(_expo|assets)\//.test(request.url) && (await from.match(request));
      if (file) await to.put(request, file);
    }
  }

  self.addEventListener('install', (event) => event.waitUntil(keepFiles().catch(() => {})));

  // The first page after all others are gone.
  self.addEventListener('fetch', (event) => {
    if (event.request.mode !== 'navigate') return;
    event.waitUntil(pages().then((open) => open.length || caches.delete(KEPT)));
  });
})();
