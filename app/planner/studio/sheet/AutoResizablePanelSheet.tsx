/*
 * Draws a sheet at the right edge, which its owner moves through the ref. `show` mounts the
 * content, and `SlideInRight` plays its entrance; `hide` moves it by its measured width, and
 * `destroy` then unmounts it and calls `onCloseEnd`. Entrance and exit sit on two nested views, so
 * that each has a transform of its own.
 */
import { type ReactNode, type Ref, useImperativeHandle, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { Easing, SlideInRight, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { SafeAreaInsetsContext, useSafeAreaFrame, useSafeAreaInsets } from 'react-native-safe-area-context'
import { scheduleOnRN } from 'react-native-worklets'

import { Portal } from '@/components/frames/Portal'

const MAX_HEIGHT = 550
const HIDING = { duration: 400, easing: Easing.bezier(0.25, 0.1, 0.25, 1) }

export interface PanelSheetHandle {
  show(): void
  /** Slides out; `onCloseEnd` follows. */
  hide(): void
  /**
   * Closes at once, without the slide.
   */
  destroy(): void
}
interface PanelSheetProps {
  ref: Ref<PanelSheetHandle>
  /** Name of the `PortalPlace` in which it is drawn. */
  hostName: string
  onCloseEnd: () => void
  children: ReactNode
}

/** A panel that slides in from the right edge, as wide as its content. Touches beside it reach the plan. */
export function AutoResizablePanelSheet({ ref, hostName, onCloseEnd, children }: PanelSheetProps) {
  const { top, right, bottom } = useSafeAreaInsets()
  // On a screen of up to 550 points the sheet takes the full height, so its content must heed the
  // insets at top and bottom. On a higher one, say 844, it is centred with space above and below,
  // and the content gets 0 for both.
  const reachesEdges = useSafeAreaFrame().height <= MAX_HEIGHT
  const [isVisible, setVisible] = useState(false)
  const offset = useSharedValue(0)
  const width = useSharedValue(0)

  const destroy = () => {
    setVisible(false)
    onCloseEnd()
  }
  useImperativeHandle(ref, () => ({
    show() {
      // Setting the offset also cancels a slide that is still running. Its callback then gets
      // `isFinished` as false and skips `destroy`, which is how a closing sheet can come back.
      offset.set(0)
      setVisible(true)
    },
    hide() {
      // Before the first layout the width is 0 and there is no distance to slide, so the sheet
      // closes directly.
      if (width.get() === 0) return destroy()
      offset.set(
        withTiming(width.get(), HIDING, isFinished => {
          'worklet'
          // The callback runs on the UI thread, while `destroy` sets React state and must run on
          // the JavaScript side.
          if (isFinished) scheduleOnRN(destroy)
        }),
      )
    },
    destroy,
  }))
  const place = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }))

  if (!isVisible) return null
  return (
    <Portal into={hostName}>
      <View style={styles.edge}>
        <Animated.View entering={SlideInRight} style={styles.height}>
          <Animated.View
            onLayout={({ nativeEvent }) => width.set(nativeEvent.layout.width)}
            style={[styles.sheet, place]}
          >
            <SafeAreaInsetsContext
              value={{ top: reachesEdges ? top : 0, right, bottom: reachesEdges ? bottom : 0, left: 0 }}
            >
              {children}
            </SafeAreaInsetsContext>
          </Animated.View>
        </Animated.View>
      </View>
    </Portal>
  )
}

const styles = StyleSheet.create({
  edge: { position: 'absolute', top: 0, right: 0, bottom: 0, justifyContent: 'center', pointerEvents: 'box-none' },
  height: { height: '100%', maxHeight: MAX_HEIGHT },
  sheet: { flex: 1, borderTopLeftRadius: 8, borderBottomLeftRadius: 8, overflow: 'hidden' },
})
