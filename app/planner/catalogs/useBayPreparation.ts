import { useEffect, useState } from 'react'

import type { BayToPrepare } from '@/navigation/catalogRoutes'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { OpeningSizes } from '@/services/planner/records'

/** The sizes that a door or a window is sold in, to be changed before it is placed. */
export function useBayPreparation({ productID }: BayToPrepare) {
  const { run, runAndWait, backToPlanner } = usePlannerServices()
  const [bay, setBay] = useState<OpeningSizes>()

  useEffect(() => {
    let isGone = false
    runAndWait('getBayParameters', productID).then(
      sizes => !isGone && setBay(sizes),
      () => {
        // The user went back to the catalog while this was loading.
        if (isGone) return
        backToPlanner()
        run('enableBayManip', true, productID)
      },
    )
    return () => {
      isGone = true
    }
  }, [productID, run, runAndWait, backToPlanner])

  return {
    bay,
    change: (size: Partial<OpeningSizes>) => setBay(current => current && { ...current, ...size }),
    place() {
      if (!bay) return
      backToPlanner()
      run('enableBayManip', true, productID, bay.width, bay.height, bay.heightFromFloor)
    },
  }
}
