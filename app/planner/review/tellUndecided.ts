import { reasonOf } from '@/plannerHost/launchApp'
import { handleError } from '@/services/api/handleError'
import { refusalOf } from '@/services/api/refusals'

/** Tells the owner why their decision wasn't stored. */
export const tellUndecided = (failure: unknown, onPress?: () => void): void =>
  handleError({ message: refusalOf(reasonOf(failure), 'decide'), onPress })
