import { translate } from '@/i18n/translate'
import { reasonOf, showPageError } from '@/plannerHost/launchApp'

export const showFailure = (failure: unknown, onClose: () => void): void => showPageError(messageOf(failure), onClose)

/** The text of a failure. Undefined for a time-out, whose text doesn't help users. */
export function messageOf(failure: unknown): string | undefined {
  const message = reasonOf(failure)
  if (message.includes('NetworkError')) return translate('errors.noNetwork.desc')
  return message === translate('planner.timeout') ? undefined : message || undefined
}
