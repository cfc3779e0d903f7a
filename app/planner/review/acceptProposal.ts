import type { PlannerServices } from '@/plannerHost/PlannerServices'
import { Logger } from '@/services/Logger'

import { isGone, tellUndecided } from './tellUndecided'

/** Takes the open proposal into the plan, on which the owner goes on working. If that can't be, they are told why. */
export async function acceptProposal({
  plannerInputs: { mode },
  runAndWait,
  setMode,
  proposalAccepted,
  exit,
}: PlannerServices): Promise<void> {
  try {
    // Once a new room is accepted, the owner puts it in its place on the plan.
    const isAdded = mode === 'SCAddRoomReviewChanges'
    if (isAdded) setMode('mergeAsStart')
    const isAccepted = isAdded ? await runAndWait('acceptRoomIntent', true) : await runAndWait('acceptRoomIntent')
    // For a new room, only an explicit "false" of the page counts as a refusal.
    if (isAccepted === true || (isAdded && isAccepted !== false)) {
      proposalAccepted()
      if (!isAdded) setMode('edit')
    } else {
      if (isAdded) setMode(mode)
      tellUndecided('changed_elsewhere')
    }
  } catch (failure) {
    Logger.devLog('Failed to acceptRoomIntent', failure)
    if (isGone(failure)) exit()
    else tellUndecided(failure, exit)
  }
}
