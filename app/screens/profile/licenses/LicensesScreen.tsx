/*
 * Lists the libraries whose notices the app carries and opens the details of the one that is
 * pressed. The list arrives sorted and without our own packages, so nothing is ordered or filtered
 * here. A row passes on just the library's name, and the detail screen finds the notice again by
 * it. The frame is the plain container, as the FlatList does the scrolling itself.
 */
import type { NavigationProp } from '@react-navigation/native'
import { use } from 'react'
import { FlatList, StyleSheet, View } from 'react-native'

import { PPressable, ScreenContainer, testProp } from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import type { ProfileRoutes } from '@/navigation/routes'
import { Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { loadNotices } from './loadNotices'
import type { Notice } from './notices'
import { TitleBar } from '../settings/TitleBar'

/**
 * The library's name is both the key of a row and the param of the detail route, so it has to be
 * unique in the list.
 */
export function LicensesScreen({ navigation }: { navigation: NavigationProp<ProfileRoutes> }) {
  const colors = useThemedColors()
  // Suspends the screen until the texts are loaded. The detail screen shares the same promise, so
  // the import runs once for both.
  const { displayedNotices } = use(loadNotices())
  return (
    <ScreenContainer
      name="settingsLicensesScreen"
      navBar={<TitleBar title={translate('myAccount.appSettings.licenses')} goBack={() => navigation.goBack()} />}
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      <FlatList
        data={displayedNotices}
        keyExtractor={({ libraryName }) => libraryName}
        renderItem={({ item }) => (
          <LicenseRow
            notice={item}
            onPress={() => navigation.navigate('licenseDetail', { libraryName: item.libraryName })}
          />
        )}
        ItemSeparatorComponent={Separator}
        contentContainerStyle={styles.list}
      />
    </ScreenContainer>
  )
}

/**
 * The second line joins what is known: '1.2.0' and 'MIT' give '1.2.0 • MIT', and one alone appears
 * without the dot. With neither, the joined text is empty and the fallback text takes its place.
 */
function LicenseRow({ notice: { libraryName, version, _license }, onPress }: { notice: Notice; onPress: () => void }) {
  const colors = useThemedColors()
  return (
    <PPressable
      {...testProp(`licenseItem_${libraryName}`)}
      activeOpacity={0.6}
      scaleTo={1}
      onPress={onPress}
      style={styles.row}
    >
      <Text category="p1" numberOfLines={1} style={[styles.name, { color: colors.text }]}>
        {libraryName}
      </Text>
      <Text category="p2" numberOfLines={1} style={{ color: colors.description }}>
        {[version, _license].filter(Boolean).join(' • ') || translate('myAccount.licenses.noMetadata')}
      </Text>
    </PPressable>
  )
}

/**
 * A component and not a ready element, as it calls a hook to take its colour from the current
 * theme.
 */
const Separator = () => <View style={{ height: StyleSheet.hairlineWidth, backgroundColor: useThemedColors().border }} />

const { small, medium } = Style.spacing
const styles = StyleSheet.create({
  list: {
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    alignSelf: 'center',
    paddingHorizontal: medium.x8,
    paddingBottom: medium.x8,
  },
  row: { paddingVertical: small.x6, gap: small.x2 },
  name: { fontWeight: '500', lineHeight: 20 },
})
