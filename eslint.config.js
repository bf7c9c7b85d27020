const { defineConfig, globalIgnores } = require('eslint/config');
const expo = require('eslint-config-expo/flat');

// Imports run one way: a folder may import only from those to its left. A new feature's folder goes before `routes`.
const layers = ['core', 'design', 'session', 'shell', 'routes'];
const oneWay = layers.slice(0, -1).map((layer, index) => ({
  target: `./src/${layer}`,
  from: layers.slice(index + 1).map((later) => `./src/${later}`),
  message: `src/${layer} may not import from a later layer.`,
}));

module.exports = defineConfig([
  globalIgnores(['build/', 'android/', '.expo/']),
  expo,
  {
    files: ['**/*.ts', '**/*.tsx'],
    rules: {
      'import/no-cycle': ['error', { ignoreExternal: true }],
      'import/no-restricted-paths': [
        'error',
        {
          zones: [
            ...oneWay,
            { target: './src/platform', from: './src', except: ['./platform'], message: 'src/platform knows nobody.' },
            { target: './src', from: ['./sample-service', './e2e', './scripts'] },
          ],
        },
      ],
      '@typescript-eslint/consistent-type-imports': ['error', { fixStyle: 'inline-type-imports' }],
      '@typescript-eslint/no-explicit-any': 'error',
    },
  },
  {
    // Playwright's fixtures take an object pattern, empty or not, and a function that happens to be called `use`.
    files: ['e2e/**/*.ts'],
    rules: { 'no-empty-pattern': 'off', 'react-hooks/rules-of-hooks': 'off' },
  },
]);
