import { useRef, useState } from 'react'

import { useNeeded } from '@/models/useNeeded'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { SolutionOptions } from '@/services/planner/records'

import { trackFurnishing } from '../trackFurnishing'
import type { Adjustment } from './adjustments'

/** The parts of a proposal, and which of them are in the room. */
export function useAdjustments(proposalIndex: number) {
  const { runAndWait } = usePlannerServices()
  const [options, setOptions] = useState<SolutionOptions>()
  // The state that was last asked for. The page answers a moment later, and a second tap must build on the first.
  const asked = useRef(options)
  const { hasFailed, retry } = useNeeded(
    () => !options,
    async () => {
      asked.current = await runAndWait('getOptionsForSolution', proposalIndex)
      setOptions(asked.current)
    },
  )

  async function toggle({ part }: Adjustment): Promise<void> {
    if (!asked.current) return
    const next = toggled(asked.current, part)
    asked.current = next
    try {
      if (typeof part === 'number') {
        const isVisible = next.activeZones[part]
        await runAndWait('adjustZoneForSolution', proposalIndex, part, isVisible)
        setOptions(shown => shown && withZone(shown, part, isVisible))
        trackFurnishing('cta', 'zone_visibility_change')
      } else {
        const coverings = await runAndWait('adjustMaterialForSolution', proposalIndex, next.onWall, next.onFloor)
        setOptions(shown => shown && { ...shown, ...coverings })
      }
    } catch {
      // The page has refused: the card returns to the state of the room.
      asked.current = toggled(asked.current, part)
    }
  }
  return { options, hasFailed, retry, toggle: (part: Adjustment) => void toggle(part) }
}

function toggled(options: SolutionOptions, part: Adjustment['part']): SolutionOptions {
  if (part === 'wall') return { ...options, onWall: !options.onWall }
  if (part === 'floor') return { ...options, onFloor: !options.onFloor }
  return withZone(options, part, !options.activeZones[part])
}
const withZone = (options: SolutionOptions, zone: number, isVisible: boolean): SolutionOptions => ({
  ...options,
  activeZones: options.activeZones.map((was, i) => (i === zone ? isVisible : was)),
})
