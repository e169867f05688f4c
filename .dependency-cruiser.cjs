const { existsSync, readFileSync } = require('node:fs');

/**
 * The features, and whose files each may import: two never import each other both ways. A feature
 * opens the others' screens by route name. Where it needs more of one that imports it, the shared part
 * moves into one of them or further down; as a last resort it asks through app/featureCalls.ts.
 */
const features = {
  society: 'auth installing links news',
  links: 'installing',
  installing: 'auth',
  pages: 'personal',
  programme: 'links personal',
  details: 'chat gamification links live news people personal profile reminders',
  personal: 'auth chat gamification installing links meetings news people profile reminders',
  meetings: 'auth chat details gamification live news reminders',
  reminders: 'installing news',
  auth: 'links news profile reminders',
  profile: 'links',
  people: 'chat gamification meetings profile',
  chat: 'gamification links news profile society',
  news: 'installing links wall',
  wall: 'auth gamification links profile',
  live: 'chat gamification links people personal profile reminders',
  gamification: 'links',
};
const names = Object.keys(features);
const mayImport = (name, other) => features[name].split(' ').includes(other);
for (const name of names)
  for (const other of names)
    if (mayImport(name, other) && mayImport(other, name))
      throw new Error(`${name} and ${other} may not both import each other.`);

// The floors of src/, ground floor first. A folder may import from the floors below its own.
// Files named ...State may be imported from everywhere.
const floors = [
  ['platform'],
  ['app'],
  ['content'],
  ['components'],
  names,
  ['navigation'],
  ['root'],
];
const path = (folders) => `^src/(${folders.join('|')})/`;
const stateFile = 'State\\.tsx?$';

/** What State files may import beside each other: constants and small pure helpers. */
const pure = [
  'app/(arrays|authSteps|constants|deepEqual|isSameId|ownMember|requestTypes|screenTypes|tiles)',
  'app/build/',
  'app/dates/toLocalIso',
  'app/requests/requestActions',
  'auth/authInitialState',
  'chat/(conversationKey|countUnread|mergeRecords|messageOrder)',
  'components/theme/palette',
  '[a-z]+/[a-zA-Z]+(Types|States|Steps)',
];

const upwards = floors.slice(0, -1).map((folders, floor) => ({
  name: `${folders.length > 1 ? 'features' : folders[0]}-imports-no-higher-floor`,
  severity: 'error',
  from: { path: path(folders), pathNot: '\\.test\\.tsx?$' },
  to: { path: path(floors.slice(floor + 1).flat()), pathNot: stateFile },
}));

const betweenFeatures = names.map((name) => ({
  name: `${name}-imports-only-the-features-it-may`,
  severity: 'error',
  from: { path: path([name]), pathNot: '\\.test\\.tsx?$' },
  to: {
    path: path(names.filter((other) => other !== name && !mayImport(name, other))),
    pathNot: stateFile,
  },
}));

const routesFile = (name) => `src/${name}/routes.ts`;
const withRoutes = names.filter((name) => existsSync(routesFile(name)));

/** The files whose components a feature's routes.ts names, without their endings. */
const screensOf = (name) =>
  Array.from(
    readFileSync(routesFile(name), 'utf8').matchAll(
      /(?:import\(|^import \{.*\} from )'\.\/([^']+)'/gm,
    ),
    ([, file]) => `${name}/${file}`,
  );

module.exports = {
  forbidden: [
    {
      name: 'no-import-loop',
      severity: 'error',
      from: {},
      to: { circular: true, viaOnly: { dependencyTypesNot: ['type-only'] } },
    },
    {
      name: 'no-import-loop-in-demo',
      comment: 'Types that several files share lie below these: state.ts and demo.ts.',
      severity: 'error',
      from: { path: '^demo/' },
      to: { circular: true },
    },
    ...upwards,
    ...betweenFeatures,
    {
      name: 'state-files-are-pure',
      comment: 'Anyone may import them, so they import neither screens, services nor requests.',
      severity: 'error',
      from: { path: `^src/(?!platform/|app/hooks/).*${stateFile}` },
      to: {
        path: '^src/',
        pathNot: [stateFile, `^src/(${pure.join('|')})`],
        dependencyTypesNot: ['type-only'],
      },
    },
    ...withRoutes.map((name) => ({
      name: `no-foreign-screens-of-${name}`,
      comment: "A feature opens another feature's screens by route name.",
      severity: 'error',
      from: { path: path(names), pathNot: [path([name]), '\\.test\\.tsx?$'] },
      to: { path: `^src/(${screensOf(name).join('|')})\\.tsx?$` },
    })),
    {
      name: 'few-feature-calls',
      comment: 'These features need one that imports them; the others import what they need.',
      severity: 'error',
      from: {
        path: '^src/',
        pathNot: [
          path(['app', 'content', 'components', 'chat', 'details', 'meetings']),
          '^src/root/',
        ],
      },
      to: { path: '^src/app/featureCalls\\.ts$' },
    },
  ],
  options: {
    tsPreCompilationDeps: 'specify',
    tsConfig: { fileName: 'tsconfig.json' },
    doNotFollow: { path: 'node_modules' },
    exclude: { path: '^(node_modules|dist|\\.build)' },
    enhancedResolveOptions: { extensions: ['.ts', '.tsx', '.web.ts', '.web.tsx', '.js', '.json'] },
  },
};
