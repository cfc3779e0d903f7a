import { memo } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'
import Animated from 'react-native-reanimated'

import { useZoom } from '../viewers/useZoom'

interface Props extends ViewProps {
  /** False: a double tap does nothing. */
  manipEnable: boolean
  width: number
  height: number
}

/** A black frame of a given size whose content can be enlarged and moved. */
export const MediaContainer = memo(function MediaContainer({
  manipEnable,
  width,
  height,
  children,
  style,
  ...view
}: Props) {
  const {
    onLayout,
    onContentLayout,
    gesture,
    style: zoomed,
  } = useZoom({ isEnabled: manipEnable, maxScale: Infinity, onTap: undefined })
  return (
    <View {...view} onLayout={onLayout} style={[styles.frame, { width, height }, style]}>
      <GestureDetector gesture={gesture}>
        <View style={styles.row}>
          <Animated.View onLayout={onContentLayout} style={zoomed}>
            {children}
          </Animated.View>
        </View>
      </GestureDetector>
    </View>
  )
})

const styles = StyleSheet.create({
  frame: {
    flexGrow: 1,
    flexShrink: 0,
    justifyContent: 'center',
    paddingHorizontal: 1,
    overflow: 'hidden',
    backgroundColor: 'black',
  },
  row: { flexDirection: 'row', height: '100%', alignItems: 'center', justifyContent: 'center' },
})
