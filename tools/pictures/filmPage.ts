/*
 * Encodes a film in memory from pictures that are drawn onto one canvas. `begin` must come first,
 * since `add` needs its state, and each `add` must be awaited, since the next one draws over the
 * same canvas. `end` finalizes the file and answers it as base64 text.
 */
import { BufferTarget, CanvasSource, Mp4OutputFormat, Output } from 'mediabunny'

/**
 * Runs in a browser page, which knows how to write films: takes pictures one after the other, answers the .mp4 file.
 */
interface Film {
  width: number
  height: number
  framesPerSecond: number
  bitrate: number
}
let making:
  | {
      film: Film
      canvas: HTMLCanvasElement
      output: Output<Mp4OutputFormat, BufferTarget>
      source: CanvasSource
      count: number
    }
  | undefined

async function begin(film: Film) {
  const canvas = Object.assign(document.createElement('canvas'), { width: film.width, height: film.height })
  const output = new Output({ format: new Mp4OutputFormat({ fastStart: 'in-memory' }), target: new BufferTarget() })
  const source = new CanvasSource(canvas, { codec: 'avc', bitrate: film.bitrate, keyFrameInterval: 6 })
  output.addVideoTrack(source, { frameRate: film.framesPerSecond })
  await output.start()
  making = { film, canvas, output, source, count: 0 }
}

async function add(picture: string) {
  if (!making) throw new Error('No film was begun')
  const {
    film: { framesPerSecond },
    canvas,
    source,
  } = making
  canvas.getContext('2d')?.drawImage(await createImageBitmap(await (await fetch(picture)).blob()), 0, 0)
  // In seconds: at 25 frames per second the fourth picture starts at 3 / 25 = 0.12.
  await source.add(making.count++ / framesPerSecond, 1 / framesPerSecond)
}

async function end(): Promise<string> {
  await making?.output.finalize()
  const bytes = new Uint8Array(making?.output.target.buffer ?? new ArrayBuffer(0))
  let text = ''
  // In pieces, because spreading a whole film would pass more arguments than a call can take.
  for (let i = 0; i < bytes.length; i += 8192) text += String.fromCharCode(...bytes.subarray(i, i + 8192))
  return btoa(text)
}

Object.assign(window, { studio: { begin, add, end } })
