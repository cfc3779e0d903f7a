import { useRef } from 'react'

/** Runs a closing action once, however often it is pressed: a closed panel can still be pressed while it fades out. */
export function useCloseOnce() {
  const isClosed = useRef(false)
  return <Close extends (() => void) | undefined>(close: Close): Close =>
    (close &&
      (() => {
        if (isClosed.current) return
        isClosed.current = true
        close()
      })) as Close
}
