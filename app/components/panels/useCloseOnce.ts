import { useRef } from 'react'

/** As long as a panel takes to fade out, and longer than a hurried hand takes for its next press. */
const CLOSING_MS = 600

/** A closed panel still stands there while it fades out: what closes it does so once, however often it is pressed. */
export function useCloseOnce() {
  const closedAt = useRef(-Infinity)
  return <Close extends (() => void) | undefined>(close: Close): Close =>
    (close &&
      (() => {
        if (performance.now() - closedAt.current < CLOSING_MS) return
        // A busy device draws nothing for a while, and hands over only then what was pressed meanwhile.
        closedAt.current = Infinity
        requestAnimationFrame(() => {
          closedAt.current = performance.now()
        })
        close()
      })) as Close
}
