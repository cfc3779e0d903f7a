import { useRef } from 'react'

/** Longer than a panel takes to fade out. One that is still there has stayed open, and can be closed again. */
const CLOSING_MS = 600

/** Runs a closing action once, however often it is pressed: a closed panel can still be pressed while it fades out. */
export function useCloseOnce() {
  const isClosing = useRef(false)
  return <Close extends (() => void) | undefined>(close: Close): Close =>
    (close &&
      (() => {
        if (isClosing.current) return
        isClosing.current = true
        // No comparison of times: a busy device may deliver the next press late, but still before this.
        setTimeout(() => {
          isClosing.current = false
        }, CLOSING_MS)
        close()
      })) as Close
}
