const path = require('path');
const { getSentryExpoConfig } = require('@sentry/react-native/metro');

const config = getSentryExpoConfig(__dirname, { includeWebReplay: false });

// Left out of a build unless it enables them. The chat's client brings ways to connect for Node.js.
const empty = [/^node:/, /^@xmpp\/(tcp|tls|starttls|sasl-scram-sha-1)$/];
if (!process.env.ANALYTICS) empty.push(/^@react-native-firebase\//);
if (!process.env.VIDEO) empty.push(/^(react-native-agora|agora-rtc-sdk-ng)$/);

// Zone data of ten years instead of all: 60 kB, not 730.
const aliases = {
  'moment-timezone': 'moment-timezone/builds/moment-timezone-with-data-10-year-range',
};

/** Browsers would get the smallest of each picture's three files; its drawing is sharp everywhere. */
const drawn = (name) => name.replace(/(\/assets\/images)\/([\w-]+)\.png$/, '$1/source/$2.svg');

const chosen = process.env.GALLERY ? 'gallery/entry.tsx' : process.env.APP_ENTRY;
const entry = path.join(__dirname, chosen || 'src/root/entry.ts');

const lengths = path.join(__dirname, 'src/platform/screen/styleLengths.ts');
const asksForLengths = (name, from) =>
  /normalizeValueWithProperty$/.test(name) && from.includes('react-native-web');

const next = config.resolver.resolveRequest;
config.resolver.resolveRequest = (context, name, platform) => {
  if (name === 'app-entry') return { type: 'sourceFile', filePath: entry };
  if (empty.some((pattern) => pattern.test(name))) return { type: 'empty' };
  if (asksForLengths(name, context.originModulePath))
    return { type: 'sourceFile', filePath: lengths };
  const file = platform === 'web' ? drawn(name) : name;
  return (next ?? context.resolveRequest)(context, aliases[file] ?? file, platform);
};

// A file is read when something in it is first used: the first screen comes sooner.
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (...args) => {
  const options = await getTransformOptions(...args);
  return { ...options, transform: { ...options.transform, inlineRequires: true } };
};

module.exports = config;
