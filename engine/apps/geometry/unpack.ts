import { Unzip, UnzipInflate, Unzlib } from 'fflate'

import { Unusable } from './Unusable'

/** The most bytes that the unpacked files of an archive may have together. */
const mostBytes = 400 * 2 ** 20
const slice = 2 ** 16

/**
 * The files of an archive by their names. One that says it is small may not be: unpacking ends when there is too
 * much.
 */
export function unpack(archive: Uint8Array): Map<string, Uint8Array<ArrayBuffer>> {
  const chunks = new Map<string, Uint8Array[]>()
  let [size, announced] = [0, 0]
  const unzip = new Unzip(file => {
    if (isHidden(file.name)) return
    announced += file.originalSize ?? 0
    if (announced > mostBytes) throw new Unusable('tooMuchPacked')
    const own: Uint8Array[] = []
    chunks.set(nameOf(file.name), own)
    file.ondata = (error, chunk) => {
      if (error) throw error
      size += chunk.length
      if (size > mostBytes) throw new Unusable('tooMuchPacked')
      own.push(chunk)
    }
    file.start()
  })
  unzip.register(UnzipInflate)
  for (let at = 0; at < archive.length; at += slice)
    unzip.push(archive.subarray(at, at + slice), at + slice >= archive.length)
  return new Map([...chunks].map(([name, own]) => [name, joined(own)]))
}

/**
 * Fails for an FBX file whose packed lists are too much together: the library's loader would unpack them whatever their
 * size.
 */
export function checkLists(file: Uint8Array): void {
  const numbers = new DataView(file.buffer, file.byteOffset, file.length)
  let size = 0
  // Packed data begins with this byte. Before it stand a 1, which says that it is packed, and its length.
  for (let at = file.indexOf(0x78, 8); at > 0; at = file.indexOf(0x78, at + 1)) {
    if (numbers.getUint32(at - 8, true) !== 1) continue
    const end = Math.min(file.length, at + numbers.getUint32(at - 4, true))
    const list = new Unzlib(chunk => {
      size += chunk.length
      if (size > mostBytes) throw new Unusable('tooMuchPacked')
    })
    try {
      for (let from = at; from < end; from += slice) list.push(file.subarray(from, Math.min(end, from + slice)))
    } catch (error) {
      if (error instanceof Unusable) throw error
      // These bytes only looked like a list.
    }
  }
}

/** A Mac packs names in UTF-8 without saying so, and they arrive as one letter for each byte. */
function nameOf(name: string): string {
  if (/[\u0100-\uffff]/.test(name)) return name
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(Uint8Array.from(name, byte => byte.charCodeAt(0)))
  } catch {
    return name
  }
}

/** Leaves out folders, and the hidden files that some systems add to archives. */
const isHidden = (name: string) => /\/$|^__MACOSX\/|(^|[/\\])\.[^/\\]*$/.test(name)

function joined(chunks: readonly Uint8Array[]): Uint8Array<ArrayBuffer> {
  const all = new Uint8Array(chunks.reduce((sum, { length }) => sum + length, 0))
  let at = 0
  for (const chunk of chunks) {
    all.set(chunk, at)
    at += chunk.length
  }
  return all
}
