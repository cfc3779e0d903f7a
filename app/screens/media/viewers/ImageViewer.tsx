import { useState } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'
import { useWindowDimensions } from 'react-native'

import { NetworkImage } from '@/components'

import { ManipViewer } from './ManipViewer'
import { useImageProcessing } from './useImageProcessing'

interface Props {
  uri: string
  maxScale?: number
  style?: StyleProp<ViewStyle>
}

/** A picture that can be looked at closely. One that the services are still making says so. */
export function ImageViewer({ uri, maxScale, style }: Props) {
  const { width, height } = useWindowDimensions()
  const [aspectRatio, setAspectRatio] = useState(1)
  const { notYetRendered, onError, overlay } = useImageProcessing()
  return (
    <ManipViewer manipEnable={!notYetRendered} maxScale={maxScale} style={style}>
      <NetworkImage
        uri={uri}
        resizeMode="contain"
        backgroundColor="black"
        onLoad={({ source }) => setAspectRatio(source.width / source.height)}
        onError={onError}
        style={[height > width ? { width: '100%' } : { height: '100%' }, { aspectRatio }]}
      >
        {overlay}
      </NetworkImage>
    </ManipViewer>
  )
}
