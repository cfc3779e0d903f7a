/*
 * Joins three things into the buttons of the toolbar: the offers for a selection, the look of each
 * offer and the action behind it. offeredFor sets the order, and `looks` and the actions are both
 * looked up by the offer's name, so the three must use the same names. A new offer needs an entry
 * in `looks`, which the Record type enforces, and an action, without which its button is left out.
 */
import type { TextKey } from '@/i18n/translate'
import type { Selection } from '@/services/planner/vocabulary'
import { pictures } from '@/theme/icons/pictures'
import { plannerPictures } from '@/theme/icons/plannerPictures'

import { type Offer, offeredFor } from './offeredFor'
import type { ToolbarActions } from './useToolbarActions'

export interface ToolbarButton {
  /** Key of the button's text, by which a tutorial also points at the button. */
  key: TextKey
  /**
   * A bundled picture, which React Native's require represents as a number.
   */
  source: number
  testID?: string
  action: () => void
  selected?: boolean
}

/** The buttons for a selection, without those that don't suit it. */
export const buttonsFor = (selection: Selection | null, actions: ToolbarActions): ToolbarButton[] =>
  offeredFor(selection).flatMap(offer => {
    // Some actions are undefined, for example furnish when the selection is no face; the empty
    // list then removes the button instead of showing one that does nothing.
    const action = actions[offer]
    // Only the measure button gets a boolean for `selected`; the others get undefined, which keeps
    // a toggle apart from a plain command.
    return action ? [{ ...looks[offer], action, selected: offer === 'measure' ? actions.isMeasured : undefined }] : []
  })

/**
 * edit and editWall share the testID editBT. No selection is offered both, so the ID stays unique
 * within a bar.
 */
const looks: Record<Offer, Pick<ToolbarButton, 'key' | 'source' | 'testID'>> = {
  edit: { key: 'planner.editBay', source: pictures.edit, testID: 'editBT' },
  editWall: { key: 'planner.editWall', source: plannerPictures.measure, testID: 'editBT' },
  editMaterial: { key: 'planner.editMaterial', source: pictures.paint, testID: 'editMaterialBT' },
  replace: { key: 'planner.replaceBay', source: plannerPictures.replace, testID: 'replaceBT' },
  showInFull: { key: 'planner.userProduct.showHighQuality', source: plannerPictures['eye2-on'] },
  showAsBox: { key: 'planner.userProduct.showGrayBoxQuality', source: plannerPictures['eye2-off'] },
  duplicate: { key: 'planner.duplicateBay', source: pictures.duplicate, testID: 'duplicateBT' },
  measure: {
    key: 'planner.ruler',
    source: require('@/assets/icon-png/source/measure.webp') as number,
    testID: 'rulerBT',
  },
  remove: { key: 'planner.delBay', source: pictures['action-delete'], testID: 'deleteBT' },
  split: { key: 'planner.splitWall', source: plannerPictures.split, testID: 'splitWallBT' },
  addDoor: { key: 'planner.addDoor', source: pictures['door-open'], testID: 'addDoorBT' },
  addWindow: { key: 'planner.addWindow', source: plannerPictures.windows, testID: 'addWindowBT' },
  move: { key: 'planner.merge.edit', source: plannerPictures.move, testID: 'moveFloorBT' },
  adjustMaterial: { key: 'planner.adjustMaterial.title', source: pictures.settings, testID: 'adjustMaterialBT' },
  furnish: { key: 'autoFurnish.command', source: pictures['tools-auto'], testID: 'autofurnishBT' },
  addProduct: { key: 'planner.addProduct', source: pictures.catalog, testID: 'addProductBT' },
}

/**
 * Collects the pictures of the bar in one list, the grab handle included. It is evaluated when the
 * module loads, so it must stay below `looks`; buttonsFor may stand above because it reads `looks`
 * only when called.
 */
export const toolbarPictures = [plannerPictures['grab-handle'], ...Object.values(looks).map(({ source }) => source)]
