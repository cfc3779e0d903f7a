/*
 * Supplies an action for each offer, under the offer's name, from the selection and the commands
 * of usePlannerSelection. Some actions send a command to the page, some open a screen chosen by
 * editorOf or replacementOf, and some switch the planner's tool or mode. The hook also listens for
 * a second tap on the selection, and remembers whether the measures are shown. It doesn't decide
 * what is visible: that takes offeredFor as well.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { useEffect, useState } from 'react'

import type { CtxEditMode } from '@/plannerHost/PlannerState'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { trackAction } from '@/services/analytics/Analytics'
import { ExteriorDefinition, FaceDefinition } from '@/services/planner/vocabulary'
import { useLiveRef } from '@/services/useLiveRef'

import { offeredFor } from './offeredFor'
import { editorOf, type OpenedScreen, replacementOf } from './screensFor'
import { SELECTION_MESSAGE_KEY, type usePlannerSelection } from './usePlannerSelection'

export type ToolbarActions = ReturnType<typeof useToolbarActions>

/** The actions of the toolbar's buttons. One that doesn't suit the selection is absent. */
export function useToolbarActions({
  selection,
  duplicateSelection,
  deleteSelection,
  splitSelectedWall,
}: ReturnType<typeof usePlannerSelection>) {
  const { run, addMessageListener, setCtxEditMode, setMode, plannerTemp, addDefaultDoor, addDefaultWindow } =
    usePlannerServices()
  const navigation = useNavigation<NavigationProp<PlannerRoutes>>()
  const [isMeasured, setMeasured] = useState(false)
  const uuid = selection?.uuid
  // Another uuid starts with the measure button off; a new selection object with the same uuid
  // keeps its state.
  useEffect(() => setMeasured(false), [uuid])

  // Returns a function to call later, or undefined when there is no screen, which makes the action
  // absent.
  const open = (screen: OpenedScreen | undefined) =>
    screen && (() => (navigation.navigate as (...to: OpenedScreen) => void)(...screen))
  const takeTool = (tool: CtxEditMode) => () => setCtxEditMode(tool)

  function furnish({ roomType, areaFloor, roomUUID }: FaceDefinition) {
    // The spread keeps the other choices made earlier, while the room's data is replaced and the
    // images are emptied. semanticPrompt would come along with the spread and is therefore deleted
    // afterwards. setMode follows once the data is in place.
    plannerTemp.autoFurnish = { ...plannerTemp.autoFurnish, roomType, areaFloor, roomUUID, images: [] }
    delete plannerTemp.autoFurnish.semanticPrompt
    setMode('prepareAutofurnish')
    const event = 'application_planner_catalog'
    trackAction(event, 'button_auto_furnish')
  }

  const edit = open(editorOf(selection))
  // A second tap opens the editor only where 'edit' itself is offered. A wall has an editor too,
  // but its offer is 'editWall', so tapping it again does nothing here.
  const tappedAgain = useLiveRef(offeredFor(selection).includes('edit') ? edit : undefined)
  useEffect(
    () =>
      addMessageListener(SELECTION_MESSAGE_KEY, ({ type }) => {
        if (type === 'onTappedAgain') tappedAgain.current?.()
      }),
    [addMessageListener, tappedAgain],
  )
  const changeDisplay = () => {
    // With no selection there is no uuid to send, so nothing is run.
    if (uuid) run('toggleLodSelector', uuid)
  }

  // The keys must match the names in Offer, since the buttons are looked up by them; isMeasured is
  // state, not an action.
  return {
    isMeasured,
    edit,
    editWall: edit,
    editMaterial: edit,
    replace: open(replacementOf(selection)),
    duplicate: duplicateSelection,
    remove: deleteSelection,
    split: splitSelectedWall,
    addDoor: addDefaultDoor,
    addWindow: addDefaultWindow,
    measure() {
      setMeasured(!isMeasured)
      // isMeasured is still the value from before the tap, so false sends the command to show and
      // true the one to hide.
      run(isMeasured ? 'hideFurnitureMeasures' : 'showFurnitureMeasures')
    },
    showInFull: changeDisplay,
    showAsBox: changeDisplay,
    move: takeTool(selection instanceof ExteriorDefinition ? 'moveExterior' : 'moveRoom'),
    adjustMaterial: takeTool('materialOrientation'),
    furnish: selection instanceof FaceDefinition ? () => furnish(selection) : undefined,
    addProduct() {
      const event = 'application_planner'
      trackAction(event, 'catalog', { category: 'navigation' })
      // isReplace is false because this adds a product to the floor, whereas replacementOf opens
      // the same catalog with true.
      navigation.navigate('catalogForAddition', { productType: 'furniture', isReplace: false, showAutoFurnish: false })
    },
  }
}
