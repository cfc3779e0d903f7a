/*
 * Puts text and handles over an already scaled plan, working in screen pixels and going through
 * the camera for each position. One pass of draw first settles which rooms show wall lengths, then
 * reserves boxes for the room names, writes the lengths into what is left, and only then writes
 * the names on top. The list of reserved boxes is the state these steps share, so whoever asks
 * first wins and a later length that collides is dropped. Opening sizes, legend and guides follow,
 * the guides last so that they lie over the rest.
 */
import type { Camera } from './Camera'
import { drawDistance } from './drawDistance'
import { light, type Palette } from './palette'
import { measureOf, measuresOf, openingMeasures, outerMeasures, type Measure } from './paths'
import { turnHandle } from './pick'
import { add, type Box, boxOf, middle, sub, type P } from '../plan/geometry'
import { outlineOf, roomFaces } from '../plan/outline'
import { footprint } from '../plan/place'
import { canTurn } from '../plan/products'
import { isOutdoor } from '../plan/rooms'
import type { Level, Plan2dSettings, Session } from '../plan/types'
import { rulerLength, shownArea, shownLength } from '../plan/units'
import { measuredSide } from '../plan/wallLength'
import type { ViewHost } from '../view'

type Context = CanvasRenderingContext2D

const letterSize = (step: Plan2dSettings['measureSize']) => 8 + step * 2
/** The distance from a wall to the text with its length, inside the room (px). */
const INSIDE = 14
const font = (size: number, weight: number) => `${weight} ${size}px Inter, system-ui, sans-serif`

/**
 * Dividing by the scale turns pixels into plan units, so the gap looks the same at any zoom: 14 px
 * at 0.1 px per mm is 140 mm along `out`.
 */
const textPlace = ({ from, to, out }: Pick<Measure, 'from' | 'to' | 'out'>, off: number, camera: Camera) =>
  camera.toScreen(add(middle(from, to), out, off / camera.scale))

/** The place that the length of a selected wall needs on the screen. */
export function lengthPlace(level: Level, wall: string, editedRoom: string | undefined, camera: Camera) {
  const side = measuredSide(level, wall, editedRoom)
  // A curved wall gets no place, just as draw writes no length of its own for a curved wall that
  // stands free.
  if (!side || side.axis.arc) return undefined
  const measure = measureOf(side)
  const [x, y] = sub(measure.to, measure.from)
  // The angle needs no turning to a readable direction here, because placeAt gives the same box
  // for a line and its reverse. 60 by 16 px is a fixed allowance, not a measured text.
  return placeAt(textPlace(measure, INSIDE, camera), 60, 16, Math.atan2(y, x))
}

/**
 * Keeps a finished label until the lengths are drawn. `face` is the complete font string, since
 * the context's font will have changed by then.
 */
type Writing = [text: string, x: number, y: number, face: string, color: string]

/** Writes and draws everything that keeps its size at any zoom: names, areas, lengths and handles. */
export class Lettering {
  private palette: Palette = light
  /** The boxes of all texts so far, so that none is written over another. */
  private written: Box[] = []

  constructor(
    private readonly host: ViewHost,
    private readonly camera: Camera,
  ) {}

  draw(context: Context, palette: Palette, level: Level, session: Session, settings?: Plan2dSettings) {
    this.palette = palette
    // Boxes of the previous frame would otherwise block the same texts in this one.
    this.written = []
    const measured = measuredRooms(level, session, settings)
    const size = settings ? letterSize(settings.measureSize) : 11
    // Runs before any length is written, so that names get their boxes first. A measured room
    // gives up a strip on both sides: with 11 px letters that is 2 * 14 + 11 = 39 px of its width
    // and of its height.
    const names = this.labels(context, level, session, settings, id => (measured.has(id) ? 2 * INSIDE + size : 0))
    if (!settings && !session.singleRoom)
      for (const measure of outerMeasures(level)) this.measure(context, measure, 11, size)
    // With two or more things selected there is no such wall, so `side` stays undefined and no
    // single side is passed on to measuresOf.
    const wall = session.selection.length === 1 ? session.selection.find(({ type }) => type === 'wall') : undefined
    const side = wall && measuredSide(level, wall.id, session.singleRoom)
    for (const id of measured) {
      const face = roomFaces(level).get(id)
      if (face) for (const measure of measuresOf(face, side)) this.measure(context, measure, INSIDE, size)
    }
    // A wall that stands free, in no room, tells its own length.
    if (side && !side.axis.arc && !measured.size) this.measure(context, measureOf(side), INSIDE, size)
    // A measure's line may run through the middle of an angled room: it stops beside the name.
    for (const name of names) this.write(context, ...name)
    // Comes after the lengths of the walls, so an opening's size gives way where the two would
    // collide.
    if (settings?.showBayMeasures) this.openings(context, level, settings)
    if (settings?.showAnnotations) this.legend(context, level)
    this.guides(context, level, session)
  }

  /** Finds places for the rooms' names. `takenIn` a room is what its measures need of its width, and of its height. */
  private labels(
    context: Context,
    level: Level,
    session: Session,
    settings: Plan2dSettings | undefined,
    takenIn: (roomID: string) => number,
  ): Writing[] {
    const { camera, host, palette } = this
    const names: Writing[] = []
    const showName = settings?.showRoomName ?? true
    const showArea = settings?.showRoomSurface ?? true
    const faces = roomFaces(level)
    // A small piece would disappear under the name of its room just when it is added or moved.
    const pieces = level.items.filter(({ id }) => session.selection.some(thing => thing.id === id))
    const chosen = boxOf(pieces.flatMap(footprint).map(camera.toScreen))
    // These settings must last until draw writes the names. The lengths written in between restore
    // the context, and the legend, which aligns to the left, comes later. Round joins keep the
    // halo from growing spikes at sharp letter corners.
    context.textAlign = 'center'
    context.textBaseline = 'middle'
    context.lineJoin = 'round'
    for (const room of level.rooms) {
      const face = faces.get(room.id)
      const box = face && boxOf(face.outline)
      if (!face || !box || (session.singleRoom && room.id !== session.singleRoom)) continue
      const width = (box.right - box.left) * camera.scale - takenIn(room.id)
      const height = (box.bottom - box.top) * camera.scale - takenIn(room.id)
      const [x, y] = camera.toScreen(room.inside)
      // The margin keeps names whose middle is just outside the view but whose letters still reach
      // into it.
      if (x < -60 || y < -30 || x > camera.width + 60 || y > camera.height + 30) continue
      // A long name is written smaller before it is cut.
      context.font = font(13, 600)
      // The width at 13 px is scaled to the room: a name 150 px wide with 132 px available gets 13
      // * 120 / 150 = 10.4 px. Below 10 px it shrinks no further and fitText cuts it instead. An
      // empty name divides by zero, which gives Infinity and so 13.
      const size = Math.max(10, Math.min(13, (13 * (width - 12)) / context.measureText(room.name).width))
      context.font = font(size, 600)
      const name = showName ? fitText(context, room.name, width - 10) : ''
      const area = shownArea(face.area, host.look.imperial, host.look.language)
      context.font = font(11.5, 500)
      // Two lines need more than 44 px of height, an area alone more than 20. In between, a room
      // with a name shows just the name, centred.
      const hasArea = showArea && context.measureText(area).width < width - 10 && height > (name ? 44 : 20)
      const label = (text: string, at: P, size: number, weight: number, color: string) => {
        context.font = font(size, weight)
        const { width } = context.measureText(text)
        // Name and area are tested one by one, so a selected piece may hide one and leave the
        // other.
        if (chosen && areOver(chosen, placeAt(at, width, size))) return
        names.push([text, ...at, context.font, color])
        this.takePlace(at, width, size)
      }
      if (name && height > 22) label(name, [x, y - (hasArea ? 8 : 0)], size, 600, palette.ink)
      if (hasArea) label(area, [x, y + (name ? 8 : 0)], 11.5, 500, palette.faintInk)
    }
    return names
  }

  /** Whether nothing is written there yet. */
  private takePlace(at: P, width: number, height: number, angle = 0): boolean {
    // A slanted text is tested by its upright bounding box. A free place is claimed in the same
    // call, so ask only for text that will be written.
    const place = placeAt(at, width, height, angle)
    if (this.written.some(other => areOver(other, place))) return false
    this.written.push(place)
    return true
  }

  private write(context: Context, ...[text, x, y, face, color]: Writing) {
    context.font = face
    context.strokeStyle = this.palette.halo
    // The halo is stroked first and the letters filled over it, which leaves about 2 px of it
    // showing around them. Alignment is whatever the caller has set.
    context.lineWidth = 4
    context.strokeText(text, x, y)
    context.fillStyle = color
    context.fillText(text, x, y)
  }

  /** Writes the width and the height of openings that lead outside. */
  private openings(context: Context, level: Level, { measureSize, showMeasures }: Plan2dSettings) {
    const { look } = this.host
    // On a terrace, the first line along the wall is the terrace's own.
    const onGround = showMeasures.some(({ value }) => value) ? 30 : 10
    // What remains in `measure` after taking out the two other fields is passed on as an ordinary
    // measure, with the joined sizes as its text.
    for (const { height, isOnGround, ...measure } of openingMeasures(level)) {
      const sizes = [measure.length, height].map(mm => shownLength(mm, look.imperial, look.language))
      this.measure(context, measure, isOnGround ? onGround : 10, letterSize(measureSize), sizes.join(' × '))
    }
  }

  /**
   * What the plan shows, how large it is, and a ruler: in the paper's corner, as the studio's button lies over the middle
   * of its lower edge.
   */
  private legend(context: Context, level: Level) {
    const { camera, host, palette } = this
    const { imperial, language } = host.look
    if (!level.corners.length) return
    const { width, height } = camera.paperSize
    // The paper lies in the middle of the view: 800 px of paper in a view of 1000 start at 100, so
    // the text starts at 120.
    const [x, below] = [(camera.width - width) / 2 + 20, (camera.height + height) / 2 - 20]
    const indoors = level.rooms.filter(room => !isOutdoor(room.type))
    const area = indoors.reduce((sum, room) => sum + (roomFaces(level).get(room.id)?.area ?? 0), 0)
    context.textAlign = 'left'
    context.textBaseline = 'middle'
    this.write(context, level.name, x, below - 20, font(14, 600), palette.ink)
    // Relies on the bold font that the write before it has left in the context; measuring after
    // another write would give a wrong start for the area.
    const from = x + context.measureText(`${level.name}  `).width
    this.write(context, shownArea(area, imperial, language), from, below - 20, font(12, 500), palette.faintInk)

    const length = rulerLength(camera.scale, imperial)
    const end = x + length * camera.scale
    context.strokeStyle = palette.ink
    context.lineWidth = 1.5
    context.beginPath()
    context.moveTo(x, below - 4)
    context.lineTo(x, below)
    context.lineTo(end, below)
    context.lineTo(end, below - 4)
    context.stroke()
    this.write(context, shownLength(length, imperial, language), end + 8, below - 2, font(11, 500), palette.faintInk)
  }

  /** A length written along its line, `off` pixels beside it. */
  private measure(context: Context, { from, to, out, length }: Measure, off: number, size: number, own?: string) {
    const { camera, host, palette } = this
    const text = own ?? shownLength(length, host.look.imperial, host.look.language)
    const along = length * camera.scale
    context.font = font(size, 500)
    const width = context.measureText(text).width
    // The size of a window may be wider than the window, but not than the wall around it.
    if (along * (own ? 4 : 1) < width + 8) return
    const [x, y] = textPlace({ from, to, out }, off, camera)
    const raw = Math.atan2(to[1] - from[1], to[0] - from[0])
    // Keeps text from standing on its head: a line running left, at 180°, is written at 0°. The
    // 0.01 puts both directions of an upright line, even slightly inexact ones, at about +90°, so
    // that upright lengths read the same way.
    const angle = raw > Math.PI / 2 + 0.01 ? raw - Math.PI : raw <= -Math.PI / 2 + 0.01 ? raw + Math.PI : raw
    // Asked before anything is drawn, so a length without room loses its line as well as its text.
    if (!this.takePlace([x, y], width, size, angle)) return
    context.save()
    context.translate(x, y)
    context.rotate(angle)
    context.textAlign = 'center'
    context.textBaseline = 'middle'
    // Leaves at least 12 px of line on each side after the 6 px gap. A 40 px text on a 100 px wall
    // gets lines from 26 to 50 px either side of the middle, each ending in a small tick.
    if (along > width + 36) {
      const half = along / 2
      context.strokeStyle = palette.faintInk
      context.globalAlpha = 0.6
      context.lineWidth = 1
      context.beginPath()
      for (const way of [-1, 1]) {
        context.moveTo((way * width) / 2 + way * 6, 0)
        context.lineTo(way * half, 0)
        context.moveTo(way * half, -3)
        context.lineTo(way * half, 3)
      }
      context.stroke()
      context.globalAlpha = 1
    }
    this.write(context, text, 0, 0, font(size, 500), palette.ink)
    context.restore()
  }

  private guides(context: Context, level: Level, session: Session) {
    const { camera, host, palette } = this
    const thing =
      session.selection.length === 1 && host.look.editing && !session.tool ? session.selection[0] : undefined
    const item = thing?.type === 'item' ? level.items.find(i => i.id === thing.id) : undefined
    // Found before the guides are drawn, because drawDistance is given the handle's position too.
    const turn =
      item && canTurn(host.catalog.find(item.product)) ? camera.toScreen(turnHandle(item, camera)) : undefined
    for (const guide of session.guides) {
      if (guide.type === 'line') {
        const [a, b] = [camera.toScreen(guide.from), camera.toScreen(guide.to)]
        context.strokeStyle = palette.accent
        context.lineWidth = 1
        context.setLineDash([5, 4])
        context.beginPath()
        context.moveTo(...a)
        context.lineTo(...b)
        context.stroke()
        // The context is shared, so without this reset the handles and later strokes would be
        // dashed too.
        context.setLineDash([])
      } else if (guide.type === 'measure')
        drawDistance(context, palette, host.look, guide, camera.toScreen(guide.from), camera.toScreen(guide.to), turn)
      else this.handle(context, camera.toScreen(guide.at), guide.icon)
    }
    if (turn) this.handle(context, turn, 'turn')
    const corner = thing?.type === 'corner' ? outlineOf(level).at.get(thing.id) : undefined
    if (corner) this.handle(context, camera.toScreen(corner))
  }

  private handle(context: Context, [x, y]: P, icon?: 'move' | 'turn') {
    const { palette } = this
    const radius = icon ? 13 : 9
    context.beginPath()
    context.arc(x, y, radius, 0, 2 * Math.PI)
    context.fillStyle = palette.handle
    context.fill()
    context.strokeStyle = palette.accent
    context.lineWidth = 2
    context.stroke()
    context.lineWidth = 1.8
    context.lineCap = context.lineJoin = 'round'
    // Starts a new path, or the circle would be stroked again with the icon. Without an icon the
    // path stays empty and the last stroke draws nothing.
    context.beginPath()
    if (icon === 'turn') {
      // Runs clockwise through 288° and leaves a gap at the top. The arrowhead sits at the arc's
      // start, on the upper right.
      context.arc(x, y, 5.5, -0.4 * Math.PI, 1.2 * Math.PI)
      const [tx, ty] = [x + 5.5 * Math.cos(-0.4 * Math.PI), y + 5.5 * Math.sin(-0.4 * Math.PI)]
      context.moveTo(tx + 3.5, ty - 2.5)
      context.lineTo(tx, ty)
      context.lineTo(tx + 3, ty + 3.5)
    } else if (icon === 'move') {
      for (const [dx, dy] of [
        [1, 0],
        [-1, 0],
        [0, 1],
        [0, -1],
      ]) {
        context.moveTo(x, y)
        context.lineTo(x + dx * 7, y + dy * 7)
        // Swapping dx and dy gives the sideways direction. For [1, 0] the head goes from (4.5,
        // 2.5) to the tip (7, 0) and back to (4.5, -2.5), relative to the middle.
        context.moveTo(x + dx * 7 - dx * 2.5 + dy * 2.5, y + dy * 7 - dy * 2.5 + dx * 2.5)
        context.lineTo(x + dx * 7, y + dy * 7)
        context.lineTo(x + dx * 7 - dx * 2.5 - dy * 2.5, y + dy * 7 - dy * 2.5 - dx * 2.5)
      }
    }
    context.stroke()
    context.lineCap = 'butt'
  }
}

/**
 * The upright box around a text turned about its middle: 60 by 16 px at 90° reaches 8 px to each
 * side and 30 px up and down. At a slant it is larger than the text itself.
 */
function placeAt([x, y]: P, width: number, height: number, angle = 0): Box {
  const [cos, sin] = [Math.abs(Math.cos(angle)), Math.abs(Math.sin(angle))]
  const [across, down] = [(width * cos + height * sin) / 2, (width * sin + height * cos) / 2]
  return { left: x - across, right: x + across, top: y - down, bottom: y + down }
}
/**
 * Boxes that merely touch don't count as overlapping.
 */
const areOver = (a: Box, b: Box) => a.left < b.right && a.right > b.left && a.top < b.bottom && a.bottom > b.top

/** Rooms whose walls tell their lengths. */
function measuredRooms(level: Level, session: Session, settings?: Plan2dSettings): Set<string> {
  const measured = new Set<string>()
  for (const thing of session.selection) {
    if (thing.type === 'floor') measured.add(thing.id)
    if (thing.type === 'wall') {
      const sides = outlineOf(level).walls.get(thing.id)?.sides
      // Faces are compared by identity, so outlineOf and roomFaces must hand out the same objects.
      // A wall between two rooms adds both; one that borders none adds nothing, which draw takes
      // as standing free.
      for (const [id, face] of roomFaces(level)) if (sides?.some(side => side.face === face)) measured.add(id)
    }
  }
  for (const room of settings?.showMeasures ?? []) if (room.value) measured.add(room.uuid)
  if (session.singleRoom && !settings) measured.add(session.singleRoom)
  return measured
}

/** Shortened to what fits; nothing rather than a single letter. */
function fitText(context: Context, text: string, width: number): string {
  // Measures with the font now set, so the caller must choose it first. Cutting stops at three
  // letters plus the ellipsis, and spaces before the ellipsis are trimmed.
  if (context.measureText(text).width <= width) return text
  for (let length = text.length - 1; length > 2; length--) {
    const short = `${text.slice(0, length).trimEnd()}…`
    if (context.measureText(short).width <= width) return short
  }
  return ''
}
