// The bundler cuts code that screens share into hundreds of files. In a crowded hall each of them is a
// request that can get lost, so the web build joins them.
const { createHash } = require('crypto');
const { existsSync, readFileSync } = require('fs');
const path = require('path');

/**
 * What members do next, in this order. Each step is one file, with all code that its parts need and no
 * step before it has.
 */
const STEPS = {
  opening: ['society/home/tiles/openTile.ts', 'installing/details/EventDetailsContainer.tsx'],
  // These come by themselves.
  unasked: [
    'society/home/InstalledEvents.tsx',
    'auth/accountChecks.ts',
    'auth/sessionActions.ts',
    'auth/settingsActions.ts',
    'personal/noteEditor/typedNote.ts',
    'personal/sync/syncActions.ts',
    'reminders/addMissingReminders.ts',
    'root/Prompts.tsx',
    'root/screenSamples.ts',
    'society/deepLinks/followLinks.ts',
  ],
  event: [
    'navigation/event/EventComponent.tsx',
    'navigation/router/Distributor.tsx',
    'details/home/EventFeed.tsx',
    'pages/list/List.tsx',
    'pages/menu/Menu.tsx',
    'pages/happening/HappeningNowNext.tsx',
    'programme/DailyProgram.tsx',
  ],
  details: ['details/item/DetailsScreen.tsx', 'people/profile/UserDetailsScreen.tsx'],
};

/** What else screens share is one file, too, except libraries of this size, in characters. */
const LARGE = 100_000;

const OWN_FILE = module.filename;
const FOLDER = '_expo/static/js/web';
/** An import of later code names all files that it needs. */
const NEEDED = /\["\/_expo\/static\/js\/web\/[^\]]*\]/g;
/** Each part has one, and a file needs only one. */
const DEBUG_ID = /^var _sentryDebugIds.*\n/m;

const hashOf = (names) => createHash('md5').update(names.join()).digest('hex');

/** The parts of each new file. */
function chooseParts(scripts, { entryChunks }, root) {
  const neededBy = (module) => {
    const file = path.join(root, 'src', module);
    if (!existsSync(file)) throw new Error(`${OWN_FILE} names ${module}, which is gone.`);
    // The gallery has other parts.
    return entryChunks[file] ?? [];
  };
  const filesThat = (belong) => scripts.filter(belong).map(({ filename }) => filename);
  const isShared = ({ filename, source }) =>
    filename.startsWith(`${FOLDER}/__shared-`) && source.length < LARGE;
  return [
    ['index', filesThat(({ metadata }) => !metadata.isAsync)],
    ...Object.entries(STEPS).map(([step, modules]) => [step, modules.flatMap(neededBy)]),
    ['shared', filesThat(isShared)],
  ];
}

/**
 * Browsers keep a file for as long as it has its name, so one that names others must change with them:
 * all that do take their names from the whole release, and from the way it is joined.
 */
function chooseNames(scripts, metadata, root) {
  const release = hashOf([readFileSync(OWN_FILE), ...scripts.map(({ filename }) => filename)]);
  const names = new Map();
  for (const [name, parts] of chooseParts(scripts, metadata, root))
    for (const part of parts)
      if (!names.has(part)) names.set(part, `${FOLDER}/${name}-${hashOf([release, name])}.js`);
  for (const { filename, source } of scripts)
    if (!names.has(filename) && source.match(NEEDED))
      names.set(filename, filename.replace(/\w+\.js$/, `${hashOf([release, filename])}.js`));
  return names;
}

/** Takes what the bundler is about to write, and gives it back with few scripts. */
module.exports = function joinScripts(output, root) {
  const isScript = ({ type }) => type === 'js';
  const scripts = output.artifacts?.filter(isScript) ?? [];
  const start = scripts.find(({ metadata }) => metadata.entryChunks);
  // Only web builds that are exported are cut into files.
  if (!start) return output;
  const names = chooseNames(scripts, start.metadata, root);
  const nameOf = (file) => names.get(file) ?? file;
  const rename = (list) => {
    const files = JSON.parse(list).map((address) => `/${nameOf(address.slice(1))}`);
    return JSON.stringify([...new Set(files)]);
  };
  const joined = new Map();
  // What needs no other file sets up the loading of all.
  scripts.sort((one, other) => one.metadata.requires.length - other.metadata.requires.length);
  for (const script of scripts) {
    const filename = nameOf(script.filename);
    const before = joined.get(filename);
    const code = script.source.replace(NEEDED, rename);
    joined.set(filename, {
      ...script,
      filename,
      source: before ? `${before.source}\n${code.replace(DEBUG_ID, '')}` : code,
      metadata: { ...before?.metadata, ...script.metadata, requires: [] },
    });
  }
  const others = output.artifacts.filter((artifact) => !isScript(artifact));
  return { ...output, artifacts: [...joined.values(), ...others] };
};
