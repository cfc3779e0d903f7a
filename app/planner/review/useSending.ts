import { useEffect } from 'react'

import { onBack } from '@/platform/back'
import { useBusy } from '@/services/useBusy'

/** Runs `act` once at a time, and keeps the screen from being left until it has ended. */
export function useSending(act: () => Promise<void>): [isSending: boolean, send: () => void] {
  const [isSending, send] = useBusy(act)
  useEffect(() => (isSending ? onBack(() => true) : undefined), [isSending])
  return [isSending, send]
}
