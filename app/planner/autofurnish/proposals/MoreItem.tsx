/*
 * Draws the last card of the proposals row, which calls onMore when pressed. It looks like a card
 * but stands for no proposal, so it takes just a handler and the style of the row.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import { PPressable, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { Style, useThemedColors } from '@/theme'

/** Leads back to the pictures. */
export function MoreItem({ onMore, style }: { onMore: () => void; style?: StyleProp<ViewStyle> }) {
  const colors = useThemedColors()
  const name = translate('autoFurnish.chooseLayout.more')
  return (
    <PPressable
      {...testProp('moreProposalsBT', name)}
      scaleTo={0.97}
      activeOpacity={0.8}
      onPress={onMore}
      style={[styles.card, { backgroundColor: colors.paper, borderColor: colors.border }, style]}
    >
      <TText color={colors.text} style={styles.text}>
        {name}...
      </TText>
    </PPressable>
  )
}

/**
 * The row's style comes after this one and wins where both set a value. The aspect ratio derives
 * the missing side: a card 160 wide is 90 high.
 */
const styles = StyleSheet.create({
  card: {
    aspectRatio: 16 / 9,
    padding: 8,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    borderWidth: Style.border.larger,
  },
  text: { fontFamily: 'Inter', fontSize: 12, textAlign: 'center' },
})
