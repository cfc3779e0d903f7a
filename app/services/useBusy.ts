import { useState } from 'react'

/** Whether something that takes its time is being done, and what begins it. */
export function useBusy(act: () => Promise<void>): [isBusy: boolean, begin: () => void] {
  const [isBusy, setBusy] = useState(false)
  const begin = () => {
    setBusy(true)
    void act().finally(() => setBusy(false))
  }
  return [isBusy, begin]
}
