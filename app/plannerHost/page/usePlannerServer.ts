import { type RefObject, useEffect, useRef, useState } from 'react'

import { useLiveRef } from '@/services/useLiveRef'

import type { LoaderHandle } from './loading'
import { holdBuild, releaseBuild, type ServedBuild } from './servedBuild'

/**
 * The served build, once it is ready. Loading begins when `mayStart` is first true, and the build is held until the
 * screen closes.
 */
export function usePlannerServer(
  onFail: (error: unknown) => void,
  loader: RefObject<LoaderHandle | null>,
  mayStart = true,
): ServedBuild | undefined {
  const [build, setBuild] = useState<ServedBuild>()
  const fail = useLiveRef(onFail)
  const hasStarted = useRef(false)
  const isOpen = useRef(true)
  useEffect(() => {
    if (!mayStart || hasStarted.current) return
    hasStarted.current = true
    holdBuild((phase, fraction) => loader.current?.setLoadingState(phase, fraction))
      .then(served => {
        if (isOpen.current) setBuild(served)
      })
      .catch(error => {
        if (isOpen.current) fail.current(error)
      })
  }, [mayStart, loader, fail])
  useEffect(
    () => () => {
      isOpen.current = false
      if (hasStarted.current) releaseBuild()
    },
    [],
  )
  return build
}
