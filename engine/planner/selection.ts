/*
 * Turns the planner's selection into messages that go to the app over the bridge: a full one with
 * what the panels edit, and a small one that only places the toolbar. The first selected thing
 * decides which message is sent. Things in the selection carry little more than an id, so items,
 * openings and walls are looked up in the current level, and one that is not found there is
 * reported as a cleared selection.
 */
import type { Planner } from './Planner'
import { openingTags, parametersOf } from './parameters'
import { positionName } from './texts'
import type { SelectedWall, SelectionMessage } from '../../app/services/planner/records'
import {
  type OpeningDefinition,
  ParameterTypes,
  type Selected,
  type SelectionToolbarData,
  type Valued,
} from '../../app/services/planner/vocabulary'
import { openingPosition } from '../plan/openings'
import { outlineOf } from '../plan/outline'
import type { ProductInfo } from '../plan/products'
import { areaFloorOf, isOutdoor } from '../plan/rooms'
import type { Item, Opening, Thing } from '../plan/types'
import { lengthText } from '../plan/units'
import { lengthOf, measuredSide } from '../plan/wallLength'

/** Tells the app what is selected, with all that its panels edit. */
export function sendSelection(planner: Planner) {
  planner.bridge.event('selection', describe(planner))
}

/** Tells the app only where its toolbar goes. `hidden`: the selected thing is moving. */
export function sendToolbar(planner: Planner, hidden = false) {
  const { selection } = planner.session
  // Nothing is sent for an empty selection; the clearing itself is told by sendSelection.
  if (!selection.length) return
  // The ratio -1, -1 stands for no place on the page, as in toolbarOf when the view gives no
  // anchor.
  const selectionToolbarData = hidden
    ? { pointRatio: { x: -1, y: -1 }, direction: 'column' as const }
    : toolbarOf(planner, selection[0])
  planner.bridge.event('selection', {
    type: 'onSelectionToolbarUpdate',
    selection: { uuid: selection[0].id, selectionToolbarData },
  })
}

function describe(planner: Planner): SelectionMessage {
  const { level, look, session } = planner
  const { selection } = session
  const thing = selection.at(0)
  if (!thing) return { type: 'onSelectionCleared' }
  const base: Selected = { uuid: thing.id, selectionToolbarData: toolbarOf(planner, thing) }

  switch (thing.type) {
    case 'item': {
      const item = level.items.find(i => i.id === thing.id)
      if (item) return furniture(planner, item, base)
      break
    }
    case 'opening': {
      const opening = level.openings.find(o => o.id === thing.id)
      if (opening) return { type: 'onSelectedBay', selection: bay(planner, opening, base) }
      break
    }
    case 'wall': {
      // With several things selected, only the first wall is described, and its length is left
      // out.
      const record = wall(planner, thing.id, base, selection.length > 1)
      if (record) return { type: selection.length > 1 ? 'onSelectedWalls' : 'onSelectedWall', selection: record }
      break
    }
    case 'corner':
      return { type: 'onSelectedOpenedVertex', selection: base }
    case 'floor':
    case 'ceiling':
    case 'wallSide': {
      // Only a wall side has an entry in the outline; its room is found through that side, while
      // floors and ceilings carry the id of their room.
      const side = thing.type === 'wallSide' ? outlineOf(level).walls.get(thing.id)?.sides[thing.side] : undefined
      const room = thing.type === 'wallSide' ? planner.roomOfSide(side) : level.rooms.find(r => r.id === thing.id)
      const isLevelMode = !session.singleRoom
      // Only the floor of an outdoor room is sent as an exterior; its other faces go on to the
      // message below.
      if (thing.type === 'floor' && room && isOutdoor(room.type))
        return { type: 'onSelectedExterior', selection: { ...base, isLevelMode } }
      // The outline's side leads back to its wall, whose own sides hold the material; a floor or
      // ceiling has it on the room.
      const surface =
        thing.type === 'wallSide' ? side?.wall.sides[thing.side] : thing.type === 'floor' ? room?.floor : room?.ceiling
      return {
        type: 'onSelectedFace',
        selection: {
          ...base,
          type: thing.type === 'wallSide' ? 'Wall' : thing.type === 'floor' ? 'Floor' : 'Ceiling',
          isLevelMode,
          isMaterialOrientable: Boolean(surface?.material),
          roomUUID: room?.id ?? '',
          roomType: room?.type ?? 0,
          areaFloor: room ? areaFloorOf(level, room.id) : 0,
        },
      }
    }
  }
  // Reached when the looked-up item, opening or wall was not found. The functions below are
  // hoisted, so the switch can call them, and they share level and look.
  return { type: 'onSelectionCleared' }

  function val<T>(value: T): Valued<T> {
    return { currentValue: value, startValue: value }
  }

  function product({ ref, name, brand, image }: ProductInfo) {
    return { id: ref.dbId, name, brand, image, isUserProduct: ref.type.startsWith('userProduct') }
  }

  function furniture({ catalog }: Planner, item: Item, sel: Selected): SelectionMessage {
    const info = catalog.find(item.product) ?? unknown(item.product.dbId, item)
    const own = product(info)
    // Stays undefined for products that are not the user's own, so the key is left out of the
    // message; for a user's product false is sent as well, and only true adds the warning.
    const isGrayBox = own.isUserProduct ? look.forceGrayBoxes || look.grayBoxes.has(item.id) : undefined
    return {
      type: 'onSelectedFurniture',
      selection: {
        ...sel,
        ...own,
        parameters: parametersOf(info, item, look),
        tags: { type: info.typeID === undefined ? [] : [info.typeID] },
        hasProductVariation: info.familyID !== undefined,
        ...(isGrayBox !== undefined && { isGrayBox }),
        isStair: info.category === 'stair',
      },
      ...(isGrayBox && { showUserProductWarning: { uuid: item.id } }),
    }
  }

  function bay({ catalog }: Planner, opening: Opening, sel: Selected): OpeningDefinition {
    // An opening has no depth of its own, so y is a fixed 100; this size is used only when the
    // catalog does not know the product.
    const size = { x: opening.width, y: 100, z: opening.height }
    const info = catalog.find(opening.product) ?? unknown(opening.product.dbId, { size })
    return {
      ...sel,
      ...product(info),
      parameters: [
        // The app's panel for doors and windows shows their materials among the products.
        ...parametersOf(info, opening, look).map(p =>
          p.type === ParameterTypes.MATERIAL
            ? { ...p, type: ParameterTypes.PRODUCT, possibleValues: { set: [], range: { tagIds: openingTags } } }
            : p,
        ),
        openingPosition(level, opening, positionName(look.language)),
      ],
      closedTagType: String(info.typeID ?? ''),
      altitude: val(lengthText(opening.altitude, look.imperial)),
      wallSide: val(opening.wallSide),
      openingSide: val(opening.openingSide),
    }
  }
}

/**
 * Lets a thing be selected although its product is not in the catalog. As editable is empty,
 * parametersOf offers no width, depth or height for it.
 */
const unknown = (dbId: string, { size }: Pick<Item, 'size'>): ProductInfo => ({
  ref: { dbId, type: 'productFurniture' },
  name: '',
  brand: { id: 0, name: '' },
  image: '',
  category: 'furniture',
  size,
  editable: new Set(),
})

function wall(
  { level, look, session }: Planner,
  id: string,
  sel: Selected,
  isOneOfMany: boolean,
): SelectedWall | undefined {
  const own = level.walls.find(w => w.id === id)
  const axis = outlineOf(level).walls.get(id)?.axis
  const side = measuredSide(level, id, session.singleRoom)
  // A wall that lacks its record, axis or measured side gives undefined, which describe turns into
  // a cleared selection.
  if (!own || !axis || !side) return undefined
  const text = (mm: number): Valued<string> => {
    const value = lengthText(mm, look.imperial)
    return { currentValue: value, startValue: value }
  }
  // The flag is sent beside the height, which is then the level's: in a level 2600 mm high, such a
  // wall shows 2600 mm in the user's unit.
  const isToCeiling = own.height === 'ceiling'
  // With the slope off the panel expects its reset values; others count as a change on every close.
  const slope = own.slope
    ? { active: true, height: text(own.slope.height), depth: text(own.slope.depth) }
    : { active: false, height: text(1000), depth: text(1000) }
  // The length is that of the measured side, but the vector follows the axis from a to b: from 0,
  // 0 to 6000, 0 it is 6000, 0. Curved walls get neither.
  return {
    ...sel,
    // The border of a garden counts as a separator too: it takes no door and has no height.
    isRoomSeparator: own.kind !== 'wall',
    ...(!axis.arc &&
      !isOneOfMany && {
        wallLength: {
          currentValue: lengthText(lengthOf(side), look.imperial),
          direction: 1 as const,
          vector: { _x: axis.b[0] - axis.a[0], _y: axis.b[1] - axis.a[1] },
        },
      }),
    thickness: text(own.thickness),
    height: text(own.height === 'ceiling' ? level.height : own.height),
    isHeightToCeiling: { currentValue: isToCeiling, startValue: isToCeiling },
    slope,
  }
}

/** Places the toolbar above the thing, or below it where the app's own bar leaves no room. */
function toolbarOf(planner: Planner, thing: Thing): SelectionToolbarData {
  // Outside of editing no anchor is asked for, so the toolbar gets no place.
  const anchor = planner.look.editing ? planner.view.anchor(thing) : undefined
  if (!anchor) return { pointRatio: { x: -1, y: -1 }, direction: 'column', mode: planner.dockMode }
  const barNeeds = 150
  // An anchor at y 150 still puts the bar below, at the thing's bottom edge; from just over 150 it
  // goes above, with its column reversed.
  const isAbove = anchor.y > barNeeds
  return {
    pointRatio: planner.ratioOf({ x: anchor.x, y: isAbove ? anchor.y : anchor.bottom }),
    direction: isAbove ? 'column-reverse' : 'column',
    mode: planner.dockMode,
  }
}
