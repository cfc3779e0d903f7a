import { useRef } from 'react'

/** As long as a panel takes to fade out, and longer than a hurried hand takes for its next press. */
const CLOSING_MS = 600

/** Runs a closing action once, however often it is pressed: a closed panel can still be pressed while it fades out. */
export function useCloseOnce() {
  const closedAt = useRef(-Infinity)
  return <Close extends (() => void) | undefined>(close: Close): Close =>
    (close &&
      (() => {
        if (performance.now() - closedAt.current < CLOSING_MS) return
        // No second press counts before the fading has begun: a busy device may deliver it late.
        closedAt.current = Infinity
        requestAnimationFrame(() => {
          closedAt.current = performance.now()
        })
        close()
      })) as Close
}
