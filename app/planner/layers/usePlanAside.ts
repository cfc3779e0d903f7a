import { useEffect } from 'react'
import { withTiming } from 'react-native-reanimated'

import { usePlannerServices } from '@/plannerHost/plannerContext'

/** The plan moves up by this much while a panel covers the lower edge. */
export function usePlanAside(by: number): void {
  const { plannerTranslateY } = usePlannerServices()
  useEffect(() => {
    plannerTranslateY.set(withTiming(-by))
    return () => plannerTranslateY.set(withTiming(0))
  }, [plannerTranslateY, by])
}
