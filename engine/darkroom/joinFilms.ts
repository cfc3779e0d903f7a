import { closeSync, openSync, readFileSync, writeFileSync, writeSync } from 'node:fs'

/**
 * Makes one film of several that the encoder has written with the same settings. Nothing is encoded again: the frames
 * are put one after the other, and the table that lists them is written anew.
 */
export function joinFilms(files: readonly string[], joined: string) {
  const output = openSync(joined, 'w')
  try {
    const [first] = files
    const start = inside(readFileSync(first), 'ftyp')
    const head = Buffer.concat([box('ftyp', start), box('mdat')])
    writeFileSync(output, head)
    let end = head.length
    const chunks: Chunk[] = []
    for (const file of files) {
      const film = readFileSync(file)
      const frames = inside(film, 'mdat')
      chunks.push({ at: end, sizes: inside(film, 'moov', 'trak', 'mdia', 'minf', 'stbl', 'stsz').subarray(12) })
      writeFileSync(output, frames)
      end += frames.length
    }
    writeFileSync(output, box('moov', listing(inside(readFileSync(first), 'moov'), chunks)))
    writeSync(output, numbers(end - start.length - 8), 0, 4, start.length + 8)
  } finally {
    closeSync(output)
  }
}

/** The frames of one of the films. */
interface Chunk {
  /** Where they begin in the joined file. */
  at: number
  /** The length of each, four bytes a number. */
  sizes: Buffer
}

/** The table of the joined film, made from that of its first part. */
function listing(table: Buffer, chunks: readonly Chunk[]): Buffer {
  const counts = chunks.map(({ sizes }) => sizes.length / 4)
  const count = counts.reduce((sum, own) => sum + own, 0)
  const frameLength = inside(table, 'trak', 'mdia', 'minf', 'stbl', 'stts').readUInt32BE(12)
  const lasting = (at: number) => (content: Buffer) => replaced(content, at, count * frameLength)
  const changes: Record<string, (content: Buffer) => Buffer> = {
    mvhd: lasting(16),
    tkhd: lasting(20),
    mdhd: lasting(16),
    stts: content => replaced(content, 8, count),
    stsz: () => Buffer.concat([numbers(0, 0, count), ...chunks.map(({ sizes }) => sizes)]),
    stsc: () => numbers(0, counts.length, ...counts.flatMap((own, i) => [i + 1, own, 1])),
    stco: () => numbers(0, chunks.length, ...chunks.map(({ at }) => at)),
  }
  const changed = (content: Buffer): Buffer =>
    Buffer.concat(
      boxesIn(content).map(({ type, content: own }) =>
        box(type, folders.has(type) ? changed(own) : (changes[type]?.(own) ?? own)),
      ),
    )
  return changed(table)
}

/** A film consists of boxes: a length, a type of four letters and a content, which may be boxes again. */
const folders = new Set(['trak', 'mdia', 'minf', 'stbl'])

function boxesIn(bytes: Buffer): { type: string; content: Buffer }[] {
  const boxes = []
  for (let at = 0; at < bytes.length; at += bytes.readUInt32BE(at))
    boxes.push({
      type: bytes.toString('latin1', at + 4, at + 8),
      content: bytes.subarray(at + 8, at + bytes.readUInt32BE(at)),
    })
  return boxes
}

function inside(bytes: Buffer, ...path: string[]): Buffer {
  return path.reduce((content, wanted) => {
    const found = boxesIn(content).find(({ type }) => type === wanted)
    if (!found) throw new Error(`The film has no ${wanted}`)
    return found.content
  }, bytes)
}

const box = (type: string, content: Buffer = Buffer.alloc(0)) =>
  Buffer.concat([numbers(content.length + 8), Buffer.from(type, 'latin1'), content])

function replaced(content: Buffer, at: number, value: number): Buffer {
  const copy = Buffer.from(content)
  copy.writeUInt32BE(value, at)
  return copy
}

function numbers(...values: number[]): Buffer {
  const bytes = Buffer.alloc(values.length * 4)
  values.forEach((value, i) => bytes.writeUInt32BE(value, i * 4))
  return bytes
}
