import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { NetworkImage, Spinner, useComputedLayout } from '@/components'
import { GlobalStyles } from '@/theme'

import { ManipViewer } from './ManipViewer'
import { useImageProcessing } from './useImageProcessing'

/** A picture that can be looked at closely. One that the services are still making says so. */
export function ImageViewer({ uri, maxScale }: { uri: string; maxScale?: number }) {
  const { width, height, onLayout } = useComputedLayout()
  const [aspectRatio, setAspectRatio] = useState(1)
  const { notYetRendered, onError, overlay } = useImageProcessing()
  const size = height > width ? { width, height: width / aspectRatio } : { width: height * aspectRatio, height }
  return (
    <View onLayout={onLayout} style={GlobalStyles.flex}>
      <ManipViewer manipEnable={!notYetRendered} maxScale={maxScale}>
        <NetworkImage
          uri={uri}
          resizeMode="contain"
          backgroundColor="black"
          onLoad={({ source }) => setAspectRatio(source.width / source.height)}
          onError={onError}
          placeholder={<Spinner size="large" color="grey" style={StyleSheet.absoluteFill} />}
          fallback={overlay}
          style={size}
        />
      </ManipViewer>
    </View>
  )
}
