import { useCallback, useEffect, useRef } from 'react'
import { AppState } from 'react-native'

import { whenIdle } from '@/platform/idle'
import { useIsConnected } from '@/services/reachability'

/**
 * Runs a check in the background when the connection comes (back) while the app is in front, and when
 * the app returns to the front while connected. Triggers that come while a check runs are dropped.
 */
export function useAppChecker(check: () => Promise<void>): void {
  const connected = useIsConnected()
  // The connection before. null also if the check starts late, as its first run is still due then.
  const before = useRef<boolean | null>(null)
  const running = useRef(false)
  const latest = useRef(check)
  const isConnected = useRef(connected)

  const run = useCallback(() => {
    if (running.current) return
    running.current = true
    // Each check reports its own failures, which must not stop the next one.
    whenIdle(
      () =>
        void latest
          .current()
          .catch(() => {})
          .finally(() => {
            running.current = false
          }),
    )
  }, [])

  useEffect(() => {
    latest.current = check
    isConnected.current = connected
  })

  useEffect(() => {
    const cameBack = connected === true && before.current !== true
    before.current = connected
    if (cameBack && AppState.currentState === 'active') run()
  }, [connected, run])

  useEffect(() => {
    let state = AppState.currentState
    const subscription = AppState.addEventListener('change', next => {
      if (state === 'background' && next === 'active' && isConnected.current === true) run()
      state = next
    })
    return () => subscription.remove()
  }, [run])
}
