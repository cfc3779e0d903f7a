/*
 * Shows one adjustable part of a proposal as a card, with a check mark in the corner while it is
 * selected. The layout of the pictures depends on how many there are. A press reports the item to
 * the owner, which decides whether the selection changes; nothing is toggled here.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { AssetImage, NetworkImage } from '@/components'
import { GlobalStyles, useThemedColors } from '@/theme'

import { PanelCard } from './PanelCard'
import type { Adjustment } from './adjustments'

interface ToolbarAutofurnishOptionsItemProps {
  item: Adjustment
  /**
   * Drives the border as well as the badge. The item's own isOn isn't read here, so the owner must
   * pass the value to be shown.
   */
  isSelected: boolean
  onSelect: (item: Adjustment) => void
  style?: StyleProp<ViewStyle>
}

/** A part of the proposal, and whether it is in the room. */
export function ToolbarAutofurnishOptionsItem({
  item,
  isSelected,
  onSelect,
  style,
}: ToolbarAutofurnishOptionsItemProps) {
  const { backgroundSelector, primaryMain } = useThemedColors()
  const { part, name, thumbnails } = item
  return (
    <PanelCard
      id={`adjust_${part}BT`}
      name={name}
      isSelected={isSelected}
      onPress={() => onSelect(item)}
      frameStyle={[GlobalStyles.shadow, styles.frame]}
      style={style}
    >
      <Pictures uris={thumbnails} />
      {isSelected && (
        <View style={[styles.badge, { backgroundColor: backgroundSelector }]}>
          <AssetImage asset="Check" size={16} tintColor={primaryMain} />
        </View>
      )}
    </PanelCard>
  )
}

/** Of three pictures the first is largest; otherwise all have one size. */
function Pictures({ uris }: { uris: readonly string[] }) {
  // The position serves as key, so the same picture may occur twice. With no pictures, first is
  // undefined and the row stays empty.
  const [first, ...others] = uris.map((uri, i) => <NetworkImage key={i} uri={uri} style={GlobalStyles.flex} />)
  if (uris.length !== 3)
    return (
      <View style={styles.row}>
        {first}
        {others}
      </View>
    )
  // With three pictures the first gets flex 2 on one side, and the other two are stacked in a
  // column beside it.
  return (
    <View style={styles.row}>
      <View style={styles.large}>{first}</View>
      <View style={GlobalStyles.flex}>{others}</View>
    </View>
  )
}

/**
 * The badge is positioned absolutely, so it lies over the pictures without taking room from them.
 */
const styles = StyleSheet.create({
  frame: { borderRadius: 6 },
  row: { flex: 1, flexDirection: 'row' },
  large: { flex: 2 },
  badge: { position: 'absolute', top: 6, right: 6, borderRadius: 4 },
})
