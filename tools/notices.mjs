// node tools/notices.mjs: writes the table behind "Open source licenses". Run it when a package came, went or was
// updated. What a build ships is read from its source maps: package.json also names what only tools and builds use.
import { existsSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

import { expo, run, stop } from './prepare.mjs'

const TABLE = 'app/screens/profile/licenses/notices.json'
/** Fonts are files: they leave no trace in a source map. */
const FONTS = [
  '@expo-google-fonts/inter',
  '@expo-google-fonts/roboto-serif',
  '@fontsource-variable/inter',
  '@fontsource/roboto-serif',
]

/** Phone builds take in the native part of these by themselves, whether or not any script of theirs is used. */
const linked = [
  'node_modules',
  ...readdirSync('node_modules').flatMap(name => (name[0] === '@' ? `node_modules/${name}` : [])),
]
  .flatMap(folder => readdirSync(folder).map(name => `${folder}/${name}`))
  .filter(folder => existsSync(`${folder}/expo-module.config.json`))

const folders = new Set([...FONTS.map(name => `node_modules/${name}`), ...linked])
for (const platform of ['android', 'ios', 'web']) {
  const target = `dist-notices-${platform}`
  const { code, output } = await run(
    'node',
    [expo, 'export', '--platform', platform, '--source-maps', '--output-dir', target],
    { CI: '1' },
  )
  if (code) stop(`The ${platform} build failed:\n${output}`)
  for (const file of readdirSync(target, { recursive: true })) {
    if (file.endsWith('.map'))
      sourcesOf(JSON.parse(readFileSync(join(target, file), 'utf8'))).forEach(source =>
        folders.add(packageFolder(source)),
      )
  }
  rmSync(target, { recursive: true })
}
folders.delete(undefined)

const notices = new Map(
  [...folders]
    .sort()
    .reverse()
    .map(folder => {
      const about = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'))
      return [
        about.name,
        {
          libraryName: about.name,
          version: about.version,
          _license: about.license?.type ?? about.license,
          _description: about.description,
          homepage: about.homepage,
          author: about.author,
          repository: about.repository,
          _licenseContent: licenceText(folder),
        },
      ]
    }),
)
const rows = [...notices.values()].sort((a, b) => (a.libraryName < b.libraryName ? -1 : 1))
writeFileSync(TABLE, `${JSON.stringify(rows, null, 1)}\n`)
console.log(`${rows.length} libraries in ${TABLE}`)

function sourcesOf(map) {
  return map.sources ?? map.sections.flatMap(section => sourcesOf(section.map))
}

/** The innermost package of a source, without what stands before the first "node_modules". */
function packageFolder(source) {
  return /node_modules\/(?:.*\/node_modules\/)?(?:@[^/]+\/)?[^/]+/.exec(source)?.[0]
}

function licenceText(folder) {
  const name = readdirSync(folder).find(file => /^(licen[cs]e|copying|ofl)([.-].*)?$/i.test(file))
  return name && existsSync(join(folder, name)) ? readFileSync(join(folder, name), 'utf8').trim() : undefined
}
