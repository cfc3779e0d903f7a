import { useEffect } from 'react'

import type { FeatureStore } from './FeatureStore'
import { useObserved } from './useObserved'

/** Lets the first screen that uses a store read what it kept on the device, and again when it asks for that. */
export function useReloaded<Store extends FeatureStore & { reload(): Promise<void> }>(store: Store): Store {
  const needReload = useObserved(() => store.needReload)
  useEffect(() => {
    // Several screens that open together ask once.
    if (store.needReload) void store.reload()
  }, [store, needReload])
  return store
}
