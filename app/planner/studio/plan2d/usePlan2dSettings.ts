import { useEffect, useRef, useState } from 'react'

import { usePlannerServices } from '@/plannerHost/plannerContext'
import { Logger } from '@/services/Logger'
import type { Plan2dChange, Plan2dSettings } from '@/services/planner/records'

/** The settings of the printed plan. The page keeps them, and its answers are shown. */
export function usePlan2dSettings() {
  const { runAndWait } = usePlannerServices()
  const [settings, setSettings] = useState<Plan2dSettings>()
  /** The list is always sent whole. A second switch must include the first, whose answer may still be on its way. */
  const measures = useRef<Plan2dSettings['showMeasures']>([])
  const changes = useRef(0)

  const take = (answer: Plan2dSettings) => {
    measures.current = answer.showMeasures
    setSettings(answer)
  }
  async function load() {
    try {
      take(await runAndWait('getPlan2dSettings'))
    } catch (error) {
      Logger.captureException('StudioPlan2DSettings.getSettings', error)
    }
  }
  useEffect(() => {
    void load()
    // eslint-disable-next-line react-hooks/exhaustive-deps -- asked once, when the panel opens
  }, [])

  async function change(...wanted: Plan2dChange) {
    const number = ++changes.current
    try {
      const answer = await runAndWait('enablePlan2dFeature', ...wanted)
      if (number === changes.current) take(answer)
    } catch (error) {
      Logger.captureException('StudioPlan2DSettings.enablePlan2dFeature', error)
      setSettings(undefined)
      await load()
    }
  }
  return {
    settings,
    change: (...wanted: Plan2dChange) => void change(...wanted),
    showMeasuresOf(room: string, value: boolean) {
      measures.current = measures.current.map(entry => (entry.uuid === room ? { ...entry, value } : entry))
      void change('showMeasures', measures.current)
    },
  }
}
