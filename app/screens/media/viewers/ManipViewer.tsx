import { createContext, useContext } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'
import Animated from 'react-native-reanimated'

import { useZoom } from './useZoom'

interface TopBar {
  topBarVisible: boolean
  setTopBarVisible: (isVisible: boolean) => void
}
/** Lets a gallery hide its bar when the picture is tapped. */
export const TopBarContext = createContext<TopBar | null>(null)

interface Props extends ViewProps {
  /** If false, taps do nothing. */
  manipEnable?: boolean
  maxScale?: number
}

/** A black frame whose content can be enlarged and moved, as a phone shows its photographs. */
export function ManipViewer({ manipEnable = true, maxScale = Infinity, children, style, ...view }: Props) {
  const bar = useContext(TopBarContext)
  const {
    onLayout,
    onContentLayout,
    gesture,
    style: zoomed,
  } = useZoom({
    isEnabled: manipEnable,
    maxScale,
    onTap: bar ? () => bar.setTopBarVisible(!bar.topBarVisible) : undefined,
  })
  return (
    <View {...view} onLayout={onLayout} style={[styles.frame, style]}>
      <GestureDetector gesture={gesture}>
        <View style={styles.row}>
          <Animated.View onLayout={onContentLayout} style={zoomed}>
            {children}
          </Animated.View>
        </View>
      </GestureDetector>
    </View>
  )
}

const styles = StyleSheet.create({
  frame: { flex: 1, justifyContent: 'center', overflow: 'hidden', backgroundColor: 'black' },
  row: { flexDirection: 'row', height: '100%', alignItems: 'center', justifyContent: 'center' },
})
