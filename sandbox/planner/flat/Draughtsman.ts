/*
 * Paints one frame of the flat plan. `draw` lays down the background, then the layers from the
 * floor upwards in the plan's millimetres, and finally texts, guides and handles in screen pixels,
 * so that these keep their size at any zoom. Paths, openings, coverings and pictures are held
 * between frames and mostly looked up by the identity of model objects, so a change must replace
 * an object, not alter it in place. Layers share one context, and each must undo the transparency,
 * dashes or transform it sets.
 */
import type { Camera } from './Camera'
import { canvas, sizeFor, sizesOf, type Sizes, type TopViews } from './TopViews'
import { dark, light, type Palette } from './palette'
import { groundOf, measuresOf, openingDrawing, pathsOf, trace, type Measure, type OpeningDrawing, type PlanPaths } from './paths'
import { turnHandle } from './pick'
import { material } from '../../furniture/materials'
import { texture } from '../../furniture/textures/textures'
import { placed } from '../model/cut'
import { add, boxOf, middle, type P } from '../model/geometry'
import { emptyLevel } from '../model/level'
import { outlineOf, pieceOutline, piecesOf, roomFaces } from '../model/outline'
import { isOutdoor } from '../model/rooms'
import type { Item, Level, Opening, Placing, Ref, Session, Surface, Thing } from '../model/types'
import { shownArea, shownLength } from '../model/units'
import { kindOf, shapeValues } from '../page/parameters'
import { valuesOf, type ViewHost } from '../view'

type Context = CanvasRenderingContext2D

const font = (size: number, weight: number) => `${weight} ${size}px Inter, system-ui, sans-serif`

/** Draws a level. Only shapes and pictures that changed are worked out again; a frame just fills them. */
export class Draughtsman {
  /**
   * The paths of the level drawn last, with the four inputs they were made from.
   */
  private paths: { corners: unknown; walls: unknown; openings: unknown; rooms: unknown; drawn: PlanPaths } | undefined
  private lower: { corners: unknown; walls: unknown; path: Path2D } | undefined
  /**
   * `walls` holds the outline a drawing was made for; an opening whose drawing is undefined is
   * skipped.
   */
  private openings = new Map<Opening, { walls: unknown; drawing: OpeningDrawing | undefined }>()
  /**
   * Keyed by finish name or picture address. A missing entry means not tried yet; null means there
   * is no picture to use: a plain colour, a picture still loading, or one that failed. Each size
   * of a picture has its own pattern.
   */
  private readonly coverings = new Map<string, { pictures: Sizes; patterns: Map<ImageBitmap, CanvasPattern | null>; metres: number } | null>()
  /**
   * Holds images from the moment they start to load, so later frames do not request them again.
   */
  private readonly plans = new Map<string, HTMLImageElement>()
  private palette: Palette = light
  private hidden = false
  private ratio = 1

  constructor(private readonly host: ViewHost, private readonly camera: Camera, readonly topViews: TopViews) {}

  /**
   * Opening drawings also depend on the catalogue, which the check in `openingsOf` does not
   * compare; they have to be dropped when it changes.
   */
  forgetOpenings() {
    this.openings = new Map()
  }

  draw(context: Context, ratio: number, level: Level, session: Session, below?: Level) {
    const { camera, host } = this
    this.palette = host.look.isDark ? dark : light
    this.ratio = ratio
    const isPlan = session.camera.mode === 3
    // Undefined outside the plan mode, and each setting then falls back to showing its layer.
    const settings = isPlan ? level.plan2d : undefined
    const paths = this.pathsFor(level)
    this.hidden = Boolean(session.singleRoom)

    context.setTransform(ratio, 0, 0, ratio, 0, 0)
    context.fillStyle = isPlan && !host.look.isDark ? '#ffffff' : this.palette.ground
    context.fillRect(0, 0, camera.width, camera.height)
    if (!isPlan) this.grid(context)

    // From millimetres to canvas pixels. With a width of 800, a scale of 0.1, a ratio of 2 and the
    // camera at x 5000, `k` is 0.2 and the shift (400 - 500) * 2 = -200, so plan x 5000 lands on
    // 800, the middle of 1600 canvas pixels.
    const k = camera.scale * ratio
    const inPlan = () => context.setTransform(k, 0, 0, k, (camera.width / 2 - camera.x * camera.scale) * ratio, (camera.height / 2 - camera.y * camera.scale) * ratio)
    const onScreen = () => context.setTransform(ratio, 0, 0, ratio, 0, 0)
    inPlan()
    if (below && !isPlan) this.storeyBelow(context, below)
    // The order is the stacking: the floors cover the inner part of the shadow, and the gaps of
    // openings are painted over finished walls.
    this.floorPlan(context, level)
    if (!isPlan) this.shadow(context, paths.ground)
    this.floors(context, level, session, paths, settings?.showMaterials ?? true)
    if (settings?.showFurnitures ?? true) this.items(context, level, session)
    this.walls(context, level, session, paths, settings?.wallColor === 'grey')
    this.openingsOf(context, level, session)
    if (session.placing) this.placing(context, session.placing)
    this.marks(context, level, session)

    onScreen()
    this.labels(context, level, session, settings)
    this.measures(context, level, session, settings)
    this.guides(context, level, session)
  }

  /**
   * The millimetres one screen pixel covers, 20 at a scale of 0.05. Line widths and gaps
   * multiplied by it look the same at any zoom. The ratio is left out because the transform
   * already holds it.
   */
  private get pixel() {
    return 1 / this.camera.scale
  }

  private pathsFor(level: Level): PlanPaths {
    const { corners, walls, openings, rooms } = level
    const held = this.paths
    if (held && held.corners === corners && held.walls === walls && held.openings === openings && held.rooms === rooms) return held.drawn
    const drawn = pathsOf(level)
    this.paths = { corners, walls, openings, rooms, drawn }
    return drawn
  }

  private grid(context: Context) {
    const { camera } = this
    // Lines must be at least 14 pixels apart. A scale of 0.02 gives one metre 20 pixels; at 0.01
    // it would get 10, so the step becomes five metres, 50 pixels; at 0.002 even those get only 10
    // and the grid is left out.
    const step = camera.scale * 1000 > 14 ? 1000 : 5000
    if (camera.scale * step < 14) return
    const [left, top] = camera.toPlan([0, 0])
    context.beginPath()
    // Starts at the first multiple of the step inside the view: a left edge at -2300 gives -2000.
    // The half pixel puts a line of width 1 onto one pixel column instead of smearing it over two.
    for (let x = Math.ceil(left / step) * step; ; x += step) {
      const [sx] = camera.toScreen([x, 0])
      if (sx > camera.width) break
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

  /** Faintly, to build upon. */
  private storeyBelow(context: Context, { corners, walls }: Level) {
    // Kept apart from the main paths, so that both storeys stay cached together.
    if (this.lower?.corners !== corners || this.lower.walls !== walls) this.lower = { corners, walls, path: groundOf({ corners, walls }) }
    context.globalAlpha = 0.13
    context.fillStyle = this.palette.wall
    context.fill(this.lower.path)
    context.globalAlpha = 1
  }

  private floorPlan(context: Context, { floorPlan }: Level) {
    if (!floorPlan || floorPlan.opacity <= 0) return
    let image = this.plans.get(floorPlan.url)
    if (!image) {
      image = new Image()
      image.src = floorPlan.url
      // Loading finishes after this frame, so the host is told to bring about another one.
      image.onload = () => this.host.cameraChanged()
      this.plans.set(floorPlan.url, image)
    }
    // A failed image also counts as complete, but has no natural width; drawing it would throw.
    if (!image.complete || !image.naturalWidth) return
    context.globalAlpha = floorPlan.opacity
    context.drawImage(image, floorPlan.x, floorPlan.y, floorPlan.width * floorPlan.mmPerPixel, floorPlan.height * floorPlan.mmPerPixel)
    context.globalAlpha = 1
  }

  /** The house stands on its ground. */
  private shadow(context: Context, ground: Path2D) {
    // Only the outline is stroked, moved 3 pixels right and 5 down, which leaves a soft rim beside
    // the house. Moving the context rather than the path lets the cached path be used as it is.
    context.save()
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
      if (!path) continue
      const isOther = this.hidden && room.id !== session.singleRoom
      // Floors fade over a visible floor plan picture, so it can be traced, and around a room
      // edited alone. The transparency still holds while `cover` runs, so coverings fade too.
      context.globalAlpha = picture ? 0.35 : isOther ? 0.35 : 1
      context.fillStyle = isOutdoor(room.type) ? this.palette.garden : this.palette.floor
      context.fill(path, 'evenodd')
      if (showMaterials && room.floor.material && !isOther) this.cover(context, path, room.floor)
      context.globalAlpha = 1
    }
  }

  private cover(context: Context, path: Path2D, { material: ref, orientation, offset }: Surface) {
    if (!ref) return
    // A finish from the catalogue goes before the user's own picture. A finish without texture
    // becomes a flat colour; with neither finish nor loaded picture, the plain floor already
    // painted remains.
    const finish = this.finishOf(ref)
    const look = finish ? this.coveringOf(finish) : this.ownPicture(ref)
    if (look) {
      const across = look.metres * 1000
      // Picks the picture by the canvas pixels one tile takes up, so patterns are neither coarse
      // nor needlessly large.
      const picture = sizeFor(look.pictures, across * this.camera.scale * this.ratio)
      const held = look.patterns.get(picture)
      // Null is a kept result as well: a pattern the browser could not create is not tried again.
      const pattern = held === undefined ? context.createPattern(picture, 'repeat') : held
      look.patterns.set(picture, pattern)
      if (!pattern) return
      // Offsets count in tiles and the matrix turns in degrees. A tile of 0.5 m is 500 mm across,
      // so an offset of 0.5 moves it by 250 mm, and a picture 256 pixels wide is scaled by 500 /
      // 256.
      pattern.setTransform(new DOMMatrix().translate(offset[0] * across, offset[1] * across).rotate((orientation * 180) / Math.PI).scale(across / picture.width))
      context.fillStyle = pattern
    } else if (finish) context.fillStyle = colorText(material(finish).color)
    else return
    context.fill(path, 'evenodd')
    context.fillStyle = this.palette.veil
    context.fill(path, 'evenodd')
  }

  private finishOf(ref: Ref): string | undefined {
    const finish = this.host.catalog.find(ref)?.shape?.values.finish
    return typeof finish === 'string' ? finish : undefined
  }

  /** A covering's texture; null for a plain colour. */
  private coveringOf(finish: string) {
    const held = this.coverings.get(finish)
    if (held !== undefined) return held
    const look = material(finish)
    const baked = look.texture ? texture(look.texture, 256) : undefined
    if (baked) {
      const tile = canvas(baked.size, baked.size)
      tile.context.putImageData(new ImageData(new Uint8ClampedArray(baked.color), baked.size, baked.size), 0, 0)
      // The texture is tinted by multiplying it with the colour; white would change nothing.
      if (look.color !== 0xffffff) {
        tile.context.globalCompositeOperation = 'multiply'
        tile.context.fillStyle = colorText(look.color)
        tile.context.fillRect(0, 0, baked.size, baked.size)
      }
      return this.keep(finish, tile.element, baked.metres)
    }
    this.coverings.set(finish, null)
    return null
  }

  private keep(name: string, picture: OffscreenCanvas, metres: number) {
    const covering = { pictures: sizesOf(picture), patterns: new Map<ImageBitmap, CanvasPattern | null>(), metres }
    this.coverings.set(name, covering)
    return covering
  }

  /** A covering that a user made from a picture: one metre wide. */
  private ownPicture(ref: Ref) {
    const address = this.host.catalog.find(ref)?.image
    if (!address) return undefined
    const held = this.coverings.get(address)
    if (held !== undefined) return held
    // Set before loading starts, so frames drawn meanwhile do not fetch again. `keep` replaces it
    // on success; after a failure it stays, and the address is not retried.
    this.coverings.set(address, null)
    const load = async () => {
      const bitmap = await createImageBitmap(await (await fetch(address)).blob())
      const tile = canvas(bitmap.width, bitmap.height)
      tile.context.drawImage(bitmap, 0, 0)
      this.keep(address, tile.element, 1)
      this.topViews.arrived()
    }
    // Without its picture the floor stays plain.
    load().catch(() => undefined)
    return undefined
  }

  private items(context: Context, level: Level, session: Session) {
    const { camera } = this
    const [left, top] = camera.toPlan([0, 0])
    const [right, bottom] = camera.toPlan([camera.width, camera.height])
    const face = session.singleRoom ? this.pathsFor(level).floors.get(session.singleRoom) : undefined
    for (const item of byHeight(level.items)) {
      // Half of width plus depth is no less than half the diagonal, so a turned piece is not
      // dropped while part of it shows: 2000 by 1000 gives 1500, the half diagonal being about
      // 1118.
      const reach = (item.size.x + item.size.y) / 2
      if (item.pos.x + reach < left || item.pos.x - reach > right || item.pos.y + reach < top || item.pos.y - reach > bottom) continue
      context.save()
      // `isPointInPath` applies the current transform to the path but not to the point, so the
      // item's centre is converted to canvas pixels first. It must happen before `item` moves the
      // context.
      if (face && !context.isPointInPath(face, ...onCanvas(context, item.pos))) context.globalAlpha = 0.25
      this.item(context, item, level.height)
      context.restore()
    }
  }

  /**
   * Moves, turns and fades the context without restoring it, so callers wrap it in `save` and
   * `restore`. Transparency is multiplied, which lets reasons add up: a high piece outside the
   * single room gets 0.25 * 0.55, about 0.14.
   */
  private item(context: Context, item: Item, ceiling: number) {
    const { host } = this
    const info = host.catalog.find(item.product)
    // Gray boxes concern user products only, either all of them or those listed by id. Such a
    // piece gets no values and ends as the plain box below.
    const isGray = info?.ref.type.startsWith('userProduct') && (host.look.forceGrayBoxes || host.look.grayBoxes.has(item.id))
    const kind = kindOf(info)
    // What hangs from the ceiling must not hide the table below it.
    if (item.pos.z > ceiling * 0.6) context.globalAlpha *= 0.55
    context.translate(item.pos.x, item.pos.y)
    context.rotate(item.angle)
    const values = info && kind && !isGray ? shapeValues(valuesOf(info, item), ref => this.finishOf(ref)) : undefined
    const view = kind && values ? this.topViews.find(kind.id, values) : null
    if (view) {
      context.drawImage(sizeFor(view.pictures, view.width * this.camera.scale * this.ratio), view.left, view.top, view.width, view.height)
      return
    }
    // Undefined from `find` draws the box fainter than null does; null means a box at normal
    // strength.
    if (view === undefined && kind) context.globalAlpha *= 0.4
    const { x: w, y: d } = item.size
    // The rounding stays below half of each side: a piece 120 by 400 gets 30 instead of 60.
    const round = Math.min(60, w / 4, d / 4)
    context.beginPath()
    context.roundRect(-w / 2, -d / 2, w, d, round)
    context.fillStyle = this.host.look.isDark ? '#4a4c57' : '#dcdad5'
    context.strokeStyle = this.palette.faintInk
    context.lineWidth = Math.max(this.pixel, 8)
    context.fill()
    context.stroke()
  }

  private walls(context: Context, level: Level, session: Session, paths: PlanPaths, isGrey: boolean) {
    const { palette } = this
    context.lineJoin = 'miter'
    context.globalAlpha = this.hidden ? 0.3 : 1
    // Low walls come first, so full walls cover them where both meet.
    for (const [path, color] of [[paths.lowWalls, palette.lowWall], [paths.walls, isGrey ? '#9a9ba1' : palette.wall]] as const) {
      context.fillStyle = context.strokeStyle = color
      context.fill(path)
      // Closes the hairlines that smoothing leaves between touching pieces.
      context.lineWidth = this.pixel * 0.5
      context.stroke(path)
    }
    // Whichever is wider: a thin line when zoomed out, a real 15 mm when zoomed in.
    context.lineWidth = Math.max(this.pixel * 1.2, 15)
    context.setLineDash([this.pixel * 7, this.pixel * 6])
    context.strokeStyle = palette.faintInk
    context.stroke(paths.separators)
    context.strokeStyle = this.host.look.isDark ? '#7fa483' : '#7c9a70'
    context.stroke(paths.exteriors)
    // Dashes stay on the context until reset and would break up the lines drawn next.
    context.setLineDash([])
    context.globalAlpha = 1
    const single = session.singleRoom && roomFaces(level).get(session.singleRoom)
    if (!single) return
    // The walls of the one room that is edited stand out.
    const own = new Path2D()
    // Pieces with an opening are left out, so the wall keeps its gaps there. These walls are
    // painted again at full strength over the faded ones.
    for (const { wall } of single.sides) for (const piece of piecesOf(level, wall)) if (!piece.opening) trace(own, pieceOutline(piece))
    context.fillStyle = palette.wall
    context.fill(own)
  }

  private openingsOf(context: Context, level: Level, session: Session) {
    const { palette } = this
    // Filled anew in each frame with the openings present, so drawings of removed ones do not pile
    // up.
    const fresh = new Map<Opening, { walls: unknown; drawing: OpeningDrawing | undefined }>()
    context.lineJoin = 'round'
    for (const opening of level.openings) {
      const held = this.openings.get(opening)
      // Moving a wall changes the outline but not the opening object, so both must match for a
      // drawing to be used again.
      const entry = held && held.walls === outlineOf(level) ? held : { walls: outlineOf(level), drawing: openingDrawing(level, opening, this.host.catalog) }
      fresh.set(opening, entry)
      const { drawing } = entry
      if (!drawing) continue
      const isSelected = session.selection.some(t => t.type === 'opening' && t.id === opening.id)
      const color = isSelected ? palette.accent : palette.wall
      context.fillStyle = palette.opening
      // Hides the wall where the opening is; the lines and the fainter swing go on top.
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
    // The room is not part of the level yet. It is wrapped in an empty one so that `pathsOf` can
    // work on it, and its paths bypass the cache, leaving those of the real level in place.
    const { room, corners, walls, openings, items } = placed(placing)
    const level: Level = { ...emptyLevel('', '', 0), rooms: [room], corners, walls, openings, items }
    const paths = pathsOf(level)
    context.globalAlpha = 0.55
    context.fillStyle = this.palette.floor
    for (const path of paths.floors.values()) context.fill(path)
    context.globalAlpha = 0.8
    for (const item of byHeight(items)) {
      context.save()
      // With 2500 as the ceiling, pieces that start above 1500 mm are drawn fainter.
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
        // The selection can name something the level no longer has; such entries are passed over,
        // here and in the branches below.
        const item = level.items.find(i => i.id === thing.id)
        if (!item) continue
        const gap = this.pixel * 5
        context.save()
        context.translate(item.pos.x, item.pos.y)
        context.rotate(item.angle)
        context.beginPath()
        context.roundRect(-item.size.x / 2 - gap, -item.size.y / 2 - gap, item.size.x + 2 * gap, item.size.y + 2 * gap, this.pixel * 7)
        context.stroke()
        context.restore()
      } else if (thing.type === 'wall' || thing.type === 'wallSide') {
        const sides = outlineOf(level).walls.get(thing.id)?.sides
        if (!sides) continue
        const path = new Path2D()
        // The line of one side followed by that of the other forms a single outline around the
        // wall.
        trace(path, [...sides[0].line, ...sides[1].line])
        context.fillStyle = palette.accent
        context.fill(path)
        // Kinds other than 'wall' get a thicker outline of 4 pixels.
        context.lineWidth = this.pixel * (sides[0].wall.kind === 'wall' ? 1 : 4)
        context.stroke(path)
      } else if (thing.type === 'floor' || thing.type === 'ceiling') {
        const path = paths.floors.get(thing.id)
        if (!path) continue
        context.fillStyle = palette.accentSoft
        context.fill(path, 'evenodd')
        context.lineWidth = this.pixel * 2.5
        context.stroke(path)
      }
    }
  }

  private labels(context: Context, level: Level, session: Session, settings?: Level['plan2d']) {
    const { camera, host, palette } = this
    const showName = settings?.showRoomName ?? true
    const showArea = settings?.showRoomSurface ?? true
    const faces = roomFaces(level)
    context.textAlign = 'center'
    context.textBaseline = 'middle'
    context.lineJoin = 'round'
    for (const room of level.rooms) {
      const face = faces.get(room.id)
      const box = face && boxOf(face.outline)
      if (!face || !box || (session.singleRoom && room.id !== session.singleRoom)) continue
      const width = (box.right - box.left) * camera.scale
      const height = (box.bottom - box.top) * camera.scale
      const [x, y] = camera.toScreen(room.inside)
      // The margin keeps labels whose centre has just left the view but whose text still reaches
      // into it.
      if (x < -60 || y < -30 || x > camera.width + 60 || y > camera.height + 30) continue
      // A long name is written smaller before it is cut.
      context.font = font(13, 600)
      // A name 130 pixels wide at size 13 in a room 112 pixels wide gets 13 * 100 / 130 = 10.
      // Sizes stay between 10 and 13; what does not fit at 10 is shortened by `fitText`.
      const size = Math.max(10, Math.min(13, (13 * (width - 12)) / context.measureText(room.name).width))
      context.font = font(size, 600)
      const name = showName ? fitText(context, room.name, width - 10) : ''
      const area = shownArea(face.area, host.look.imperial, host.look.language)
      context.font = font(11.5, 500)
      // The area needs 44 pixels of height below a name but only 20 alone. When both show, each
      // moves 8 pixels from the centre; one alone stays in the middle.
      const hasArea = showArea && context.measureText(area).width < width - 10 && height > (name ? 44 : 20)
      if (name && height > 22) this.write(context, name, x, y - (hasArea ? 8 : 0), font(size, 600), palette.ink)
      if (hasArea) this.write(context, area, x, y + (name ? 8 : 0), font(11.5, 500), palette.faintInk)
    }
  }

  /**
   * The halo is stroked before the text is filled, otherwise it would eat into the letters.
   * Position and alignment depend on the caller's context.
   */
  private write(context: Context, text: string, x: number, y: number, face: string, color: string) {
    context.font = face
    context.strokeStyle = this.palette.halo
    context.lineWidth = 4
    context.strokeText(text, x, y)
    context.fillStyle = color
    context.fillText(text, x, y)
  }

  private measures(context: Context, level: Level, session: Session, settings?: Level['plan2d']) {
    const faces = roomFaces(level)
    // A set, so a room that is both selected and switched on in the settings is measured only
    // once.
    const shown = new Set<string>()
    for (const thing of session.selection) {
      if (thing.type === 'floor') shown.add(thing.id)
      if (thing.type === 'wall') {
        const sides = outlineOf(level).walls.get(thing.id)?.sides
        // A wall stands between rooms, so each room on either side is measured. Faces are compared
        // by identity.
        for (const [id, face] of faces) if (sides?.some(side => side.face === face)) shown.add(id)
      }
    }
    for (const room of settings?.showMeasures ?? []) if (room.value) shown.add(room.uuid)
    // A `measureSize` of 2 gives 12 pixels.
    const size = settings ? 9 + settings.measureSize * 1.5 : 11
    for (const id of shown) {
      const face = faces.get(id)
      if (face) for (const measure of measuresOf(face)) this.measure(context, measure, 14, size)
    }
  }

  /** A length written along its line, `inside` pixels off it. */
  private measure(context: Context, { from, to, out, length }: Measure, inside: number, size: number) {
    const { camera, host, palette } = this
    const text = shownLength(length, host.look.imperial)
    const along = length * camera.scale
    context.font = font(size, 500)
    const width = context.measureText(text).width
    // A length that would not fit beside its own text is left out: it needs 4 spare pixels at each
    // end.
    if (along < width + 8) return
    const [x, y] = camera.toScreen(add(middle(from, to), out, inside / camera.scale))
    const raw = Math.atan2(to[1] - from[1], to[0] - from[0])
    // Keeps the text from standing on its head: a line running left, at π, is turned to 0. The
    // small tolerance makes both directions of a vertical line read the same way, since -π/2
    // becomes π/2 and π/2 stays.
    const angle = raw > Math.PI / 2 + 0.01 ? raw - Math.PI : raw <= -Math.PI / 2 + 0.01 ? raw + Math.PI : raw
    context.save()
    context.translate(x, y)
    context.rotate(angle)
    context.textAlign = 'center'
    context.textBaseline = 'middle'
    if (along > width + 36) {
      // With 150 pixels along and text 40 wide, a stroke runs on each side from 26 to 69 pixels
      // off the middle and ends in a tick. The limit of 400 keeps strokes near the text on long
      // walls.
      const half = Math.min(along / 2 - 6, 400)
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
    const { camera, palette } = this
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
        context.setLineDash([])
      } else if (guide.type === 'measure') this.distance(context, guide.from, guide.to)
      else this.handle(context, camera.toScreen(guide.at), guide.icon)
    }
    const [thing] = session.selection
    // A grip appears only for a single selected thing while editing is on and no tool is active.
    if (session.selection.length !== 1 || !this.host.look.editing || session.tool) return
    this.grip(context, level, thing)
  }

  /** A length that matters right now: a line from end to end and its text on a label. */
  private distance(context: Context, from: P, to: P) {
    const { camera, host, palette } = this
    const [a, b] = [camera.toScreen(from), camera.toScreen(to)]
    // At right angles to the line, for the end ticks that reach 4 pixels to each side.
    const across = Math.atan2(b[1] - a[1], b[0] - a[0]) + Math.PI / 2
    const [tx, ty] = [Math.cos(across) * 4, Math.sin(across) * 4]
    context.strokeStyle = palette.accent
    context.lineWidth = 1.5
    context.beginPath()
    context.moveTo(...a)
    context.lineTo(...b)
    for (const [x, y] of [a, b]) {
      context.moveTo(x - tx, y - ty)
      context.lineTo(x + tx, y + ty)
    }
    context.stroke()
    // Measured between the plan's points, not the screen's, so zoom does not affect the number.
    const text = shownLength(Math.hypot(to[0] - from[0], to[1] - from[1]), host.look.imperial)
    context.font = font(11, 600)
    const width = context.measureText(text).width + 12
    const [x, y] = middle(a, b)
    context.fillStyle = palette.accent
    context.beginPath()
    context.roundRect(x - width / 2, y - 9, width, 18, 9)
    context.fill()
    context.fillStyle = palette.handle
    context.textAlign = 'center'
    context.textBaseline = 'middle'
    context.fillText(text, x, y + 0.5)
  }

  private grip(context: Context, level: Level, thing: Thing) {
    const item = thing.type === 'item' ? level.items.find(i => i.id === thing.id) : undefined
    if (item) this.handle(context, this.camera.toScreen(turnHandle(item, this.camera)), 'turn')
    const corner = thing.type === 'corner' ? outlineOf(level).at.get(thing.id) : undefined
    if (corner) this.handle(context, this.camera.toScreen(corner))
  }

  private handle(context: Context, [x, y]: P, icon?: 'move' | 'turn') {
    const { palette } = this
    // Handles without an icon are smaller.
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
    context.beginPath()
    if (icon === 'turn') {
      // The arc leaves a gap at the top, and the arrowhead is put at its start, at the upper
      // right.
      context.arc(x, y, 5.5, -0.4 * Math.PI, 1.2 * Math.PI)
      const [tx, ty] = [x + 5.5 * Math.cos(-0.4 * Math.PI), y + 5.5 * Math.sin(-0.4 * Math.PI)]
      context.moveTo(tx + 3.5, ty - 2.5)
      context.lineTo(tx, ty)
      context.lineTo(tx + 3, ty + 3.5)
    } else if (icon === 'move') {
      for (const [dx, dy] of [[1, 0], [-1, 0], [0, 1], [0, -1]]) {
        context.moveTo(x, y)
        context.lineTo(x + dx * 7, y + dy * 7)
        // The two barbs of each arrow. For the one to the right the tip is at (7, 0) and the barbs
        // at (4.5, 2.5) and (4.5, -2.5).
        context.moveTo(x + dx * 7 - dx * 2.5 + dy * 2.5, y + dy * 7 - dy * 2.5 + dx * 2.5)
        context.lineTo(x + dx * 7, y + dy * 7)
        context.lineTo(x + dx * 7 - dx * 2.5 - dy * 2.5, y + dy * 7 - dy * 2.5 - dx * 2.5)
      }
    }
    context.stroke()
    // Round caps would otherwise carry over to the next frame and close up its dashes.
    context.lineCap = 'butt'
  }
}

/**
 * Sorted copies, kept for as long as their source array lives. An array altered in place would
 * keep its old order here.
 */
const sorted = new WeakMap<Item[], Item[]>()
/** Rugs lie below, lamps hang above. */
function byHeight(items: Item[]): Item[] {
  // Compares the upper edges: a rug at 0 with height 10 comes before a table of 750, and a lamp
  // hung at 1800 after both. `toSorted` leaves the level's own array as it is.
  const held = sorted.get(items) ?? items.toSorted((a, b) => a.pos.z + a.size.z - (b.pos.z + b.size.z))
  sorted.set(items, held)
  return held
}

/**
 * Padding keeps leading zeros: 0x00ff00 turns into 'ff00' and needs six digits to be the same
 * colour.
 */
const colorText = (color: number) => `#${color.toString(16).padStart(6, '0')}`

/**
 * Uses the transform set at the moment of the call, so it has to run while the plan's transform is
 * active.
 */
const onCanvas = (context: Context, { x, y }: { x: number; y: number }): P => {
  const p = context.getTransform().transformPoint({ x, y })
  return [p.x, p.y]
}

/** Shortened to what fits; nothing rather than a single letter. */
function fitText(context: Context, text: string, width: number): string {
  if (context.measureText(text).width <= width) return text
  // Drops one letter at a time and stops at three letters plus the ellipsis; trimming avoids a
  // space before it.
  for (let length = text.length - 1; length > 2; length--) {
    const short = `${text.slice(0, length).trimEnd()}…`
    if (context.measureText(short).width <= width) return short
  }
  return ''
}
