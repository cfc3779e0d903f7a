import { useCallback, useEffect, useState } from 'react'

import { numberText } from '@/i18n/numbers'
import { useUserStore } from '@/models/stores'
import { useObserved } from '@/models/useObserved'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { Logger } from '@/services/Logger'

import { readScale, scaleText } from './floorPlanScale'

/** The real distance between the two points that the page shows on the floor plan. */
export function useFloorPlanScale() {
  const { run, runAndWait, addMessageListener } = usePlannerServices()
  const user = useUserStore()
  const isMetric = useObserved(() => user.isMetric)
  const [text, setText] = useState('.')

  const readFromPage = useCallback(async () => {
    try {
      const { scale } = await runAndWait('getFloorPlanScale')
      if (scale) setText(scaleText(scale, isMetric))
    } catch (error) {
      Logger.captureException('[FloorPlanScaleLayer::getFloorPlanScale]', error)
    }
  }, [runAndWait, isMetric])
  useEffect(() => void readFromPage(), [readFromPage])
  // The points move under the finger, and the field tells how far apart they are.
  useEffect(
    () =>
      addMessageListener('ScaleManip', ({ type, value }) => {
        if (type === 'onSizeModified' && value) setText(value.includes('cm') ? numberText(parseFloat(value)) : value)
      }),
    [addMessageListener],
  )

  /** A text without a valid length is replaced by the last one. */
  const send = (typed = text) => {
    const millimetres = readScale(typed, isMetric)
    if (millimetres === undefined) void readFromPage()
    else run('setFloorPlanScale', millimetres)
  }
  return { text, setText, isMetric, send }
}
