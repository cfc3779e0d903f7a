/*
 * A row that slides left over options placed behind it. The pan gesture writes one shared
 * position, and the row's slide and the options' widths are derived from it on the UI thread.
 * React state learns only whether the row is open. A long swipe raises a flag that stretches the
 * last option over the row; letting go then collapses the row and runs that option, while other
 * releases let the row glide or spring to rest.
 */
import { type ReactNode, type Ref, useEffect, useRef, useState } from 'react'
import { StyleSheet, type View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withDecay,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { Icon, PPressable, type PPressableProps, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { onKeys } from '@/platform/keys'
import { useThemedColors } from '@/theme'

import { isPulledThrough, openWidth, pulledTo, restingPlace } from './swipe'

/**
 * The icon also names the screen reader's action, and the first match is run, so an icon should
 * appear only once in a row.
 */
export interface SwipeOption {
  /** "delete" or the glyph for sharing. */
  icon: 'delete' | 'share'
  backgroundColor: string
  color?: string
  title?: string
  titleSize?: number
  iconSize?: number
  onPress: () => void
  /** Only for the last option: the row collapses before it runs. */
  isDestructive?: boolean
}
interface SwipeToOptionsViewProps extends PPressableProps {
  options: SwipeOption[]
  widthPerOption?: number
  /** A long swipe runs the last option. */
  swipeOnLast?: boolean
  disabled?: boolean
  children: ReactNode
}

const STRETCH = { duration: 200 }
/**
 * Marks a width or height that has no animation of its own. Measured sizes aren't negative, so it
 * can't be mistaken for one.
 */
const FOLLOWS = -1
/**
 * The first two work in browsers, where inert also takes the buttons out of the tab order; the
 * last one is for Android.
 */
const HIDDEN = { inert: true, 'aria-hidden': true, importantForAccessibility: 'no-hide-descendants' } as const

/** A row that slides to the left and shows its options. */
export function SwipeToOptionsView({
  options,
  widthPerOption = 100,
  swipeOnLast = false,
  disabled = false,
  onPress,
  children,
  ...row
}: SwipeToOptionsViewProps) {
  const containerWidth = useSharedValue(0)
  const containerHeight = useSharedValue(0)
  const translateX = useSharedValue(0)
  // Where the row stood when the drag began, as the gesture reports only the distance moved since.
  const offsetTranslateX = useSharedValue(0)
  const isSwipingLast = useSharedValue(false)
  /** With a mouse, the end of a drag also counts as a click on the row. */
  const wasDragged = useSharedValue(false)
  /** Width of the last option. It follows the swipe, unless a long one makes it cover the whole row. */
  const swipeableWidth = useSharedValue(FOLLOWS)
  /** Height of the row while it collapses. */
  const removeAnimHeight = useSharedValue(FOLLOWS)
  // Negative, because the row opens to the left: it is the far end of the glide's clamp, and 0 is
  // the closed end.
  const lowerBound = openWidth(widthPerOption, options.length)
  const last = options.at(-1)
  // Whether the row is open. The options behind a closed row can't be seen, so keys and screen readers skip them.
  const [isOpen, setOpen] = useState(false)
  const lastButton = useRef<View>(null)
  /** The row was opened by a key, so its first option gets the focus. */
  const wantsFocus = useRef(false)

  // Shared by the long swipe, which calls it on the UI thread, and by a press on a destructive
  // last option.
  const remove = () => {
    'worklet'
    // Gives the animation a real height to start from; otherwise it would run from the marker -1.
    removeAnimHeight.set(containerHeight.get())
    removeAnimHeight.set(
      withTiming(0, undefined, isDone => {
        // An interrupted animation reports false, so the option runs only after a full collapse.
        // The callback is on the UI thread and has to hand over to JavaScript.
        if (isDone && last) scheduleOnRN(last.onPress)
      }),
    )
  }

  const swipe = Gesture.Pan()
    .enabled(!disabled)
    .activeOffsetX([-10, 10])
    .onBegin(() => wasDragged.set(false))
    .onStart(() => {
      wasDragged.set(true)
      // Setting the value to itself stops its animation.
      translateX.set(translateX.get())
      offsetTranslateX.set(translateX.get())
    })
    .onUpdate(({ translationX }) => {
      // Keeps the finger's place between fully uncovered and closed. In a row 300 wide that starts
      // at -100, a move of -250 gives -350 and is held at -300; a move of 150 gives 50 and is held
      // at 0.
      const finger = Math.min(0, Math.max(-containerWidth.get(), translationX + offsetTranslateX.get()))
      translateX.set(pulledTo(finger, lowerBound))
      // Judged by the finger's place and not by the row's, which pulledTo may set differently.
      isSwipingLast.set(swipeOnLast && isPulledThrough(finger, lowerBound, containerWidth.get()))
    })
    .onEnd(({ translationX, velocityX }) => {
      // Leaves before the row is sent to a resting place, so it doesn't slide back while it
      // collapses.
      if (isSwipingLast.get()) return remove()
      // Leftward speeds are negative. With a bound of -100, a release at -250 glides on and stops
      // at -100 at the latest, while one at -150 springs to its resting place.
      if (velocityX < 2 * lowerBound) translateX.set(withDecay({ velocity: velocityX, clamp: [lowerBound, 0] }))
      else
        translateX.set(
          withSpring(restingPlace(translationX, velocityX, lowerBound), {
            velocity: velocityX,
            overshootClamping: true,
          }),
        )
    })

  useAnimatedReaction(
    () => translateX.get() < 0,
    (isOpenNow, wasOpen) => {
      // The first run has no earlier value, which counts as closed. Comparing the two keeps React
      // from rendering on every frame of a swipe.
      if (isOpenNow !== (wasOpen ?? false)) scheduleOnRN(setOpen, isOpenNow)
    },
  )
  useAnimatedReaction(
    () => isSwipingLast.get(),
    (isLast, wasLast) => {
      // Nothing to animate on the first run, when there is no earlier value.
      if (isLast === wasLast || wasLast === null) return
      // The last option's even share: a row at -240 with 3 options gives 80.
      const follows = -translateX.get() / options.length
      if (isLast) {
        // Starts the stretch from the width now on screen instead of the marker.
        swipeableWidth.set(follows)
        swipeableWidth.set(withTiming(containerWidth.get(), STRETCH))
      } else if (follows !== 0 && removeAnimHeight.get() === FOLLOWS) {
        swipeableWidth.set(containerWidth.get())
        swipeableWidth.set(
          withTiming(follows, STRETCH, isDone => {
            // Gives the width back to the swipe. If a new stretch cuts this short, isDone is false
            // and the new animation keeps the value.
            if (isDone) swipeableWidth.set(FOLLOWS)
          }),
        )
      }
    },
  )

  const collapse = useAnimatedStyle(() =>
    removeAnimHeight.get() === FOLLOWS ? {} : { height: removeAnimHeight.get(), overflow: 'hidden' },
  )
  const slide = useAnimatedStyle(() => ({ transform: [{ translateX: translateX.get() }] }))

  const keys = onKeys(key => {
    if (disabled || key !== 'Delete' || !last?.isDestructive) return false
    // The options are still inert here, so the focus has to wait for the render that opens them.
    wantsFocus.current = true
    translateX.set(withTiming(lowerBound, STRETCH))
    return true
  })
  useEffect(() => {
    if (isOpen && wantsFocus.current) lastButton.current?.focus()
    // Cleared on each change, so a later opening by swipe doesn't pull the focus along.
    wantsFocus.current = false
  }, [isOpen])

  const pressed: PPressableProps['onPress'] = event => {
    if (wasDragged.get()) return
    // A press on an open row only closes it. Up to 3 points of offset still count as closed.
    if (translateX.get() < -3) translateX.set(withTiming(0, { duration: 200, easing: Easing.out(Easing.quad) }))
    else onPress?.(event)
  }
  return (
    <Animated.View
      style={[styles.row, collapse]}
      onLayout={({
        nativeEvent: {
          layout: { width, height },
        },
      }) => {
        containerWidth.set(width)
        // During the collapse the layout reports shrinking heights, which must not replace the
        // full one.
        if (removeAnimHeight.get() === FOLLOWS) containerHeight.set(height)
      }}
    >
      {options.map((option, place) => {
        const isLast = option === last
        return (
          <Option
            key={place}
            ref={isLast ? lastButton : undefined}
            option={option}
            isHidden={!isOpen}
            fromRight={options.length - 1 - place}
            count={options.length}
            width={widthPerOption}
            translateX={translateX}
            stretched={isLast ? swipeableWidth : undefined}
            rowWidth={isLast ? containerWidth : undefined}
            removeAnimHeight={removeAnimHeight}
            onPress={isLast && option.isDestructive ? remove : option.onPress}
          />
        )
      })}
      <GestureDetector gesture={swipe} touchAction="pan-y">
        <Animated.View style={slide}>
          <PPressable
            activeOpacity={1}
            {...keys}
            accessibilityActions={
              disabled ? [] : options.map(option => ({ name: option.icon, label: labelOf(option) }))
            }
            onAccessibilityAction={({ nativeEvent: { actionName } }) =>
              options.find(({ icon }) => icon === actionName)?.onPress()
            }
            {...row}
            onPress={pressed}
          >
            {children}
          </PPressable>
        </Animated.View>
      </GestureDetector>
    </Animated.View>
  )
}

const labelOf = ({ icon, title }: SwipeOption) =>
  title ?? translate(icon === 'delete' ? 'button.delete' : 'discoverScreen.share')

interface OptionProps {
  ref?: Ref<View>
  option: SwipeOption
  isHidden: boolean
  fromRight: number
  count: number
  width: number
  translateX: SharedValue<number>
  stretched?: SharedValue<number>
  rowWidth?: SharedValue<number>
  removeAnimHeight: SharedValue<number>
  onPress: () => void
}

/** An option, as wide as its share of what the swipe has uncovered. */
function Option({
  ref,
  option,
  isHidden,
  fromRight,
  count,
  width,
  translateX,
  stretched,
  rowWidth,
  removeAnimHeight,
  onPress,
}: OptionProps) {
  const { text } = useThemedColors()
  // Without a size of its own, the icon takes 30% of the option's width: 30 for a width of 100.
  const { icon, backgroundColor, color = text, title, titleSize, iconSize = 0.3 * width } = option
  const place = useAnimatedStyle(() => {
    // At -180 with 3 options each share is 60, and the options sit 120, 60 and 0 from the right
    // edge.
    const follows = -translateX.get() / count
    const isGoing = removeAnimHeight.get() !== FOLLOWS
    // A running stretch wins. Otherwise, during a collapse, the last option covers the row, as
    // after a press on it, where no stretch has begun.
    const own =
      stretched && stretched.get() !== FOLLOWS ? stretched.get() : isGoing && rowWidth ? rowWidth.get() : follows
    // Stretched over the row, it shows what letting go will do.
    return { right: follows * fromRight, width: Math.max(0, own), zIndex: own > follows ? 1 : 0 }
  })
  return (
    <Animated.View {...(isHidden && HIDDEN)} style={[styles.option, { backgroundColor }, place]}>
      <PPressable
        ref={ref}
        onPress={onPress}
        accessibilityLabel={labelOf(option)}
        style={[styles.optionContent, { width }]}
      >
        <Icon name={icon} size={iconSize} color={color} />
        {title && (
          <TText category="detail" color={color} style={titleSize ? { fontSize: titleSize } : undefined}>
            {title}
          </TText>
        )}
      </PPressable>
    </Animated.View>
  )
}

/**
 * The option clips while its content keeps the full width, so icon and title aren't squeezed in a
 * half-open row.
 */
const styles = StyleSheet.create({
  row: { overflow: 'hidden' },
  option: { position: 'absolute', top: 0, bottom: 0, overflow: 'hidden', alignItems: 'center' },
  optionContent: { flex: 1, alignItems: 'center', justifyContent: 'center' },
})
