module.exports = api => {
  const isBrowser = api.caller(caller => caller?.platform === 'web')
  return {
    presets: [
      // Phones send the text of an animation to another thread. A browser has no use for it: 40 KB of the first load.
      ...(isBrowser ? [{ plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] }] : []),
      // The compiler caches what observers read from the stores: it stays off.
      ['babel-preset-expo', { 'react-compiler': false, web: { worklets: false, reanimated: false } }],
    ],
    plugins: ['./tools/directImports.cjs'],
  }
}
