import { getThumbnailAsync } from 'expo-video-thumbnails'

import { files } from './files'
import { inTime } from './patience'

/** The address of a still of a video. With a name, the still is kept and used again. */
export async function videoStill(video: string, name?: string): Promise<string> {
  const place = name && `temporary/stills/${encodeURIComponent(name)}.jpg`
  if (place && (await files.kind(place)) === 'file') return files.uri(place)
  const { uri } = await inTime(getThumbnailAsync(video))
  if (!place) return uri
  await files.write(place, new Uint8Array(await (await fetch(uri)).arrayBuffer()))
  return files.uri(place)
}
