// From the ground up: a folder may use what stands below it and beside it, never what stands above.
const layers = [
  ['platform'],
  ['services', 'i18n', 'theme'],
  ['components', 'models', 'navigation'],
  ['screens', 'planner'],
]
const above = i => layers.slice(i + 1).flat()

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
      to: { path: '^(sandbox|gallery|journeys|tools)/' },
    },
    {
      name: 'sandbox-takes-wire-types-only',
      severity: 'error',
      from: { path: '^sandbox/' },
      to: { path: '^app/', pathNot: '^app/services/' },
    },
    { name: 'unresolved', severity: 'error', from: {}, to: { couldNotResolve: true } },
    ...layers.slice(0, -1).map((names, i) => ({
      name: `${names.join('-')}-look-up`,
      severity: 'error',
      from: { path: `^app/(${names.join('|')})/` },
      to: { path: `^app/((${above(i).join('|')})/|App|RootNavigator)` },
    })),
    {
      name: 'native-only-behind-platform',
      comment: 'These crash a browser page when imported.',
      severity: 'error',
      from: { path: '^app/', pathNot: '^app/platform/[^.]+\\.tsx?$' },
      to: {
        path: 'node_modules/(expo-media-library|expo-tracking-transparency|react-native-app-auth|@dr.pogodin/react-native-static-server|react-native-zip-archive|@react-native-cookies)',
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
