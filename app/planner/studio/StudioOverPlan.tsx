/*
 * Draws the studio layer in the two studio modes and nothing in any other. Closing goes through
 * the visit kept for this planner, which restores the earlier mode or exits the planner.
 */
import { usePlannerServices, usePlannerState } from '@/plannerHost/plannerContext'
import { useIsConnected } from '@/services/reachability'

import { studioVisitOf } from './StudioVisit'
import { StudioLayer } from './session/StudioLayer'

export function StudioOverPlan() {
  const planner = usePlannerServices()
  const { isReady, mode, viewMode, readonly } = usePlannerState()
  const isConnected = useIsConnected()
  if (mode !== 'prepareStudioPhoto' && mode !== 'studioPhoto') return null

  const { projectID, SCMode } = planner.plannerInputs
  const visit = studioVisitOf(planner)
  // Read during render, before close can run: visit.close() clears modeBefore, so asking
  // afterwards would make an embedded studio look alone.
  const isAlone = visit.modeBefore === undefined
  const close = () => {
    visit.close()
    // While it was open, the studio alone followed the connection.
    if (!isAlone) planner.connectionChanged(isConnected)
  }
  return (
    <StudioLayer
      presenter={isAlone || SCMode ? 'standalone' : 'embedded'}
      viewMode={viewMode}
      readonly={readonly}
      photoMode={isAlone || visit.photoMode}
      lockTransition={!isReady}
      canOpenStudio={projectID !== undefined && !SCMode}
      onClose={close}
    />
  )
}
