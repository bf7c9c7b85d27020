const { defineConfig, globalIgnores } = require('eslint/config');
const expo = require('eslint-config-expo/flat');

// Imports run one way: a folder may import only from those before it.
const appLayers = [
  'core',
  'design',
  'session',
  'shell',
  'food-catalogue',
  'profile-onboarding',
  'workouts',
  'food-log',
  'nutrition-plans',
  'body-capture',
  'body-results',
  'nutrition-tracking',
  'specialist-review',
  'member-home',
  'routes',
];
const serviceLayers = [
  'lives',
  'foods',
  'accounts',
  'diagnostics',
  'notifications',
  'conversations',
  'profile-onboarding',
  'workouts',
  'nutrition-plans',
  'body-capture',
  'nutrition-tracking',
  'specialist-review',
  'member-home',
];
const inOrder = (root, layers) =>
  layers.slice(0, -1).map((layer, index) => ({
    target: `./${root}/${layer}`,
    from: layers.slice(index + 1).map((later) => `./${root}/${later}`),
    message: `${root}/${layer} may not import from a later layer.`,
  }));
const oneWay = [
  ...inOrder('src', appLayers),
  ...inOrder('sample-service', serviceLayers),
  { target: './src/platform', from: './src', except: ['./platform'], message: 'src/platform knows nobody.' },
];
const onlyForTests = {
  target: './src',
  from: ['./sample-service', './src/testing', './e2e', './scripts'],
  message: 'This is no part of the app; only tests may use it.',
};
const importPaths = (...zones) => ({ 'import/no-restricted-paths': ['error', { zones }] });

module.exports = defineConfig([
  globalIgnores(['build/', 'android/', '.expo/']),
  expo,
  {
    files: ['**/*.ts', '**/*.tsx'],
    rules: {
      'import/no-cycle': ['error', { ignoreExternal: true }],
      'import/order': [
        'error',
        {
          groups: [['builtin', 'external'], 'internal', 'parent', 'sibling'],
          pathGroups: [{ pattern: '@/**', group: 'internal' }],
        },
      ],
      ...importPaths(...oneWay, onlyForTests),
      '@typescript-eslint/consistent-type-imports': ['error', { fixStyle: 'inline-type-imports' }],
      '@typescript-eslint/no-explicit-any': 'error',
    },
  },
  {
    // These two indexes may also re-export from later layers. TypeScript reports duplicate names, so `import/export` is
    // off.
    files: ['src/core/index.ts', 'src/design/index.ts'],
    rules: { ...importPaths(onlyForTests), 'import/export': 'off' },
  },
  {
    files: ['src/**/*.test.{ts,tsx}', 'src/**/testing/**'],
    rules: importPaths(...oneWay),
  },
  {
    // Some JavaScript engines that run the app lack `toSorted`, `toReversed` and `toSpliced`.
    files: ['src/**'],
    ignores: ['**/*.test.*', 'src/testing/**'],
    rules: {
      'no-restricted-syntax': [
        'error',
        {
          selector: 'CallExpression > MemberExpression > Identifier.property[name=/^(toSorted|toReversed|toSpliced)$/]',
          message: 'Copy the list first, then sort, reverse or splice the copy.',
        },
      ],
    },
  },
  {
    // Features use the wrappers in shell/queries. Two folders of the shell also call `useMutation` directly.
    files: ['src/**'],
    ignores: ['**/*.test.*', 'src/shell/queries/**', 'src/shell/communication/**', 'src/shell/conversations/**'],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          paths: [
            {
              name: '@tanstack/react-query',
              importNames: ['useQuery', 'useInfiniteQuery', 'useQueries', 'useMutation', 'useIsMutating'],
              message: 'Read with shell/queries/useQuery and write with shell/queries/useWrite.',
            },
          ],
        },
      ],
    },
  },
  {
    // Playwright requires an object pattern in every fixture, even an empty one, and its `use` is no React hook.
    files: ['e2e/**/*.ts'],
    rules: { 'no-empty-pattern': 'off', 'react-hooks/rules-of-hooks': 'off' },
  },
]);
