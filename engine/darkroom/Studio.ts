import { Threads } from './Threads'
import { bytesOf } from './halve'
import { paint } from './paint'
import type { KeptOrder, Means, Work } from './work'
import type { Task } from './worker'
import { isPainted, texture } from '../furniture/textures/textures'
import type { BackplateId } from '../plan/order'
import type { Level, Vec } from '../plan/types'
import { emptyNegative, type Negative } from '../rays/Negative'
import { settingOf } from '../rays/Setting'
import { distance, duskLight, isPlace, plainColors, surroundings } from '../rays/backdrop'
import { back, exposureFor, outsideAt, typicalLight } from '../rays/develop'
import { ceilingLamps, lightingOf } from '../rays/lighting'
import { pack, type Packed, type Picture } from '../rays/packed'
import { isRoofed, roofOf } from '../rays/roof'
import { shared } from '../rays/shared'
import { toScene, type Lighting, type CameraView } from '../rays/view'

export interface Photograph {
  width: number
  height: number
  /** Red, green, blue and how much there is, a byte each. */
  pixels: Uint8Array
  /** The item of the level that each pixel shows, counted from 1. */
  owners: Uint16Array
}

/** Pixels of a tile's side while the grain is taken out: larger ones need more memory, smaller ones more time. */
const tileSide = 160

/** Pixels of the width of the small picture by which the light is measured. */
const meterWidth = 160

type Camera = Pick<CameraView, 'eye' | 'ahead' | 'edges' | 'aside'>
type Size = Pick<CameraView, 'width' | 'height' | 'samples'>

/** A home with every material of the catalog gets coarser ones, so that they fit into the memory. */
const mostTextureBytes = 1500 * 2 ** 20

/** A level with its light, ready to be photographed from where `eyes` are. */
export class Studio {
  protected readonly threads: Threads<Task>
  protected readonly scene: Packed
  protected readonly lighting: Lighting
  protected readonly panes: CameraView['panes']
  private readonly backplate: BackplateId
  /** Whether textures have smaller copies of themselves, for cameras that see them from afar. */
  protected readonly hasCopies: boolean = false
  private painted?: Promise<void>

  constructor(
    level: Level,
    eyes: readonly Vec[],
    { shapes, backplate }: Pick<KeptOrder, 'shapes' | 'backplate'>,
    protected readonly means: Pick<Means, 'threads' | 'textureSize' | 'detail'>,
    busy?: Work['busy'],
  ) {
    // Somebody else's room may name "__proto__" as a product.
    const known = new Map(Object.entries(shapes))
    const { things, lamps, panes, lid } = settingOf(level, eyes, ({ dbId }) => known.get(dbId), means.detail)
    this.backplate = backplate
    this.panes = panes
    const roof = roofOf(lid)
    const isOpenAir = eyes.every(eye => !isRoofed(roof, ...toScene(eye)))
    const isLit = isOpenAir || panes.length > 0 || lamps.length > 0
    this.lighting = lightingOf(level.light, isLit ? lamps : ceilingLamps(level), isOpenAir)
    if (backplate === 'dusk') this.lighting.surroundings = duskLight
    if (isPlace(backplate)) things.push({ parts: [surroundings(backplate, ...aroundOf(level))] })
    this.scene = pack(things, roof, this.lighting.lampStrength)
    this.threads = new Threads(new URL('worker.mjs', import.meta.url), means.threads, busy)
  }

  async photograph(camera: Camera, size: Size): Promise<Photograph> {
    await (this.painted ??= this.paint())
    const { threads, scene, lighting } = this
    const { width, height } = size
    await threads.all({ kind: 'place', scene })
    // The exposure must be known before: it says how much of the surroundings' light is seen.
    const smaller = Math.min(1, meterWidth / width)
    const small = { ...size, width: Math.ceil(width * smaller), height: Math.ceil(height * smaller) }
    const typical = typicalLight(await this.expose(camera, small))
    const exposure = exposureFor(typical, lighting)
    const negative = await this.expose(camera, size, exposure)
    await this.giveBack()

    const pixels = shared.bytes(width * height * 4)
    const development = {
      negative,
      pixels,
      typical,
      exposure,
      isCutOut: !isPlace(this.backplate),
      isAround: !camera.edges,
    }
    const tiles = parts(height, tileSide).flatMap(row => parts(width, tileSide).map(column => ({ row, column })))
    await threads.share(
      tiles.map(({ row, column }) => ({
        kind: 'clean',
        ...development,
        tile: { left: column.from, top: row.from, width: column.to - column.from, height: row.to - row.from },
      })),
    )
    await this.giveBack()
    this.putBacking(negative, pixels)
    return { width, height, pixels, owners: negative.owners }
  }

  /**
   * In each thread, the rays through a whole home take 80 MB, and the network that takes the grain out 110: only the
   * thread's end gives them back for certain. A draft needs little, and would wait for new threads.
   */
  private async giveBack() {
    if (this.means.detail === 'photo') await this.threads.end()
  }

  protected async paint() {
    const { pictures } = this.scene
    const sides = texturesThatFit(pictures, this.means.textureSize, this.hasCopies)
    for (const [i, picture] of pictures.entries()) {
      picture.size = sides[i]
      const bytes = bytesOf(picture.size, this.hasCopies)
      picture.color = shared.bytes(bytes)
      picture.normal = shared.bytes(bytes)
    }
    // The threads can't load the pictures that users brought: they are sent them.
    for (const picture of pictures) if (!isPainted(picture.name)) paint(picture)
    const largestFirst = pictures.filter(({ name }) => isPainted(name)).sort((a, b) => b.size - a.size)
    await this.threads.share(
      largestFirst.map(({ name, size, color, normal }) => ({ kind: 'paint', name, size, color, normal })),
    )
  }

  private async expose(camera: Camera, size: Size, exposure?: number): Promise<Negative> {
    const negative = emptyNegative(size.width, size.height)
    const view = this.viewFrom(camera, size, exposure)
    await this.eachRow(negative, rows => ({ kind: 'expose', view, negative, ...rows }))
    return negative
  }

  /** Without an exposure, nothing of the surroundings is seen. */
  protected viewFrom(camera: Camera, size: Size, exposure = Infinity): CameraView {
    const { lighting, panes, backplate } = this
    const outside = outsideAt(exposure)
    return { ...camera, ...size, lighting, panes, outside, isCutOut: !isPlace(backplate) }
  }

  protected eachRow({ height }: Negative, taskFor: (rows: Range) => Task) {
    return this.threads.share(parts(height, 4).map(taskFor))
  }

  protected putBacking(negative: Negative, pixels: Uint8Array, isTransparent = this.backplate === 'transparent') {
    const { backplate } = this
    if (!isPlace(backplate)) back(negative, pixels, { ...plainColors[backplate], isTransparent })
  }

  end() {
    return this.threads.end()
  }
}

/** The sides of textures, halved until colours and normals of all fit into the memory. */
export function texturesThatFit(
  pictures: readonly Pick<Picture, 'name'>[],
  size: number,
  hasCopies: boolean,
): number[] {
  const sides = pictures.map(picture => Math.max(4, shareOf(picture) * size))
  const bytes = sides.reduce((sum, side) => sum + 2 * bytesOf(side, hasCopies), 0)
  return bytes > mostTextureBytes ? texturesThatFit(pictures, size / 2, hasCopies) : sides
}

/** Floors, walls and rugs fill the picture: their textures are finer. */
const shareOf = ({ name }: Pick<Picture, 'name'>) => (/Tiles|^wool/.test(name) || texture(name, 8).metres > 1 ? 1 : 0.5)

interface Range {
  from: number
  to: number
}

/** Nearly equal parts of a length, each of at most `most`. */
function parts(length: number, most: number): Range[] {
  const count = Math.ceil(length / most)
  const edge = (i: number) => Math.round((i * length) / count)
  return Array.from({ length: count }, (_, i) => ({ from: edge(i), to: edge(i + 1) }))
}

/** The middle of a level, and how far away the surroundings begin: metres. */
export function aroundOf({ corners }: Pick<Level, 'corners'>): [[number, number], number] {
  const [xs, ys] = [corners.map(({ x }) => x / 1000), corners.map(({ y }) => y / 1000)]
  const [left, right] = [Math.min(...xs), Math.max(...xs)]
  const [top, bottom] = [Math.min(...ys), Math.max(...ys)]
  return [[(left + right) / 2, (top + bottom) / 2], Math.hypot(right - left, bottom - top) / 2 + distance]
}
