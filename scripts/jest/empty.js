// Stands for native modules that Jest cannot load.
module.exports = new Proxy(
  { __esModule: true },
  { get: (target, key) => (key in target ? target[key] : () => undefined) },
);
