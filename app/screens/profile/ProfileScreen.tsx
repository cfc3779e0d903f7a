/*
 * Puts the profile tab's main screen together from the header, the lists of entries and the
 * buttons for the community and for logging out. useSignIn holds the state of the sign-in, which
 * the header displays and starts; the entries come from useProfileLists. The user store decides
 * which parts appear, so signing in or out changes the screen without navigation.
 */
import type { NavigationProp } from '@react-navigation/native'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'

import { useLoginCore } from '@/account/useLoginCore'
import { NavigationBar, NimoButton, NimoForwardButton, ScrollableScreenContainer, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { useUserStore } from '@/models/stores'
import { container, type ProfileRoutes } from '@/navigation/routes'
import { Analytics, trackAction } from '@/services/analytics/Analytics'
import { useTavio } from '@/services/release/remoteConfig'
import { Style, useThemedColors } from '@/theme'

import { List } from './List'
import { ProfileHeader } from './ProfileHeader'
import { useProfileLists } from './useProfileLists'

type Props = { navigation: NavigationProp<ProfileRoutes> }

export const ProfileScreen = observer(function ProfileScreen({ navigation }: Props) {
  const colors = useThemedColors()
  const { isAuthenticated, isFetching } = useUserStore()
  const { isSigningIn, signIn, logout } = useSignIn(navigation)
  const { settings, help, account } = useProfileLists(navigation)
  // The community button needs this as well as a signed-in user.
  const hasCommunity = useTavio()

  // The community is in another part of the app, so this goes through the container and not
  // through the stack's own navigation.
  const openCommunity = () => {
    trackAction('application_community', 'from_profile', { category: 'navigation' })
    container.navigate('mainTabsStack', { screen: 'tavio_community' })
  }
  // Settings and help are there for everybody, the account list and the logout button just for
  // signed-in users. The help list has a divider only when the account list follows it. While the
  // store is fetching, the logout button is disabled and the header shows its spinner.
  return (
    <ScrollableScreenContainer
      name="myProfileScreen"
      navBar={<NavigationBar title={translate('myAccount.title')} />}
      centerContent={false}
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      <ProfileHeader isSigningIn={isSigningIn} onSignIn={() => void signIn()} />
      {isAuthenticated && hasCommunity && (
        <NimoForwardButton
          icon="tavio"
          title={translate('tavio.title')}
          subTitle={translate('tavio.desc')}
          onPress={openCommunity}
          colors={colors}
          style={{ marginTop: Style.spacing.medium.x12 }}
          {...testProp('tavioBT')}
        />
      )}
      <List
        title={translate('myAccount.appSettings.category')}
        listTestID="applicationSettings"
        items={settings}
        bottomDivider
      />
      <List
        title={translate('myAccount.help.category')}
        listTestID="helpSettings"
        items={help}
        bottomDivider={isAuthenticated}
      />
      {isAuthenticated && (
        <List title={translate('myAccount.account.category')} listTestID="applicationSettings" items={account} />
      )}
      {isAuthenticated && (
        <NimoButton
          title={translate('button.logout')}
          disabled={isFetching}
          isLoading={isFetching}
          onPress={() => void logout()}
          colors={colors}
          style={{ marginTop: Style.spacing.medium.x8 }}
          {...testProp('logoutBT', translate('button.logout'))}
        />
      )}
    </ScrollableScreenContainer>
  )
})

/** Runs one sign-in at a time. Users who sign in here are led to their projects. */
function useSignIn(navigation: Props['navigation']) {
  const { justLogin, onOpenIdSignIn, logout } = useLoginCore()
  const [isSigningIn, setSigningIn] = useState(false)
  useEffect(() => {
    // Users who have moved on to another screen by the time the sign-in succeeds are left where
    // they are. The projects belong to the parent navigator, since this stack has no such screen.
    if (justLogin && navigation.isFocused()) navigation.getParent()?.navigate('Projects')
  }, [justLogin, navigation])

  async function signIn() {
    // A second tap during a sign-in ends here, before it is tracked or opens another login.
    if (isSigningIn) return
    Analytics()?.track('pre_sign_up', { origin: 'profile' })
    setSigningIn(true)
    // finally also runs when the sign-in fails, otherwise the button would go on loading and
    // refuse further taps.
    await onOpenIdSignIn({ screen: 'login' }).finally(() => setSigningIn(false))
  }
  return { isSigningIn, signIn, logout }
}
