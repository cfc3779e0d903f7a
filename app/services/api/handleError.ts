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
  const [, sentence] = clientSays.find(([words]) => words.test(text)) ?? []
  alert(title, sentence ? translate(sentence) : text, [{ text: buttonText, onPress }])
}

/** The HTTP client's messages are for developers, and in English: what users read instead. */
const clientSays = [
  [/timeout/, 'errors.timeout.desc'],
  [/^Network Error$/, 'errors.offline.desc'],
  [/^Request failed with status code/, 'fallbackErrorJS.subtitle'],
] as const

const textOf = (error: unknown): string =>
  typeof error === 'object' && error !== null && 'message' in error && typeof error.message === 'string'
    ? error.message
    : ''
