import { reaction } from 'mobx'
import { useCallback, useSyncExternalStore } from 'react'

/**
 * A value of the stores, for hooks: redraws the component when it changes, even if that is no observer. `read` must
 * give plain values. What it uses of the component's own values is listed after it, so that a page that goes on to
 * another project doesn't keep following the first one.
 */
export function useObserved<Value>(read: () => Value, ...taken: (string | number | null | undefined)[]): Value {
  const subject = taken.join(' ')
  // `read` is a new function at each drawing; the stores stay the same for the whole run.
  // eslint-disable-next-line react-hooks/exhaustive-deps
  const subscribe = useCallback((onChange: () => void) => reaction(read, onChange), [subject])
  return useSyncExternalStore(subscribe, read)
}
