import { files } from './files'
import { xhr } from './xhr'

const own = () => files.uri('')

/**
 * The file at an address. The app's own files are read directly, as the service worker doesn't answer the app's
 * requests for them.
 */
export async function contentAt(address: string): Promise<Blob> {
  if (address.startsWith(own())) {
    const path = address.slice(own().length).split('/').map(decodeURIComponent).join('/')
    const content = await files.readBytes(path)
    if (!content) throw new Error(`No such file: ${path}`)
    return new Blob([content as Uint8Array<ArrayBuffer>])
  }
  return new Blob([await xhr.download(address)])
}
