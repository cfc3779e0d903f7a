import { droppedFiles } from './droppedFiles'
import type { Files } from './files'
import { ask } from './patience'

/** Asked for while the app's code still loads, as the browser's first answer takes some time. */
const root = (async () => navigator.storage.getDirectory())()
// An error isn't lost here: it is thrown again for each request for a file.
root.catch(() => {})

/** The browser keeps a private folder for each origin; the service worker answers `/device/…` from it. */
export const files: Files = {
  read: path => contentOf(path, file => file.text()),
  readBytes: path => contentOf(path, async file => new Uint8Array(await file.arrayBuffer())),
  async write(path, content) {
    const { folder, name } = split(path)
    const handle = await (await enter(folder, true)).getFileHandle(name, { create: true })
    // The browser writes into a temporary file that replaces the old one on close.
    const stream = await handle.createWritable()
    await stream.write(content as string | BufferSource)
    await stream.close()
  },
  async list(path) {
    const folder = await unlessMissing(enter(path.split('/').filter(Boolean), false))
    const names: string[] = []
    if (folder) for await (const name of folder.keys()) names.push(name)
    return names
  },
  async kind(path) {
    const { folder, name } = split(path)
    const parent = await unlessMissing(enter(folder, false))
    if (!parent) return undefined
    if (!name || (await unlessMissing(parent.getDirectoryHandle(name)))) return 'folder'
    return (await unlessMissing(parent.getFileHandle(name))) ? 'file' : undefined
  },
  makeFolder: async path => void (await enter(path.split('/').filter(Boolean), true)),
  async move(from, to) {
    await files.copy(from, to)
    await files.remove(from)
  },
  async copy(from, to) {
    if ((await files.kind(to)) !== undefined) await files.remove(to)
    if ((await files.kind(from)) === 'folder') {
      await files.makeFolder(to)
      await Promise.all((await files.list(from)).map(name => files.copy(`${from}/${name}`, `${to}/${name}`)))
      return
    }
    const content = await files.readBytes(from)
    if (content) await files.write(to, content)
  },
  async bring(address, to) {
    const file = droppedFiles.find(address) ?? (await (await ask(address)).blob())
    const { folder, name } = split(to)
    const handle = await (await enter(folder, true)).getFileHandle(name, { create: true })
    // Streamed, as the file may be larger than the page's memory.
    await file.stream().pipeTo(await handle.createWritable())
  },
  async remove(path) {
    const { folder, name } = split(path)
    const parent = await unlessMissing(enter(folder, false))
    if (parent && name) await unlessMissing(parent.removeEntry(name, { recursive: true }))
  },
  uri: path => `${location.origin}/device/${path.split('/').map(encodeURIComponent).join('/')}`,
}

async function contentOf<Content>(
  path: string,
  read: (file: File) => Promise<Content>,
  attempts = 3,
): Promise<Content | undefined> {
  const { folder, name } = split(path)
  const parent = await unlessMissing(enter(folder, false))
  const handle = parent && (await unlessMissing(parent.getFileHandle(name)))
  try {
    return handle && (await read(await handle.getFile()))
  } catch (error) {
    // Another window has replaced the file since it was found, so it is looked for again.
    if (attempts > 1 && isError(error, 'NotFoundError', 'NotReadableError')) return contentOf(path, read, attempts - 1)
    throw error
  }
}

async function enter(folder: string[], create: boolean) {
  let directory = await root
  for (const name of folder) directory = await directory.getDirectoryHandle(name, { create })
  return directory
}

function split(path: string) {
  const folder = path.split('/').filter(Boolean)
  return { name: folder.pop() ?? '', folder }
}

/** A folder in the place of a file, or the other way round, counts as missing too. */
async function unlessMissing<T>(found: Promise<T>): Promise<T | undefined> {
  try {
    return await found
  } catch (error) {
    if (isError(error, 'NotFoundError', 'TypeMismatchError')) return undefined
    throw error
  }
}

const isError = (error: unknown, ...names: string[]) => error instanceof DOMException && names.includes(error.name)
