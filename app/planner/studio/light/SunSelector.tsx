/*
 * Turns a touch on a small square into an angle and draws the sun at that angle. The finger's
 * position goes through touchedAngle into the shared value, which the animated style reads back
 * through sunPlace, so the sun also follows changes made by the owner. The owner hears of a new
 * angle through onChange.
 */
import { StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { IImage, TText } from '@/components'
import { useAdjustable } from '@/components/fields/useAdjustable'
import { translate } from '@/i18n/translate'
import { useThemedColors } from '@/theme'
import { pictures } from '@/theme/icons/pictures'
import { plannerPictures } from '@/theme/icons/plannerPictures'

import { DIAL, dials, type SunMode, sunPlace, touchedAngle } from './sunDial'

interface SunSelectorProps {
  /**
   * Picks the geometry, the title's text key, the test ID and the drawing behind the sun.
   */
  mode: SunMode
  /** Radians. Changed by the dial and by its owner. */
  value: SharedValue<number>
  disabled: boolean
  /** Called with the angle that a finger or a key has set. */
  onChange: (angle: number) => void
}

/** A dial for the sun: its direction around the plan, or its height above the house. */
export function SunSelector({ mode, value, disabled, onChange }: SunSelectorProps) {
  const colors = useThemedColors()
  const dial = dials[mode]
  const isAbove = mode === 'sunInclinaison'
  // Runs on the UI thread, with x and y measured from the corner of the dial's square. On the
  // azimuth dial a touch at (0, 37.5) gives a quarter turn, π/2.
  const follow = ({ x, y }: { x: number; y: number }) => {
    'worklet'
    const angle = touchedAngle(dial, x, y)
    // Set before the owner is told, so the sun moves without waiting for the JavaScript thread.
    value.set(angle)
    // The callback lives on the JavaScript thread, so a worklet has to schedule it there.
    scheduleOnRN(onChange, angle)
  }
  // With no minimum distance and a handler on begin, a mere tap places the sun, too.
  const drag = Gesture.Pan().enabled(!disabled).minDistance(0).hitSlop(10).onBegin(follow).onUpdate(follow)
  const title = translate(`studio.moods.${mode}`)
  const keys = useAdjustable({
    value,
    range: dial.range,
    label: title,
    disabled,
    formatValue: degreesText,
    onMove: onChange,
  })
  const sun = useAnimatedStyle(() => {
    const { x, y } = sunPlace(dial, value.get())
    // Night is the angle π, which puts the sun of the height dial at (75, 150), below its square,
    // so it is hidden past the horizon. The azimuth dial uses such angles for real directions and
    // keeps its sun. Half the picture's size is taken off to centre it on the point.
    return {
      opacity: isAbove && value.get() > Math.PI / 2 ? 0 : 1,
      transform: [{ translateX: x - SUN / 2 }, { translateY: y - SUN / 2 }],
    }
  })
  return (
    <View style={[styles.card, disabled && styles.disabled]}>
      <TText category="detail" color={colors.text} numberOfLines={1}>
        {title}
      </TText>
      <GestureDetector gesture={drag} touchAction="none">
        <View {...keys} testID={`${mode}Dial`} style={styles.dial}>
          {isAbove ? (
            <>
              <View style={styles.sky}>
                <View style={[styles.disc, { backgroundColor: colors.paper }]} />
              </View>
              <IImage source={plannerPictures.house} size={HOUSE} tintColor={colors.text} style={styles.house} />
            </>
          ) : (
            <View style={styles.ring}>
              <IImage source={pictures.plan2D} size={30} tintColor={colors.text} />
            </View>
          )}
          <Animated.View style={[styles.sun, sun]}>
            <IImage source={plannerPictures.sun} size={SUN} tintColor="rgba(255, 198, 47, 1)" />
          </Animated.View>
        </View>
      </GestureDetector>
    </View>
  )
}

/**
 * For example, π/6 reads as 30°.
 */
const degreesText = (angle: number): string => `${Math.round((angle * 180) / Math.PI)}°`

const SUN = 25
const HOUSE = 37.5
const outline = { borderWidth: 1, borderColor: 'rgb(127,127,127)' }
/**
 * The disc is twice as wide as the sky that clips it, so just its upper left quarter shows, an arc
 * around the lower right corner on which the sun of the height dial travels.
 */
const styles = StyleSheet.create({
  card: { minHeight: 120, padding: 5, alignItems: 'center', borderRadius: 3 },
  disabled: { opacity: 0.1, pointerEvents: 'none' },
  dial: { width: DIAL, height: DIAL, marginTop: 15 },
  ring: { ...outline, width: 76, height: 76, borderRadius: 38, alignItems: 'center', justifyContent: 'center' },
  sky: { width: DIAL, height: DIAL, overflow: 'hidden' },
  disc: { ...outline, width: 149.5, height: 149.5, borderRadius: 75 },
  house: { position: 'absolute', right: -11.25, bottom: -2, transform: [{ scaleX: -1 }] },
  sun: { position: 'absolute', pointerEvents: 'none' },
})
