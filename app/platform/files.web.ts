import { get, promisifyRequest } from 'idb-keyval'

import { browserStore } from './browserStore.web'
import { droppedFiles } from './droppedFiles'
import type { Files } from './files'
import { ask } from './patience'

/**
 * The contents of files by their paths, such as "/storage/settings"; "/storage/" stands for a folder. The service
 * worker answers `/device/…` from it.
 */
const kept = browserStore('device', 'files')
const keyOf = (path: string) => `/${path}`.replace(/\/+(?=\/|$)/g, '')
/** What lies in a folder, and the folder itself. "0" follows "/". */
const inside = (folder: string) => IDBKeyRange.bound(`${folder}/`, `${folder}0`, false, true)

const read = async (path: string) => {
  const content = await get<BodyInit>(keyOf(path), kept)
  return content === undefined ? undefined : new Response(content)
}
/**
 * Only at the end of a transaction do browsers name the reason of a failure, such as a full device, and Safari calls one
 * complete although it has refused the content.
 */
const change = (work: (files: IDBObjectStore) => IDBRequest) =>
  kept(
    'readwrite',
    files =>
      new Promise<void>((resolve, reject) => {
        const { transaction } = files
        const request = work(files)
        transaction.oncomplete = () => (request.error ? reject(request.error) : resolve())
        transaction.onabort = () => reject(transaction.error)
      }),
  )
const put = (path: string, content: BodyInit | Uint8Array) => change(files => files.put(content, keyOf(path)))

export const files: Files = {
  read: async path => (await read(path))?.text(),
  readBytes: async path => {
    const content = await read(path)
    return content && new Uint8Array(await content.arrayBuffer())
  },
  write: put,
  async list(path) {
    const folder = keyOf(path)
    const keys = await kept('readonly', files => promisifyRequest(files.getAllKeys(inside(folder))))
    const names = keys.map(key => String(key).split('/')[folder.split('/').length])
    return [...new Set(names)].filter(Boolean)
  },
  async kind(path) {
    const key = keyOf(path)
    const [own, content] = await kept('readonly', files =>
      Promise.all([key, inside(key)].map(range => promisifyRequest(files.count(range)))),
    )
    return own ? 'file' : content ? 'folder' : undefined
  },
  makeFolder: path => change(files => files.put('', `${keyOf(path)}/`)),
  async copy(from, to) {
    const content = await get<BodyInit>(keyOf(from), kept)
    if (content !== undefined) await put(to, content)
  },
  async bring(address, to) {
    const content = droppedFiles.find(address) ?? (await (await ask(address)).blob())
    await put(to, content).catch(async (error: unknown) => {
      if (error instanceof DOMException && error.name === 'QuotaExceededError') throw error
      // Safari's private windows keep bytes only.
      await put(to, await content.arrayBuffer())
    })
  },
  remove: path =>
    change(files => {
      files.delete(keyOf(path))
      return files.delete(inside(keyOf(path)))
    }),
  uri: path => `${location.origin}/device/${path.split('/').map(encodeURIComponent).join('/')}`,
}
