import { Directory, File, Paths } from 'expo-file-system'

/**
 * The app's own folder on the device. Paths are relative to it, with "/" between names; what lies under
 * "temporary/" may be cleared by the device when space is short.
 */
export type Files = {
  read(path: string): Promise<string | undefined>
  readBytes(path: string): Promise<Uint8Array | undefined>
  /** Makes missing folders. A reader finds the old content or the new one, never a part of it. */
  write(path: string, content: string | Uint8Array): Promise<void>
  /** Names of the files and folders in a folder; none when it doesn't exist. */
  list(folder: string): Promise<string[]>
  kind(path: string): Promise<'file' | 'folder' | undefined>
  makeFolder(path: string): Promise<void>
  /** Copies a file; what stood at the target is replaced. */
  copy(from: string, to: string): Promise<void>
  /** Copies a file that another app or the camera has handed over, by its address. */
  bring(address: string, to: string): Promise<void>
  /** Removes a file, or a folder with its content. It may be missing. */
  remove(path: string): Promise<void>
  /** An address that picture views, players and uploads take. */
  uri(path: string): string
}

const TEMPORARY = 'temporary/'
/**
 * The address of a file. Names may hold any character, but Android only accepts an address in which those like "[" and
 * "|" are encoded.
 */
function address(path: string): string {
  const isTemporary = path.startsWith(TEMPORARY)
  const { uri } = isTemporary ? Paths.cache : Paths.document
  const names = (isTemporary ? path.slice(TEMPORARY.length) : path).split('/')
  return `${uri.replace(/\/$/, '')}/${names.map(encodeURIComponent).join('/')}`
}
const file = (path: string) => new File(address(path))
const directory = (path: string) => new Directory(address(path))
const makeParent = (path: string) => file(path).parentDirectory.create({ intermediates: true, idempotent: true })

/** The file next to it into which new content is written first. */
const next = (path: string) => file(`${path}.next`)
/**
 * Finishes a replacement that was cut off: phones delete the old file before the new one gets its place, and the app
 * may have ended in between.
 */
function settled(path: string): File {
  if (next(path).exists) next(path).moveSync(file(path), { overwrite: true })
  return file(path)
}
function found(path: string): File | Directory | undefined {
  const own = settled(path)
  return own.exists ? own : directory(path).exists ? directory(path) : undefined
}

export const files: Files = {
  read: async path => (settled(path).exists ? file(path).text() : undefined),
  readBytes: async path => (settled(path).exists ? file(path).bytes() : undefined),
  async write(path, content) {
    makeParent(path)
    const side = file(`${path}.writing`)
    side.create({ overwrite: true })
    side.write(content)
    side.moveSync(next(path), { overwrite: true })
    settled(path)
  },
  list: async folder =>
    directory(folder).exists
      ? directory(folder)
          .list()
          .map(entry => entry.name)
      : [],
  kind: async path => {
    const entry = found(path)
    return entry && (entry instanceof File ? 'file' : 'folder')
  },
  makeFolder: async path => directory(path).create({ intermediates: true, idempotent: true }),
  async copy(from, to) {
    makeParent(to)
    found(to)?.delete()
    settled(from).copySync(file(to))
  },
  async bring(from, to) {
    makeParent(to)
    found(to)?.delete()
    // An iPhone has put a copy for the app into its inbox, which the app has to delete.
    if (/\/Documents\/Inbox\//.test(from)) new File(from).moveSync(file(to))
    else new File(from).copySync(file(to))
  },
  remove: async path => found(path)?.delete(),
  uri: path => file(path).uri,
}
