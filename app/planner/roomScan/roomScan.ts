import type { PlannerFeature } from '../PlannerFeature'
import { RoomScanStack } from './RoomScanStack'
import { readScansOf } from './scanFiles'

/** Real rooms come into the plan, on devices that can measure them. */
export const roomScan: PlannerFeature = {
  screens: { roomScanFlow: RoomScanStack },
  whileOpen(planner) {
    const scans = readScansOf(planner)
    const end = planner.addLifecycleListener(event => {
      if (event === 'loadingCompleted') scans.add(planner.plannerInputs.roomIMProjPath)
    })
    return () => {
      end()
      scans.remove()
    }
  },
}
