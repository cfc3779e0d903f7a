import { memo, useState } from 'react'

import { IImage } from '@/components'
import { isTablet } from '@/navigation/orientation'

import { MediaContainer } from './MediaContainer'
import { useImageProcessing } from './useImageProcessing'

interface Props {
  imageURL: string
  width: number
  height: number
}

/** A picture of a given size that can be enlarged. If the services are still making it, a text says so. */
export const ImageViewer = memo(function ImageViewer({ imageURL, width, height }: Props) {
  const [aspectRatio, setAspectRatio] = useState(1)
  const { notYetRendered, onError, overlay } = useImageProcessing()
  const size = height > width || isTablet ? { width: width - 2 } : { height }
  return (
    <MediaContainer manipEnable={!notYetRendered} width={width} height={height}>
      <IImage
        source={imageURL}
        resizeMode="contain"
        onLoad={({ source }) => setAspectRatio(source.width / source.height)}
        onError={onError}
        style={[size, { aspectRatio }]}
      >
        {overlay}
      </IImage>
    </MediaContainer>
  )
})
