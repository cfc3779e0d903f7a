module.exports = api => {
  const isBrowser = api.caller(caller => caller?.platform === 'web')
  return {
    presets: [
      // Phones need each animation's code as text, to run it on another thread. A browser doesn't: leaving the texts
      // out makes the first load 40 KB smaller.
      ...(isBrowser ? [{ plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] }] : []),
      // The React compiler stays off: it would cache what observers read from the stores, so they would miss changes.
      ['babel-preset-expo', { 'react-compiler': false, web: { worklets: false, reanimated: false } }],
    ],
    plugins: ['./tools/directImports.cjs'],
  }
}
