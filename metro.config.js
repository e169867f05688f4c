const path = require('path');
const { getSentryExpoConfig } = require('@sentry/react-native/metro');
const joinScripts = require('./scripts/joinScripts');
const listPackages = require('./scripts/notices/listPackages');
const numberModules = require('./scripts/numberModules');
const showBundleError = require('./scripts/showBundleError');

/** The customer build that is asked for; others may lie beside it. */
const build = path.join(__dirname, process.env.BUILD_FOLDER ?? '.build');
const { unusedPackages } = require(path.join(build, 'native.json'));

const config = getSentryExpoConfig(__dirname, {
  includeWebReplay: false,
  // Every script would name the release, and so be another with each.
  injectReleaseForWeb: false,
});

// The chat's client brings ways to connect for Node.js.
const empty = [/^node:/, /^@xmpp\/(tcp|tls|starttls|sasl-scram-sha-1)$/];
const isEmpty = (name) =>
  unusedPackages.includes(name) || empty.some((pattern) => pattern.test(name));

// Zone data of ten years instead of all: 60 kB, not 730.
const aliases = {
  'moment-timezone': 'moment-timezone/builds/moment-timezone-with-data-10-year-range',
};

/** Browsers would get the smallest of each picture's three files; its drawing is sharp everywhere. */
const drawn = (name) => name.replace(/(\/assets\/images)\/([\w-]+)\.png$/, '$1/source/$2.svg');

const chosen = process.env.GALLERY ? 'gallery/entry.tsx' : process.env.APP_ENTRY;
const entry = path.join(__dirname, chosen || 'src/root/entry.ts');

/**
 * Texts in browsers grow with the size that members chose there. The web library gives all lengths in
 * pixels and has no setting for it; once it has, this can go.
 */
const styleLengths = path.join(__dirname, 'src/platform/screen/styleLengths.ts');
const givesLengths = (name, origin) =>
  name.endsWith('/normalizeValueWithProperty') && origin !== styleLengths;

/**
 * The bundler takes `export ... from` for a `require`: a package that offers a file for each would be in
 * the bundle twice. These files can only import.
 */
const asImport = (context) =>
  context.originModulePath.endsWith('.mjs') ? { ...context, isESMImport: true } : context;

const next = config.resolver.resolveRequest;
config.resolver.resolveRequest = (context, name, platform) => {
  if (name === 'app-entry') return { type: 'sourceFile', filePath: entry };
  if (name.endsWith('/.build/config.json'))
    return { type: 'sourceFile', filePath: path.join(build, 'config.json') };
  if (isEmpty(name)) return { type: 'empty' };
  if (givesLengths(name, context.originModulePath))
    return { type: 'sourceFile', filePath: styleLengths };
  const file = platform === 'web' ? drawn(name) : name;
  return (next ?? context.resolveRequest)(asImport(context), aliases[file] ?? file, platform);
};

// A file is read when something in it is first used: the first screen comes sooner.
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (...args) => {
  const options = await getTransformOptions(...args);
  return { ...options, transform: { ...options.transform, inlineRequires: true } };
};

config.serializer.createModuleIdFactory = numberModules(__dirname);

const { customSerializer } = config.serializer;
config.serializer.customSerializer = async (...args) =>
  joinScripts(await customSerializer(...args), __dirname);

config.server.enhanceMiddleware = showBundleError;

if (process.env.PACKAGE_LIST) listPackages(config, process.env.PACKAGE_LIST);

module.exports = config;
