import type { NavigationProp } from '@react-navigation/core'

import { translate } from '@/i18n/translate'
import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { SAVE_TIMEOUT_MS } from '@/plannerHost/Saving'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { Logger } from '@/services/Logger'
import { inPlainWords } from '@/services/api/handleError'

import { formatOf, type MediaOrder, type OrderRoutes } from '../orderRoutes'
import { trackRendering } from './trackRendering'

type Choice = OrderRoutes['sendingMediaGenerationRequest']

/** Sends the order through the page, and opens the screen with its result. */
export function useSending(order: MediaOrder, choice: Choice, navigation: NavigationProp<OrderRoutes>) {
  const { runAndWait, raiseTimeout, plannerInputs } = usePlannerServices()
  const projects = useProjectsStoreV2()

  const send = () => {
    if (!choice) return runAndWait('generate2DPlan')
    const { quality, backplateId } = choice
    const is360 = order.renderMode === '360'
    return runAndWait('generateMediaRequest', true, quality, undefined, backplateId, formatOf(order), is360)
  }
  /** If the connection is lost, the whole order may have been closed meanwhile. */
  const ifOpen = (goOn: () => void) => {
    if (navigation.isFocused()) goOn()
  }
  return async () => {
    const usualTimeout = raiseTimeout(SAVE_TIMEOUT_MS)
    try {
      await send()
    } catch (error) {
      if (error === 'NO_LIGHT') return ifOpen(() => navigation.navigate('generatorNoLightError'))
      Logger.captureException('SendingMediaGenerationRequest : ', error)
      return ifOpen(() => navigation.navigate('generatorError', { errorMessage: textOf(error) }))
    } finally {
      usualTimeout()
    }
    trackRendering(order, choice?.quality)
    // Tells the project's page of its first picture, or it would look for none when the planner closes.
    projects
      .projectPage(plannerInputs.projectID)
      ?.silentRefresh()
      .catch(() => {})
    ifOpen(() => navigation.navigate('mediaGenerationRequestSucceeded'))
  }
}

/** The error's text. The page has texts of its own, and a code for a missing network. */
function textOf(error: unknown): string {
  if (error === 'NetworkError') return translate('errors.offline.title')
  const words = typeof error === 'string' ? inPlainWords(error.replace('RequestBrowser._CreateError : ', '')) : ''
  // This general text would only repeat the title.
  return words === translate('fallbackErrorJS.subtitle') ? '' : words
}
