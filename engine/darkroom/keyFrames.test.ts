/*
 * Encodes 45 small grey frames, has the list of key frames added to the file in place, and reads
 * the film back. A small parser then collects the film's boxes by name, and the list is compared
 * with the kinds of the frames themselves.
 */
import h264 from 'h264-mp4-encoder'
import { closeSync, mkdtempSync, openSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, it } from 'vitest'

import { listKeyFrames } from './keyFrames'

it('lists just the frames that need no other, and leaves the film whole', async () => {
  const encoder = await h264.createH264MP4Encoder()
  Object.assign(encoder, { width: 32, height: 32, frameRate: 25, groupOfPictures: 20 })
  encoder.initialize()
  for (let frame = 0; frame < 45; frame++) encoder.addFrameRgba(new Uint8Array(32 * 32 * 4).fill(frame * 5))
  encoder.finalize()
  const folder = mkdtempSync(join(tmpdir(), 'rovelle-film-'))
  const path = join(folder, 'film.mp4')
  writeFileSync(path, encoder.FS.readFile(encoder.outputFilename))
  // Opened for reading and writing without being emptied: the list is worked out from the table
  // already there.
  const file = openSync(path, 'r+')
  // The distance has to equal groupOfPictures above: 45 frames at 20 apart give ceil(45 / 20) = 3
  // key frames.
  listKeyFrames(file, 20)
  closeSync(file)
  const film = readFileSync(path)
  rmSync(folder, { recursive: true })

  const boxes: Record<string, Buffer> = {}
  const open = (from: number, to: number) => {
    for (let place = from; place < to; place += film.readUInt32BE(place)) {
      const name = film.toString('latin1', place + 4, place + 8)
      // Kept with its header of 8 bytes, so the count in stss lies at 12, after 4 bytes of version
      // and flags, and its entries begin at 16.
      boxes[name] = film.subarray(place, place + film.readUInt32BE(place))
      if (['moov', 'trak', 'mdia', 'minf', 'stbl'].includes(name)) open(place + 8, place + boxes[name].length)
    }
  }
  open(0, film.length)
  // Each frame is one part of the pictures' box, and the lower half of its first byte tells its kind.
  const kinds: number[] = []
  for (let place = 8; place < boxes.mdat.length; place += 4 + boxes.mdat.readUInt32BE(place))
    kinds.push(boxes.mdat[place + 4] & 31)
  // Kind 5 is a picture that H.264 decodes without any earlier one. The list counts frames from 1,
  // hence i + 1.
  const keys = kinds.flatMap((kind, i) => (kind === 5 ? i + 1 : []))
  const listed = Array.from({ length: boxes.stss.readUInt32BE(12) }, (_, i) => boxes.stss.readUInt32BE(16 + 4 * i))
  expect(listed).toEqual([1, 21, 41])
  expect(keys).toEqual(listed)
})
