import expo from 'eslint-config-expo/flat.js'

const toSorted = {
  selector: 'MemberExpression[property.name="toSorted"]',
  message: 'Phones lack it: [...list].sort()',
}

export default [
  { ignores: ['dist*', 'node_modules', '.data', 'android', 'ios', 'test-results', 'playwright-report'] },
  ...expo,
  // Without it, a folder such as "rovelle (1)" is taken for a pattern, and no import is found.
  { settings: { 'import/resolver': { typescript: { project: 'tsconfig.json' } } } },
  {
    files: ['tools/**/*.{mjs,cjs}', '*.js', '*.cjs'],
    languageOptions: {
      globals: {
        Buffer: 'readonly',
        process: 'readonly',
        console: 'readonly',
        URL: 'readonly',
        performance: 'readonly',
        setTimeout: 'readonly',
        fetch: 'readonly',
        __dirname: 'readonly',
        __filename: 'readonly',
        module: 'writable',
        require: 'readonly',
      },
    },
  },
  {
    files: ['**/*.{ts,tsx}'],
    rules: {
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/no-non-null-assertion': 'error',
      // Two stores can refer to each other only if the type of each has a named interface, even an empty one.
      '@typescript-eslint/no-empty-object-type': ['error', { allowInterfaces: 'with-single-extends' }],
      // tsc finds these, too, and this rule takes longer than all others together.
      'import/namespace': 'off',
      // A value and its type may share a name; tsc finds what is really declared twice.
      '@typescript-eslint/no-redeclare': 'off',
      '@typescript-eslint/no-unused-vars': [
        'error',
        { argsIgnorePattern: '^_', varsIgnorePattern: '^_', ignoreRestSiblings: true },
      ],
      // Pictures and fonts are required by the bundler's own means.
      '@typescript-eslint/no-require-imports': ['error', { allow: ['\\.(png|webp|jpg|ttf|svg)$'] }],
      // These speak for the compiler, which is off: gestures and stores live on refs and shared values.
      'react-hooks/refs': 'off',
      'react-hooks/immutability': 'off',
      'react-hooks/set-state-in-effect': 'off',
      'react-hooks/preserve-manual-memoization': 'off',
      'react-hooks/purity': 'off',
      'import/order': [
        'error',
        {
          'newlines-between': 'always',
          alphabetize: { order: 'asc' },
          groups: [['builtin', 'external'], 'internal', ['parent', 'sibling']],
          pathGroups: [{ pattern: '@/**', group: 'internal' }],
          pathGroupsExcludedImportTypes: ['builtin'],
        },
      ],
    },
  },
  {
    files: ['app/**/*.{ts,tsx}'],
    ignores: ['**/*.test.ts', '**/*.{web,node}.{ts,tsx}'],
    rules: {
      'no-restricted-syntax': ['error', toSorted],
    },
  },
  {
    files: ['app/{screens,planner}/**/*.tsx'],
    rules: {
      'no-restricted-syntax': [
        'error',
        toSorted,
        {
          selector: 'JSXOpeningElement[selfClosing=false][name.name="Pressable"]',
          message: "Take the kit's PPressable: the texts in it leave their presses to it.",
        },
      ],
    },
  },
  {
    files: ['app/**/*.tsx'],
    ignores: ['app/platform/**', 'app/components/pictures/Spinner.tsx'],
    rules: {
      'no-restricted-imports': [
        'error',
        { name: 'react-native', importNames: ['ActivityIndicator'], message: "The kit's Spinner says what it is." },
      ],
    },
  },
  // Playwright's fixtures take an object pattern, even an empty one, and a function called `use`, which the rules
  // mistake for React's.
  { files: ['journeys/**'], rules: { 'react-hooks/rules-of-hooks': 'off', 'no-empty-pattern': 'off' } },
  {
    files: ['journeys/**'],
    ignores: ['journeys/hand.ts', 'journeys/webKit.ts', 'journeys/phone/**'],
    rules: {
      'no-restricted-syntax': [
        'error',
        {
          selector:
            'CallExpression[callee.property.name=/^(click|tap|check|fill|pressSequentially)$/]:not([callee.object.property.name=/^(mouse|touchscreen)$/])',
          message: 'Press and type as people do, with press() and write() of hand.ts.',
        },
      ],
    },
  },
]
