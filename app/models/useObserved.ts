import { reaction } from 'mobx'
import { useCallback, useSyncExternalStore } from 'react'

/** A value of the stores, for hooks: redraws the component when it changes, observer or not. `read` gives plain values. */
export function useObserved<Value>(read: () => Value): Value {
  // eslint-disable-next-line react-hooks/exhaustive-deps -- the stores stay the same for the whole run
  const subscribe = useCallback((onChange: () => void) => reaction(read, onChange), [])
  return useSyncExternalStore(subscribe, read)
}
