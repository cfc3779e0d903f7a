/*
 * Shows a picture as large as fits in its frame, inside a `ManipViewer` that handles the gestures.
 * The state runs from 'coming' to 'shown' or 'failed', and `useAwaited` watches the wait while it
 * is 'coming'. If the wait is overdue or loading fails, an error with a retry lies over the
 * viewer.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { ListError, NetworkImage, Spinner, useComputedLayout } from '@/components'
import { useAwaited } from '@/services/useAwaited'
import { GlobalStyles } from '@/theme'

import { ManipViewer } from './ManipViewer'

/** A picture that can be enlarged. */
export function ImageViewer({ uri, maxScale }: { uri: string; maxScale?: number }) {
  const { width, height, onLayout } = useComputedLayout()
  // A square is assumed until the picture has loaded and its real proportions are known.
  const [aspectRatio, setAspectRatio] = useState(1)
  const [state, setState] = useState<'coming' | 'shown' | 'failed'>('coming')
  const { isOverdue, attempt, retry } = useAwaited(state === 'coming')
  // In a frame of 400 by 800, a ratio of 2 gives min(400, 1600) = 400 across and a height of 200;
  // a ratio of 0.25 gives 200 across and the full height of 800.
  const across = Math.min(width, height * aspectRatio)
  const size = { width: across, height: across / aspectRatio }
  return (
    <View onLayout={onLayout} style={GlobalStyles.flex}>
      <ManipViewer maxScale={maxScale}>
        <NetworkImage
          key={attempt}
          uri={uri}
          resizeMode="contain"
          backgroundColor="black"
          onLoad={({ source }) => {
            setAspectRatio(source.width / source.height)
            setState('shown')
          }}
          onError={() => setState('failed')}
          placeholder={<Spinner size="large" color="grey" style={StyleSheet.absoluteFill} />}
          style={size}
        />
      </ManipViewer>
      {(isOverdue || state === 'failed') && (
        <ListError
          retry={() => {
            // Leaving 'failed' takes the error away and makes the wait count again.
            setState('coming')
            retry()
          }}
          // A tap beside its texts still brings the bar back.
          style={styles.failure}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({ failure: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' } })
