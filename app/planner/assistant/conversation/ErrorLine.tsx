import { TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { ModelErrorCode } from '@/platform/languageModel'
import { useThemedColors } from '@/theme'

/** Why an answer broke off. */
export function ErrorLine({ code }: { code: ModelErrorCode }) {
  // Other errors get a general text, as users can't do anything about them.
  const known = code === 'unknown' || code === 'cancelled' ? 'fallback' : code
  return (
    <TText category="detail" color={useThemedColors().errorMain}>
      {translate(`assistant.errors.${known}`)}
    </TText>
  )
}
