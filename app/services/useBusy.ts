import { useState } from 'react'

/** Whether an action is running, and a function that starts it. */
export function useBusy(act: () => Promise<void>): [isBusy: boolean, begin: () => void] {
  const [isBusy, setBusy] = useState(false)
  const begin = () => {
    setBusy(true)
    void act().finally(() => setBusy(false))
  }
  return [isBusy, begin]
}
