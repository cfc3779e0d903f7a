/*
 * Paints a level onto a 2D canvas in layers, one over the other, from the ground up to the
 * lettering. The layers between are drawn in millimetres of the plan under one transform, so
 * whatever should keep its size on the screen is divided by the camera's scale. Shapes are kept
 * between frames and compared by identity: a changed level must bring new arrays, as one changed
 * in place would go on showing its old shapes. Pictures that are still loading are left out or
 * replaced by something plainer, and their arrival asks for another frame.
 */
import type { Camera } from './Camera'
import { Coverings } from './Coverings'
import { Lettering } from './Lettering'
import { sizeFor, type TopViews } from './TopViews'
import { dark, light, type Palette } from './palette'
import { groundOf, openingDrawing, pathsOf, trace, type OpeningDrawing, type PlanPaths } from './paths'
import { floorFinish } from '../plan/built/finishes'
import { placed } from '../plan/cut'
import type { P } from '../plan/geometry'
import { emptyLevel } from '../plan/level'
import { outlineOf, pieceOutline, piecesOf, roomFaces } from '../plan/outline'
import { kindOf, shapeValues, valuesOf } from '../plan/products'
import { isOutdoor } from '../plan/rooms'
import type { Item, Level, Opening, Placing, Session } from '../plan/types'
import { type ViewHost } from '../view'

type Context = CanvasRenderingContext2D

/** The form in which the planner keeps floor plans. A plan of somebody else could name a picture that fills the memory. */
const ownPicture = /^data:image\/(jpeg|png|webp);/
/**
 * Width times height of a floor plan's picture. One of 4000 × 4000 is just still drawn.
 */
const mostPixels = 16_000_000

/** Draws a level. Only shapes and pictures that changed are worked out again; a frame just fills them. */
export class Draughtsman {
  /**
   * The shapes of the level drawn last, with the four arrays they were made from. There is one
   * slot, so changing levels works them out again.
   */
  private paths: { corners: unknown; walls: unknown; openings: unknown; rooms: unknown; drawn: PlanPaths } | undefined
  private next: { corners: unknown; walls: unknown; path: Path2D } | undefined
  /**
   * Drawings by the opening object itself, each with the outline of the level it was made for.
   */
  private openings = new Map<Opening, { walls: unknown; drawing: OpeningDrawing | undefined }>()
  private readonly coverings: Coverings
  private readonly lettering: Lettering
  private readonly plans = new Map<string, HTMLImageElement>()
  private palette: Palette = light
  /**
   * True while a single room is edited. Floors and walls read it to fade the rest of the level.
   */
  private hidden = false
  /**
   * Pixels of the canvas per pixel of the page. Choosing the size of a picture needs it, since the
   * transform hides it from the layers.
   */
  private ratio = 1

  /**
   * The top views come from outside, so that draughtsmen with different cameras can share what is
   * already loaded.
   */
  constructor(
    private readonly host: ViewHost,
    private readonly camera: Camera,
    readonly topViews: TopViews,
  ) {
    // A covering that arrives late asks for a frame in the same way as a top view.
    this.coverings = new Coverings(host.catalog, topViews.arrived)
    this.lettering = new Lettering(host, camera)
  }

  /**
   * Opening drawings are also made from the catalogue, which isn't compared when they are looked
   * up. After products arrive they have to be thrown away, or the old drawings would stay.
   */
  forgetOpenings() {
    this.openings = new Map()
  }

  /**
   * The order of the calls is the order of the layers. Fields such as palette, ratio and hidden
   * are set first because the layers read them.
   */
  draw(context: Context, ratio: number, level: Level, session: Session, neighbour?: Level) {
    const { camera, host } = this
    const isPlan = session.camera.mode === 3
    // The finished plan is printed: it stands on white paper.
    this.palette = host.look.isDark && !isPlan ? dark : light
    this.ratio = ratio
    // Outside the finished plan there are no settings, and the defaults below show materials and
    // furniture.
    const settings = isPlan ? level.plan2d : undefined
    const paths = this.pathsFor(level)
    this.hidden = Boolean(session.singleRoom)

    // Replaces whatever transform the last frame left, so that clearing covers the whole canvas.
    context.setTransform(ratio, 0, 0, ratio, 0, 0)
    context.fillStyle = isPlan ? '#ffffff' : this.palette.ground
    context.fillRect(0, 0, camera.width, camera.height)
    if (!isPlan) this.grid(context)

    const k = camera.scale * ratio
    // The same mapping as the camera's toScreen, times the ratio. With the camera at x = 0, scale
    // 0.05, width 400 and ratio 2, a point at 1000 mm lands on 1000 × 0.1 + 400 = 500, which is
    // toScreen's 250 doubled.
    const inPlan = () =>
      context.setTransform(
        k,
        0,
        0,
        k,
        (camera.width / 2 - camera.x * camera.scale) * ratio,
        (camera.height / 2 - camera.y * camera.scale) * ratio,
      )
    const onScreen = () => context.setTransform(ratio, 0, 0, ratio, 0, 0)
    inPlan()
    if (neighbour && !isPlan) this.nextStorey(context, neighbour)
    // Lies under the floors, which therefore become see-through when there is such a picture.
    this.floorPlan(context, level)
    if (!isPlan) this.shadow(context, paths.ground)
    this.floors(context, level, session, paths, settings?.showMaterials ?? true)
    if (settings?.showFurnitures ?? true) this.items(context, level, session)
    this.walls(context, level, session, paths, settings?.wallColor === 'grey')
    this.selectedWalls(context, level, session)
    this.openingsOf(context, level, session)
    if (session.placing) this.placing(context, session.placing)
    this.marks(context, level, session)

    // Back to pixels of the page, in which the lettering is drawn.
    onScreen()
    this.lettering.draw(context, this.palette, level, session, settings)
  }

  /**
   * One pixel of the screen in millimetres: 20 at a scale of 0.05. Line widths and gaps multiplied
   * by it look the same at each zoom.
   */
  private get pixel() {
    return 1 / this.camera.scale
  }

  /**
   * Items and marks ask again within the same frame. That costs four comparisons, as long as
   * nothing else takes the slot in between.
   */
  private pathsFor(level: Level): PlanPaths {
    const { corners, walls, openings, rooms } = level
    const held = this.paths
    if (held && held.corners === corners && held.walls === walls && held.openings === openings && held.rooms === rooms)
      return held.drawn
    const drawn = pathsOf(level)
    this.paths = { corners, walls, openings, rooms, drawn }
    return drawn
  }

  private grid(context: Context) {
    const { camera } = this
    // At a scale of 0.05 a metre is 50 pixels wide and gets its own line. At 0.01 it would be 10,
    // so lines come every five metres; below 0.0028 even those are too close and the grid is left
    // out.
    const step = camera.scale * 1000 > 14 ? 1000 : 5000
    if (camera.scale * step < 14) return
    const [left, top] = camera.toPlan([0, 0])
    context.beginPath()
    // Starts at the first multiple of the step within the view, so the lines move along with the
    // plan. The loop ends once a line passes the right edge.
    for (let x = Math.ceil(left / step) * step; ; x += step) {
      const [sx] = camera.toScreen([x, 0])
      if (sx > camera.width) break
      // The half pixel puts a line one pixel wide onto a single column, where it would otherwise
      // blur across two.
      context.moveTo(Math.round(sx) + 0.5, 0)
      context.lineTo(Math.round(sx) + 0.5, camera.height)
    }
    for (let y = Math.ceil(top / step) * step; ; y += step) {
      const [, sy] = camera.toScreen([0, y])
      if (sy > camera.height) break
      context.moveTo(0, Math.round(sy) + 0.5)
      context.lineTo(camera.width, Math.round(sy) + 0.5)
    }
    context.strokeStyle = this.palette.grid
    context.lineWidth = 1
    context.stroke()
  }

  /** The storey above or below shows faintly, to build upon. */
  private nextStorey(context: Context, { corners, walls }: Level) {
    // Openings aren't compared, because the ground is made from corners and walls alone.
    if (this.next?.corners !== corners || this.next.walls !== walls)
      this.next = { corners, walls, path: groundOf({ corners, walls }) }
    context.globalAlpha = 0.13
    context.fillStyle = this.palette.wall
    context.fill(this.next.path)
    // There is no save and restore here, so the opacity must be set back by hand for the layers
    // that follow.
    context.globalAlpha = 1
  }

  private floorPlan(context: Context, { floorPlan }: Level) {
    if (!floorPlan || floorPlan.opacity <= 0 || !ownPicture.test(floorPlan.url)) return
    let image = this.plans.get(floorPlan.url)
    if (!image) {
      image = new Image()
      image.src = floorPlan.url
      // The frame that creates the image usually finds it incomplete and draws nothing. Its
      // arrival brings the frame that shows it.
      image.onload = this.topViews.arrived
      this.plans.set(floorPlan.url, image)
    }
    // A picture that failed to load counts as complete but has no width, and drawing it would
    // throw.
    if (!image.complete || !image.naturalWidth || image.naturalWidth * image.naturalHeight > mostPixels) return
    context.globalAlpha = floorPlan.opacity
    // The picture's size is in its own pixels: 2000 of them at 5 mm each cover ten metres.
    context.drawImage(
      image,
      floorPlan.x,
      floorPlan.y,
      floorPlan.width * floorPlan.mmPerPixel,
      floorPlan.height * floorPlan.mmPerPixel,
    )
    context.globalAlpha = 1
  }

  /** The house stands on its ground. */
  private shadow(context: Context, ground: Path2D) {
    context.save()
    // The shadow falls 3 pixels to the right and 5 down at each zoom. The stroke widens it by
    // another 2.5, and what is drawn later covers its middle.
    context.translate(this.pixel * 3, this.pixel * 5)
    context.fillStyle = context.strokeStyle = this.palette.shade
    context.lineWidth = this.pixel * 5
    context.lineJoin = 'round'
    context.stroke(ground)
    context.restore()
  }

  private floors(context: Context, level: Level, session: Session, paths: PlanPaths, showMaterials: boolean) {
    const picture = level.floorPlan && level.floorPlan.opacity > 0
    for (const room of level.rooms) {
      const path = paths.floors.get(room.id)
      // A room for which no floor could be traced is passed over.
      if (!path) continue
      const isOther = this.hidden && room.id !== session.singleRoom
      context.globalAlpha = picture ? 0.35 : isOther ? 0.35 : 1
      // The plain colour goes down first and stays visible if the covering can't be filled yet.
      context.fillStyle = isOutdoor(room.type) ? this.palette.garden : this.palette.floor
      context.fill(path, 'evenodd')
      const scale = this.camera.scale * this.ratio
      // A user who chooses a covering for the room sees it without the colour of the selection.
      const isChosen = session.selection.some(({ type, id }) => type === 'floor' && id === room.id)
      // The covering comes last in the condition: for faded rooms, or with materials switched off,
      // its texture isn't even asked for.
      const isCovered =
        showMaterials && !isOther && this.coverings.fill(context, path, room.floor, scale, floorFinish(room))
      if (isCovered && !isChosen) {
        context.fillStyle = this.palette.veil
        context.fill(path, 'evenodd')
      }
      context.globalAlpha = 1
    }
  }

  private items(context: Context, level: Level, session: Session) {
    const { camera } = this
    // The corners of the view in millimetres, to skip items that lie outside.
    const [left, top] = camera.toPlan([0, 0])
    const [right, bottom] = camera.toPlan([camera.width, camera.height])
    const face = session.singleRoom ? this.pathsFor(level).floors.get(session.singleRoom) : undefined
    for (const item of byHeight(level.items)) {
      // Half of width plus depth is at least half the diagonal, so no turn of the item can reach
      // farther. For 3000 × 4000 it is 3500, while the diagonal needs 2500.
      const reach = (item.size.x + item.size.y) / 2
      if (
        item.pos.x + reach < left ||
        item.pos.x - reach > right ||
        item.pos.y + reach < top ||
        item.pos.y - reach > bottom
      )
        continue
      context.save()
      // Must come before the item moves the context. The path is read under the current transform
      // but the point is not, so the point is taken to the canvas first.
      if (face && !context.isPointInPath(face, ...onCanvas(context, item.pos))) context.globalAlpha = 0.25
      this.item(context, item, level.height)
      context.restore()
    }
  }

  /**
   * Leaves the opacity and the transform changed, so callers put it between save and restore.
   */
  private item(context: Context, item: Item, ceiling: number) {
    const { host } = this
    const info = host.catalog.find(item.product)
    // Products of users can be shown as plain boxes, either all together or one by one.
    const isGray =
      info?.ref.type.startsWith('userProduct') && (host.look.forceGrayBoxes || host.look.grayBoxes.has(item.id))
    const kind = kindOf(info)
    // What hangs from the ceiling must not hide the table below it.
    if (item.pos.z > ceiling * 0.6) context.globalAlpha *= 0.55
    // Moving before turning makes the item turn about its own middle. The other way round it would
    // swing about the plan's origin.
    context.translate(item.pos.x, item.pos.y)
    context.rotate(item.angle)
    const values =
      info && kind && !isGray ? shapeValues(valuesOf(info, item), ref => this.coverings.finishOf(ref)) : undefined
    // Null leads to the box in full strength, for things without a known shape or meant to be
    // grey. Undefined leads to a paler box.
    const view = kind && values ? this.topViews.find(kind.id, values) : null
    if (view) {
      context.drawImage(
        sizeFor(view.pictures, view.width * this.camera.scale * this.ratio),
        view.left,
        view.top,
        view.width,
        view.height,
      )
      return
    }
    if (view === undefined && kind) context.globalAlpha *= 0.4
    const { x: w, y: d } = item.size
    // Small things get smaller corners: 25 mm for one that is 100 mm wide, so the rounding never
    // eats up a side.
    const round = Math.min(60, w / 4, d / 4)
    context.beginPath()
    context.roundRect(-w / 2, -d / 2, w, d, round)
    context.fillStyle = this.palette.box
    context.strokeStyle = this.palette.faintInk
    context.lineWidth = Math.max(this.pixel, 8)
    context.fill()
    context.stroke()
  }

  private walls(context: Context, level: Level, session: Session, paths: PlanPaths, isGrey: boolean) {
    const { palette } = this
    context.lineJoin = 'miter'
    context.globalAlpha = this.hidden ? 0.3 : 1
    // Low walls come first, so that full walls cover them where they meet.
    for (const [path, color] of [
      [paths.lowWalls, palette.lowWall],
      [paths.walls, isGrey ? '#9a9ba1' : palette.wall],
    ] as const) {
      context.fillStyle = context.strokeStyle = color
      context.fill(path)
      // Closes the hairlines that smoothing leaves between touching pieces.
      context.lineWidth = this.pixel * 0.5
      context.stroke(path)
    }
    // Dashes keep their length on the screen, but the line is at least 15 mm wide and so grows
    // when the user zooms in.
    context.lineWidth = Math.max(this.pixel * 1.2, 15)
    context.setLineDash([this.pixel * 7, this.pixel * 6])
    context.strokeStyle = palette.faintInk
    context.stroke(paths.separators)
    context.strokeStyle = palette.gardenEdge
    context.stroke(paths.exteriors)
    // Without this, the strokes of the later layers would be dashed, too.
    context.setLineDash([])
    context.globalAlpha = 1
    const single = session.singleRoom && roomFaces(level).get(session.singleRoom)
    if (!single) return
    // The walls of the one room that is edited stand out.
    const own = new Path2D()
    // Pieces with an opening are left out, so doors and windows keep their gaps. The rest is
    // painted in full strength over the faded walls.
    for (const { wall } of single.sides)
      for (const piece of piecesOf(level, wall)) if (!piece.opening) trace(own, pieceOutline(piece))
    context.fillStyle = palette.wall
    context.fill(own)
  }

  /** Below their doors and windows, which stay in sight. */
  private selectedWalls(context: Context, level: Level, { selection }: Session) {
    context.fillStyle = context.strokeStyle = this.palette.accent
    for (const { type, id } of selection) {
      // Choosing one side colours the whole wall. Things of other types, and walls that this level
      // doesn't have, are skipped.
      const sides = type === 'wall' || type === 'wallSide' ? outlineOf(level).walls.get(id)?.sides : undefined
      if (!sides) continue
      const path = new Path2D()
      // The lines of both sides, one after the other, make one ring around the wall.
      trace(path, [...sides[0].line, ...sides[1].line])
      context.fill(path)
      context.lineWidth = this.pixel * (sides[0].wall.kind === 'wall' ? 1 : 4)
      context.stroke(path)
    }
  }

  private openingsOf(context: Context, level: Level, session: Session) {
    const { palette } = this
    // Filled anew in each frame and then swapped in, so drawings of removed openings drop out by
    // themselves.
    const fresh = new Map<Opening, { walls: unknown; drawing: OpeningDrawing | undefined }>()
    context.lineJoin = 'round'
    for (const opening of level.openings) {
      const held = this.openings.get(opening)
      // Pays off as long as outlineOf gives the same object for an unchanged level. A moved wall
      // gives another outline and thus a new drawing.
      const entry =
        held && held.walls === outlineOf(level)
          ? held
          : { walls: outlineOf(level), drawing: openingDrawing(level, opening, this.host.catalog) }
      // Openings without a drawing are remembered as well, so they aren't tried again in each
      // frame.
      fresh.set(opening, entry)
      const { drawing } = entry
      if (!drawing) continue
      const isSelected = session.selection.some(t => t.type === 'opening' && t.id === opening.id)
      const color = isSelected ? palette.accent : palette.wall
      context.fillStyle = palette.opening
      // The gap covers the wall beneath, and the lines then go on top of it.
      context.fill(drawing.gap)
      context.strokeStyle = color
      context.lineWidth = Math.max(this.pixel * (isSelected ? 2 : 1), 12)
      context.stroke(drawing.lines)
      context.lineWidth = Math.max(this.pixel * 0.8, 7)
      context.globalAlpha = 0.55
      context.stroke(drawing.swing)
      context.globalAlpha = 1
    }
    this.openings = fresh
  }

  /** A room on its way: see-through, above everything. */
  private placing(context: Context, placing: Placing) {
    const { room, corners, walls, openings, items } = placed(placing)
    // The shapes can only be made from a whole level, so the parts of the room are put into an
    // empty one.
    const level: Level = { ...emptyLevel('', '', 0), rooms: [room], corners, walls, openings, items }
    // Goes past pathsFor, whose single slot must stay with the real level: the marks ask for it
    // next.
    const paths = pathsOf(level)
    context.globalAlpha = 0.55
    context.fillStyle = this.palette.floor
    for (const path of paths.floors.values()) context.fill(path)
    context.globalAlpha = 0.8
    for (const item of byHeight(items)) {
      context.save()
      this.item(context, item, 2500)
      context.restore()
    }
    context.fillStyle = this.palette.accent
    context.fill(paths.walls)
    context.globalAlpha = 1
    context.strokeStyle = this.palette.accent
    context.lineWidth = this.pixel * 2
    context.stroke(paths.exteriors)
  }

  private marks(context: Context, level: Level, session: Session) {
    const { palette } = this
    const paths = this.pathsFor(level)
    for (const thing of session.selection) {
      context.strokeStyle = palette.accent
      context.lineWidth = this.pixel * 2
      if (thing.type === 'item') {
        const item = level.items.find(i => i.id === thing.id)
        // The selection may name an item that isn't on this level.
        if (!item) continue
        // The frame keeps 5 pixels of distance. Around an item of 1000 mm at a scale of 0.05 that
        // is 100 mm on each side, so 1200 in all.
        const gap = this.pixel * 5
        context.save()
        context.translate(item.pos.x, item.pos.y)
        context.rotate(item.angle)
        context.beginPath()
        context.roundRect(
          -item.size.x / 2 - gap,
          -item.size.y / 2 - gap,
          item.size.x + 2 * gap,
          item.size.y + 2 * gap,
          this.pixel * 7,
        )
        context.stroke()
        context.restore()
      } else if (thing.type === 'floor' || thing.type === 'ceiling') {
        // A ceiling is marked by the outline of its room's floor, under the same id.
        const path = paths.floors.get(thing.id)
        if (!path) continue
        context.lineWidth = this.pixel * 3
        context.stroke(path)
      }
    }
  }
}

/**
 * Held weakly by the unsorted array, so a sorted copy can go when its level does. Items moved
 * within the same array would keep their old order.
 */
const sorted = new WeakMap<Item[], Item[]>()
/** Rugs lie below, lamps hang above. */
function byHeight(items: Item[]): Item[] {
  // Sorts by the upper edge, not by where a thing stands: a rug ends at 10 mm and comes before a
  // table that ends at 750. The copy leaves the level's own order alone.
  const held = sorted.get(items) ?? items.toSorted((a, b) => a.pos.z + a.size.z - (b.pos.z + b.size.z))
  sorted.set(items, held)
  return held
}

/**
 * The result is in pixels of the canvas, with the ratio already in it.
 */
const onCanvas = (context: Context, { x, y }: { x: number; y: number }): P => {
  const p = context.getTransform().transformPoint({ x, y })
  return [p.x, p.y]
}
