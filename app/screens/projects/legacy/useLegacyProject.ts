/*
 * Holds the state and the actions for a project left on this device. A sign-in changes the login
 * state, which starts `upload`; that hands the work to the provider above and, once it is done,
 * lets the store drop the project. After a failed upload the project stays, so the user can retry,
 * postpone or ignore it.
 */
import { useEffect, useRef, useState } from 'react'

import { useLoginCore } from '@/account/useLoginCore'
import { translate, translateWithVars } from '@/i18n/translate'
import type { LegacyProject } from '@/models/projects/LegacyProject'
import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { useSendEvent } from '@/models/useSendEvent'
import { LoginStates } from '@/models/user/UserAuth'
import { container } from '@/navigation/routes'
import { alert } from '@/platform/alert'
import { Logger } from '@/services/Logger'
import { Analytics } from '@/services/analytics/Analytics'
import { AnalyticsEventNames, ProjectCreateEntryPointValues } from '@/services/analytics/analyticsEvents'
import { useLiveRef } from '@/services/useLiveRef'

import { useBackgroundPushIntent } from './BackgroundPushIntentWebview'

/**
 * The actions for a project from before the user had an account. After a sign-in it is uploaded without another press.
 */
export function useLegacyProject({ name }: LegacyProject) {
  const {
    ignoreLegacyOfflineProject,
    postponeLegacyOfflineProject: postpone,
    forgetUserProjects,
  } = useProjectsStoreV2()
  const { uploadLocalProjects } = useBackgroundPushIntent()
  const { userID, isAuthenticated, loginState, onOpenIdSignIn } = useLoginCore()
  const sendEvent = useSendEvent()
  const [isUploading, setUploading] = useState(false)
  // A ref next to the state, because it changes at once: a second call before the next render
  // would still see the old `isUploading`. The provider has room for one upload at a time.
  const isRunning = useRef(false)

  async function upload(): Promise<void> {
    if (!userID || isRunning.current) return
    isRunning.current = true
    setUploading(true)
    try {
      // Must succeed before the store drops the project: a rejection skips the two steps below,
      // and the project is still there to retry. The id is a string here, so '42' is passed as 42.
      await uploadLocalProjects(parseInt(userID, 10))
      forgetUserProjects()
      // If there is another such project, it is offered next.
      await ignoreLegacyOfflineProject()
    } catch (error) {
      Logger.captureException(
        `LegacyOfflineProjectScreen::uploadLocalProjects : ${error instanceof Error ? error.message : ''}`,
        error,
      )
    }
    // Reached after a failure too, since the error is caught above. Otherwise the check at the top
    // would turn every retry away.
    isRunning.current = false
    setUploading(false)
  }
  // `upload` is a new function in each render. As a dependency it would run the effect each time,
  // and so start over right after a failure.
  const goOn = useLiveRef(upload)
  // Waits for the id as well: without one `upload` returns at once, and this value wouldn't change
  // again to start it later.
  const isJustSignedIn = loginState === LoginStates.SUCCESS && Boolean(userID)
  useEffect(() => {
    if (isJustSignedIn) void goOn.current()
  }, [isJustSignedIn, goOn])

  // Returns the handler for one of the two screens. If `Analytics()` gives nothing, the event is
  // skipped and the sign-in opens all the same.
  const signIn = (screen: 'login' | 'register') => () => {
    Analytics()?.track('pre_sign_up', { origin: 'projects_list' })
    void onOpenIdSignIn({ screen })
  }
  const ignore = () =>
    alert(
      translate('common.warning'),
      translateWithVars('project.list.legacy.removeAndCreate.question', { projectName: name ?? '' }),
      [
        {
          text: translate('project.list.legacy.removeAndCreate.yes'),
          style: 'destructive',
          // Nothing is dropped before this button is pressed. The new screen then opens without
          // waiting for the store.
          onPress: () => {
            sendEvent(AnalyticsEventNames.ProjectCreateClicked1, {
              entry_point: ProjectCreateEntryPointValues.LegacyOfflineNewProject,
            })
            void ignoreLegacyOfflineProject()
            container.navigate('createProjectFrom')
          },
        },
        { text: translate('common.cancel'), style: 'cancel' },
      ],
      { cancelable: true },
    )
  // A sign-in that still has to be completed counts as busy too, so no second one can be started
  // from the buttons.
  const isSigningIn = loginState === LoginStates.PROCESSING || loginState === LoginStates.NEED_TO_COMPLETE
  return { isBusy: isSigningIn || isUploading, isAuthenticated, signIn, upload, postpone, ignore }
}
