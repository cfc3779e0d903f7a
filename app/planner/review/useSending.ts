import { useEffect, useState } from 'react'

import { onBack } from '@/platform/back'

/** Does it once at a time. Until it is done nobody leaves the screen. */
export function useSending(act: () => Promise<void>): [isSending: boolean, send: () => void] {
  const [isSending, setSending] = useState(false)
  useEffect(() => (isSending ? onBack(() => true) : undefined), [isSending])
  const send = () => {
    setSending(true)
    void act().finally(() => setSending(false))
  }
  return [isSending, send]
}
