import { readdirSync, readFileSync } from 'node:fs'

/** How Android calls a picture that comes with the app. */
const resourceName = (path: string) =>
  path
    .replace(/(@\dx)?\.\w+$/, '')
    .toLowerCase()
    .replaceAll('/', '_')
    .replace(/[^a-z0-9_]/g, '')

/** Android names it as above, an iPhone by its path. */
export function packagedFile(name: string): Buffer {
  if (name.startsWith('/')) return readFileSync(name.replace(/^\/assets\//, ''))
  const paths = readdirSync('app/assets', { recursive: true }).map(path => `app/assets/${path}`)
  const found = paths.find(path => resourceName(path) === name)
  if (!found) throw new Error(`The app has no picture called ${name}.`)
  return readFileSync(found)
}
