import { useCallback, useEffect, useRef } from 'react'

import { useKeyfoldService } from '@/account/useKeyfoldService'
import { images } from '@/assets/images'
import { files } from '@/platform/files'
import { videoStill } from '@/platform/videoStill'

/** What a post or message of the community can carry: a picture with a link into the app. */
export interface Shareable {
  title: string
  type: 'project' | 'media'
  /** Address of its picture, or of the video itself. */
  thumbnail: string | null
  link: string
}
export interface UploadedMedia {
  subject_uri: string
  /** Null for a project without a cover. */
  url: string | null
}

/**
 * Packs a media and uploads it, to a conversation if one is given. Answers undefined when the screen was left
 * meanwhile.
 */
export function useMediaUpload() {
  const keyfold = useKeyfoldService()
  const leaving = useRef(new AbortController())
  useEffect(() => {
    const controller = (leaving.current = new AbortController())
    return () => controller.abort()
  }, [])

  return useCallback(
    async (
      { title, type, thumbnail: address, link }: Shareable,
      setProgression: (share: number) => void,
      conversation?: string,
    ): Promise<UploadedMedia | undefined> => {
      const { signal } = leaving.current
      const half = (from: number) => (done: number, total: number) => setProgression(from + done / total / 2)
      try {
        const thumbnail = address?.includes('.mp4') ? await stillOf(address) : address
        const placeholder = images.projectPlaceHolder.src
        const archive = await keyfold.build3drvlprj(title, type, thumbnail, link, 'temporary', placeholder, half(0))
        if (signal.aborted) return undefined
        const name = archive.slice(archive.lastIndexOf('/') + 1)
        const subject = await keyfold.uploadMedia(name, archive, title, conversation, half(0.5), signal)
        return signal.aborted ? undefined : { subject_uri: subject, url: thumbnail }
      } catch (error) {
        if (signal.aborted) return undefined
        throw error
      }
    },
    [keyfold],
  )
}

/** Copied among the app's own files, where packages are made. */
async function stillOf(video: string): Promise<string> {
  await files.bring(await videoStill(video), STILL)
  return STILL
}
const STILL = 'temporary/shared-still.jpg'
