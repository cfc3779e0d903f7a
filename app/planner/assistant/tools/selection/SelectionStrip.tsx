/*
 * Draws a horizontal row of tiles, one for each piece, and reports a tap with the id of the piece.
 * It keeps no state: a tile changes when the caller passes other selected ids.
 */
import { ScrollView, StyleSheet } from 'react-native'

import { NimoImageSelector } from '@/components'
import type { PlanItem } from '@/services/planner/records'
import { Style, useThemedColors } from '@/theme'

interface SelectionStripProps {
  /**
   * Holds the deselected pieces too; if they were left out, the user couldn't take them in again.
   */
  roster: readonly PlanItem[]
  selectedUuids: readonly string[]
  onToggle: (uuid: string) => void
}

/** Pieces of the plan, each to be taken in or out. */
export function SelectionStrip({ roster, selectedUuids, onToggle }: SelectionStripProps) {
  const colors = useThemedColors()
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.strip}
    >
      {roster.map(({ uuid, name, thumbnailURLMedium }) => (
        <NimoImageSelector
          key={uuid}
          source={thumbnailURLMedium}
          title={name}
          isSelected={selectedUuids.includes(uuid)}
          colors={colors}
          onPress={() => onToggle(uuid)}
          style={styles.tile}
        />
      ))}
    </ScrollView>
  )
}

/**
 * A tile measures 150 by 150, as the ratio of 1 derives the height from the width.
 */
const styles = StyleSheet.create({
  strip: { padding: Style.spacing.small.x2, gap: Style.spacing.small.x4 },
  tile: { width: 150, aspectRatio: 1 },
})
