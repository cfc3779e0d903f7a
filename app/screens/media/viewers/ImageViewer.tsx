import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { ListError, NetworkImage, Spinner, useComputedLayout } from '@/components'
import { useAwaited } from '@/services/useAwaited'
import { GlobalStyles } from '@/theme'

import { ManipViewer } from './ManipViewer'
import { useImageProcessing } from './useImageProcessing'

/** A picture that can be looked at closely. One that the services are still making says so. */
export function ImageViewer({ uri, maxScale }: { uri: string; maxScale?: number }) {
  const { width, height, onLayout } = useComputedLayout()
  const [aspectRatio, setAspectRatio] = useState(1)
  const [hasCome, setCome] = useState(false)
  const { notYetRendered, onError, overlay } = useImageProcessing()
  const { isOverdue, attempt, retry } = useAwaited(!hasCome && !notYetRendered)
  const size = height > width ? { width, height: width / aspectRatio } : { width: height * aspectRatio, height }
  return (
    <View onLayout={onLayout} style={GlobalStyles.flex}>
      <ManipViewer manipEnable={!notYetRendered} maxScale={maxScale}>
        <NetworkImage
          key={attempt}
          uri={uri}
          resizeMode="contain"
          backgroundColor="black"
          onLoad={({ source }) => {
            setAspectRatio(source.width / source.height)
            setCome(true)
          }}
          onError={onError}
          placeholder={<Spinner size="large" color="grey" style={StyleSheet.absoluteFill} />}
          fallback={overlay}
          style={size}
        />
      </ManipViewer>
      {isOverdue && <ListError retry={retry} style={StyleSheet.absoluteFill} />}
    </View>
  )
}
