/*
 * Ties the project in the store to a planner program that runs unseen. `useUnseenProgram` gets the
 * token, the data to start with and the callbacks, and returns the props for the page that the
 * caller must render.
 */
import { useRef } from 'react'

import { translate } from '@/i18n/translate'
import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { useUnseenProgram } from '@/plannerHost/useUnseenProgram'
import { alert } from '@/platform/alert'
import { Logger } from '@/services/Logger'

import { buildProjectsList } from './buildProjectsList'

/** The progress that shows until the page reports more. */
export const BEGUN = 0.1

/** Uploads the project that is waiting on this device. `onEnd` gets the failure, of which the user has been told. */
export function useLegacyUpload(
  userID: number,
  onEnd: (failure?: Error) => void,
  onProgress: (fraction: number) => void,
) {
  const { api, legacyOfflineProject } = useProjectsStoreV2()
  // Kept in a ref, as it is only read for the log when the upload fails.
  const reached = useRef(BEGUN)
  const { plannerProps } = useUnseenProgram({
    event: 'PushIntentProgression',
    // After a refusal a new token is fetched, rather than the current one asked for again.
    platformToken: wasRefused => (wasRefused ? api.renewPlatformToken() : api.getValidPlatformToken()),
    async start() {
      if (!legacyOfflineProject) throw new Error('Called with 0 project')
      const localProjects = await buildProjectsList([legacyOfflineProject])
      return { appName: 'PushProjectIntentApp', userID, localProjects }
    },
    onProgress(fraction) {
      reached.current = fraction
      onProgress(fraction)
    },
    onDone: () => onEnd(),
    // The caller hears of the failure first, whatever the reason. Without a reason there is
    // neither an alert nor a log entry. One that contains 'NetworkError' gets the text for a lost
    // connection and isn't logged; others get the general text, and are logged unless empty.
    onFail(reason) {
      onEnd(new Error(reason))
      if (reason === undefined) return
      const isOffline = reason.includes('NetworkError')
      alert(
        translate(isOffline ? 'errors.connectionLost.title' : 'fallbackErrorJS.title'),
        translate(isOffline ? 'welcomeScreen.retrievePopin.messageNetworkError' : 'fallbackErrorJS.subtitle'),
        [{ text: translate('common.ok') }],
      )
      if (!isOffline && reason)
        Logger.captureException(`BGPushIntent::ERROR at ${reached.current}% `, new Error(reason))
    },
  })
  return plannerProps
}
