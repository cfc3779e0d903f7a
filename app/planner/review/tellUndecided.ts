import { translate } from '@/i18n/translate'
import { reasonOf } from '@/plannerHost/launchApp'
import { handleError } from '@/services/api/handleError'

const reasons = [
  [/^changed_elsewhere$/, 'planner.shareAndCollab.acceptOrRefuseChanges.changed'],
  [/^unclosed_room$/, 'planner.shareAndCollab.acceptOrRefuseChanges.openWalls'],
  [/^SC_edit_already_accepted$/, 'projectScreen.shareAndCollab.collabUpdateDetails.error.alreadyAcceptedMessage'],
  [/The room has no place in the plan/, 'planner.shareAndCollab.acceptOrRefuseChanges.noPlace'],
  [/The room has other walls by now/, 'planner.shareAndCollab.acceptOrRefuseChanges.otherWalls'],
  [/here already$/, 'planner.errors.account_full'],
  // Earlier versions stored rooms without checking them.
  [/^The server answered 400/, 'tavio.brokenPackage'],
] as const

/** Tells the owner why their decision wasn't stored. */
export function tellUndecided(failure: unknown, onPress?: () => void): void {
  const reason = reasons.find(([words]) => words.test(reasonOf(failure)))?.[1]
  handleError({ message: reason && translate(reason), onPress })
}
