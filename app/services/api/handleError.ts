import { translate } from '@/i18n/translate'
import { alert } from '@/platform/alert'

type ErrorAlert = { title?: string; message?: unknown; buttonText?: string; onPress?: () => void }

/** The standard alert of a failure, with one button. The message may be the error itself. */
export function handleError({
  title = translate('fallbackErrorJS.title'),
  message = translate('fallbackErrorJS.subtitle'),
  buttonText = translate('common.ok'),
  onPress,
}: ErrorAlert = {}): void {
  const text = typeof message === 'string' ? message : textOf(message)
  alert(title, text.includes('timeout') ? translate('errors.timeout.desc') : text, [{ text: buttonText, onPress }])
}

const textOf = (error: unknown): string =>
  typeof error === 'object' && error !== null && 'message' in error && typeof error.message === 'string'
    ? error.message
    : ''
