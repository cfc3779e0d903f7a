/*
 * Fills the place of an empty list with an icon and a text in the middle, plus an explore button
 * outside planner mode.
 */
import { StyleSheet, View } from 'react-native'

import { CatalogIconLarge, NimoButton, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { useRootReseter } from '@/navigation/useRootReseter'
import { MainColor, useThemedColors } from '@/theme'

/** Shown in an empty collection, with a button that leads to something to add. Over an open plan there is no button. */
export function EmptyFavoriteItem({ plannerMode }: { plannerMode: boolean }) {
  const colors = useThemedColors()
  // The button resets the navigation to the Products tab instead of pushing a screen. Over an open
  // plan that would lead the user out of the plan, so the button is left out there.
  const resetRoot = useRootReseter()
  return (
    <View style={styles.place}>
      <View {...testProp('emptyFavorites')} style={styles.column}>
        {CatalogIconLarge(styles.icon)}
        <TText category="normal" textAlign="center" color={colors.text} style={styles.text}>
          {translate('favoriteScreen.empty')}
        </TText>
        {!plannerMode && (
          <NimoButton
            {...testProp('exploreBT', translate('button.explore'))}
            title={translate('button.explore')}
            colors={colors}
            onPress={() => resetRoot({ selectedTab: 'Products' })}
          />
        )}
      </View>
    </View>
  )
}

/**
 * The column fills narrow screens and stops growing at 400: it is 360 wide on a screen of 360, and
 * 400, centred, on one of 800. The icon's style goes to CatalogIconLarge as a function argument.
 */
const styles = StyleSheet.create({
  place: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  column: { width: '100%', maxWidth: 400, padding: 16, alignItems: 'center' },
  icon: { width: 115, height: 115, tintColor: MainColor },
  text: { marginTop: 30, marginBottom: 18 },
})
