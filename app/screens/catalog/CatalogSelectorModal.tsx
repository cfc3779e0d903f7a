/*
 * Shows the regions as a group of radio items in a pop-in and saves the chosen one only on
 * validation. The choice is local state that starts from the store's catalog, and a tap on an item
 * changes just that state. Validating writes it to the store, tracks it and closes, while
 * dismissing closes without writing anything.
 */
import type { NavigationProp } from '@react-navigation/core'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon, NimoButton, PopinContainer, SettingCheckItem, testProp } from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import { CATALOG_KEYS } from '@/models/catalog/catalogRecords'
import type { RootRoutes } from '@/navigation/routes'
import { trackAction } from '@/services/analytics/Analytics'
import { MainColor, Style, useThemedColors } from '@/theme'

/** Lets the user choose the region whose products are browsed and searched. */
export function CatalogSelectorModal({ navigation }: { navigation: Pick<NavigationProp<RootRoutes>, 'goBack'> }) {
  const colors = useThemedColors()
  const store = useCatalogStore()
  // The store's value is read for the first render only. Afterwards region and selectedCatalog are
  // independent until validate compares them.
  const [region, select] = useState(store.selectedCatalog)
  // Shared by the close button, by dismissing and by validate, so each way out goes back exactly
  // one screen.
  const close = () => navigation.goBack()

  const validate = () => {
    // Validating the region that is already set just closes: the store is not written and no event
    // is sent. The comparison has to come before the write, since afterwards both sides would be
    // equal.
    if (region !== store.selectedCatalog) {
      store.setSelectedCatalog(region)
      const event = 'application_geoloc_catalog'
      trackAction(event, region)
    }
    close()
  }
  // Built while drawing because its colour depends on the theme. It is the last entry in the style
  // arrays of both boxes.
  const box = { backgroundColor: colors.backgroundSelector }
  return (
    <PopinContainer {...testProp('catalogSelector')} onDismiss={close} onClose={close} style={styles.card}>
      <Text category="h4" accessibilityRole="header">
        {translate('catalog.selector.title')}
      </Text>
      <View accessibilityRole="radiogroup" style={[styles.box, styles.regions, box]}>
        {CATALOG_KEYS.map((key, index) => (
          <SettingCheckItem
            key={key}
            {...testProp(`${key}BT`, translate(`catalog.${key}Title`))}
            text={translate(`catalog.${key}Title`)}
            selected={key === region}
            borderBottom={index < CATALOG_KEYS.length - 1}
            onPress={() => select(key)}
            style={styles.region}
          />
        ))}
      </View>
      <View style={[styles.box, styles.info, box]}>
        <Icon name="info" color={MainColor} />
        <Text category="p3" style={[styles.infoText, { color: colors.description }]}>
          {translate('catalog.selector.info')}
        </Text>
      </View>
      <NimoButton
        title={translate('button.validate')}
        onPress={validate}
        colors={colors}
        style={styles.button}
        {...testProp('validateBT', translate('button.validate'))}
      />
    </PopinContainer>
  )
}

const { small, medium } = Style.spacing
const styles = StyleSheet.create({
  card: { width: '100%', paddingVertical: 19, gap: medium.x8 },
  box: { width: '100%', borderRadius: Style.borderRadius.x2, paddingHorizontal: medium.x8 },
  regions: { overflow: 'hidden' },
  region: { height: 49, paddingVertical: 0 },
  info: { flexDirection: 'row', alignItems: 'center', gap: small.x6, paddingVertical: small.x6 },
  infoText: { flex: 1, fontSize: 13, lineHeight: 18 },
  button: { width: '100%' },
})
