import { StyleSheet, View } from 'react-native'

import { NimoButton } from '@/components'
import { Text } from '@/components/legacy/Text'
import { translate } from '@/i18n/translate'
import { useThemedColors } from '@/theme'

export const DiscoverTitleComponent = () => (
  <Text category="h2" accessibilityRole="header" numberOfLines={2} ellipsizeMode="tail">
    {translate('discoverScreen.topRoomInspiration')}
  </Text>
)

interface NoRoomProps {
  hasFilter: boolean
  retry: () => void
  clearFilters: () => void
}

/** Stands in for a feed without pictures, with a way out. */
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
  noRoom: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  text: { textAlign: 'center' },
})
