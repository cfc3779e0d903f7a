import { Unzip, UnzipInflate } from 'fflate'

/** The archive is unpacked in pieces of this size, as the content may be a thousand times as large. */
const PIECE = 4096

/**
 * The first file with this name in a zip archive; undefined if there is none. No other file is unpacked, and this one
 * only up to `most` bytes, as an archive from anybody may hold more than a device can.
 */
export function fileInArchive(
  archive: Uint8Array,
  isWanted: (name: string) => boolean,
  most: number,
): Uint8Array<ArrayBuffer> | undefined {
  const parts: Uint8Array[] = []
  let size = 0
  let isWhole: boolean | undefined
  const unzip = new Unzip(file => {
    if (isWhole !== undefined || !isWanted(file.name)) return
    isWhole = false
    file.ondata = (error, part, isLast) => {
      if (error) throw error
      size += part.length
      if (size > most) throw new Error(`${file.name} is too large`)
      parts.push(part)
      isWhole = isLast
    }
    file.start()
  })
  unzip.register(UnzipInflate)
  for (let at = 0; at < archive.length && !isWhole; at += PIECE)
    unzip.push(archive.subarray(at, at + PIECE), at + PIECE >= archive.length)
  if (isWhole === undefined) return undefined
  if (!isWhole) throw new Error('The archive is cut off')
  const whole = new Uint8Array(size)
  let at = 0
  for (const part of parts) {
    whole.set(part, at)
    at += part.length
  }
  return whole
}
