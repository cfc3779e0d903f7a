import { translate, type TextKey } from '@/i18n/translate'

/** What the user wanted: to store a plan or a proposal, or to decide on somebody else's. */
type Wish = 'save' | 'decide'

/**
 * Why the services or the planner's page refuse something: by the code that they send, else by the words or the status
 * that stand in its place. The first one that a reason holds counts. A reason can mean something else to whoever saves
 * or decides; without a sentence for them it is told as any failure.
 */
const refusals: readonly [code: string, sentence: TextKey | Partial<Record<Wish | 'else', TextKey>>][] = [
  ['account_full', 'planner.errors.account_full'],
  ['plan_damaged', 'planner.errors.plan_damaged'],
  ['not_invited', 'planner.errors.not_invited'],
  ['invitation_over', 'projectScreen.shareAndCollab.inviteError.incorrect'],
  ['Project does not exist', 'planner.errors.project_not_exist'],
  ['Project is closed', { save: 'planner.errors.not_invited', else: 'projectScreen.private.closed' }],
  ['The room is gone', 'planner.shareAndCollab.originalModifiedSwitch.errorMessage'],

  ['proposal_deleted', 'projectScreen.shareAndCollab.collabUpdateDetails.error.notFoundMessage'],
  ['SC_edit_already_accepted', 'projectScreen.shareAndCollab.collabUpdateDetails.error.alreadyAcceptedMessage'],
  ['too_many_proposals', 'planner.errors.too_many_proposals'],
  ['refused_already', 'planner.shareAndCollab.acceptOrRefuseChanges.refusedAlready'],
  ['no_place', 'planner.shareAndCollab.acceptOrRefuseChanges.noPlace'],
  ['other_walls', 'planner.shareAndCollab.acceptOrRefuseChanges.otherWalls'],
  ['changed_elsewhere', { decide: 'planner.shareAndCollab.acceptOrRefuseChanges.changed' }],
  ['unclosed_room', { decide: 'planner.shareAndCollab.acceptOrRefuseChanges.openWalls' }],

  ['too_many_pictures', 'studio.refused.tooMany'],
  ['film_too_long', 'studio.refused.tooLong'],

  // Earlier versions stored rooms without checking them.
  ['The server answered 400', { save: 'planner.errors.plan_refused', decide: 'tavio.brokenPackage' }],
  ['The server answered 413', { save: 'planner.errors.plan_refused' }],
]

/** The sentence for a refusal. Undefined for a failure after which trying again may help. */
export function refusalOf(reason: string, wish?: Wish): string | undefined {
  const [, sentence] = refusals.find(([code]) => reason.includes(code)) ?? []
  const key = typeof sentence === 'object' ? ((wish && sentence[wish]) ?? sentence.else) : sentence
  return key && translate(key)
}
