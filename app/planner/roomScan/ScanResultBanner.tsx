/*
 * Slides a short message in from the top once a scan has a result. A complete room gets a picture
 * and the finishing texts, an incomplete one only texts of its own.
 */
import { StyleSheet, View } from 'react-native'
import Animated, { SlideInUp } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { images } from '@/assets/images'
import { IImage } from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import { Style, WhiteColor } from '@/theme'

/** Says whether a room was found. */
export function ScanResultBanner({ isComplete }: { isComplete: boolean }) {
  // The inset depends on the device, so it is added to the fixed distance: an inset of 47 puts the
  // banner at 107.
  const { top } = useSafeAreaInsets()
  return (
    <Animated.View
      entering={SlideInUp.duration(800)}
      accessibilityRole="alert"
      style={[styles.banner, { top: top + BELOW_BUTTONS }]}
    >
      <View style={styles.ground}>
        {isComplete && <IImage source={images.imageValidate.src} size={50} tintColor="#2EE700" />}
        <Text category="h2" style={styles.text}>
          {translate(isComplete ? 'scanRoom.finish.title' : 'scanRoom.incompleteRoom.title')}
        </Text>
        <Text style={styles.text}>{translate(isComplete ? 'scanRoom.finish.msg' : 'scanRoom.incompleteRoom.msg')}</Text>
      </View>
    </Animated.View>
  )
}

/**
 * Read only when the component renders, after the module has been evaluated, so it can stand below
 * the function.
 */
const BELOW_BUTTONS = 60
/**
 * With pointerEvents 'none' the banner takes no touches, so they reach what lies beneath it.
 */
const styles = StyleSheet.create({
  banner: { position: 'absolute', left: 20, right: 20, alignItems: 'center', pointerEvents: 'none' },
  // The camera may show a white wall, so the text has a ground of its own.
  ground: {
    alignItems: 'center',
    gap: 8,
    padding: 12,
    borderRadius: Style.borderRadius.x2,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  text: { color: WhiteColor, textAlign: 'center' },
})
