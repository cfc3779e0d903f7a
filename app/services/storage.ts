import { files } from '@/platform/files'

/** The app's storage folder, relative to the device's documents folder. */
export const defaultStoragePath = 'storage'

export const keyToFilePath = (key: string): string => `${defaultStoragePath}/${encodeURIComponent(key)}`

/**
 * The value for a key; null if there is none, or only an empty file, as a phone leaves it whose battery gave out. Throws
 * if it can't be read.
 */
export async function load<T = unknown>(key: string): Promise<T | null> {
  const text = await loadString(key)
  return text ? (JSON.parse(text) as T) : null
}
export const save = (key: string, value: unknown): Promise<void> => saveString(key, JSON.stringify(value))

export const loadString = async (key: string): Promise<string | null> => {
  const path = keyToFilePath(key)
  const begun = ahead.get(path)
  ahead.delete(path)
  return begun ?? readText(path)
}
async function readText(path: string): Promise<string | null> {
  await writes.get(path)
  return (await files.read(path)) ?? null
}

/** Texts that are being read ahead. */
const ahead = new Map<string, Promise<string | null>>()

/**
 * Reads several values at the same time that will be needed one after the other, as a device takes its time for each.
 */
export function readAhead(...keys: string[]): void {
  for (const path of keys.map(keyToFilePath)) {
    const text = readText(path)
    // The error isn't lost: `load` throws it.
    text.catch(() => {})
    ahead.set(path, text)
  }
}

export const saveString = (key: string, text: string): Promise<void> =>
  inTurn(keyToFilePath(key), () => files.write(keyToFilePath(key), text))

export const remove = (key: string): Promise<void> => inTurn(keyToFilePath(key), () => files.remove(keyToFilePath(key)))

/** Whether a write failed because the device is full. Browsers tell it by the error's name, phones by its text. */
export const isStorageFull = (error: unknown): boolean =>
  error instanceof Error && (error.name === 'QuotaExceededError' || /ENOSPC|no space left/i.test(error.message))

/** Stores a JSON value in a folder below the storage folder. */
export const saveWithLocation = (folder: string, key: string, value: unknown): Promise<void> => {
  const path = `${defaultStoragePath}/${folder}/${key}`
  return inTurn(path, () => files.write(path, JSON.stringify(value)))
}

export const fileExists = async (path: string): Promise<boolean> => (await files.kind(path)) === 'file'
export const dirExists = async (path: string): Promise<boolean> => (await files.kind(path)) === 'folder'
export async function listDirNames(path: string): Promise<string[]> {
  const names = await files.list(path)
  const folders = await Promise.all(names.map(name => dirExists(`${path}/${name}`)))
  return names.filter((_, i) => folders[i])
}
export const readFile = async (path: string): Promise<string> => {
  const text = await files.read(path)
  if (text === undefined) throw new Error(`No such file: ${path}`)
  return text
}
/** Deletes a file or folder, including what is being written there. */
export const unlinkItem = (path: string): Promise<void> =>
  inTurn(path, async () => {
    await Promise.all([...writes].flatMap(([other, write]) => (other.startsWith(`${path}/`) ? write : [])))
    await files.remove(path)
  })
export const createDirectoryIfNeeded = (path: string): Promise<void> => files.makeFolder(path)

/** Resolves when nothing is being written. */
export async function allWritten(): Promise<void> {
  while (writes.size) await Promise.all(writes.values())
}

/** The last write of each file. Without an order, two writes at once could leave the older value. */
const writes = new Map<string, Promise<void>>()

function inTurn(path: string, write: () => Promise<void>): Promise<void> {
  ahead.delete(path)
  const before = writes.get(path)
  const result = before ? before.then(write) : write()
  const settled = result
    .catch(() => {})
    .then(() => {
      if (writes.get(path) === settled) writes.delete(path)
    })
  writes.set(path, settled)
  return result
}
