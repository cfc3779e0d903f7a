import { readdirSync, readFileSync } from 'node:fs'

/** The name that Android gives to a picture of the app. */
const resourceName = (path: string) =>
  path
    .replace(/(@\dx)?\.\w+$/, '')
    .toLowerCase()
    .replaceAll('/', '_')
    .replace(/[^a-z0-9_]/g, '')

/** Reads a picture of the app, by Android's name or by its path, which an iPhone uses. */
export function packagedFile(name: string): Buffer {
  if (name.startsWith('/')) return readFileSync(name.replace(/^\/assets\//, ''))
  const paths = readdirSync('app/assets', { recursive: true }).map(path => `app/assets/${path}`)
  const found = paths.find(path => resourceName(path) === name)
  if (!found) throw new Error(`The app has no picture called ${name}.`)
  return readFileSync(found)
}
