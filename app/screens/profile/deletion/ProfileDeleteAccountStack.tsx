/*
 * Joins the last two steps of the account's deletion in a stack of their own, which starts with
 * the question. That step then opens the confirmation with the reason and comment as params.
 */
import type { DeletionRoutes } from '@/navigation/routes'
import { createStack } from '@/platform/stack'

import { DeleteAccountConfirmation } from './DeleteAccountConfirmation'
import { DeleteAccountTellUsWhy } from './DeleteAccountTellUsWhy'

const { Navigator, Screen } = createStack<DeletionRoutes>()

export function ProfileDeleteAccountStack() {
  return (
    <Navigator id="ProfileDeleteAccountStackNavigator" initialRouteName="tellUsWhy">
      <Screen name="tellUsWhy" component={DeleteAccountTellUsWhy} />
      <Screen name="confirmDeletion" component={DeleteAccountConfirmation} />
    </Navigator>
  )
}
