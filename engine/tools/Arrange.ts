import type { TutorialKey } from '../../app/services/planner/records'
import { edit, moveCorners, pushWall } from '../plan/edit'
import { distance, rotate, type P } from '../plan/geometry'
import { withArrivals } from '../plan/merge/arrivals'
import { beforeWalls, hungBeside, nearestSide, placeOpening, snapToWalls } from '../plan/place'
import { mayTouch } from '../plan/rooms'
import { snapAngle, snapEnd, snapPush } from '../plan/snap'
import { turnedOn, turnedTo } from '../plan/turned'
import type { Corner, Item, Level, Thing } from '../plan/types'
import type { Planner } from '../planner/Planner'
import type { Tool } from '../planner/Tool'
import { putDown } from '../planner/insert'
import { sendToolbar } from '../planner/selection'
import type { Hit, Point } from '../view'

/** The tool in hand when there is no other: selects what is tapped and moves what is selected. */
export class Arrange implements Tool {
  private drag: ((at: Point) => Level) | undefined
  private key: TutorialKey = 'DragWall'
  private moved: Level | undefined
  private before: Level | undefined
  /**
   * The thing that was tapped last. One that was just inserted is selected too, but needs a tap of its own before it
   * can be dragged.
   */
  private tappedId: string | undefined

  constructor(protected readonly planner: Planner) {}

  tapped(hit: Hit | undefined, at: Point) {
    const { planner } = this
    if (hit?.thing.type === 'handle') return this.tappedHandle(hit.thing.id)
    const thing = hit && this.meant(hit.thing)
    if (!thing) return planner.session.selection.length ? planner.select([]) : undefined
    const { selection } = planner.session
    const sameKind = selection.length > 0 && selection.every(t => t.type === 'wall') && thing.type === 'wall'
    if (at.adds && sameKind) {
      const rest = selection.filter(t => t.id !== thing.id)
      return planner.select(rest.length < selection.length ? rest : [...selection, thing])
    }
    const isProduct = thing.type === 'item' || thing.type === 'opening'
    const isSelected = selection.length === 1 && selection[0].id === thing.id
    if (isProduct && isSelected && this.tappedId === thing.id)
      return planner.bridge.event('selection', { type: 'onTappedAgain' })
    this.tappedId = thing.id
    planner.select([thing])
    if (thing.type === 'wall') planner.happened('Wall selected')
    if (thing.type === 'floor' || thing.type === 'wallSide') planner.happened('onSelectedFace')
  }

  private tappedHandle(id: string) {
    const { planner } = this
    const { level, session } = planner
    const item = level.items.find(({ id }) => id === session.selection.at(0)?.id)
    if (id === 'turn' && item) planner.changeLevel(planner.withItem(level, turnedOn(level, item)))
  }

  private meant(thing: Hit['thing']): Thing | undefined {
    const { look, mayTouch } = this.planner
    return thing.type !== 'handle' && look.editing && mayTouch(thing) ? thing : undefined
  }

  grabbed(hit: Hit | undefined, at: Point): boolean {
    const { planner } = this
    if (!hit || !planner.look.editing) return false
    const { thing } = hit
    const { level, session } = planner
    const start: P = [at.floor.x, at.floor.y]
    const by = (now: Point): P => [now.floor.x - start[0], now.floor.y - start[1]]
    const isSelected = session.selection.some(t => t.id === (thing.type === 'handle' ? t.id : thing.id))

    if (thing.type === 'handle') {
      const item = level.items.find(i => i.id === session.selection.at(0)?.id)
      if (thing.id !== 'turn' || !item) return false
      this.begin('DragMoveFurniture', now => {
        const next = turnedTo(level, item, angleAfter(item, start, [now.floor.x, now.floor.y]))
        return next ? planner.withItem(level, next) : (this.moved ?? level)
      })
      return true
    }
    // A mouse takes furniture along at once, but not at eye height: there, whoever drags looks around.
    const isTaken = at.pointer === 'mouse' && session.camera.mode !== 2 && thing.type === 'item' && this.meant(thing)
    if (!isSelected && !isTaken) return false

    if (thing.type === 'item') {
      const item = level.items.find(i => i.id === thing.id)
      if (!item) return false
      if (!isSelected) planner.select([thing])
      const lift = liftFrom(at)
      this.begin('DragMoveFurniture', now => {
        const next = planner.withItem(level, this.carried(level, item, at, now, lift(now)))
        // Outside the room that is open by itself, nobody could take the thing again, nor what stands on it.
        const isInReach = next.items.every(
          (moved, i) => moved === level.items[i] || mayTouch(next, session.singleRoom, { type: 'item', id: moved.id }),
        )
        return isInReach ? next : (this.moved ?? level)
      })
      return true
    }
    if (thing.type === 'opening') {
      const opening = level.openings.find(o => o.id === thing.id)
      if (!opening) return false
      this.begin('DragWall', now => {
        const p: P = [now.floor.x, now.floor.y]
        const placed = placeOpening(level, opening, p, 1500, planner.mayTouch)
        return placed
          ? { ...level, openings: level.openings.map(o => (o === opening ? placed : o)) }
          : (this.moved ?? level)
      })
      return true
    }
    // In the solid views a drag on a wall turns the view: only the plan from above moves walls.
    if (thing.type === 'wall') {
      this.begin('DragWall', now => {
        const { p, guides } = snapPush(level, thing.id, by(now), now.reach)
        planner.session = { ...planner.session, guides }
        return edit(level, l => pushWall(l, thing.id, p), planner.nameOf)
      })
      return true
    }
    if (thing.type === 'corner') {
      const corner = level.corners.find(c => c.id === thing.id)
      if (!corner) return false
      // A single straight wall goes straight on from its other end.
      const [wall, second] = level.walls.filter(w => w.from === corner.id || w.to === corner.id)
      const isEnd = (c: Corner) => c !== corner && (c.id === wall.from || c.id === wall.to)
      const from = second || wall.bulge ? undefined : level.corners.find(isEnd)
      this.begin('DragWall', now => {
        const { p, guides } = snapEnd(
          { ...level, corners: level.corners.filter(c => c !== corner) },
          [corner.x + by(now)[0], corner.y + by(now)[1]],
          now.reach,
          from && [from.x, from.y],
        )
        planner.session = { ...planner.session, guides }
        return edit(level, l => moveCorners(l, [corner.id], p[0] - corner.x, p[1] - corner.y), planner.nameOf)
      })
      return true
    }
    return false
  }

  private begin(key: TutorialKey, drag: (at: Point) => Level) {
    this.key = key
    this.drag = drag
    this.moved = undefined
    this.before = this.planner.level
    sendToolbar(this.planner, true)
  }

  /** Furniture slides up to walls; what hangs on one stays on walls. */
  private carried(level: Level, item: Item, from: Point, at: Point, lift: number): Item {
    const { pos, size } = item
    const to: Item = {
      ...item,
      pos: { ...pos, x: pos.x + at.floor.x - from.floor.x, y: pos.y + at.floor.y - from.floor.y },
    }
    if (this.planner.placeOf(item.product) === 'wall') {
      const wall = nearestSide(level, [at.floor.x, at.floor.y], 3000)
      const z = lift ? Math.max(0, Math.min(level.height - size.z, pos.z + lift)) : pos.z
      const [aside] = rotate([pos.x - from.floor.x, pos.y - from.floor.y], -item.angle)
      return wall ? hungBeside({ ...to, pos: { ...to.pos, z } }, wall, aside) : to
    }
    const free = at.isAmongWalls ? beforeWalls(level, to, [at.floor.x, at.floor.y]) : to
    return putDown(this.planner, level, item, snapToWalls(level, free, Math.max(60, at.reach / 2)))
  }

  dragged(at: Point) {
    if (!this.drag) return
    this.moved = this.drag(at)
    this.planner.preview(this.moved)
  }

  dropped(cancelled: boolean) {
    const { before, moved, planner } = this
    this.drag = this.moved = this.before = undefined
    planner.session = { ...planner.session, guides: [] }
    if (!before || !moved || cancelled) {
      planner.preview(undefined)
      return sendToolbar(planner)
    }
    planner.changeWalls(withArrivals(moved, before, planner.level, planner.nameOf))
    planner.happened(this.key)
  }
}

/**
 * Tells how far up or down a wall a hand moves what hangs there. That begins where the hand has gone more up than along:
 * whoever moves a shelf sideways wants it to stay in line with others. Both the wall and the screen count, as a way
 * straight across the screen leads down a wall that is seen from aside.
 */
function liftFrom({ x, y, floor, height, reach }: Point): (at: Point) => number {
  let start: number | undefined
  let lift = 0
  return at => {
    if (at.height === undefined || height === undefined) return lift
    const along = distance([at.floor.x, at.floor.y], [floor.x, floor.y])
    const isUpright = Math.abs(at.y - y) > Math.abs(at.x - x)
    if (isUpright && Math.abs(at.height - height) > Math.max(60, reach, along)) start ??= at.height
    return (lift = start === undefined ? 0 : at.height - start)
  }
}

function angleAfter({ pos, angle }: Item, from: P, to: P): number {
  const middle: P = [pos.x, pos.y]
  if (distance(to, middle) < 1) return angle
  const by = Math.atan2(to[1] - middle[1], to[0] - middle[0]) - Math.atan2(from[1] - middle[1], from[0] - middle[0])
  return snapAngle(angle + by)
}
