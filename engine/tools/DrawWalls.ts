import { Staged } from './Staged'
import type { DrawingState } from '../../app/services/planner/records'
import { cornerize } from '../plan/cornerize'
import { edit, removeWalls } from '../plan/edit'
import { distance, distanceToSegment, type P } from '../plan/geometry'
import { newId } from '../plan/ids'
import { wallThickness } from '../plan/level'
import { bare } from '../plan/rooms'
import { snapEnd } from '../plan/snap'
import type { Guide, Level, Thing, Wall } from '../plan/types'
import { lengthText, readLength } from '../plan/units'
import { clearOf } from '../plan/wallLength'
import type { Planner } from '../planner/Planner'
import type { Hit, Point } from '../view'

const shortest = 200
/** On a phone the app's panel is this high once walls are selected (px). */
const panelHeight = 222

/** Draws borders with the finger, one straight wall at a time or a whole outline free-hand. A tap selects them. */
export class DrawWalls extends Staged {
  readonly isPrecise = true
  private thickness = wallThickness.inner
  private isFree = false
  private line: P[] = []
  private drawn: Level | undefined

  constructor(
    planner: Planner,
    private readonly kind: Wall['kind'],
  ) {
    super(planner, 'AddWallsEvent')
    if (!planner.level.walls.length) this.thickness = wallThickness.outer
  }

  override start() {
    super.start()
    if (innerWidth < 500) this.planner.flat.clear(panelHeight)
  }

  private get selected(): string[] {
    return this.planner.session.selection.flatMap(t => (t.type === 'wall' ? [t.id] : []))
  }

  protected state(): DrawingState {
    const { planner, selected, isFree, kind } = this
    const first = planner.level.walls.find(w => w.id === selected[0])
    return {
      wallThickness: lengthText(first?.thickness ?? this.thickness, planner.look.imperial),
      manip: isFree ? 'free-hand' : 'wall-by-wall',
      bordersSelectedCount: selected.length,
      mode: kind,
      isMetric: !planner.look.imperial,
    }
  }

  tapped(hit: Hit | undefined) {
    const { level, session } = this.planner
    const { selection } = session
    // A window may leave little of its wall to tap, so it counts as the wall.
    const id =
      hit?.thing.type === 'opening'
        ? level.openings.find(o => o.id === hit.thing.id)?.wall
        : hit?.thing.type === 'wall'
          ? hit.thing.id
          : undefined
    const thing: Thing | undefined = id === undefined ? undefined : { type: 'wall', id }
    if (!thing && !selection.length) return
    const rest = selection.filter(t => t.id !== thing?.id)
    this.select(!thing ? [] : rest.length < selection.length ? rest : [...selection, thing])
  }

  private select(selection: Thing[]) {
    this.planner.select(selection)
    this.report()
  }

  grabbed(_hit: Hit | undefined, at: Point): boolean {
    this.line = [snapEnd(this.planner.alignment, [at.floor.x, at.floor.y], at.reach).p]
    return true
  }

  dragged(at: Point) {
    const { planner } = this
    const from = this.line[0]
    const finger: P = [at.floor.x, at.floor.y]
    if (this.isFree) {
      if (distance(finger, this.line[this.line.length - 1]) > at.reach / 4) this.line.push(finger)
      const points = straightened(this.line, at.reach)
      const [before, last] = points.slice(-2)
      // A line that is drawn up to a house ends on its wall, as a single wall would.
      if (last && distance(points[0], last) > 1) endAt(points, snapEnd(planner.alignment, last, at.reach, before).p)
      this.drawn = this.withLine(points)
      return planner.preview(this.drawn)
    }
    const { p, guides } = snapEnd(planner.alignment, finger, at.reach, from)
    this.drawn = distance(from, p) < shortest ? undefined : this.withLine([from, p])
    const [start, end] = clearOf(planner.level, from, p)
    const measure: Guide = { type: 'measure', from: [start[0], start[1]], to: [end[0], end[1]] }
    planner.preview(this.drawn, { guides: this.drawn ? [...guides, measure] : guides })
  }

  dropped(cancelled: boolean) {
    const { drawn, planner } = this
    this.drawn = undefined
    planner.preview(undefined, { guides: [] })
    if (!drawn || cancelled) return
    planner.changeLevel(edit(planner.level, () => drawn, planner.nameOf))
    planner.happened('LevelBorderInsertManip')
  }

  /** While it is drawn, a wall just lies there; rooms are worked out when the finger lets go. */
  private withLine(line: P[]): Level {
    const { level } = this.planner
    const corners = line.map(([x, y]) => ({ id: newId(), x, y }))
    const walls = corners.slice(1).map((to, i): Wall => ({
      id: newId(),
      from: corners[i].id,
      to: to.id,
      bulge: 0,
      thickness: this.thickness,
      height: 'ceiling',
      kind: this.kind,
      sides: [bare, bare],
    }))
    return { ...level, corners: [...level.corners, ...corners], walls: [...level.walls, ...walls] }
  }

  switchMethod() {
    this.isFree = !this.isFree
    this.report()
  }

  setThickness(text: unknown) {
    const { planner, selected } = this
    const mm = readLength(text, planner.look.imperial)
    if (!mm) return
    const thickness = Math.min(2000, Math.max(20, mm))
    if (!selected.length) this.thickness = thickness
    else if (planner.level.walls.some(w => selected.includes(w.id) && Math.abs(w.thickness - thickness) >= 1)) {
      planner.changeWalls(
        edit(
          planner.level,
          l => ({ ...l, walls: l.walls.map(w => (selected.includes(w.id) ? { ...w, thickness } : w)) }),
          planner.nameOf,
        ),
      )
    }
    this.report()
  }

  removeSelected() {
    const { planner, selected } = this
    if (selected.length)
      planner.changeLevel(
        edit(planner.level, l => removeWalls(l, selected), planner.nameOf),
        { selection: [] },
      )
  }

  round(way: 'tangent' | 'concentric') {
    const { planner, selected } = this
    const rounded = cornerize(planner.level, selected, way)
    // Where no corner lies between them, they stay selected.
    if (rounded !== planner.level)
      planner.changeLevel(
        edit(planner.level, () => rounded, planner.nameOf),
        { selection: [] },
      )
  }
}

/**
 * Turns a free-hand line into straight pieces, level and upright where they nearly are, and closes it where it comes
 * back to its start.
 */
function straightened(line: P[], reach: number): [number, number][] {
  const ends = reduce(line, reach * 0.8)
  const points = ends.map((p): [number, number] => [p[0], p[1]])
  for (let i = 1; i < points.length; i++) {
    const [dx, dy] = [Math.abs(points[i][0] - points[i - 1][0]), Math.abs(points[i][1] - points[i - 1][1])]
    if (dx < dy * 0.27) points[i][0] = points[i - 1][0]
    else if (dy < dx * 0.27) points[i][1] = points[i - 1][1]
  }
  const last = points[points.length - 1]
  if (points.length > 3 && distance(points[0], last) < reach * 2.5) endAt(points, points[0])
  return points
}

/** Moves the end of a line. Its last piece stays upright or level. */
function endAt(points: [number, number][], end: P) {
  const [before, last] = points.slice(-2)
  if (points.length > 2 && Math.abs(before[0] - last[0]) < 1) before[0] = end[0]
  else if (points.length > 2 && Math.abs(before[1] - last[1]) < 1) before[1] = end[1]
  points[points.length - 1] = [end[0], end[1]]
}

/** Leaves out points that lie near the line between their neighbours. */
function reduce(line: P[], within: number): P[] {
  if (line.length < 3) return line
  const first = line[0]
  const last = line[line.length - 1]
  let far = 0
  let most = within
  for (let i = 1; i < line.length - 1; i++) {
    const away = distanceToSegment(line[i], first, last)
    if (away > most) {
      most = away
      far = i
    }
  }
  return far
    ? [...reduce(line.slice(0, far + 1), within).slice(0, -1), ...reduce(line.slice(far), within)]
    : [first, last]
}
