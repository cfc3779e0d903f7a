/*
 * Shows a face and a name on one line, both chosen by whether the owner has a display name.
 * Without one the placeholder face is used, even if there is an avatar address; with one it is the
 * avatar or else the first letter. That letter is taken by spreading the string, so a character
 * made of two code units isn't cut in half.
 */
import { StyleSheet, View } from 'react-native'

import { AssetImage, NetworkImage, testProp, TText } from '@/components'
import { Text } from '@/components/legacy'
import { translateName, translateWithVars } from '@/i18n/translate'
import type { UserProductData } from '@/models/catalog/ProductCardModel'
import { useThemedColors } from '@/theme'

interface Props {
  owner: UserProductData
  configuratorName: string | null
}

/** The maker of a product. If they have no name, the tool that it was made with is named. */
export function ProductOwner({ owner: { displayName, avatarURL }, configuratorName }: Props) {
  const { primaryLight, text } = useThemedColors()
  // A null or empty configurator leaves an empty text in the sentence below.
  const configurator = configuratorName ? translateName('catalog.configuratorsKey', configuratorName) : ''
  // An empty display name counts as missing too, which ?? would let through.
  const name = displayName || translateWithVars('catalog.communityContent.emptyUsername', { configurator })
  return (
    <View style={styles.row}>
      {!displayName ? (
        <AssetImage asset="PlaceholderFace" style={styles.avatar} />
      ) : avatarURL ? (
        <NetworkImage uri={avatarURL} style={styles.avatar} />
      ) : (
        <View style={[styles.avatar, styles.initial, { backgroundColor: primaryLight }]}>
          <TText category="desc" color={text} style={styles.letter}>
            {[...displayName][0]?.toUpperCase()}
          </TText>
        </View>
      )}
      <Text {...testProp('productCreatorUsername', name)} category="h5" numberOfLines={1} style={styles.name}>
        {name}
      </Text>
    </View>
  )
}

/**
 * Shared by all three faces, so the name starts at the same place. Half of it as radius, 12.5,
 * makes a circle.
 */
const SIDE = 25
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 8 },
  avatar: { width: SIDE, height: SIDE, borderRadius: SIDE / 2, overflow: 'hidden' },
  initial: { alignItems: 'center', justifyContent: 'center' },
  letter: { fontWeight: '700' },
  name: { flexShrink: 1 },
})
