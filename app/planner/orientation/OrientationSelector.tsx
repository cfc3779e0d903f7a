/*
 * Turns a drag on a disc into an orientation and draws that orientation as a rotated cursor and a
 * text in degrees. The shared value is the single source: the gesture writes it on the UI thread,
 * and the cursor style and the text are derived from it there, so a drag needs no React render.
 * The owner hears of a change through a callback on the React Native thread.
 */
import { StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, { type SharedValue, useAnimatedStyle, useDerivedValue, useSharedValue } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { IImage, ReText } from '@/components'
import { useAdjustable } from '@/components/fields/useAdjustable'
import { translate } from '@/i18n/translate'
import { MainColor, useThemedColors, WhiteColor } from '@/theme'
import { plannerPictures } from '@/theme/icons/plannerPictures'

import { degreesText, halfTurnOn, PROTRACTOR, touchedAngle } from './protractor'

interface OrientationSelectorProps {
  /** Radians, counter-clockwise. Changed by the protractor and by its owner. */
  orientation: SharedValue<number>
  /** Called with the orientation that a finger or a key has set. */
  onChange: (orientation: number) => void
}

/** A protractor that is turned by a finger. */
export function OrientationSelector({ orientation, onChange }: OrientationSelectorProps) {
  // The theme colours tint the cursor, the disc in the middle and its text; the disc itself keeps
  // its fixed colours.
  const colors = useThemedColors()
  /** The angle between the finger and the orientation while it is dragged. */
  const offset = useSharedValue(0)
  // Grabbing must not make the covering jump, so onBegin stores how far the orientation is ahead
  // of the finger and onUpdate adds that again. The half turn in halfTurnOn cancels out between
  // the two. Held at π/2 and grabbed at the right edge, the offset is π/2 − (−π) = 1.5π, and the
  // first update gives π/2 again.
  const drag = Gesture.Pan()
    .minDistance(0.01)
    .hitSlop(10)
    .onBegin(({ x, y }) => offset.set(orientation.get() - halfTurnOn(touchedAngle(x, y))))
    .onUpdate(({ x, y }) => {
      // Wraps the sum into −π up to but not including π, so dragging round and round never lets
      // the value grow.
      const now = halfTurnOn(touchedAngle(x, y) + offset.get())
      orientation.set(now)
      // Gesture callbacks run on the UI thread, where onChange can't be called directly.
      scheduleOnRN(onChange, now)
    })
  // Keys and accessibility actions change the same shared value and report to the same callback as
  // the finger.
  const keys = useAdjustable({
    value: orientation,
    range: [-Math.PI, Math.PI],
    label: translate('planner.adjustMaterial.orientation'),
    formatValue: degreesText,
    onMove: onChange,
  })
  // A rotation in a style is clockwise when positive, while the orientation is counter-clockwise,
  // hence the minus sign.
  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${-orientation.get()}rad` }] }))
  const text = useDerivedValue(() => degreesText(orientation.get()))
  return (
    <GestureDetector gesture={drag}>
      <View {...keys} style={styles.disc}>
        <IImage
          source={plannerPictures['protractor-background']}
          size={PROTRACTOR}
          tintColor={WhiteColor}
          style={styles.scale}
        />
        <Animated.View style={[styles.cursor, turned]}>
          <IImage
            source={plannerPictures['protractor-cursor']}
            size={PROTRACTOR}
            tintColor={colors.backgroundSelector}
          />
        </Animated.View>
        <View style={[styles.centre, { backgroundColor: colors.paper }]}>
          <ReText text={text} color={colors.text} style={styles.text} />
        </View>
      </View>
    </GestureDetector>
  )
}

const styles = StyleSheet.create({
  disc: {
    width: PROTRACTOR,
    height: PROTRACTOR,
    borderRadius: PROTRACTOR / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: MainColor,
  },
  scale: { position: 'absolute', opacity: 0.4 },
  cursor: { position: 'absolute' },
  centre: { width: 50, height: 50, borderRadius: 25, justifyContent: 'center', pointerEvents: 'none' },
  text: { width: 50, padding: 0, fontFamily: 'Inter', fontSize: 14, fontWeight: '700', textAlign: 'center' },
})
