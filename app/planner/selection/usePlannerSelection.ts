/*
 * Holds the current selection as React state, fed by the messages the page sends under one key,
 * and offers the commands that need no screen. A message passes through `hear`, which may ask how
 * to show a user product and then lets selectionAfter compute the next state. Two side effects
 * follow from the selection: the warning screen, and the explanation of the toolbar while
 * something editable is selected and the screen has focus.
 */
import { type NavigationProp, useFocusEffect, useNavigation } from '@react-navigation/core'
import { useCallback, useEffect, useState } from 'react'

import { useNotif } from '@/components/banners/NotificationProvider'
import { useSendEvent } from '@/models/useSendEvent'
import type { PlannerServices } from '@/plannerHost/PlannerServices'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { AnalyticsEventNames } from '@/services/analytics/analyticsEvents'
import type { SelectionMessage } from '@/services/planner/records'
import { DefaultSelection, FurnitureDefinition, OpeningDefinition } from '@/services/planner/vocabulary'
import { useLiveRef } from '@/services/useLiveRef'

import { offeredFor } from './offeredFor'
import { selectionAfter } from './readSelection'
import { displayToolbarHelperIfNeeded } from './toolbarHelper'
import { shouldShowUserProductWarningPopin } from './userProductWarning'

export const SELECTION_MESSAGE_KEY = 'selection'

/** The selection, and the actions that only send a command to the page. */
export function usePlannerSelection(
  addMessageListener: PlannerServices['addMessageListener'],
  run: PlannerServices['run'],
) {
  const [state, setState] = useState(DefaultSelection)
  const navigation = useNavigation<NavigationProp<PlannerRoutes>>()
  const notify = useNotif()
  const sendEvent = useSendEvent(true)

  async function askHowToShow(uuid: string) {
    if (await shouldShowUserProductWarningPopin()) navigation.navigate('userProductLodSelector', { uuid })
  }
  // The listener reads `hear.current` when a message arrives, so it can stay registered across
  // renders.
  const hear = useLiveRef((message: SelectionMessage) => {
    if (message.type === 'onSelectedFurniture' && message.showUserProductWarning)
      void askHowToShow(message.showUserProductWarning.uuid)
    // The updater form matters when several messages arrive before a render: each then builds on
    // the result of the one before.
    setState(now => selectionAfter(now, message))
  })
  // Whatever addMessageListener returns becomes the effect's cleanup, so it has to be the function
  // that unsubscribes.
  useEffect(
    () =>
      addMessageListener(SELECTION_MESSAGE_KEY, message => {
        hear.current(message)
      }),
    [addMessageListener, hear],
  )

  const { selection } = state
  // Furniture that merely has a variation counts too, because offeredFor decides. Bays are left
  // out although they are offered 'edit'.
  const isEditable = selection instanceof FurnitureDefinition && offeredFor(selection).includes('edit')
  // useCallback is required here, or the effect would run again on each render. Depending on the
  // boolean rather than the selection lets the explanation survive a change from one editable
  // piece to another.
  useFocusEffect(
    useCallback(() => {
      if (!isEditable) return
      const helper = new AbortController()
      void displayToolbarHelperIfNeeded(notify, helper.signal)
      // Runs when the screen loses focus, when nothing editable is selected any more and on
      // unmount, which withdraws the explanation through its signal.
      return () => helper.abort()
    }, [isEditable, notify]),
  )
  return {
    ...state,
    duplicateSelection() {
      // Only the analytics event depends on the class and id. The command to the page is sent in
      // any case.
      const isProduct = selection instanceof FurnitureDefinition || selection instanceof OpeningDefinition
      if (isProduct && selection.id)
        sendEvent(AnalyticsEventNames.ProductAction2, {
          product_id: String(selection.id),
          product_resource_type: selection instanceof FurnitureDefinition && selection.isUserProduct ? 2 : 1,
          method: 'duplicate',
          source_type: 'bubble',
        })
      run('duplicateSelection')
    },
    deleteSelection: () => run('removeSelection'),
    splitSelectedWall: () => run('splitSelectedWall'),
  }
}
