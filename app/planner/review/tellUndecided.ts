import { translate } from '@/i18n/translate'
import { reasonOf } from '@/plannerHost/launchApp'
import { handleError } from '@/services/api/handleError'

const reasons = {
  changed_elsewhere: 'planner.shareAndCollab.acceptOrRefuseChanges.changed',
  SC_edit_already_accepted: 'projectScreen.shareAndCollab.collabUpdateDetails.error.alreadyAcceptedMessage',
} as const

/** Tells the owner why their decision wasn't stored. */
export function tellUndecided(failure: unknown, onPress?: () => void): void {
  const reason = Object.entries(reasons).find(([name]) => name === reasonOf(failure))?.[1]
  handleError({ message: reason && translate(reason), onPress })
}
