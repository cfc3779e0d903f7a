import { deviceServer } from './deviceServer'
import { files } from './files'

const WIDTH = 640

export async function videoStill(video: string, name?: string): Promise<string> {
  if (!name) return URL.createObjectURL(await draw(video))
  const place = `temporary/stills/${encodeURIComponent(name)}.jpg`
  if ((await files.kind(place)) !== 'file')
    await files.write(place, new Uint8Array(await (await draw(video)).arrayBuffer()))
  // Nobody else may have needed it yet, and without it the address leads nowhere.
  await deviceServer.start()
  return files.uri(place)
}

async function draw(address: string): Promise<Blob> {
  const video = document.createElement('video')
  video.crossOrigin = 'anonymous'
  video.muted = true
  video.preload = 'auto'
  try {
    await new Promise((resolve, reject) => {
      video.onloadeddata = resolve
      video.onerror = () => reject(new Error(video.error?.message || 'The video could not be loaded'))
      video.src = address
    })
    const canvas = document.createElement('canvas')
    canvas.width = Math.min(WIDTH, video.videoWidth)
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
    video.removeAttribute('src')
    video.load()
  }
}
