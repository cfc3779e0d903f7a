/*
 * Places one round pin on a picture and, when open, adds a ring and a tile about its product. The
 * owner decides which pin is open: a press only reports the `dbId`, and `isOpen` comes back as a
 * prop. Shared values drive place and visibility, so the pin follows a growing picture without
 * rendering again.
 */
import { useEffect, useState } from 'react'
import { type GestureResponderEvent, StyleSheet, useWindowDimensions, type ViewStyle } from 'react-native'
import Animated, {
  type AnimatedStyle,
  cancelAnimation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'

import { PPressable } from '@/components/buttons/PPressable'
import { testProp } from '@/components/testProp'
import { MainColor } from '@/theme'

import { Tile, type TileProps } from './Tile'
import { PIN_RADIUS } from './pins'
import { PIN_BOX } from './tilePlace'

export interface PinProps extends Pick<
  TileProps,
  'index' | 'pinProduct' | 'onPinProductDetails' | 'onProductFavorite'
> {
  /** Width of the picture, or its scale: the factor that turns the pin's place into points. */
  width: number
  height: number
  isOpen: boolean
  onPress: (dbId: string) => void
  /**
   * When false the pin fades out and takes no presses, but stays mounted.
   */
  pinVisibility: boolean
  fullscreenWidth?: number
  fullscreenHeight?: number
  /** From 0, the picture's normal size, to 1, full screen. */
  fullScreenProgressiveValue?: SharedValue<number>
  /**
   * When false an open pin shows its ring but no tile.
   */
  enableTile?: boolean
  /** Style of the dot. */
  focusPinAnimatedStyle?: AnimatedStyle<ViewStyle>
}

const APPEARING_MS = 300

/** A dot on a picture that stays on its place while the picture grows. */
export function Pin({
  index,
  pinProduct,
  width,
  height,
  isOpen,
  onPress,
  pinVisibility,
  fullscreenWidth = width,
  fullscreenHeight = height,
  fullScreenProgressiveValue,
  enableTile = true,
  focusPinAnimatedStyle,
  ...tile
}: PinProps) {
  const { x, y, dbId, name } = pinProduct
  // The tile needs the window's width, not the picture's, because `pinPageX` is measured in the
  // window too.
  const window = useWindowDimensions()
  const [pinPageX, setPinPageX] = useState(0)

  const place = useAnimatedStyle(() => {
    const progress = fullScreenProgressiveValue?.get() ?? 0
    // The box starts at the picture's top left corner, so half of `PIN_BOX` is taken off to put
    // its centre on the point. With `x` 0.25, a width of 400 and a full width of 800, the centre
    // moves from 100 to 200. The clamp holds it there if the progress overshoots.
    const at = (normal: number, full: number) => interpolate(progress, [0, 1], [normal, full], 'clamp') - PIN_BOX / 2
    return {
      transform: [
        { translateX: at(x * width, x * fullscreenWidth) },
        { translateY: at(y * height, y * fullscreenHeight) },
      ],
    }
  })
  // Starts at 0, so a pin that is visible from the start still grows in.
  const visibility = useSharedValue(0)
  useEffect(() => {
    cancelAnimation(visibility)
    // The timing starts from the current value, so a pin switched off halfway shrinks from there
    // without a jump.
    visibility.set(withTiming(pinVisibility ? 1 : 0, { duration: APPEARING_MS }))
  }, [visibility, pinVisibility])
  const appearance = useAnimatedStyle(() => ({ opacity: visibility.get(), transform: [{ scale: visibility.get() }] }))

  // The place is stored before the owner is told, so the tile that this press opens can choose its
  // side by it.
  const press = ({ nativeEvent }: GestureResponderEvent) => {
    if (!pinVisibility) return
    // A press by key has no place on the screen.
    setPinPageX(nativeEvent.pageX ?? 0)
    onPress(dbId)
  }
  return (
    <Animated.View style={[styles.box, isOpen && styles.above, place]}>
      <PPressable
        {...testProp(`pin${index}BT`, name)}
        scaleTo={1.1}
        activeOpacity={1}
        aria-expanded={isOpen}
        disabled={!pinVisibility}
        disabledOpacity={1}
        onPress={press}
        style={styles.fill}
      >
        <Animated.View style={[styles.disc, appearance]}>
          <Animated.View style={[styles.dot, focusPinAnimatedStyle]} />
          {isOpen && <Animated.View style={styles.ring} />}
        </Animated.View>
      </PPressable>
      {enableTile && isOpen && (
        <Tile {...tile} index={index} pinProduct={pinProduct} screenWidth={window.width} pinPageX={pinPageX} />
      )}
    </Animated.View>
  )
}

const DOT = 2 * PIN_RADIUS
/**
 * The ring is 8 wider than the dot and its border takes 4 on each side, so its hole is exactly as
 * wide as the dot.
 */
const RING = 4
const styles = StyleSheet.create({
  box: { position: 'absolute', left: 0, top: 0, width: PIN_BOX, height: PIN_BOX },
  above: { zIndex: 1 },
  fill: { width: '100%', height: '100%' },
  disc: {
    width: PIN_BOX,
    height: PIN_BOX,
    borderRadius: PIN_BOX / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, .1)',
  },
  dot: { width: DOT, height: DOT, borderRadius: PIN_RADIUS, backgroundColor: 'white' },
  ring: {
    position: 'absolute',
    width: DOT + 2 * RING,
    height: DOT + 2 * RING,
    borderRadius: PIN_RADIUS + RING,
    borderWidth: RING,
    borderColor: MainColor,
  },
})
