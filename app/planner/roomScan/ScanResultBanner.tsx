import { StyleSheet } from 'react-native'
import Animated, { SlideInUp } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { images } from '@/assets/images'
import { IImage } from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import { WhiteColor } from '@/theme'

/** Whether a room was found. */
export function ScanResultBanner({ isComplete }: { isComplete: boolean }) {
  const { top } = useSafeAreaInsets()
  return (
    <Animated.View
      entering={SlideInUp.duration(800)}
      accessibilityRole="alert"
      style={[styles.banner, { top: top + BELOW_BUTTONS }]}
    >
      {isComplete && <IImage source={images.imageValidate.src} size={50} tintColor="#2EE700" />}
      <Text category="h2" style={styles.text}>
        {translate(isComplete ? 'scanRoom.finish.title' : 'scanRoom.incompleteRoom.title')}
      </Text>
      <Text style={styles.text}>{translate(isComplete ? 'scanRoom.finish.msg' : 'scanRoom.incompleteRoom.msg')}</Text>
    </Animated.View>
  )
}

const BELOW_BUTTONS = 60
const styles = StyleSheet.create({
  banner: { position: 'absolute', left: 0, right: 0, alignItems: 'center', gap: 8, pointerEvents: 'none' },
  text: { color: WhiteColor, textAlign: 'center', marginHorizontal: 20 },
})
