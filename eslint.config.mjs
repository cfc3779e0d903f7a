import expo from 'eslint-config-expo/flat.js'

export default [
  { ignores: ['dist*', 'node_modules', '.data', 'android', 'ios', 'test-results', 'playwright-report'] },
  ...expo,
  {
    files: ['**/*.{ts,tsx}'],
    rules: {
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/no-non-null-assertion': 'error',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_', ignoreRestSiblings: true }],
      'import/order': ['error', { 'newlines-between': 'always', alphabetize: { order: 'asc' }, groups: [['builtin', 'external'], 'internal', ['parent', 'sibling']], pathGroups: [{ pattern: '@/**', group: 'internal' }], pathGroupsExcludedImportTypes: ['builtin'] }],
    },
  },
]
