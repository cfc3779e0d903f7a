/*
 * Chooses the planner screen for editing a selection and the one for replacing it, as a pair of
 * route name and parameters that can be handed to navigation. Nothing is opened here: undefined
 * means that there is no such screen, and callers have to allow for it. Editing goes by class
 * alone, while replacing furniture also looks at its first type tag.
 */
import { translate } from '@/i18n/translate'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { buildingCatalogClosedTags, decorationCatalogClosedTags } from '@/services/catalog/closedTags'
import {
  ExteriorDefinition,
  FaceDefinition,
  FurnitureDefinition,
  OpeningDefinition,
  type Selection,
  WallDefinition,
} from '@/services/planner/vocabulary'

/** A screen over the plan, with what it is told. */
export type OpenedScreen = { [Name in keyof PlannerRoutes]: [Name, PlannerRoutes[Name]] }[keyof PlannerRoutes]

/** Where the selected thing is edited. */
export function editorOf(selection: Selection | null): OpenedScreen | undefined {
  if (selection instanceof OpeningDefinition) return ['editBay', { selection }]
  if (selection instanceof WallDefinition) return ['editWall', { selection }]
  if (selection instanceof FurnitureDefinition) return ['editFurniture', { selection }]
  // A face and an exterior are edited by picking another material, so they share a screen; the
  // exterior's is given a fixed tag as well.
  if (selection instanceof FaceDefinition) return ['materialCatalog', { isReplace: true }]
  if (selection instanceof ExteriorDefinition) return ['materialCatalog', { isReplace: true, closedTags: ['305'] }]
  return undefined
}

/** The catalog from which it is replaced. */
export function replacementOf(selection: Selection | null): OpenedScreen | undefined {
  const title = translate('planner.replaceBay')
  if (selection instanceof OpeningDefinition) {
    const { closedTagType, name } = selection
    return ['replaceItem', { closedTags: [closedTagType], title: `${title} ${name}`, productType: 'build' }]
  }
  if (!(selection instanceof FurnitureDefinition)) return undefined
  // Only the first tag counts. No tags, an empty list and a tag of 0 all become undefined.
  const tag = selection.tags?.type?.[0] || undefined
  // Without a tag this holds the text 'undefined', so it may be used only behind the `tag &&`
  // checks below.
  const closedTags = [String(tag)]
  // The building tags are asked first, so a tag in both lists opens the building catalog. The
  // lists hold strings, hence the conversion: 286 is looked up as '286'.
  if (tag && buildingCatalogClosedTags.includes(String(tag)))
    return ['replaceItem', { closedTags, title, productType: 'build' }]
  if (tag && decorationCatalogClosedTags.includes(String(tag)))
    return ['replaceItemForAddition', { closedTags, title, productType: 'decoration' }]
  // Furniture with another tag, or with none, ends here; without a tag closeTag is undefined and
  // the catalog opens with no tag given.
  return ['catalogForAddition', { productType: 'furniture', isReplace: true, closeTag: tag, showAutoFurnish: false }]
}
