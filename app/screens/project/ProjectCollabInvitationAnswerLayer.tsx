/*
 * Dims the project page and shows a panel at its bottom that asks the user to accept or reject an
 * invitation to collaborate. A signed-in user gets two buttons that both lead to respond(), which
 * sends the answer, updates the store after an acceptance and then has the parent take the layer
 * away. A user who isn't signed in gets a sign-in button in their place.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useLoginCore } from '@/account/useLoginCore'
import { NimoButton, SafeContainer, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { usePanelFocus } from '@/platform/panelFocus'
import { Analytics } from '@/services/analytics/Analytics'
import { GlobalStyles, TABLET_MAX_WIDTH, type ThemeColors } from '@/theme'

interface Props {
  currentProject: ProjectV2
  /** Called when the user has answered the invitation. */
  disableCollabMode: () => void
  onError: (error: unknown) => void
  colors: ThemeColors
}

const EDGES = ['left', 'bottom', 'right'] as const

/** Asks an invited user whether to work on the project. It covers the project until they answer. */
export const ProjectCollabInvitationAnswerLayer = observer(function ProjectCollabInvitationAnswerLayer({
  currentProject,
  disableCollabMode,
  onError,
  colors,
}: Props) {
  const { user, insertUserSharedProject } = useProjectsStoreV2()
  const focus = usePanelFocus()
  // The answer being sent, or undefined while none is. It drives both buttons: with 'accept' the
  // accept button shows its loader and the reject button is disabled, and the other way round, so
  // the opposite answer can't be given while the first is under way.
  const [answer, setAnswer] = useState<'accept' | 'reject'>()

  async function respond(accept: boolean) {
    setAnswer(accept ? 'accept' : 'reject')
    try {
      await currentProject.respondToSharedProject(accept)
      if (accept) {
        // Reached only once the answer has gone through, as a failed respondToSharedProject jumps
        // to the catch. It comes before the refresh, so the project is already inserted if the
        // refresh then fails.
        insertUserSharedProject(currentProject)
        await currentProject.silentRefresh()
      }
    } catch (error) {
      onError(error)
    }
    // Runs after a success and after a failure that was handed to onError, so the layer closes in
    // both cases.
    setAnswer(undefined)
    disableCollabMode()
  }
  return (
    <View style={[StyleSheet.absoluteFill, styles.layer]}>
      <SafeContainer edges={EDGES} backgroundColor={colors.backgroundSelector} style={GlobalStyles.shadow}>
        <View {...focus} style={styles.panel}>
          <TText category="normal" textAlign="center" color={colors.text}>
            {`${currentProject.owner.name ?? ''} ${translate('projectScreen.shareAndCollab.inviteToCollabTeam.message')}`}
          </TText>
          <View style={styles.buttons}>
            {user.isAuthenticated ? (
              <>
                <NimoButton
                  {...testProp('rejectCollabBT')}
                  title={translate('common.reject')}
                  variant="outlined"
                  flex
                  disabled={answer === 'accept'}
                  isLoading={answer === 'reject'}
                  colors={colors}
                  onPress={() => void respond(false)}
                />
                <NimoButton
                  {...testProp('acceptCollabBT')}
                  title={translate('common.accept')}
                  flex
                  disabled={answer === 'reject'}
                  isLoading={answer === 'accept'}
                  colors={colors}
                  onPress={() => void respond(true)}
                />
              </>
            ) : (
              <SignInButton colors={colors} />
            )}
          </View>
        </View>
      </SafeContainer>
    </View>
  )
})

/**
 * As a component of its own it calls useLoginCore just for users who see the button. A hook call
 * inside the branch of the layer would break React's rule that hooks run in the same order on each
 * render.
 */
function SignInButton({ colors }: { colors: ThemeColors }) {
  const { onOpenIdSignIn } = useLoginCore()
  const [isBusy, setBusy] = useState(false)
  // Signing in doesn't answer the invitation. The layer reads user.isAuthenticated when it renders
  // and shows the two answers once that is true.
  const signIn = async () => {
    Analytics()?.track('pre_sign_up', { origin: 'project_page' })
    setBusy(true)
    await onOpenIdSignIn({ screen: 'login' })
    setBusy(false)
  }
  return (
    <NimoButton
      {...testProp('loginOrSignupBT')}
      title={translate('projectScreen.shareAndCollab.inviteToCollabTeam.loginCTA')}
      isLoading={isBusy}
      colors={colors}
      onPress={() => void signIn()}
    />
  )
}

const styles = StyleSheet.create({
  layer: { justifyContent: 'flex-end', backgroundColor: 'rgba(28, 28, 30, 0.5)' },
  panel: { padding: 16, gap: 8, outlineStyle: 'solid', outlineWidth: 0 },
  buttons: {
    flexDirection: 'row',
    alignSelf: 'center',
    justifyContent: 'center',
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    gap: 16,
  },
})
