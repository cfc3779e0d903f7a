import { translate } from '@/i18n/translate'
import { reasonOf, showPageError } from '@/plannerHost/launchApp'

export const showFailure = (failure: unknown, onClose: () => void): void => showPageError(messageOf(failure), onClose)

/** Nothing for a time-out, which says nothing to a user. */
export function messageOf(failure: unknown): string | undefined {
  const message = reasonOf(failure)
  if (message.includes('NetworkError')) return translate('errors.noNetwork.desc')
  return message === translate('planner.timeout') ? undefined : message || undefined
}
