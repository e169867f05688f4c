// The floors of src/, ground floor first. A folder may import from the floors below its own.
// Files named ...State may be imported from everywhere.
const features = [
  'society',
  'links',
  'installing',
  'pages',
  'programme',
  'details',
  'personal',
  'meetings',
  'reminders',
  'auth',
  'profile',
  'people',
  'chat',
  'news',
  'wall',
  'live',
  'gamification',
];
const floors = [
  ['platform'],
  ['app'],
  ['content'],
  ['components'],
  features,
  ['navigation'],
  ['root'],
];
const path = (folders) => `^src/(${folders.join('|')})/`;
const stateFile = 'State\\.tsx?$';

/** What State files may import beside each other: constants and small pure helpers. */
const pure = [
  'app/(arrays|authSteps|constants|deepEqual|ownMember|requestTypes|screenTypes|tiles)',
  'app/build/',
  'app/dates/toLocalIso',
  'app/requests/requestActions',
  'auth/authInitialState',
  'chat/(countUnread|mergeRecords|messageOrder)',
  'components/theme/palette',
  '[a-z]+/[a-zA-Z]+(Types|States|Steps)',
];

const upwards = floors.slice(0, -1).map((folders, floor) => ({
  name: `${folders.length > 1 ? 'features' : folders[0]}-imports-no-higher-floor`,
  severity: 'error',
  from: { path: path(folders), pathNot: '\\.test\\.tsx?$' },
  to: { path: path(floors.slice(floor + 1).flat()), pathNot: stateFile },
}));

module.exports = {
  forbidden: [
    {
      name: 'no-import-loop',
      severity: 'error',
      from: {},
      to: { circular: true, viaOnly: { dependencyTypesNot: ['type-only'] } },
    },
    ...upwards,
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
    {
      name: 'no-foreign-screens',
      comment: "A feature opens another feature's screens by route name.",
      severity: 'error',
      from: { path: `^src/(${features.join('|')})/` },
      to: {
        path: `^src/(?!$1/)(${features.join('|')})/.*(Screen|Container)\\.tsx?$`,
        // Functions, such as navigateToScreen.
        pathNot: '/[a-z][^/]*$',
      },
    },
    {
      name: 'no-feature-calls-from-features',
      comment: "Features import each other's files; only the root fills the calls in.",
      severity: 'error',
      from: {
        path: '^src/',
        pathNot: ['^src/(app|content|components)/', '^src/root/connectFeatures\\.ts$'],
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
