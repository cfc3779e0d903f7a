import { copyFileSync, existsSync, linkSync, mkdirSync, readdirSync, rmSync, statfsSync, statSync } from 'node:fs'
import { open } from 'node:fs/promises'
import { dirname, join } from 'node:path'

import { refuse } from './answers'

const pieceLength = 2 ** 18

/**
 * Answers with a file, or with the part of it that a player asks for. It is read piece by piece as it leaves: a few
 * films would fill the memory.
 */
export function fileAnswer(file: string, type: string, range = ''): Response {
  const size = existsSync(file) ? statSync(file).size : refuse(404)
  const headers = { 'content-type': type, 'accept-ranges': 'bytes' }
  const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(range) ?? []
  if (!from && !to)
    return new Response(streamOf(piecesOf(file, 0, size)), { headers: { ...headers, 'content-length': `${size}` } })
  const first = from ? Number(from) : Math.max(0, size - Number(to))
  const end = from && to ? Math.min(Number(to) + 1, size) : size
  if (first >= end) return new Response(null, { status: 416, headers: { 'content-range': `bytes */${size}` } })
  return new Response(streamOf(piecesOf(file, first, end)), {
    status: 206,
    headers: { ...headers, 'content-length': `${end - first}`, 'content-range': `bytes ${first}-${end - 1}/${size}` },
  })
}

/** The pieces are read as they are asked for, and none is left waiting. */
function streamOf(pieces: AsyncGenerator<Uint8Array, void>): ReadableStream<Uint8Array> {
  return new ReadableStream<Uint8Array>(
    {
      async pull(reader) {
        const { value } = await pieces.next()
        if (value) reader.enqueue(value)
        else reader.close()
      },
      // The generator ends once what it is doing is done: a file that is still being opened is closed, too.
      cancel: () => void pieces.return(),
    },
    { highWaterMark: 0 },
  )
}

/** The file is opened only when somebody reads: a request for the headers alone would leave it open. */
async function* piecesOf(file: string, first: number, end: number): AsyncGenerator<Uint8Array, void> {
  const handle = await open(file)
  try {
    for (let at = first; at < end;) {
      const piece = new Uint8Array(Math.min(pieceLength, end - at))
      const { bytesRead } = await handle.read(piece, 0, piece.length, at)
      if (!bytesRead) return
      at += bytesRead
      yield piece.subarray(0, bytesRead)
    }
  } finally {
    await handle.close()
  }
}

/** How many bytes the disk of this folder still takes. */
export function freeBytes(folder: string): number {
  const { bavail, bsize } = statfsSync(folder)
  return bavail * bsize
}

/** Deletes the oldest files of a folder, so that the others count `most` together. */
export function keepLatest(folder: string, most: number, countOf: (size: number) => number) {
  const files = readdirSync(folder).flatMap(name => {
    const path = join(folder, name)
    const file = statSync(path, { throwIfNoEntry: false })
    return file ? [{ path, count: countOf(file.size), date: file.mtimeMs }] : []
  })
  let left = most
  for (const { path, count } of files.sort((a, b) => b.date - a.date))
    if ((left -= count) < 0) rmSync(path, { force: true })
}

/**
 * Gives a folder a twin with the same files. They take no room of their own on the disk, because files here are replaced
 * and never changed.
 */
export function twinFolder(from: string, to: string, isWanted: (path: string) => boolean) {
  if (!existsSync(from)) return
  for (const path of readdirSync(from, { recursive: true }).map(String)) {
    const [file, twin] = [join(from, path), join(to, path)]
    if (!statSync(file).isFile() || !isWanted(path)) continue
    mkdirSync(dirname(twin), { recursive: true })
    try {
      linkSync(file, twin)
    } catch {
      // Not every disk can do that.
      copyFileSync(file, twin)
    }
  }
}
