import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native'

import { PPressable } from '@/components/buttons/PPressable'
import { translate } from '@/i18n/translate'

import { usePressBeside } from './usePressBeside'

/** Dims the screen behind a panel, and catches what is pressed there. */
export const Backdrop = ({ style, onPress }: { style: StyleProp<ViewStyle>; onPress?: () => void }) => (
  <PPressable
    onPress={usePressBeside(onPress)}
    accessibilityLabel={translate('common.close')}
    aria-hidden={!onPress}
    tabIndex={-1}
    scaleTo={1}
    activeOpacity={1}
    style={[styles.whole, style]}
  />
)

const styles = StyleSheet.create({
  // Focus that lands here would draw its ring around the whole screen.
  whole: { ...StyleSheet.absoluteFill, outlineStyle: 'solid', outlineWidth: 0 },
})
