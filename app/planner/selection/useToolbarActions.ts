import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { useEffect, useState } from 'react'

import { translate } from '@/i18n/translate'
import type { CtxEditMode } from '@/plannerHost/PlannerState'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { trackAction } from '@/services/analytics/Analytics'
import { buildingCatalogClosedTags, decorationCatalogClosedTags } from '@/services/catalog/closedTags'
import {
  ExteriorDefinition,
  FaceDefinition,
  FurnitureDefinition,
  OpeningDefinition,
  type Selection,
  WallDefinition,
} from '@/services/planner/vocabulary'
import { useLiveRef } from '@/services/useLiveRef'

import { offeredFor } from './offeredFor'
import { SELECTION_MESSAGE_KEY, type usePlannerSelection } from './usePlannerSelection'

type Action = (() => void) | undefined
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
  useEffect(() => setMeasured(false), [uuid])

  const open: Open = (name, params) => () =>
    (navigation.navigate as (name: keyof PlannerRoutes, params: unknown) => void)(name, params)
  const takeTool = (tool: CtxEditMode) => () => setCtxEditMode(tool)

  function furnish({ roomType, areaFloor, roomUUID }: FaceDefinition) {
    plannerTemp.autoFurnish = { ...plannerTemp.autoFurnish, roomType, areaFloor, roomUUID, images: [] }
    delete plannerTemp.autoFurnish.semanticPrompt
    setMode('prepareAutofurnish')
    const event = 'application_planner_catalog'
    trackAction(event, 'button_auto_furnish')
  }
  const openCatalog = open('catalogForAddition', {
    productType: 'furniture',
    isReplace: false,
    showAutoFurnish: false,
  })

  const edit = editorOf(selection, open)
  const tappedAgain = useLiveRef(offeredFor(selection).includes('edit') ? edit : undefined)
  useEffect(
    () =>
      addMessageListener(SELECTION_MESSAGE_KEY, ({ type }) => {
        if (type === 'onTappedAgain') tappedAgain.current?.()
      }),
    [addMessageListener, tappedAgain],
  )
  const changeDisplay = () => {
    if (uuid) run('toggleLodSelector', uuid)
  }

  return {
    isMeasured,
    edit,
    editWall: edit,
    editMaterial: edit,
    replace: replacementOf(selection, open),
    duplicate: duplicateSelection,
    remove: deleteSelection,
    split: splitSelectedWall,
    addDoor: addDefaultDoor,
    addWindow: addDefaultWindow,
    measure() {
      setMeasured(!isMeasured)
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
      openCatalog()
    },
  }
}

type Open = <Name extends keyof PlannerRoutes>(name: Name, params: PlannerRoutes[Name]) => () => void

function editorOf(selection: Selection | null, open: Open): Action {
  if (selection instanceof OpeningDefinition) return open('editBay', { selection })
  if (selection instanceof WallDefinition) return open('editWall', { selection })
  if (selection instanceof FurnitureDefinition) return open('editFurniture', { selection })
  if (selection instanceof FaceDefinition) return open('materialCatalog', { isReplace: true })
  if (selection instanceof ExteriorDefinition) return open('materialCatalog', { isReplace: true, closedTags: ['305'] })
  return undefined
}

/** The catalog from which the selected thing is replaced. */
function replacementOf(selection: Selection | null, open: Open): Action {
  const title = translate('planner.replaceBay')
  if (selection instanceof OpeningDefinition)
    return open('replaceItem', {
      closedTags: [selection.closedTagType],
      title: `${title} ${selection.name}`,
      productType: 'build',
    })
  if (!(selection instanceof FurnitureDefinition)) return undefined
  const tag = selection.tags?.type?.[0] || undefined
  const closedTags = [String(tag)]
  if (tag && buildingCatalogClosedTags.includes(String(tag)))
    return open('replaceItem', { closedTags, title, productType: 'build' })
  if (tag && decorationCatalogClosedTags.includes(String(tag)))
    return open('replaceItemForAddition', { closedTags, title, productType: 'decoration' })
  return open('catalogForAddition', {
    productType: 'furniture',
    isReplace: true,
    closeTag: tag,
    showAutoFurnish: false,
  })
}
