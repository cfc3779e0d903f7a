/*
 * Draws a titled group of cards that acts as a radio group. It holds no choice of its own: the
 * parent passes the selected value, a press reports the card's value through select, and the new
 * choice shows once the parent renders again. The column hook measures the row through onLayout
 * and returns the style that sizes each card.
 */
import { StyleSheet, View } from 'react-native'

import { AssetImage, type AssetName, PPressable, testProp, TText, useColumnsLayoutV2 } from '@/components'
import { MainColor, Style, TABLET_MAX_WIDTH, useThemedColors, WhiteColor } from '@/theme'

interface TypeCardsProps<Type extends number> {
  title: string
  /**
   * Each type may occur once, as it serves as the card's React key.
   */
  types: readonly { type: Type; icon: AssetName }[]
  nameOf: (type: Type) => string
  /**
   * Compared with ===, so a value that isn't among the types leaves every card unselected.
   */
  selected: Type
  /**
   * Called on each press, also on the card that is already selected.
   */
  select: (type: Type) => void
}

/**
 * The column hook and the row's style must use the same gap. Two cards of 160 with a gap of 8 fill
 * a row of 328; with 12 in the style alone they would need 332, and the second would wrap.
 */
const GAP = 8

/** Cards with pictures, one of which is chosen. */
export function TypeCards<Type extends number>({ title, types, nameOf, selected, select }: TypeCardsProps<Type>) {
  const colors = useThemedColors()
  // Four types make two rows of two, or three and one on a tablet in landscape.
  const { cardStyle, onLayout } = useColumnsLayoutV2({
    key: 'typesGrid',
    columnGap: GAP,
    maxWidth: TABLET_MAX_WIDTH,
    numColumnsPerTarget: { portrait: 2, landscape: 2, tabletPortrait: 2, tabletLandscape: 3 },
  })
  return (
    <View style={styles.group}>
      <TText category="h3" color={colors.text}>
        {title}
      </TText>
      <View accessibilityRole="radiogroup" aria-label={title} onLayout={onLayout} style={styles.cards}>
        {types.map(({ type, icon }) => {
          const isSelected = type === selected
          // Icon and label share this colour, so both stay readable on the filled background of
          // the selected card.
          const content = isSelected ? WhiteColor : colors.text
          return (
            <PPressable
              {...testProp(`${icon}BT`, nameOf(type))}
              key={type}
              accessibilityRole="radio"
              aria-checked={isSelected}
              onPress={() => select(type)}
              style={[
                styles.card,
                {
                  backgroundColor: isSelected ? MainColor : colors.backgroundSelector,
                  borderColor: isSelected ? MainColor : colors.border,
                },
                cardStyle,
              ]}
            >
              <AssetImage asset={icon} size={32} tintColor={content} />
              <TText category="normal" textAlign="center" color={content}>
                {nameOf(type)}
              </TText>
            </PPressable>
          )
        })}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  group: { gap: Style.spacing.small.x6 },
  cards: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
  card: {
    alignItems: 'center',
    gap: Style.spacing.small.x4,
    padding: Style.spacing.medium.x8,
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x1,
  },
})
