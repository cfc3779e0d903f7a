/*
 * Shows icons and a line of text that fade and grow in as the curtains close, and vanish as they
 * open. The shared progression drives the look on its own, while isOpening chooses the text and
 * the order of the icons.
 */
import { StyleSheet, View } from 'react-native'
import Animated, { interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated'

import { IImage, TText } from '@/components'
import { WhiteColor } from '@/theme'
import { pictures } from '@/theme/icons/pictures'

export interface CurtainsSignProps {
  isOpening: boolean
  /**
   * Runs from 0 (whole planner) through 1 (closed) to 2 (open onto the frame).
   */
  curtainsProgression: SharedValue<number>
  curtainsDownIcon: 'visit' | 'photo'
  curtainsDownTextOpen: string
  curtainsDownTextClose: string
}

/** The text on the closed curtains. */
export function CurtainsSign({
  isOpening,
  curtainsProgression,
  curtainsDownIcon,
  curtainsDownTextOpen,
  curtainsDownTextClose,
}: CurtainsSignProps) {
  const look = useAnimatedStyle(() => {
    // Peaks at 1 and falls off on both sides: 0.5 and 1.5 both give half the opacity and half the
    // scale.
    const shown = interpolate(curtainsProgression.get(), [0, 1, 2], [0, 1, 0], 'clamp')
    // What can't be seen isn't read aloud either.
    return { opacity: shown, display: shown ? 'flex' : 'none', transform: [{ scale: shown }] }
  })
  // One element for two places: before the mirrored door on the way in, after the unmirrored door
  // on the way out.
  const viewer = <Picture source={pictures['view-FP']} />
  return (
    <Animated.View style={[styles.sign, look]}>
      <View style={styles.row}>
        {curtainsDownIcon === 'photo' ? (
          <Picture source={pictures.screenshot} />
        ) : (
          <>
            {isOpening && viewer}
            <Picture source={pictures['door-open']} isMirrored={isOpening} />
            {!isOpening && viewer}
          </>
        )}
      </View>
      <TText color="rgba(255, 255, 255, 0.7)" style={styles.text}>
        {isOpening ? curtainsDownTextOpen : curtainsDownTextClose}
      </TText>
    </Animated.View>
  )
}

const Picture = ({ source, isMirrored = false }: { source: number; isMirrored?: boolean }) => (
  <IImage source={source} size={70} tintColor={WhiteColor} style={isMirrored && styles.mirrored} />
)

const styles = StyleSheet.create({
  sign: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 20,
    pointerEvents: 'none',
  },
  row: { flexDirection: 'row' },
  mirrored: { transform: [{ scaleX: -1 }] },
  text: { fontFamily: 'Inter', fontSize: 14, fontWeight: '500', textAlign: 'center' },
})
