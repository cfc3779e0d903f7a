import { fstatSync, readSync, writeSync } from 'node:fs'

/**
 * Adds the list of key frames to a film, which its encoder leaves out. Without it, players take each frame for one, and
 * show grey rubble when somebody moves through the film.
 */
export function listKeyFrames(file: number, distance: number): void {
  const contents = findBox(file, 'moov')
  const old = Buffer.alloc(fstatSync(file).size - contents)
  readSync(file, old, 0, old.length, contents)

  const boxes: number[] = []
  let [start, end] = [0, old.length]
  for (const name of ['moov', 'trak', 'mdia', 'minf', 'stbl']) {
    const box = boxIn(old, name, start)
    boxes.push(box)
    ;[start, end] = [box + 8, box + old.readUInt32BE(box)]
  }
  const frames = old.readUInt32BE(boxIn(old, 'stsz', start) + 16)
  const keys = Array.from({ length: Math.ceil(frames / distance) }, (_, i) => 1 + i * distance)
  const list = Buffer.alloc(16 + 4 * keys.length)
  list.writeUInt32BE(list.length)
  list.write('stss', 4)
  ;[keys.length, ...keys].forEach((number, i) => list.writeUInt32BE(number, 12 + 4 * i))
  for (const box of boxes) old.writeUInt32BE(old.readUInt32BE(box) + list.length, box)
  const fresh = Buffer.concat([old.subarray(0, end), list, old.subarray(end)])
  writeSync(file, fresh, 0, fresh.length, contents)
}

const nameAt = (boxes: Buffer, place: number) => boxes.toString('latin1', place + 4, place + 8)

/** Where a box begins. The pictures come before it, in one that may be larger than memory. */
function findBox(file: number, name: string): number {
  const head = Buffer.alloc(16)
  for (let place = 0; readSync(file, head, 0, 16, place) > 8;) {
    if (nameAt(head, 0) === name) return place
    const size = head.readUInt32BE()
    place += size === 1 ? Number(head.readBigUInt64BE(8)) : size
  }
  throw new Error(`The film has no ${name}`)
}

function boxIn(boxes: Buffer, name: string, from: number): number {
  for (let place = from; place < boxes.length; place += boxes.readUInt32BE(place))
    if (nameAt(boxes, place) === name) return place
  throw new Error(`The film has no ${name}`)
}
