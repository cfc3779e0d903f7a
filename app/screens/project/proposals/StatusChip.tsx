/*
 * Draws a review status as a coloured dot with its translated name, or nothing when there is no
 * status. The chip is filled with the theme's text colour, so its own text takes the opposite:
 * black in dark mode, white in light mode.
 */
import { StyleSheet, View } from 'react-native'

import { HStack, TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { Review } from '@/services/api/types'
import { BlackColor, Style, useIsDark, useThemedColors, WhiteColor } from '@/theme'

/**
 * The Record type demands a colour for every status, so a new one can't be forgotten here.
 */
const dots: Record<Review, string> = {
  pending: '#E7805B',
  accepted: '#8AD7C1',
  acceptedToMergeLater: '#8AD7C1',
  refused: '#CF5C5A',
}

/** The state of a proposal's review. */
export function StatusChip({ status }: { status: Review | null }) {
  const { text } = useThemedColors()
  const isDark = useIsDark()
  // Stands below the hooks, as React needs the same hooks to run on every render.
  if (!status) return null
  return (
    <HStack gap={6} backgroundColor={text} style={styles.chip}>
      <View style={[styles.dot, { backgroundColor: dots[status] }]} />
      <TText category="detail" color={isDark ? BlackColor : WhiteColor} numberOfLines={1} style={styles.text}>
        {translate(`projectScreen.shareAndCollab.statuses.${status}`)}
      </TText>
    </HStack>
  )
}

const styles = StyleSheet.create({
  chip: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    borderRadius: 20,
    padding: Style.spacing.small.x2,
    paddingRight: Style.spacing.small.x4,
  },
  dot: { width: 17, height: 17, borderRadius: 17 / 2 },
  text: { flexShrink: 1 },
})
