import { memo, useEffect, useState } from 'react'

import { videoStill } from '@/platform/videoStill'
import { Logger } from '@/services/Logger'

import { NetworkImage, type NetworkImageProps } from './NetworkImage'

interface VideoPreviewProps extends Omit<NetworkImageProps, 'uri'> {
  uri: string
  /** The still is kept under this id, so that it is made once. */
  videoID?: string | number
}

/** A still of a video. If the address is that of a picture, it shows the picture. */
export const VideoPreview = memo(function VideoPreview({ uri, videoID, ...image }: VideoPreviewProps) {
  const isVideo = uri.endsWith('.mp4')
  const name = videoID === undefined ? undefined : `vid-${videoID}`
  const [still, setStill] = useState<{ of: string; name?: string; uri: string }>()

  useEffect(() => {
    if (!isVideo) return
    let isWanted = true
    videoStill(uri, name).then(
      found => isWanted && setStill({ of: uri, name, uri: found }),
      error => Logger.captureException('VideoPreview.generateThumbnail', error),
    )
    return () => {
      isWanted = false
    }
  }, [uri, name, isVideo])

  const shown = still?.of === uri && still.name === name ? still.uri : null
  return <NetworkImage {...image} uri={isVideo ? shown : uri} />
})
