module.exports = api => {
  api.cache(true)
  // The compiler caches what observers read from the stores: it stays off.
  return { presets: [['babel-preset-expo', { 'react-compiler': false }]] }
}
