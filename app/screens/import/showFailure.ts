import { translate } from '@/i18n/translate'
import { showPageError } from '@/plannerHost/launchApp'

/** What the page fails with may be a text, an error, or the text that nobody has answered in time. */
export const showFailure = (failure: unknown, onClose: () => void): void => showPageError(messageOf(failure), onClose)

/** Nothing for a time-out, which says nothing to a user. */
export function messageOf(failure: unknown): string | undefined {
  const message = typeof failure === 'string' ? failure : failure instanceof Error ? failure.message : undefined
  if (message?.includes('NetworkError')) return translate('errors.noNetwork.desc')
  return message === translate('planner.timeout') ? undefined : message || undefined
}
