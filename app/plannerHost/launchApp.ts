import { currentLanguage } from '@/i18n/language'
import { translate } from '@/i18n/translate'
import type { Answer, MessageBridge } from '@/plannerHost/page/MessageBridge'
import type { LoadingPhase } from '@/plannerHost/page/loading'
import { alert } from '@/platform/alert'
import { Logger } from '@/services/Logger'
import { inPlainWords } from '@/services/api/handleError'
import type { AppStart } from '@/services/planner/start'
import { settings } from '@/services/settings'

/** What signing a page in takes. Other pages of the planner's build use it too. */
export interface PageSignIn {
  bridge: MessageBridge
  /** After a refusal: another one than before. */
  platformToken: (wasRefused?: true) => Promise<string | null>
  report?: (phase: LoadingPhase, fraction: number) => void
}

/** Gives the page the user's token. Answers whether there was one. */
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

/** Signs the page in and gives what it shall open. Nothing: the user has been told why not. */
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

/** The platform has refused the page's token in the middle of its work. */
export async function renewToken(platformToken: PageSignIn['platformToken'], answer?: Answer<string>): Promise<void> {
  try {
    const token = await platformToken(true)
    if (!token) throw new Error('Cannot refresh plantform token')
    answer?.(true, token)
  } catch (error) {
    Logger.captureException('Planner::TokenExpired: ', error)
    answer?.(false, error)
  }
}

/** Tells why the page can't go on, and leaves. */
export function showPageError(reason: string | undefined, leave: () => void): void {
  const isOffline = reason?.includes('NetworkError')
  const message = inPlainWords(reason || translate('fallbackErrorJS.subtitle'))
  alert(
    translate(isOffline ? 'errors.noNetwork.title' : 'fallbackErrorJS.title'),
    isOffline ? translate('errors.noNetwork.desc') : message,
    [{ text: translate('common.ok'), onPress: leave }],
  )
}

/** The page fails with a text or with a record that has a message; what breaks on the way is an error. */
export function reasonOf(failure: unknown): string {
  const reason = typeof failure === 'object' && failure !== null && 'message' in failure ? failure.message : failure
  return typeof reason === 'string' ? reason : ''
}
