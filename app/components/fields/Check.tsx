/*
 * Draws a box with a text beside it, both inside one press area, so a press on the text counts as
 * well. It keeps no state: a press calls `toggle`, and the mark appears once the owner passes the
 * new `state` back.
 */
import { StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native'

import { PPressable } from '@/components/buttons/PPressable'
import { Text } from '@/components/legacy/Text'
import { MainColor, useThemedColors } from '@/theme'

export interface CheckProps {
  text: string
  state: boolean
  /** Asks the owner to flip the state. */
  toggle: () => void
  testID?: string
  /**
   * Laid over the size and the theme colours of the box, so it can replace them.
   */
  checkContainerStyle?: StyleProp<ViewStyle>
  checkTextStyle?: StyleProp<TextStyle>
  style?: StyleProp<ViewStyle>
}

export function Check({ text, state, toggle, testID, checkContainerStyle, checkTextStyle, style }: CheckProps) {
  const colors = useThemedColors()
  return (
    <PPressable
      testID={testID}
      accessibilityRole="checkbox"
      aria-checked={state}
      activeOpacity={0.7}
      onPress={toggle}
      style={[styles.row, style]}
    >
      <View
        style={[
          styles.box,
          { backgroundColor: colors.backgroundSelector, borderColor: colors.border },
          checkContainerStyle,
        ]}
      >
        {state && <View style={styles.mark} />}
      </View>
      <Text ellipsizeMode="clip" style={[styles.text, checkTextStyle]}>
        {text}
      </Text>
    </PPressable>
  )
}

/**
 * The mark is sized in percent, so it follows a box that the caller resizes. The text may shrink,
 * which keeps a long one within the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  box: {
    width: 22,
    height: 22,
    borderRadius: 2,
    borderWidth: 0.5,
    marginRight: 10,
    alignItems: 'center',
    justifyContent: 'center',
  },
  mark: { width: '75%', height: '75%', borderRadius: 2, backgroundColor: MainColor },
  text: { flexShrink: 1 },
})
