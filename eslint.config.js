const { defineConfig, globalIgnores } = require('eslint/config');
const expo = require('eslint-config-expo/flat');

// Each event has its own way of storing times, and its own choice of whose time is shown.
const ASK_THE_CLOCK = 'The times of sessions, meetings and notes are read by their event’s clock.';
const STORED_TIME = 'MemberExpression[property.name=/^(start|end)$/]';

// Answers may come late, and the user be elsewhere by then. Thunks are all about answers.
const THUNKS = 'Program:has(ImportSpecifier[imported.name="AppThunk"]):not(:has(JSXElement))';
const AFTER_AWAIT = ':function[async=true] BlockStatement > :has(AwaitExpression) ~ *';
const MOVES = /^(navigate|goBack|pop|popToTop|dismissEntireStack|close|reset)$/;
const LATE_MOVES = [
  `${THUNKS} CallExpression[callee.object.name="NavigationService"][callee.property.name=${MOVES}]`,
  `${THUNKS} ImportSpecifier[imported.name=/^(openAuthStep|openSignIn)$/]`,
  `${AFTER_AWAIT} CallExpression[callee.name="screenInFront"]`,
  `${AFTER_AWAIT} CallExpression[callee.object.name="NavigationService"][callee.property.name=${MOVES}]`,
];
const ASK_FOR_SCREEN =
  'Ask for screenInFront() before the first await, and go on with that screen.';

// An event brings texts of its own, perhaps in another language.
const EARLY_TEXT = {
  selector: 'CallExpression[callee.name="translate"]:not(:function *)',
  message: 'Read when the file loads, a text stays that of the event that was open then.',
};

module.exports = defineConfig([
  globalIgnores(['dist', '.build', '.expo', 'android', 'ios', 'node_modules']),
  expo,
  {
    rules: {
      // The compiler knows these better; they stumble over x.web.ts beside x.ts.
      'import/export': 'off',
      'import/namespace': 'off',
      'import/no-duplicates': 'off',
      'import/no-named-as-default': 'off',
      'import/no-named-as-default-member': 'off',
      'import/no-unresolved': 'off',
      'react/display-name': 'off',
      // Takes every function that is handed a ref for one that reads it.
      'react-hooks/refs': 'off',
      // A type and a value may share their name.
      '@typescript-eslint/no-redeclare': 'off',
      'no-console': 'error',
    },
  },
  {
    files: ['src/**', 'gallery/**'],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          name: 'react',
          importNames: ['lazy'],
          message: 'One lost request would end it for good: use later().',
        },
      ],
    },
  },
  {
    files: ['src/**'],
    ignores: ['src/app/dates/**', 'src/platform/**', '**/*.test.*'],
    rules: {
      '@typescript-eslint/no-restricted-imports': [
        'error',
        ...['moment', 'moment-timezone'].map((name) => ({
          name,
          allowTypeImports: true,
          message: `${ASK_THE_CLOCK} Other times: app/dates/deviceTime.`,
        })),
      ],
      'no-restricted-syntax': [
        'error',
        ...[
          'NewExpression[callee.name="Date"]',
          'CallExpression[callee.object.name="Date"][callee.property.name="parse"]',
          'CallExpression[callee.name=/^(deviceTime|readDate)$/]',
        ].map((reading) => ({
          selector: `${reading} ${STORED_TIME}`,
          message: ASK_THE_CLOCK,
        })),
        ...LATE_MOVES.map((selector) => ({ selector, message: ASK_FOR_SCREEN })),
        EARLY_TEXT,
      ],
    },
  },
  {
    files: ['scripts/**', 'demo/**', 'bench/**', 'e2e/**'],
    rules: { 'no-console': 'off', 'expo/no-dynamic-env-var': 'off' },
  },
  // Playwright reads from the braces what a fixture needs: nothing.
  { files: ['e2e/**'], rules: { 'no-empty-pattern': 'off' } },
]);
