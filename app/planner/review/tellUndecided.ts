import { reasonOf } from '@/plannerHost/launchApp'
import { handleError } from '@/services/api/handleError'
import { refusalOf } from '@/services/api/refusals'

/** The proposal's own page, which shows again once the planner has closed, tells that it was deleted. */
export const isGone = (failure: unknown): boolean => reasonOf(failure).includes('proposal_deleted')

/** Tells the owner why their decision wasn't stored. */
export const tellUndecided = (failure: unknown, onPress?: () => void): void =>
  handleError({ message: refusalOf(reasonOf(failure), 'decide'), onPress })
