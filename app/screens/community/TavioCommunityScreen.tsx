/*
 * Turns the route's parameters into a single page address for TavioScreen, or shows a panel that
 * leads back to the tabs while the service is unavailable. The address is kept as state, apart
 * from the parameters, so these can be cleared once used without changing the page.
 */
import { type NavigationProp, type RouteProp, useFocusEffect, useNavigation } from '@react-navigation/core'
import { useCallback, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useKeyfoldService } from '@/account/useKeyfoldService'
import { NimoButton, TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { CommunityRoutes, MainRoutes } from '@/navigation/routes'
import { useServiceAvailability } from '@/services/release/remoteConfig'
import { useThemedColors } from '@/theme'

import { TavioScreen } from './TavioScreen'
import { communityAddress, type CommunityEntry } from './page/communityAddress'

/** The community, beside the tabs. It stays loaded while the user is elsewhere. */
export function TavioCommunityScreen({ route }: { route: RouteProp<CommunityRoutes> }) {
  const navigation = useNavigation<NavigationProp<MainRoutes & CommunityRoutes>>()
  const keyfold = useKeyfoldService()
  const isAvailable = useServiceAvailability('tavio')
  // Without parameters, communityAddress falls back to the address from getRVLTavioCommunityURL.
  const [uri, setUri] = useState(() => communityAddress(keyfold, route.params))

  // Links may bring other parameters, too, which stay.
  const { uri: community, content, url }: CommunityEntry = route.params ?? {}
  // Runs on focus, and again when the callback changes during focus, so a link also reaches a
  // screen that is already open.
  useFocusEffect(
    useCallback(() => {
      // Clearing the parameters below changes the callback and starts the effect again, which ends
      // here. A plain return to the screen ends here too, so the last address stays.
      if (!community && !content && !url) return
      setUri(communityAddress(keyfold, { uri: community, content, url }))
      // setParams merges, so each used key has to be set to undefined by name.
      navigation.setParams({ uri: undefined, content: undefined, url: undefined })
    }, [community, content, url, keyfold, navigation]),
  )
  const leave = () => navigation.navigate('main')
  return isAvailable ? <TavioScreen uri={uri} goBack={leave} /> : <Unavailable leave={leave} />
}

function Unavailable({ leave }: { leave: () => void }) {
  const colors = useThemedColors()
  return (
    <View style={[styles.screen, { backgroundColor: colors.backgroundPaperPanel }]}>
      <View style={styles.panel}>
        <TText category="h2" color={colors.text} textAlign="center">
          {translate('projectScreen.error.title')}
        </TText>
        <TText category="normal" color={colors.text} textAlign="center">
          {translate('tavio.unavailable.msg')}
        </TText>
        <NimoButton title={translate('tavio.unavailable.button')} colors={colors} onPress={leave} />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  panel: { width: '80%', alignItems: 'center', gap: 16 },
})
