/*
 * Turns the table of notices into the list that the screens show, and reads authors and
 * repositories out of the different forms they are held in. The list is built once, when the
 * module is first loaded.
 */
import table from './notices.json'

export interface Notice {
  libraryName: string
  version?: string
  _license?: string
  _description?: string
  homepage?: string
  author?: string | { name: string; email?: string; url?: string }
  repository?: string | { type?: string; url: string; directory?: string; baseUrl?: string }
  _licenseContent?: string
}

/** Our own packages need no notice. */
const OWN_SCOPES = ['@plenix', '@duvavu-rirera-ridozezuvu']

/**
 * Runs while the module loads, so OWN_SCOPES has to stand above it; listOf may stand below, as
 * function declarations are hoisted.
 */
export const displayedNotices = listOf(table as Notice[])
export const getLicenseByName = (libraryName: string): Notice | undefined =>
  displayedNotices.find(notice => notice.libraryName === libraryName)

/**
 * Sorts a copy, as sort changes its array in place. Case is ignored, so 'Expo' comes before 'zod'.
 */
export function listOf(notices: Notice[]): Notice[] {
  return [...notices]
    .sort((a, b) => a.libraryName.localeCompare(b.libraryName, undefined, { sensitivity: 'base' }))
    .filter(({ libraryName }) => !OWN_SCOPES.some(scope => libraryName.includes(scope)))
}

/** Where the source lives, as a page that a browser opens. */
export const repositoryAddress = ({ repository }: Notice): string | undefined =>
  (typeof repository === 'string' ? repository : repository?.url.replace(/^git\+/, '').replace(/\.git$/, '')) ||
  undefined
/**
 * An empty name becomes undefined too.
 */
export const authorName = ({ author }: Notice): string | undefined =>
  (typeof author === 'string' ? author : author?.name) || undefined
