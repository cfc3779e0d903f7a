/*
 * Shows the notice of one library, from its version down to the full licence text. The route
 * carries only the library's name, by which the notice is looked up in the module that loadNotices
 * imports on demand. Apart from the name, the fields of a notice are optional, so each part is
 * drawn only if it has a value, and a missing licence text gets a line that says so. An unknown
 * name leads to a message instead of the parts.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/native'
import { use } from 'react'
import { StyleSheet, View } from 'react-native'

import { NavigationBar, Row, ScrollableScreenContainer } from '@/components'
import { Text } from '@/components/legacy'
import { type TextKey, translate } from '@/i18n/translate'
import type { ProfileRoutes } from '@/navigation/routes'
import { links } from '@/platform/links'
import { MainColor, Style, useThemedColors } from '@/theme'

import { loadNotices } from './loadNotices'

type Props = { navigation: NavigationProp<ProfileRoutes>; route: RouteProp<ProfileRoutes, 'licenseDetail'> }

export function LicenseDetailScreen({
  navigation,
  route: {
    params: { libraryName },
  },
}: Props) {
  const colors = useThemedColors()
  // Suspends the screen until the import has finished. This relies on loadNotices giving the same
  // promise at each render, as a new one each time would suspend the screen again and again.
  const { getLicenseByName, authorName, repositoryAddress } = use(loadNotices())
  // The name must match exactly, upper and lower case included. It is undefined for a name that is
  // not in the table, and also for our own packages, as the search runs over the filtered list.
  const notice = getLicenseByName(libraryName)
  // Stays undefined if there is no notice or it names no repository, and then no link is drawn.
  const address = notice && repositoryAddress(notice)
  // The author may be held as a string or as an object, and authorName reduces both to one string
  // for the row below.
  const author = notice && authorName(notice)
  return (
    <ScrollableScreenContainer
      name="licenseDetailScreen"
      centerContent={false}
      navBar={
        <NavigationBar title={libraryName} titleAlignLeft removeAccessoryMinSpaces goBack={() => navigation.goBack()} />
      }
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      {notice ? (
        <View style={styles.parts}>
          {notice.version && <Text category="p1" style={{ color: colors.description }}>{`v${notice.version}`}</Text>}
          {notice._description && (
            <Text category="p1" style={styles.text}>
              {notice._description}
            </Text>
          )}
          {notice._license && <Fact name="myAccount.licenses.license" value={notice._license} />}
          {author && <Fact name="myAccount.licenses.author" value={author} />}
          {address && (
            <Text
              category="p1"
              accessibilityRole="link"
              numberOfLines={2}
              onPress={() => open(address)}
              style={styles.link}
            >
              {address}
            </Text>
          )}
          {notice._licenseContent ? (
            <View style={[styles.licence, { backgroundColor: colors.card }]}>
              <Text style={[styles.licenceText, { color: colors.text }]}>{notice._licenseContent}</Text>
            </View>
          ) : (
            <Text category="p1" style={{ color: colors.description }}>
              {translate('myAccount.licenses.noLicenseText')}
            </Text>
          )}
        </View>
      ) : (
        <Text category="p1" style={styles.notFound}>
          {translate('myAccount.licenses.notFound')}
        </Text>
      )}
    </ScrollableScreenContainer>
  )
}

/**
 * One labelled line: the name is a text key and is translated here, while the value is shown as it
 * stands. Only the value may shrink, so a long one wraps at the right and leaves the label whole.
 */
const Fact = ({ name, value }: { name: TextKey; value: string }) => (
  <Row style={styles.fact}>
    <Text category="p1" style={styles.factName}>
      {translate(name)}
    </Text>
    <Text category="p1" style={styles.factValue}>
      {value}
    </Text>
  </Row>
)

/** Packages name their repositories in many forms, of which only web pages can be opened. */
function open(address: string): void {
  // An address such as 'github:owner/name' comes through repositoryAddress unchanged and is still
  // shown, but pressing it does nothing. If the system fails to open a web page, the error is
  // dropped and the user simply stays here.
  if (/^https?:\/\//.test(address)) void links.open(address).catch(() => {})
}

const { small, medium } = Style.spacing
const styles = StyleSheet.create({
  parts: { gap: small.x6, paddingTop: medium.x8 },
  text: { lineHeight: 20 },
  fact: { justifyContent: 'space-between', gap: medium.x8 },
  factName: { fontWeight: '500', lineHeight: 20 },
  factValue: { flexShrink: 1, textAlign: 'right', lineHeight: 20 },
  link: { color: MainColor, textDecorationLine: 'underline', lineHeight: 20 },
  licence: { padding: small.x6, borderRadius: Style.borderRadius.x1 },
  licenceText: { fontFamily: 'Courier', fontSize: 12, lineHeight: 18 },
  notFound: { textAlign: 'center', marginTop: medium.x20 },
})
