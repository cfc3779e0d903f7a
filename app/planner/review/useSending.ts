import { useEffect } from 'react'

import { onBack } from '@/platform/back'
import { useBusy } from '@/services/useBusy'

/** Does it once at a time. Until it is done nobody leaves the screen. */
export function useSending(act: () => Promise<void>): [isSending: boolean, send: () => void] {
  const [isSending, send] = useBusy(act)
  useEffect(() => (isSending ? onBack(() => true) : undefined), [isSending])
  return [isSending, send]
}
