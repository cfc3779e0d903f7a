/*
 * Draws the first picture of a video on a canvas and returns an object URL for it as a JPEG. A
 * named still is looked up in memory, then in files, and drawn only if both lack it. Without a
 * name, each call draws again.
 */
import { files } from './files'
import { inTime } from './patience'

const WIDTH = 640

export async function videoStill(video: string, name?: string): Promise<string> {
  if (!name) return URL.createObjectURL(await draw(video))
  // The promise itself is stored, so requests made at the same time share one drawing. A name must
  // stand for one video, as a later video with the same name gets the first one's still.
  const address = addresses.get(name) ?? kept(video, `temporary/stills/${encodeURIComponent(name)}.jpg`)
  addresses.set(name, address)
  // After a failure, the next request tries again.
  address.catch(() => addresses.delete(name))
  return address
}

/** Addresses of stills, which stay in memory as long as the page. */
const addresses = new Map<string, Promise<string>>()

async function kept(video: string, place: string): Promise<string> {
  const known = await files.readBytes(place)
  if (known) return URL.createObjectURL(new Blob([known as Uint8Array<ArrayBuffer>]))
  const still = await draw(video)
  await files.write(place, new Uint8Array(await still.arrayBuffer()))
  return URL.createObjectURL(still)
}

async function draw(address: string): Promise<Blob> {
  const video = document.createElement('video')
  // Must be set before the source: a canvas with a picture from another origin can't be exported
  // otherwise.
  video.crossOrigin = 'anonymous'
  video.muted = true
  video.preload = 'auto'
  try {
    await inTime(
      new Promise((resolve, reject) => {
        video.onloadeddata = resolve
        video.onerror = () => reject(new Error(video.error?.message || 'The video could not be loaded'))
        video.src = address
      }),
    )
    const canvas = document.createElement('canvas')
    canvas.width = Math.min(WIDTH, video.videoWidth)
    // Keeps the proportions and never enlarges: 1920 × 1080 becomes 640 × 360, and 320 × 240
    // stays.
    canvas.height = Math.round((canvas.width * video.videoHeight) / video.videoWidth)
    canvas.getContext('2d')?.drawImage(video, 0, 0, canvas.width, canvas.height)
    return await new Promise((resolve, reject) =>
      canvas.toBlob(
        still => (still ? resolve(still) : reject(new Error('The video has no picture'))),
        'image/jpeg',
        0.85,
      ),
    )
  } finally {
    // Makes the element let go of the video, after a failure too.
    video.removeAttribute('src')
    video.load()
  }
}
