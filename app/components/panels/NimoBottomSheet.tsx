/*
 * Lays a panel over a backdrop and moves it with one shared value, its offset from the open
 * position. The first layout measures the panel and slides it in; a backdrop press, the callback
 * given to `usePanelFocus` or a long enough drag slides it out by its own height. The caller's
 * `close` runs only after that slide has finished, while `onCloseEnd` hangs on the unmounting. The
 * motion lives in worklets, so `close` is reached through `scheduleOnRN`.
 */
import { useCallback, useEffect, useRef, type ReactNode } from 'react'
import { StyleSheet, useWindowDimensions, View, type LayoutChangeEvent, type ViewProps } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { scheduleOnRN } from 'react-native-worklets'

import { NimoButton, type NimoButtonProps } from '@/components/buttons/NimoButton'
import { SafeContainer } from '@/components/frames/SafeContainer'
import { testProp } from '@/components/testProp'
import { usePanelFocus } from '@/platform/panelFocus'
import { GlobalStyles, Style, useIsDark, type ThemeColors } from '@/theme'

import { Backdrop } from './Backdrop'
import {
  NimoBottomSheetHeader,
  SHEET_CONTENT_MAX_WIDTH,
  type NimoBottomSheetHeaderProps,
} from './NimoBottomSheetHeader'
import { carryOn, HIDING_MS, MIN_VALUE_TO_CLOSE_BOTTOM_SHEET, OPENING_MS } from './sheetMotion'

/**
 * `style` is left out because the sheet sets the panel's position, border and transform itself.
 * Other view props are spread onto the moving panel.
 */
export interface NimoBottomSheetProps extends Omit<ViewProps, 'style'> {
  /** "modal" is nearly as high as the screen, "sheet" as high as its content. */
  variant?: 'modal' | 'sheet'
  headerProps?: Omit<NimoBottomSheetHeaderProps, 'colors' | 'fullWidth'>
  /**
   * The buttons get their colours from the sheet, so they can't differ from the panel's theme. An
   * empty or absent list leaves out the whole footer.
   */
  footerProps?: { buttons?: readonly Omit<NimoButtonProps, 'colors'>[] }
  colors: ThemeColors
  /** Called when the sheet has slid out; the caller then removes it, usually by going back. */
  close: () => void
  /** Called when the sheet is gone, in whatever way. */
  onCloseEnd?: () => void
  showHandle?: boolean
  hasHorizontalPadding?: boolean
  /**
   * Lifts the width limit of `SHEET_CONTENT_MAX_WIDTH` from the content and is handed on to the
   * header, so both stay aligned.
   */
  fullWidth?: boolean
  children?: ReactNode
}

/** A panel that slides up from the bottom edge. Its top part can be dragged down to close it. */
export function NimoBottomSheet({
  variant = 'modal',
  headerProps,
  footerProps,
  colors,
  close,
  onCloseEnd,
  showHandle = true,
  hasHorizontalPadding = true,
  fullWidth = false,
  children,
  ...panel
}: NimoBottomSheetProps) {
  const isDark = useIsDark()
  const { bottom } = useSafeAreaInsets()
  const window = useWindowDimensions()
  const motion = useSheetMotion(window.height, close, onCloseEnd)
  // Closing by way of the focus hook takes the same animated path as a press on the backdrop, so
  // `close` still waits for the slide.
  const focus = usePanelFocus(motion.animateClose)
  const buttons = footerProps?.buttons ?? []

  const content = (
    <View
      style={[
        styles.content,
        variant === 'modal' && styles.fill,
        fullWidth ? GlobalStyles.fullWidth : { width: Math.min(window.width, SHEET_CONTENT_MAX_WIDTH) },
        hasHorizontalPadding && { paddingHorizontal: Style.spacing.medium.x10 },
      ]}
    >
      {children}
    </View>
  )

  // The panel's own `onLayout` comes after the spread props, as the opening slide depends on it:
  // without that call the sheet would stay below the screen. Only the top part sits in the gesture
  // detector, which leaves vertical drags in the content to the content.
  return (
    <View style={GlobalStyles.full}>
      <Backdrop
        style={[styles.backdrop, { backgroundColor: isDark ? 'rgba(2, 5, 18, 0.5)' : 'rgba(2, 5, 18, 0.25)' }]}
        onPress={motion.animateClose}
      />
      <Animated.View
        {...focus}
        {...panel}
        onLayout={motion.handleLayout}
        style={[
          styles.panel,
          variant === 'modal' ? styles.modal : styles.sheet,
          { backgroundColor: colors.paper, borderColor: colors.grey100 },
          motion.style,
        ]}
      >
        <GestureDetector gesture={motion.drag}>
          <View style={styles.top}>
            {showHandle && <View style={[styles.handle, { borderColor: colors.border }]} />}
            {headerProps && <NimoBottomSheetHeader {...headerProps} colors={colors} fullWidth={fullWidth} />}
          </View>
        </GestureDetector>
        {variant === 'sheet' ? (
          <SafeContainer edges={SHEET_EDGES} style={styles.raised}>
            {content}
          </SafeContainer>
        ) : (
          content
        )}
        {buttons.length > 0 && (
          <View style={[styles.footer, { paddingBottom: Math.max(Style.spacing.small.x6, bottom) }]}>
            {buttons.map(({ testID, ...button }, place) => (
              <NimoButton
                key={testID ?? place}
                style={styles.button}
                {...button}
                {...(testID && testProp(testID, button.title ?? testID))}
                colors={colors}
              />
            ))}
          </View>
        )}
      </Animated.View>
    </View>
  )
}

/**
 * Keeps the offset of the sheet, 0 when open and its height when hidden, and returns what the
 * panel needs to drive it. All movements go through `settle`, except the opening slide and the
 * drag, which set the offset directly.
 */
function useSheetMotion(windowHeight: number, close: () => void, onCloseEnd?: () => void) {
  // The sheet stays out of sight until its height is known.
  const translation = useSharedValue(windowHeight)
  // Until the first layout the window's height stands in, so a sheet closed that early still ends
  // out of sight.
  const bottomSheetHeight = useSharedValue(windowHeight)
  const isOpened = useSharedValue(false)
  // The sheet can still be pressed while its route fades out: a second `close` would go back one screen too far.
  const isClosed = useSharedValue(false)

  // Refreshed after every render, so the unmount cleanup and the delayed `close` call the newest
  // callbacks, although both were set up once.
  const latest = useRef({ close, onCloseEnd })
  useEffect(() => {
    latest.current = { close, onCloseEnd }
  })
  // The empty dependency list makes this cleanup run at unmounting and not at each change of
  // `onCloseEnd`.
  useEffect(() => () => latest.current.onCloseEnd?.(), [])
  const onFinishHideAnimation = useCallback(() => latest.current.close(), [])

  const handleLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    // Stored at every layout, before the early return, because content may grow later and hiding
    // must cover the present height. Only the first layout starts the slide.
    bottomSheetHeight.set(layout.height)
    if (isOpened.get()) return
    isOpened.set(true)
    // Starts from the sheet's own height and not the window's: a sheet 300 high in a window of 800
    // would otherwise spend most of the time below the edge.
    translation.set(layout.height)
    translation.set(withTiming(0, { duration: OPENING_MS }))
  }

  const settle = (to: number, speed: number, onFinish?: () => void) => {
    'worklet'
    // What is left to go is signed, as is the speed. A sheet 450 high, let go at 150 with 1200
    // points per second, has 300 left, and the curve starts at that speed.
    const easing = carryOn(speed, to - translation.get(), HIDING_MS)
    translation.set(
      withTiming(to, { duration: HIDING_MS, easing }, isFinished => {
        'worklet'
        // An animation that is replaced or cancelled reports false. A finger that catches the
        // sheet on its way out therefore keeps it from closing.
        if (isFinished) onFinish?.()
      }),
    )
  }
  const hide = (speed: number) => {
    'worklet'
    if (isClosed.get()) return
    // Closed before its height was known, the sheet doesn't slide in any more.
    isOpened.set(true)
    // `isClosed` is set at the end of the slide and not at its start, so until then the sheet can
    // be caught and brought back. The second check keeps `close` to a single call.
    settle(bottomSheetHeight.get(), speed, () => {
      'worklet'
      if (isClosed.get()) return
      isClosed.set(true)
      // The callback of an animation runs on the UI thread, whereas `close` is a plain JavaScript
      // function and has to be called on the React Native thread.
      scheduleOnRN(onFinishHideAnimation)
    })
  }

  // The gesture's own translation leaves out the points before it was recognised as a drag, so the distance is counted
  // from here.
  const grabbedAt = useSharedValue(0)
  const drag = Gesture.Pan()
    .activeOffsetY([-5, 5])
    .onBegin(({ absoluteY }) => grabbedAt.set(absoluteY))
    .onUpdate(({ absoluteY }) => {
      // The lower bound of 0 stops the sheet from being pulled above its open position. After
      // closing, the offset is left alone so that the sheet doesn't reappear.
      if (!isClosed.get()) translation.set(Math.max(0, absoluteY - grabbedAt.get()))
    })
    .onEnd(({ absoluteY, velocityY }, isDone) => {
      // `isDone` is false for a cancelled gesture, which returns the sheet however far it was
      // dragged. Grabbed at 400, it closes when released at 501 and goes back at 500, since the
      // limit of 100 must be exceeded.
      if (isDone && absoluteY - grabbedAt.get() > MIN_VALUE_TO_CLOSE_BOTTOM_SHEET) hide(velocityY)
      else if (!isClosed.get()) settle(0, velocityY)
    })

  return {
    handleLayout,
    drag,
    // With no speed to take over, the easing starts and ends at rest.
    animateClose: () => hide(0),
    style: useAnimatedStyle(() => ({ transform: [{ translateY: translation.get() }] })),
  }
}

const SHEET_EDGES = ['left', 'bottom', 'right'] as const
/**
 * The backdrop's `zIndex` and `elevation` must stay below the panel's. `marginTop: 'auto'` pushes
 * the modal to the bottom edge, while the sheet is pinned there and shrinks its content once it
 * reaches full height.
 */
const styles = StyleSheet.create({
  backdrop: { zIndex: 90, elevation: 90 },
  panel: {
    zIndex: 100,
    elevation: 100,
    alignItems: 'center',
    borderWidth: Style.border.standard,
    borderBottomWidth: 0,
    outlineStyle: 'solid',
    outlineWidth: 0,
    borderTopLeftRadius: Style.borderRadius.x3,
    borderTopRightRadius: Style.borderRadius.x3,
  },
  modal: { height: '90%', width: '100%', marginTop: 'auto' },
  sheet: { position: 'absolute', right: 0, bottom: 0, left: 0, maxHeight: '100%' },
  top: { width: '100%', alignItems: 'center', paddingVertical: Style.spacing.medium.x8, gap: Style.spacing.medium.x10 },
  handle: { width: 50, height: 4, borderWidth: 2, borderRadius: Style.borderRadius.x1 },
  content: { minHeight: 0, maxWidth: '100%', flexShrink: 1 },
  fill: { flex: 1 },
  raised: { flexShrink: 1, maxWidth: '100%', bottom: Style.spacing.small.x6 },
  footer: {
    flexDirection: 'row',
    justifyContent: 'center',
    width: '100%',
    gap: 8,
    paddingTop: 12,
    paddingHorizontal: 20,
  },
  button: { maxWidth: 335 },
})
