import { useCallback, useEffect, useRef, useState } from 'react'
import { Image, type LayoutChangeEvent, StyleSheet, Text, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { images } from '@/assets/images'
import { DarkTheme, LightTheme, MainColor, useIsDark } from '@/theme'

import type { BannerMessage, BannerStatus } from './MessageHelper'
import { useBannerPlace } from './useBannerPlace'

const SLIDE_MS = 300
const FADE_MS = 120
const LOWEST = 60
/** How far ahead the finger's speed counts when it lets go, in seconds. */
const THROW_S = 0.15

const symbols: Record<BannerStatus, { src: number; tint: string }> = {
  Validate: { ...images.imageValidate, tint: MainColor },
  Error: { ...images.imageError, tint: 'rgba(210, 74, 83, 1)' },
  Message: { ...images.imageMsg, tint: MainColor },
  Information: { ...images.imageInfo, tint: MainColor },
}

/** One banner, from sliding in to having left the screen. */
export function NotificationMessage({
  title,
  message,
  status = 'Validate',
  endLink,
  endRef,
  onPress = endRef,
  duration = 5000,
  signal,
  onShown,
  onDestroy,
}: BannerMessage & { onDestroy: () => void }) {
  // Themed colours come with the navigation container, and banners lie outside of it.
  const { colors } = useIsDark() ? DarkTheme : LightTheme
  const [height, setHeight] = useState(LOWEST)
  // What went well shows by itself, and a later page may need all its room.
  const { place, isSettled } = useBannerPlace(height, status !== 'Validate')
  const hasCome = !!place
  const visibility = useDerivedValue(() => withTiming(isSettled ? 1 : 0, { duration: FADE_MS }))
  // While the banner slides over the controls above it, a press is meant for them.
  const [isInPlace, setInPlace] = useState(false)
  const isShown = isInPlace && isSettled
  const progression = useSharedValue(0)
  /** How far the banner slides, from above the window to its place. */
  const way = useSharedValue(0)
  const dragY = useSharedValue(0)
  const tapped = useSharedValue(false)

  /** The banner's time is up, or it was tapped. A finger may still hold it. */
  const closing = useSharedValue(false)
  // The finger and the clock can both send it away, and the next banner must not go with it.
  const isGone = useRef(false)
  const leave = useCallback(() => {
    if (isGone.current) return
    isGone.current = true
    onDestroy()
  }, [onDestroy])
  useEffect(() => {
    if (place === null) leave()
  }, [place, leave])

  const close = useCallback(() => {
    setInPlace(false)
    closing.set(true)
    progression.set(
      withTiming(0, { duration: SLIDE_MS }, finished => {
        if (finished) scheduleOnRN(leave)
      }),
    )
  }, [closing, progression, leave])
  useEffect(() => {
    if (!hasCome) return
    const timer = setTimeout(close, duration)
    return () => clearTimeout(timer)
  }, [hasCome, close, duration])
  useEffect(() => {
    if (isShown) onShown?.()
  }, [isShown, onShown])
  useEffect(() => {
    const end = hasCome ? close : leave
    if (signal?.aborted) return end()
    signal?.addEventListener('abort', end)
    return () => signal?.removeEventListener('abort', end)
  }, [signal, hasCome, close, leave])

  const appear = ({ nativeEvent }: LayoutChangeEvent) => {
    const { y, height: measured } = nativeEvent.layout
    // A banner gets higher in a narrower place. It keeps its greatest height, or it would go back and forth between two
    // places.
    setHeight(known => Math.max(known, measured))
    const isNew = way.get() === 0
    way.set(y + measured)
    if (!isNew) return
    progression.set(
      withTiming(1, { duration: SLIDE_MS }, finished => {
        if (finished) scheduleOnRN(setInPlace, true)
      }),
    )
  }
  const press = () => {
    onPress?.()
    close()
  }

  const swipe = Gesture.Pan()
    .activeOffsetY([-8, 8])
    .onStart(() => cancelAnimation(progression))
    .onUpdate(({ translationY }) => dragY.set(Math.min(0, translationY)))
    .onEnd(({ velocityY }) => {
      const hidden = -way.get()
      const away = dragY.get() + velocityY * THROW_S < hidden / 2
      dragY.set(
        withSpring(away ? hidden : 0, { velocity: velocityY, overshootClamping: true }, finished => {
          if (finished && away) scheduleOnRN(leave)
        }),
      )
      if (away) return
      if (closing.get()) scheduleOnRN(close)
      else progression.set(withTiming(1, { duration: SLIDE_MS }))
    })
  const tap = Gesture.Tap()
    .onBegin(() => tapped.set(true))
    .onFinalize(() => tapped.set(false))
    .onEnd(() => scheduleOnRN(press))

  const moving = useAnimatedStyle(() => ({
    opacity: progression.get() * visibility.get() * (tapped.get() ? 0.96 : 1),
    transform: [{ translateY: way.get() * (progression.get() - 1) + dragY.get() }, { scale: tapped.get() ? 0.99 : 1 }],
  }))
  const symbol = Object.hasOwn(symbols, status) ? symbols[status] : undefined

  if (!place) return null
  return (
    <GestureDetector gesture={Gesture.Exclusive(swipe, tap)}>
      <Animated.View
        role="alert"
        onLayout={appear}
        // A browser sends a tap's click later, when the banner lets presses through: it would reach what lies below.
        onTouchEnd={event => event.preventDefault()}
        pointerEvents={isShown ? 'auto' : 'none'}
        style={[styles.card, { backgroundColor: colors.backgroundSelector, borderColor: colors.border }, place, moving]}
      >
        {symbol && <Image source={symbol.src} style={styles.symbol} tintColor={symbol.tint} />}
        <View style={styles.texts}>
          {!!title && <Text style={[styles.title, { color: colors.text }]}>{title}</Text>}
          <Text style={[styles.message, { color: colors.text }]}>
            {message}
            {!!endLink && (
              <>
                {'  '}
                <Text style={styles.link}>{endLink}</Text>
              </>
            )}
          </Text>
        </View>
      </Animated.View>
    </GestureDetector>
  )
}

const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: LOWEST,
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderRadius: 13.72,
    borderWidth: StyleSheet.hairlineWidth,
    boxShadow: '0 6px 24px rgba(2, 5, 18, 0.16)',
  },
  symbol: { width: 40, height: 40 },
  texts: { flex: 1, gap: 2 },
  title: { fontFamily: 'Inter', fontSize: 16, fontWeight: '700', lineHeight: 20 },
  message: { fontFamily: 'Inter', fontSize: 14, fontWeight: '500', lineHeight: 19 },
  link: { color: MainColor, textDecorationLine: 'underline' },
})
