/*
 * Chooses between two faces for a user without a session: a list of scans that wait to be
 * continued, or a welcome page with three ways forward. The choice follows the store of pending
 * scans, so the page switches by itself when the last scan goes or a first one arrives. From the
 * welcome page the user can register, log in, or start a project without an account. The first two
 * go through the login service, whose state blocks all three buttons while it is at work; the
 * third needs a connection before it navigates.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import { useLoginCore } from '@/account/useLoginCore'
import { images } from '@/assets/images'
import { Chip, IImage, NimoButton, ScrollableScreenContainer, testProp, TText, VStack } from '@/components'
import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import { translate } from '@/i18n/translate'
import { usePendingScans } from '@/models/projects/usePendingScans'
import { useSendEvent } from '@/models/useSendEvent'
import { LoginStates } from '@/models/user/UserAuth'
import { container } from '@/navigation/routes'
import { useContinueScan } from '@/navigation/useContinueScan'
import { RoomPlanConfigurationService } from '@/services/RoomPlanConfigurationService'
import { Analytics } from '@/services/analytics/Analytics'
import { AnalyticsEventNames, ProjectCreateEntryPointValues } from '@/services/analytics/analyticsEvents'
import { checkInternetConnection } from '@/services/reachability'
import { BlackColor, PrimaryLightColor, Style, useThemedColors } from '@/theme'

import { PendingScanCard } from './scans/PendingScanCard'

/**
 * Asked once, when the module loads, as it depends on the device and not on anything that changes
 * between renders.
 */
const canScan = RoomPlanConfigurationService.isRoomPlanAvailable()

/** For users who aren't signed in: the rooms that they have scanned or, if there are none, what an account offers. */
export const NotAuthenticatedProjects = observer(function NotAuthenticatedProjects() {
  // The hook runs before canScan is tested, because hooks must be called in the same order on each
  // render.
  const pendingScans = usePendingScans()
  return canScan && pendingScans.hasPendingProjectScans ? <WaitingScans /> : <Welcome />
})

/**
 * Reads the store itself rather than taking the scans as props; as an observer it redraws the
 * count and the cards when a scan is added or removed. The cards are keyed by scan id, so the
 * others keep their state, while their test ids follow the position and shift.
 */
const WaitingScans = observer(function WaitingScans() {
  const colors = useThemedColors()
  const pendingScans = usePendingScans()
  const continueScan = useContinueScan({
    analyticsCategory: 'offline_mode',
    errorContext: 'ProjectsListNotAuthenticated.handleContinueScan',
  })
  return (
    <ScrollableScreenContainer centerContent={false} contentStyle={styles.scans}>
      <TText
        category="h3"
        textAlign="center"
        color={colors.text}
      >{`${translate('pendingScans.title')} (${pendingScans.projectScansCount})`}</TText>
      {pendingScans.projectScans.map((scan, index) => (
        <PendingScanCard
          key={scan.id}
          {...testProp(`pendingScan${index}BT`)}
          scan={scan}
          onContinue={chosen => void continueScan(chosen)}
        />
      ))}
    </ScrollableScreenContainer>
  )
})

function Welcome() {
  const colors = useThemedColors()
  const { loginState, onOpenIdSignIn } = useLoginCore()
  const tryFirst = useTryFirst()
  // Both states count as busy: a sign-in that still has to be completed blocks the buttons just as
  // one in progress does. The sign-up button alone shows the spinner, even if the user pressed log
  // in.
  const isBusy = loginState === LoginStates.PROCESSING || loginState === LoginStates.NEED_TO_COMPLETE

  // Called while rendering, with the screen to open, and gives back the handler for the press.
  // Nothing is tracked or opened until that handler runs.
  const signIn = (screen: 'register' | 'login') => () => {
    Analytics()?.track('pre_sign_up', { origin: 'projects_list' })
    void onOpenIdSignIn({ screen })
  }
  // What the three buttons share, spread first on each so that the props after it add the variant,
  // the colour and the action. Disabling belongs here because a second sign-in, or leaving for a
  // new project, must not start while one is under way.
  const button = (id: string, title: string) => ({
    ...testProp(id, title),
    title,
    colors,
    disabled: isBusy,
    style: styles.button,
  })
  return (
    <ScrollableScreenContainer style={{ backgroundColor: colors.backgroundPaperPanel }} contentStyle={styles.content}>
      <VStack fullWidth gap={Style.spacing.medium.x8}>
        <View>
          <IImage source={images.createProject.src} size={[192, 250]} style={styles.picture} />
          <Chip
            text={translate('project.create.offline.free')}
            color={BlackColor}
            backgroundColor={PrimaryLightColor}
            borderRadius={50}
            style={styles.free}
          />
        </View>
        <TText category="h1" textAlign="center" color={colors.text}>
          {translate('welcomeScreen.createProject')}
        </TText>
        <TText category="normal" textAlign="center" color={colors.text} style={styles.reason}>
          {translate('project.list.legacy.signUpToKeepEditing')}
        </TText>
        <VStack fullWidth gap={Style.spacing.small.x4}>
          <NimoButton
            {...button('signUpBT', translate('button.signup'))}
            isLoading={isBusy}
            onPress={signIn('register')}
          />
          <NimoButton
            {...button('logInBT', translate('button.login'))}
            variant="text"
            color="standard"
            onPress={signIn('login')}
          />
          <NimoButton
            {...button('tryFirstBT', translate('project.create.offline.tryFirst'))}
            variant="text"
            onPress={() => void tryFirst()}
          />
        </VStack>
      </VStack>
    </ScrollableScreenContainer>
  )
}

/**
 * Takes its hooks while rendering and gives back the function for the press, since hooks can't be
 * called from inside a handler.
 */
function useTryFirst() {
  const notif = useNotif()
  const sendEvent = useSendEvent()
  return async () => {
    // Any answer other than true counts as no connection. The check comes before the event, so a
    // press that ends in the error message isn't recorded as a project being started.
    if ((await checkInternetConnection()) !== true) return notif(MessageHelper.noNetworkError())
    sendEvent(AnalyticsEventNames.ProjectCreateClicked1, {
      entry_point: ProjectCreateEntryPointValues.MyProjectsNotAuthenticated,
    })
    container.navigate('createProjectFrom')
  }
}

/**
 * The chip is placed against the view that wraps the picture, and its negative right edge lets it
 * stick out 24 beyond that view.
 */
const styles = StyleSheet.create({
  scans: { paddingHorizontal: 24, paddingVertical: 12, gap: 16 },
  content: { flexGrow: 1, justifyContent: 'center' },
  picture: { borderRadius: Style.borderRadius.x4 },
  free: { position: 'absolute', top: 12, right: -24 },
  reason: { lineHeight: 23 },
  button: { alignSelf: 'stretch' },
})
