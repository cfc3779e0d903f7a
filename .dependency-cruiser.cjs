// The folders of app/ from the ground up, as the README lists them. Each may import from those before it, never from
// those behind it.
const layers = [
  'assets',
  'platform',
  'i18n',
  'services',
  'theme',
  'models',
  'navigation',
  'components',
  'account',
  'plannerHost',
  'screens',
  'planner',
]

// The groups of folders in engine/, under the same rule: each group imports only from the groups before it. `view.ts`
// and the few files beside it belong to the fourth.
const engine = [
  ['furniture'],
  ['plan'],
  ['rays'],
  ['view', 'Gestures', 'freeArea', 'lightmaps'],
  ['darkroom', 'flat', 'furnish'],
  ['scene'],
  ['planner'],
  ['tools'],
  ['commands'],
  ['apps'],
  ['page', 'dev', 'build'],
]

// The list holds hand-written rules plus one generated for each app layer and for each engine
// group but the last, so a folder missing from both lists gets no order rule. For `screens`, the
// generated target is `^app/(planner/|App|RootNavigator)`. For `planner`, with nothing behind it,
// `^app/(App|RootNavigator)` remains, so even the last layer needs its rule. The last engine group
// has nothing behind it to forbid. The ending `[/.]` in the engine patterns matches a folder as
// well as a file, such as `view/` and `view.ts`, and keeps `plan` from also matching `planner`.
module.exports = {
  forbidden: [
    {
      name: 'no-cycles',
      severity: 'error',
      from: {},
      to: { circular: true, viaOnly: { dependencyTypesNot: ['type-only'] } },
    },
    {
      name: 'app-not-from-sandbox',
      comment: 'Tests may start the local services.',
      severity: 'error',
      from: { path: '^app/', pathNot: '[.]test[.]tsx?$' },
      to: { path: '^(engine|sandbox|gallery|journeys|tools)/' },
    },
    {
      name: 'engine-not-from-sandbox',
      comment: 'Tests may take the seeded furniture and homes.',
      severity: 'error',
      from: { path: '^engine/', pathNot: '([.]test|/testing)[.]ts$' },
      to: { path: '^(sandbox|gallery|journeys|tools)/' },
    },
    {
      name: 'services-and-engine-take-wire-types-only',
      comment:
        'Feet and inches are read and written in one place. Records of what a panel does begin with what the app makes of it.',
      severity: 'error',
      from: { path: '^(engine|sandbox)/', pathNot: '/records/' },
      to: { path: '^app/', pathNot: '^app/(services/|i18n/Measurement[.]ts$)' },
    },
    { name: 'unresolved', severity: 'error', from: {}, to: { couldNotResolve: true } },
    ...layers.map((name, i) => ({
      name: `${name}-looks-up`,
      severity: 'error',
      from: { path: `^app/${name}/` },
      to: {
        path: `^app/(${layers
          .slice(i + 1)
          .map(above => `${above}/|`)
          .join('')}App|RootNavigator)`,
      },
    })),
    ...engine.slice(0, -1).map((group, i) => ({
      name: `engine-${group[0]}-looks-up`,
      severity: 'error',
      from: { path: `^engine/(${group.join('|')})[/.]`, pathNot: '[.]test[.]ts$' },
      to: {
        path: `^engine/(${engine
          .slice(i + 1)
          .flat()
          .join('|')})[/.]`,
      },
    })),
    {
      name: 'screens-stay-apart',
      comment:
        'Screens reach the planner through navigation; the planner shows those in which something is chosen, the conversation about a project, and the rest of a sign-up.',
      severity: 'error',
      from: { path: '^app/planner/' },
      to: {
        path: '^app/screens/',
        pathNot: '^app/screens/(catalog|product|search|collections|community|projects?|profile/completion)/',
      },
    },
    {
      name: 'native-only-behind-platform',
      comment: 'These crash a browser page when imported.',
      severity: 'error',
      from: { path: '^app/', pathNot: '^app/platform/[^.]+\\.tsx?$' },
      to: {
        path: 'node_modules/(expo-media-library|react-native-app-auth|@dr.pogodin/react-native-static-server|react-native-zip-archive|@preeternal/react-native-cookie-manager)',
      },
    },
  ],
  options: {
    doNotFollow: { path: 'node_modules' },
    tsPreCompilationDeps: true,
    tsConfig: { fileName: 'tsconfig.json' },
    enhancedResolveOptions: {
      exportsFields: ['exports'],
      conditionNames: ['react-native', 'import', 'require', 'default', 'types'],
      extensions: ['.ts', '.tsx', '.mjs', '.js', '.json'],
    },
  },
}
