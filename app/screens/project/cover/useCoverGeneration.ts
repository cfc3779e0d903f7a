/*
 * Connects the unseen planner program with the project and the navigation. The program gets its
 * token and its start message from here, and then reports progress, a result or a failure. A
 * result is applied to the project before the screen closes; a failure is put into words for an
 * alert whose button closes it. Cancelling takes the path of a failure without a reason.
 */
import { useNavigation } from '@react-navigation/core'

import { type TextKey, translate } from '@/i18n/translate'
import { useProjectPage } from '@/models/projects/useProjectPage'
import { useStores } from '@/models/stores'
import type { Thumbnail } from '@/navigation/projectRoutes'
import { INTERRUPTED } from '@/plannerHost/UnseenProgram'
import { useUnseenProgram } from '@/plannerHost/useUnseenProgram'
import { alert } from '@/platform/alert'
import { Logger } from '@/services/Logger'
import { inPlainWords } from '@/services/api/handleError'
import { PROJECT_THUMBNAIL_PATH, PROJECT_THUMBNAIL_WIDTH } from '@/services/pictures'

/** Lets the planner draw a level of a project and store the picture as cover, then closes the screen. */
export function useCoverGeneration(thumbnail: Thumbnail, onProgress: (fraction: number) => void) {
  // The height follows from the width unless it is given: a width of 1600 makes 900.
  const { projectId, levelIndex = 0, userToken, width = PROJECT_THUMBNAIL_WIDTH, height = (width * 9) / 16 } = thumbnail
  const { goBack } = useNavigation()
  const { api } = useStores().projectsStoreV2
  // The callback can name fail above its declaration because it reads it only when called. A value
  // that isn't an Error becomes an empty string, not undefined, since onFail takes undefined for a
  // cancellation.
  const [project] = useProjectPage(projectId, undefined, undefined, error =>
    fail(error instanceof Error ? error.message : ''),
  )

  const { plannerProps, fail } = useUnseenProgram({
    event: 'GenerateThumbnailProgression',
    // The token from the route serves until it is refused; only then is a new one requested.
    platformToken: async wasRefused => (wasRefused ? api.renewPlatformToken() : userToken),
    start: () => ({
      appName: 'GenerateThumbnailApp',
      projectId,
      levelIndex,
      width,
      height,
      projectThumbnailPath: PROJECT_THUMBNAIL_PATH,
    }),
    onProgress,
    async onDone(message) {
      // A message without responseData brings nothing to apply, and the screen just closes.
      const made = 'responseData' in message ? message.responseData : undefined
      Logger.devLog('GenerateThumbnailScreen', made)
      try {
        // The picture is stored: if showing it fails here, the next refresh brings it.
        if (made) await project?.applyThumbnailUpdate(made)
      } catch (error) {
        Logger.captureException('GenerateThumbnailScreen::applyThumbnailUpdate', error)
      }
      // Reached after a failed update, too, because the error is caught and logged above.
      goBack()
    },
    onFail(reason) {
      // Only undefined closes silently; an empty reason still raises the alert, with the fallback
      // text.
      if (reason === undefined) return goBack()
      const [title, message] = textsOf(reason)
      alert(title, message, [{ text: translate('common.ok'), onPress: goBack }])
      Logger.captureException(`GenerateThumbnailScreen::ERROR (project ${projectId})`, new Error(reason))
    },
  })
  return { plannerProps, size: { width, height }, cancel: () => fail() }
}

function textsOf(reason: string): [title: string, message: string] {
  const known = (title: TextKey, message: TextKey): [string, string] => [translate(title), translate(message)]
  // Exact reasons are compared first, then the pattern looks anywhere in the text: "NetworkError:
  // timed out" gets the texts for a missing network. Anything else gets the general title with the
  // reason in plain words, or the general subtitle if those are empty.
  if (reason === 'BlankThumbnail')
    return known('projectScreen.cover.errors.blank.title', 'projectScreen.cover.errors.blank.desc')
  if (reason === INTERRUPTED)
    return known('projectScreen.cover.errors.interrupted.title', 'projectScreen.cover.errors.interrupted.desc')
  if (/NetworkError|AS3Client\.upload/.test(reason)) return known('errors.noNetwork.title', 'errors.noNetwork.desc')
  return [translate('fallbackErrorJS.title'), inPlainWords(reason) || translate('fallbackErrorJS.subtitle')]
}
