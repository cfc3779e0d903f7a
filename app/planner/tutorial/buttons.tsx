/*
 * Provides the two controls of a tutorial step, one to go on and one to close. Both draw in white
 * and leave the action to the caller; hitSlop widens the area that takes a touch beyond what is
 * drawn.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import { Icon, PPressable, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { WhiteColor } from '@/theme'

/** Leads on from a step. */
export const NextButton = ({ title, onPress }: { title: string; onPress: () => void }) => (
  <PPressable {...testProp('tutorialNextBT', title)} hitSlop={10} onPress={onPress} style={styles.next}>
    <TText category="desc" color={WhiteColor} style={styles.nextText}>
      {title}
    </TText>
  </PPressable>
)

/** Leads out of the tutorial. */
export const CloseButton = ({ onPress, style }: { onPress: () => void; style?: StyleProp<ViewStyle> }) => (
  <PPressable {...testProp('closeTutorialBT', translate('common.close'))} hitSlop={8} onPress={onPress} style={style}>
    <Icon name="close" size={CLOSE_SIZE} color={WhiteColor} />
  </PPressable>
)
/**
 * Declared below CloseButton, which works because the value is read when the button renders, after
 * the module has loaded. Reading it earlier would throw.
 */
export const CLOSE_SIZE = 28

const styles = StyleSheet.create({
  next: { alignSelf: 'flex-start' },
  nextText: { fontWeight: '700', textDecorationLine: 'underline' },
})
