/*
 * Provides the texts of the feed: its title, once plain and once driven by scrolling, and the
 * message that replaces a feed without pictures. Both titles use the same translation, but only
 * the animated one adapts it to tablets.
 */
import { StyleSheet, View } from 'react-native'
import { interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated'

import { NimoButton } from '@/components'
import { AText, Text } from '@/components/legacy/Text'
import { translate } from '@/i18n/translate'
import { device } from '@/platform/device'
import { useThemedColors } from '@/theme'

/**
 * Used for the fade below and by DiscoverContainer for its refresh offset, so both change with it.
 */
export const HEADER_TITLE_HEIGHT = 80

export const DiscoverTitleComponent = () => (
  <Text category="h2" accessibilityRole="header" numberOfLines={2} ellipsizeMode="tail">
    {translate('discoverScreen.topRoomInspiration')}
  </Text>
)

interface AnimatedTitleProps {
  /** How far the list below is scrolled. */
  scrollAnimatedValue: SharedValue<number>
  headerHeight: number
}

/** The title for a fixed header. It fades as the list scrolls up. */
export function DiscoverAnimatedTitleComponent({ scrollAnimatedValue, headerHeight }: AnimatedTitleProps) {
  // The scroll offset is expected to start at -headerHeight. With a header of 120, the title fades
  // from 1 at -120 to 0 at 80 - 120 = -40, and moves by -240 between -120 and 120, thus exactly as
  // fast as the list. Clamping holds it still when the list is pulled down beyond its start.
  const leaving = useAnimatedStyle(() => {
    const at = scrollAnimatedValue.get()
    return {
      opacity: interpolate(at, [-headerHeight, HEADER_TITLE_HEIGHT - headerHeight], [1, 0], 'clamp'),
      transform: [{ translateY: interpolate(at, [-headerHeight, headerHeight], [0, -2 * headerHeight], 'clamp') }],
    }
  })
  // Tablets show the title on one line, so the line breaks of the translation become spaces there.
  const title = translate('discoverScreen.topRoomInspiration')
  return (
    <AText category="h2" numberOfLines={device.isTablet ? 1 : 2} style={[styles.title, leaving]}>
      {device.isTablet ? title.replaceAll('\n', ' ') : title}
    </AText>
  )
}

interface NoRoomProps {
  /**
   * Chooses the message, the button's title and its action together, so that the three can't
   * disagree.
   */
  hasFilter: boolean
  retry: () => void
  clearFilters: () => void
}

/** Shown in place of a feed without pictures, with a way out. */
export function DiscoverNoRoomFoundComponent({ hasFilter, retry, clearFilters }: NoRoomProps) {
  const colors = useThemedColors()
  return (
    <View style={styles.noRoom}>
      <Text category="h2" style={styles.text}>
        {translate(hasFilter ? 'discoverScreen.noresultFiltered' : 'discoverScreen.noresult')}
      </Text>
      <NimoButton
        title={translate(hasFilter ? 'discoverScreen.clearFilter' : 'discoverScreen.retry')}
        onPress={hasFilter ? clearFilters : retry}
        colors={colors}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  title: device.isTablet
    ? { width: '95%', fontSize: 26, lineHeight: 38 }
    : { width: '95%', fontSize: 22, lineHeight: 28, marginTop: -10 },
  noRoom: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  text: { textAlign: 'center' },
})
