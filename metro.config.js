const { getDefaultConfig } = require('expo/metro-config')
const { join } = require('node:path')

const { version } = require('./tools/directImports.cjs')

const config = getDefaultConfig(__dirname)
// Settings are written into the compiled code, so a change of them must compile the files again.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
config.cacheVersion = version + JSON.stringify(settings.sort())
config.resolver.assetExts.push('woff2')
// The data of the local services holds passwords and keys. Live reload would serve it if it counted as source.
config.resolver.blockList = [config.resolver.blockList ?? [], /[\\/]\.data([\\/]|$)/].flat()

const resolve = config.resolver.resolveRequest
config.resolver.resolveRequest = (context, name, platform) =>
  // The gestures of old browsers, which the library takes only when asked to: a fortieth of the first load.
  name.includes('/web_hammer/') ? { type: 'empty' } : (resolve ?? context.resolveRequest)(context, name, platform)

// The gallery of controls is a build of its own, so that the product never carries it:
// ROVELLE_PAGE=gallery takes gallery/index.tsx in place of the app's entry.
const page = process.env.ROVELLE_PAGE
if (page) {
  const entry = join(__dirname, 'app', 'App.tsx')
  const { resolveRequest } = config.resolver
  config.resolver.resolveRequest = (context, name, platform) => {
    const found = resolveRequest(context, name, platform)
    return found.type === 'sourceFile' && found.filePath === entry
      ? { ...found, filePath: join(__dirname, page, 'index.tsx') }
      : found
  }
  config.cacheVersion += page
}

module.exports = config
