/*
 * Draws a chip with a text and a cross, all of it one pressable. What a press does comes from the
 * caller with the other properties, so the chip itself holds no state.
 */
import { StyleSheet } from 'react-native'

import { Icon, PPressable, type PPressableProps } from '@/components'
import { Text } from '@/components/legacy/Text'
import { BlackColor } from '@/theme'

/** A filter that is set. A press removes it. */
export const RecapItem = ({ text, style, ...pressable }: Omit<PPressableProps, 'children'> & { text: string }) => (
  <PPressable {...pressable} activeOpacity={0.8} style={[styles.chip, style]}>
    <Text category="p1" style={styles.text}>
      {text}
    </Text>
    <Icon name="close" size={16} color={BlackColor} />
  </PPressable>
)

/**
 * Half of it is the corner radius, 30 / 2 = 15, which makes the ends of a chip of this height
 * fully round.
 */
const RECAP_ITEM_MIN_HEIGHT = 30
const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: RECAP_ITEM_MIN_HEIGHT,
    paddingLeft: 12,
    paddingRight: 8,
    borderRadius: RECAP_ITEM_MIN_HEIGHT / 2,
    backgroundColor: 'rgba(186, 208, 246, 1)',
  },
  text: { fontSize: 12, color: BlackColor },
})
