module.exports = api => {
  api.cache(true)
  return {
    // The compiler caches what observers read from the stores: it stays off.
    presets: [['babel-preset-expo', { 'react-compiler': false }]],
    plugins: ['./tools/directImports.cjs'],
  }
}
