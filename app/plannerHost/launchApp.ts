import { currentLanguage } from '@/i18n/language'
import { translate } from '@/i18n/translate'
import type { Answer, MessageBridge } from '@/plannerHost/page/MessageBridge'
import type { LoadingPhase } from '@/plannerHost/page/loading'
import { alert } from '@/platform/alert'
import { Logger } from '@/services/Logger'
import { inPlainWords } from '@/services/api/handleError'
import type { AppStart } from '@/services/planner/start'
import { settings } from '@/services/settings'

/** What is needed to sign in a page of the planner's build. */
export interface PageSignIn {
  bridge: MessageBridge
  /** The user's token; with `true` a new one, after the former was refused. */
  platformToken: (wasRefused?: true) => Promise<string | null>
  report?: (phase: LoadingPhase, fraction: number) => void
}

/** Gives the page the user's token, and answers whether there was one. */
export async function authenticatePage({ bridge, platformToken, report }: PageSignIn): Promise<boolean> {
  report?.('init', 0)
  const token = await platformToken()
  if (!token) return false
  report?.('init', 0.5)
  await bridge.runAndWait(
    'authenticate',
    { distributionID: settings.plannerDistribution, token },
    `${settings.platformURL.replace(/\/$/, '')}/`,
    currentLanguage().languageTag,
  )
  report?.('init', 1)
  return true
}

/**
 * Signs the page in and answers with what it has to open. Undefined when that failed, of which the user has been told.
 */
export async function launchApp<Start extends AppStart>(
  page: PageSignIn,
  startParameters: () => Promise<Start>,
  leave: () => void,
): Promise<Start | undefined> {
  try {
    if (!(await authenticatePage(page)))
      alert(translate('fallbackErrorJS.title'), translate('fallbackErrorJS.subtitle'), [
        { text: translate('common.ok') },
      ])
  } catch (failure) {
    Logger.captureException('authenticate: ', failure)
    showPageError(reasonOf(failure), leave)
  }
  try {
    page.report?.('loading', 0)
    const parameters = await startParameters()
    Logger.addBreadcrumb({
      level: 'info',
      message: 'Planner start params',
      data: { ...parameters },
    })
    page.report?.('loading', 0.3)
    return parameters
  } catch (failure) {
    Logger.devLog('generateAppParams ERROR', reasonOf(failure))
    showPageError(reasonOf(failure), leave)
    return undefined
  }
}

/** The platform has refused the page's token while it was working: it gets a new one. */
export async function renewToken(platformToken: PageSignIn['platformToken'], answer?: Answer<string>): Promise<void> {
  try {
    const token = await platformToken(true)
    if (!token) throw new Error('Cannot refresh plantform token')
    answer?.(true, token)
  } catch (error) {
    Logger.captureException('Planner::TokenExpired: ', error)
    answer?.(false, reasonOf(error))
  }
}

/** Tells the user why the page can't go on, and leaves. */
export function showPageError(reason: string | undefined, leave: () => void): void {
  const isOffline = reason?.includes('NetworkError')
  const message = inPlainWords(reason || translate('fallbackErrorJS.subtitle'))
  alert(
    translate(isOffline ? 'errors.noNetwork.title' : 'fallbackErrorJS.title'),
    isOffline ? translate('errors.noNetwork.desc') : message,
    [{ text: translate('common.ok'), onPress: leave }],
  )
}

/** The text of a failure: a page fails with a text or a record that has a message, other code with an error. */
export function reasonOf(failure: unknown): string {
  const reason = typeof failure === 'object' && failure !== null && 'message' in failure ? failure.message : failure
  return typeof reason === 'string' ? reason : ''
}
