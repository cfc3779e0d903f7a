/*
 * Carries out what the app asks for the selected things: copying, removing, splitting, new values
 * for pieces, walls and openings, and turning a covering's pattern. A handler that edits the plan
 * reads the current level, builds a new one from it and hands that to the planner. The panels send
 * back complete records, so the handlers first work out what differs from the present state and
 * stop if nothing does. Two groups of calls depend on their order: values can be copied to similar
 * pieces only after a change has set `pattern`, and the pattern commands act only while the Orient
 * tool is in use.
 */
import type { FurnitureParameter, WallDefinition } from '../../app/services/planner/vocabulary'
import { backFromAside } from '../plan/aside'
import { removeRoom } from '../plan/cut'
import { edit, removeWalls, splitWall, stretchWall } from '../plan/edit'
import { newId } from '../plan/ids'
import { atPosition, openingPosition, underCeiling } from '../plan/openings'
import { besideOriginal, freeOnWall, freePlace } from '../plan/place'
import { resized } from '../plan/resized'
import { freeOnTable, tableOf } from '../plan/standing'
import type { Item, Level, Opening, Thing, Wall } from '../plan/types'
import { readLength } from '../plan/units'
import { lengthOf, measuredSide } from '../plan/wallLength'
import type { Handlers } from '../planner/Bridge'
import type { Planner } from '../planner/Planner'
import { changesOf, parametersOf } from '../planner/parameters'
import { sendSelection } from '../planner/selection'
import { Orient } from '../tools/Orient'
import { PlaceOpening } from '../tools/PlaceOpening'

export function selectionCommands(planner: Planner): Handlers {
  /** The piece whose new values the app offers to copy to similar ones. */
  let pattern: string | undefined

  const withSize = (item: Item, size: Item['size']) => resized(planner.level, item, size, planner.placeOf(item.product))

  /** What the user has changed: a panel sends back all that it shows, and lengths are rounded there. */
  const editsOf = (thing: Item | Opening, parameters: FurnitureParameter[]) => {
    // For a product that the catalog doesn't find, nothing counts as shown, so the values that
    // were sent all pass as edits.
    const product = planner.catalog.find(thing.product)
    const shown = product ? parametersOf(product, thing, planner.look) : []
    // The values are wrapped in arrays so that plain ones can be compared as JSON, too. Undefined
    // and null count as the same there.
    const isAsShown = ({ id, currentValue }: FurnitureParameter) =>
      shown.some(p => p.id === id && isSame([p.currentValue], [currentValue]))
    return changesOf(
      parameters.filter(p => !isAsShown(p)),
      product,
      planner.look.imperial,
    )
  }

  /** All of this product that the user may change: none outside the room that is open by itself. */
  const alike = ({ product }: Item) =>
    planner.level.items.filter(i => i.product.dbId === product.dbId && planner.mayTouch({ type: 'item', id: i.id }))

  return {
    undo: () => planner.step('undo'),
    redo: () => planner.step('redo'),

    duplicateSelection() {
      const { level } = planner
      // Of several selected things, the first is copied.
      const [thing] = planner.session.selection
      if (thing?.type === 'item') {
        const item = level.items.find(i => i.id === thing.id)
        if (!item) return
        const own = { ...item, id: newId() }
        const table = planner.isHung(item) ? undefined : tableOf(level.items, item)
        // The places are tried in order: the wall for a piece that belongs on one, then the table
        // on which the original stands, then anywhere free. A copy that finds no room on its table
        // starts from z 0, or it would hang in the air at the table's height.
        const copy =
          (planner.placeOf(item.product) === 'wall' && freeOnWall(level, own)) ||
          (table && freeOnTable(level, own, table)) ||
          freePlace(level, table ? { ...own, pos: { ...own.pos, z: 0 } } : own, !!planner.room)
        planner.addTo({ ...level, items: [...level.items, copy] }, { type: 'item', id: copy.id })
      }
      if (thing?.type === 'opening') {
        const opening = level.openings.find(o => o.id === thing.id)
        if (!opening) return
        const copy = besideOriginal(level, { ...opening, id: newId() }, planner.mayTouch)
        if (!copy) {
          const info = planner.catalog.find(opening.product)
          // No wall has room for the copy: the user finds a place for it.
          if (info) new PlaceOpening(planner, info, opening).start()
          return
        }
        planner.addTo({ ...level, openings: [...level.openings, copy] }, { type: 'opening', id: copy.id })
      }
    },

    removeSelection() {
      const { session, level } = planner
      const { selection, singleRoom } = session
      // Removing the floor of the room that is open by itself also ends that state, or the session
      // would go on naming a room that was removed.
      const isOpenRoom = selection.some(({ type, id }) => type === 'floor' && id === singleRoom)
      if (selection.length)
        planner.changeLevel(without(planner, level, selection), {
          selection: [],
          ...(isOpenRoom && { singleRoom: undefined }),
        })
    },

    splitSelectedWall() {
      const [thing] = planner.session.selection
      if (thing?.type === 'wall')
        planner.changeLevel(
          edit(planner.level, l => splitWall(l, thing.id), planner.nameOf),
          { selection: [] },
        )
    },

    makeToolbarDockable(mode) {
      planner.dockMode = mode
    },

    showFurnitureMeasures: () => planner.measure(true),
    hideFurnitureMeasures: () => planner.measure(false),

    toggleLodSelector(uuid) {
      // The set is copied, so the present look keeps its own. `delete` answers false for a piece
      // that wasn't in the set, and then it is added: two calls cancel each other.
      const grayBoxes = new Set(planner.look.grayBoxes)
      if (!grayBoxes.delete(uuid)) grayBoxes.add(uuid)
      planner.changeLook({ grayBoxes })
      planner.draw()
      sendSelection(planner)
    },

    changeFurnitureParameterValues({ uuid, parameters = [] }) {
      const { level } = planner
      const item = level.items.find(i => i.id === uuid)
      if (!item) return
      const { values, size, lightOn, wasCut } = editsOf(item, parameters)
      // Sizes that the user left alone come from the piece. The light is written only if it really
      // switches: a piece without `lightOn` counts as off, and an added `lightOn: false` would
      // make it look changed below.
      const next: Item = {
        ...withSize(item, {
          x: size.width ?? item.size.x,
          y: size.depth ?? item.size.y,
          z: size.height ?? item.size.z,
        }),
        values: { ...item.values, ...values },
        ...(lightOn !== undefined && lightOn !== Boolean(item.lightOn) && { lightOn }),
      }
      if (wasCut) planner.bridge.notify('createNotification', { type: 'outOfBoundsValue' })
      // The notice about a cut value is sent before this, so the user gets it even if the piece
      // stays as it was.
      if (isSame(next, item)) return
      planner.changeLevel(planner.withItem(level, next))
      // The same product elsewhere on the level could take the new values too: the app offers it.
      const isOther = (other: Item) => !isSame(valuesAndSize(other), valuesAndSize(next))
      // If no similar piece differs, this also withdraws an earlier offer.
      pattern = alike(next).some(isOther) ? uuid : undefined
      if (pattern) planner.bridge.notify('createNotification', { type: 'furnituresApplySimilarParameters' })
    },

    applyFurnitureParametersToSimilar() {
      let { level } = planner
      const from = level.items.find(i => i.id === pattern)
      // The new levels build on one another and are handed over together at the end. Size and
      // values are taken over, but not whether the light is on. If the pattern piece is gone, the
      // level stays as it is.
      if (from)
        for (const { id } of alike(from)) {
          // Where one stands on another, it has moved by now.
          const item = level.items.find(i => i.id === id)
          if (item) level = planner.withItem(level, { ...withSize(item, from.size), values: from.values })
        }
      planner.changeLevel(level)
      pattern = undefined
    },
    undoFurnituresAutomaticMove() {
      const { aside, level } = planner
      if (aside) planner.changeLevel(backFromAside(level, aside))
    },

    changeWallParameters(record) {
      const { session, look } = planner
      const { level } = planner
      // With several things selected, the walls among them change together. Otherwise the wall
      // that the panel names counts, whatever is selected.
      const ids =
        session.selection.length > 1 ? session.selection.filter(t => t.type === 'wall').map(t => t.id) : [record.uuid]
      const read = (text: unknown, least: number, most: number, now: number) => {
        // With limits of 20 and 2000 and a present value of 100, a text for 5 gives 20, one for
        // 100.4 keeps 100, and one that can't be read keeps 100 as well. The limits don't touch a
        // present value that is kept.
        const mm = readLength(text, look.imperial)
        // Texts are rounded: a length that the user left as it was must not change by that.
        return mm === undefined || Math.abs(mm - now) < 1 ? now : Math.min(most, Math.max(least, mm))
      }
      const shown = level.walls.find(({ id }) => id === record.uuid)
      if (!shown) return
      const { isHeightToCeiling, slope } = record
      // A wall up to the ceiling has no number of its own, so the level's height stands in. If the
      // user only switches that setting off at a level height of 2500, the wall gets a fixed
      // height of 2500.
      const now = shown.height === 'ceiling' ? level.height : shown.height
      const wanted: Pick<Wall, 'thickness' | 'height' | 'slope'> = {
        thickness: read(record.thickness.currentValue, 20, 2000, shown.thickness),
        height: isHeightToCeiling.currentValue ? 'ceiling' : read(record.height.currentValue, 50, 10_000, now),
        slope: slope?.active
          ? {
              height: read(slope.height.currentValue, 0, level.height, shown.slope?.height ?? 0),
              depth: read(slope.depth.currentValue, 0, 10_000, shown.slope?.depth ?? 0),
            }
          : undefined,
      }
      // The panel shows the first of several walls: the others take over only what the user has changed.
      const changes = Object.fromEntries(
        Object.entries(wanted).filter(([key, value]) => !isSame([value], [shown[key as keyof Wall]])),
      )
      let next: Level = {
        ...level,
        walls: level.walls.map(wall => {
          // A slope that was switched off is in `changes` as undefined, and the spread clears it.
          // Walls that come out equal stay the same objects, which the check for news further down
          // relies on.
          const changedWall: Wall = ids.includes(wall.id) ? { ...wall, ...changes } : wall
          return isSame(changedWall, wall) ? wall : changedWall
        }),
        openings: level.openings.map(opening =>
          typeof changes.height === 'number' && ids.includes(opening.wall)
            ? underCeiling(opening, Math.min(changes.height, level.height))
            : opening,
        ),
      }
      // A length is changed for a single wall only. It is measured on the side that `measuredSide`
      // picks, which depends on the room that is open by itself.
      const side = measuredSide(level, record.uuid, session.singleRoom)
      if (record.wallLength && side && ids.length === 1) {
        const now = lengthOf(side)
        const length = read(record.wallLength.currentValue, 100, 100_000, now)
        if (Math.abs(length - now) >= 1) next = stretchWall(next, side, length, endToMove(record.wallLength))
      }
      // This compares by identity, not by content: a replaced wall object or a new list of corners
      // counts as a change.
      const isNew = next.walls.some((wall, i) => wall !== level.walls[i]) || next.corners !== level.corners
      if (!isNew) return
      planner.changeWalls(edit(level, () => next, planner.nameOf))
      if (next.corners !== level.corners) planner.flat.reveal({ type: 'wall', id: record.uuid })
    },

    changeBayParameters({ uuid, parameters = [], altitude, wallSide, openingSide }) {
      const { level, look } = planner
      const opening = level.openings.find(o => o.id === uuid)
      if (!opening) return
      const { values, size } = editsOf(opening, parameters)
      const wanted = readLength(altitude.currentValue, look.imperial) ?? opening.altitude
      // An altitude that differs by less than 1 is kept, and a negative one becomes 0: from 900, a
      // text for 900.4 gives 900 and one for -50 gives 0. Only then is the opening fitted under
      // the level's height.
      const sized = underCeiling(
        {
          ...opening,
          values: { ...opening.values, ...values },
          width: size.width ?? opening.width,
          height: size.height ?? opening.height,
          altitude: Math.abs(wanted - opening.altitude) < 1 ? opening.altitude : Math.max(0, wanted),
          wallSide: wallSide.currentValue,
          openingSide: openingSide.currentValue,
        },
        level.height,
      )
      const position = parameters.find(p => p.id === 'installation_position')?.currentValue
      // The position that was sent is compared with the one that the unchanged opening shows. Only
      // a position that the user has picked anew is passed on.
      const isSlid = position !== openingPosition(level, opening, '').currentValue
      const at = atPosition(level, sized, isSlid ? position : undefined)
      // Shifts below 2 are dropped, so that saving other values doesn't make the opening creep:
      // 1201.5 becomes 1200 again if it was there before.
      const next = { ...sized, at: Math.abs(at - opening.at) < 2 ? opening.at : at }
      if (isSame(next, opening)) return
      // The opening is found by identity, so `edit` has to pass on the openings of this very
      // level.
      planner.changeLevel(
        edit(level, l => ({ ...l, openings: l.openings.map(o => (o === opening ? next : o)) }), planner.nameOf),
      )
    },

    // ---- The position of a covering's pattern ----

    startMaterialOrientationFromSelection() {
      const [thing] = planner.session.selection
      if (!thing) throw new Error('Nothing is selected')
      // The tool has to be taken before the other pattern commands, which do nothing without it.
      const tool = new Orient(planner, thing)
      planner.take(tool)
      const { orientation, offset } = tool.surface
      const uv = (turn: number) => ({ orientation: turn, offset: { x: offset[0], y: offset[1] } })
      // The choices are quarter turns in radians, from 0 to three quarters of a circle, with the
      // present offset unchanged.
      return { originalUV: uv(orientation), possibleUVs: [0, 1, 2, 3].map(i => uv((i * Math.PI) / 2)) }
    },
    changeMaterialTransformation(orientation, x, y) {
      if (planner.tool instanceof Orient) planner.tool.turn(orientation, x, y)
    },
    resetMaterial() {
      // This goes to no turn and no offset, which need not be the `originalUV` that the start
      // answered with.
      if (planner.tool instanceof Orient) planner.tool.turn(0, 0, 0)
    },
    stopMaterialOrientation() {
      if (planner.tool instanceof Orient) planner.tool.end()
    },
  }
}

function without(planner: Planner, level: Level, things: Thing[]): Level {
  const ids = new Set(things.map(t => t.id))
  // The first thing decides how the removal works, so the list must not be empty. Things of
  // another type in it are left alone.
  switch (things[0].type) {
    case 'item':
      return { ...level, items: level.items.filter(i => !ids.has(i.id)) }
    case 'opening':
      return { ...level, openings: level.openings.filter(o => !ids.has(o.id)) }
    case 'wall':
      return edit(level, l => removeWalls(l, ids), planner.nameOf)
    // A corner goes by way of its walls: those that start or end at a selected corner are removed.
    case 'corner':
      return edit(
        level,
        l =>
          removeWalls(
            l,
            l.walls.filter(w => ids.has(w.from) || ids.has(w.to)).map(w => w.id),
          ),
        planner.nameOf,
      )
    case 'floor':
      // Of several selected floors, only the first one's room is removed.
      return removeRoom(level, things[0].id, planner.nameOf)
    default:
      return level
  }
}

/**
 * Which end of a wall moves. The panel's sides are those of the screen (1 is right or up), and a wall may run either
 * way.
 */
function endToMove({ direction, vector: { _x, _y } }: NonNullable<WallDefinition['wallLength']>): 1 | -1 {
  // The longer part of the vector decides whether the wall counts as lying or standing, and a
  // negative `_y` is up. With a vector of (3, -1) the wall runs right, so direction 1 gives 1.
  // With (0, 2) it runs down, so direction 1 gives -1.
  const runsThatWay = Math.abs(_x) > Math.abs(_y) ? _x > 0 : _y < 0
  return runsThatWay === (direction === 1) ? 1 : -1
}

/**
 * Position and light are left out, so similar pieces that differ in those alone cause no offer.
 */
const valuesAndSize = ({ values, size }: Item) => ({ values, size })

/**
 * Keys must come in the same order to count as equal. A key that holds undefined equals a missing
 * one, so a wall with `slope: undefined` matches a wall without a slope.
 */
const isSame = (a: object, b: object) => JSON.stringify(a) === JSON.stringify(b)
