import { build, kinds } from '../furniture/kinds'
import { TexturePainter } from '../furniture/textures/TexturePainter'
import { isBrought } from '../furniture/textures/brought'
import type { Painted } from '../furniture/textures/painterWorker'
import { rugs } from '../furniture/textures/rugs'
import { texture, textureNames } from '../furniture/textures/textures'
import type { Built, Material, Part, ShapeValues, Texture } from '../furniture/types'

/** Fine enough for a piece that fills a phone's width. */
const pixelsPerMetre = 110
const largest = 420

export interface TopView {
  pictures: Sizes
  /**
   * The area of the picture in mm around the middle of the piece. It may be larger than the piece's size, since parts
   * can stick out a little.
   */
  left: number
  top: number
  width: number
  height: number
}

/**
 * Furniture from above, drawn from its own solid shape, so that every kind looks like itself on the plan: lit from the
 * upper left, with fine lines where its surface steps down. Made once for each look.
 */
export class TopViews {
  private readonly made = new Map<string, TopView | null>()
  private readonly waiting = new Map<string, Shape>()
  /** Rugs whose design is being painted. */
  private readonly undesigned = new Map<string, Shape>()
  private readonly painter = new TexturePainter(painted => this.take(painted))
  private idle = false

  constructor(readonly arrived: () => void) {}

  /** Undefined until it is drawn; null: there is no shape to draw. */
  find(kind: string, values: ShapeValues): TopView | null | undefined {
    const key = `${kind} ${JSON.stringify(values)}`
    const made = this.made.get(key)
    if (made !== undefined) return made
    if (this.undesigned.has(key)) return undefined
    this.waiting.set(key, { kind, values })
    this.begin()
    return undefined
  }

  private begin() {
    if (this.idle) return
    this.idle = true
    setTimeout(this.work)
  }

  async finished(): Promise<void> {
    while (this.waiting.size || this.undesigned.size) await new Promise(resolve => setTimeout(resolve, 20))
  }

  /** A few at a time, between two frames. */
  private readonly work = () => {
    const until = performance.now() + 8
    for (const [key, shape] of this.waiting) {
      this.waiting.delete(key)
      const built = kinds[shape.kind] && build(shape, 'planner')
      const missing = built?.parts
        .flatMap(({ material }) => designOf(material) ?? [])
        .filter(name => !designs.has(name))
      if (missing?.length) {
        this.undesigned.set(key, shape)
        for (const name of missing) this.painter.order(name, finest(name))
      } else this.made.set(key, built ? draw(built) : null)
      if (performance.now() > until) break
    }
    this.arrived()
    this.idle = this.waiting.size > 0
    if (this.idle) setTimeout(this.work, 4)
  }

  private take(painted: Painted) {
    designs.set(painted.name, painted)
    for (const [key, shape] of this.undesigned) this.waiting.set(key, shape)
    this.undesigned.clear()
    this.begin()
  }

  dispose() {
    this.painter.dispose()
  }
}

interface Shape {
  kind: string
  values: ShapeValues
}

/**
 * Of the painted textures, only those of rugs are seen from above: everything else is too small on a plan for them. What
 * users bring may have all its colours in one picture.
 */
const designOf = ({ texture }: Material) =>
  texture?.startsWith('wool') || isBrought(texture ?? '') ? texture : undefined
const designs = new Map<string, Texture>()
/** One picture covers a whole rug, down to the lines of its border, or a whole model; wool without a design repeats. */
const finest = (name: string) => (name in rugs ? 512 : isBrought(name) ? 256 : 128)

function draw(built: Built): TopView | null {
  const box = { left: Infinity, right: -Infinity, top: Infinity, bottom: -Infinity }
  for (const { positions } of built.parts) {
    for (let i = 0; i < positions.length; i += 3) {
      box.left = Math.min(box.left, positions[i])
      box.right = Math.max(box.right, positions[i])
      box.top = Math.min(box.top, positions[i + 2])
      box.bottom = Math.max(box.bottom, positions[i + 2])
    }
  }
  if (!(box.left < box.right) || !(box.top < box.bottom)) return null
  // Twice as fine as shown; the browser smooths it when it is drawn smaller.
  const scale = Math.min(pixelsPerMetre * 2, (largest * 2) / Math.max(box.right - box.left, box.bottom - box.top))
  const margin = 3
  const width = Math.ceil((box.right - box.left) * scale) + 2 * margin
  const height = Math.ceil((box.bottom - box.top) * scale) + 2 * margin
  const raster = new Raster(width, height, box.left - margin / scale, box.top - margin / scale, scale)
  for (const part of built.parts) raster.part(part)
  const fine = canvas(width, height)
  fine.context.putImageData(raster.image(), 0, 0)
  // A soft shadow all around lifts it off the floor, however the piece is turned.
  const around = 10
  const picture = canvas(Math.ceil(width / 2) + 2 * around, Math.ceil(height / 2) + 2 * around)
  picture.context.imageSmoothingQuality = 'high'
  picture.context.shadowColor = 'rgba(30, 22, 14, 0.5)'
  picture.context.shadowBlur = Math.min(12, 2 + raster.highest * 14)
  picture.context.drawImage(fine.element, around, around, width / 2, height / 2)
  const mm = 2000 / scale
  const { width: across, height: down } = picture.element
  return {
    pictures: sizesOf(picture.element),
    left: raster.left * 1000 - around * mm,
    top: raster.top * 1000 - around * mm,
    width: across * mm,
    height: down * mm,
  }
}

class Raster {
  private readonly depth: Float32Array
  private readonly color: Uint8ClampedArray<ArrayBuffer>

  constructor(
    readonly width: number,
    readonly height: number,
    readonly left: number,
    readonly top: number,
    readonly scale: number,
  ) {
    this.depth = new Float32Array(width * height).fill(-1)
    this.color = new Uint8ClampedArray(width * height * 4)
  }

  get highest() {
    return this.depth.reduce((a, b) => Math.max(a, b), 0)
  }

  part({ positions, normals, uvs, indices, material }: Part) {
    const plain = colorOf(material)
    const woven = patternOf(material)
    const opacity = material.opacity
    const hangs = material.thin > 0 && material.sheen > 0
    const { width, height, left, top, scale, depth, color } = this
    for (let t = 0; t < indices.length; t += 3) {
      const i = indices[t] * 3,
        j = indices[t + 1] * 3,
        k = indices[t + 2] * 3
      const ax = (positions[i] - left) * scale,
        ay = (positions[i + 2] - top) * scale
      const bx = (positions[j] - left) * scale,
        by = (positions[j + 2] - top) * scale
      const cx = (positions[k] - left) * scale,
        cy = (positions[k + 2] - top) * scale
      const area = (bx - ax) * (cy - ay) - (by - ay) * (cx - ax)
      if (hangs && Math.abs(normals[i + 1]) < 0.5) {
        // From above, a curtain would be as thin as its cloth.
        const z = Math.max(positions[i + 1], positions[j + 1], positions[k + 1])
        this.line([ax, ay], [bx, by], z, plain)
        this.line([bx, by], [cx, cy], z, plain)
        continue
      }
      // Upright faces don't show; lower ones are covered by what lies over them.
      if (Math.abs(area) < 1e-4) continue
      const x0 = Math.max(0, Math.floor(Math.min(ax, bx, cx))),
        x1 = Math.min(width - 1, Math.ceil(Math.max(ax, bx, cx)))
      const y0 = Math.max(0, Math.floor(Math.min(ay, by, cy))),
        y1 = Math.min(height - 1, Math.ceil(Math.max(ay, by, cy)))
      for (let y = y0; y <= y1; y++) {
        for (let x = x0; x <= x1; x++) {
          const u = ((bx - x - 0.5) * (cy - y - 0.5) - (by - y - 0.5) * (cx - x - 0.5)) / area
          const v = ((cx - x - 0.5) * (ay - y - 0.5) - (cy - y - 0.5) * (ax - x - 0.5)) / area
          const w = 1 - u - v
          if (u < -0.001 || v < -0.001 || w < -0.001) continue
          const at = y * width + x
          const z = u * positions[i + 1] + v * positions[j + 1] + w * positions[k + 1]
          if (z <= depth[at]) continue
          const nx = u * normals[i] + v * normals[j] + w * normals[k]
          const ny = Math.abs(u * normals[i + 1] + v * normals[j + 1] + w * normals[k + 1])
          const nz = u * normals[i + 2] + v * normals[j + 2] + w * normals[k + 2]
          const light = 0.56 + 0.44 * ny - 0.26 * nx - 0.26 * nz
          const over = color[at * 4 + 3] ? 1 - opacity : 0
          const [r, g, b] = woven
            ? woven(
                u * uvs[indices[t] * 2] + v * uvs[indices[t + 1] * 2] + w * uvs[indices[t + 2] * 2],
                u * uvs[indices[t] * 2 + 1] + v * uvs[indices[t + 1] * 2 + 1] + w * uvs[indices[t + 2] * 2 + 1],
              )
            : plain
          color[at * 4] = r * light * (1 - over) + color[at * 4] * over
          color[at * 4 + 1] = g * light * (1 - over) + color[at * 4 + 1] * over
          color[at * 4 + 2] = b * light * (1 - over) + color[at * 4 + 2] * over
          color[at * 4 + 3] = Math.max(color[at * 4 + 3], 255 * Math.max(0.55, opacity))
          depth[at] = z
        }
      }
    }
  }

  private line([x, y]: Spot, [toX, toY]: Spot, z: number, [r, g, b]: Rgb) {
    const { width, height, depth, color } = this
    const steps = Math.ceil(Math.hypot(toX - x, toY - y) / 2) || 1
    const half = 3
    for (let n = 0; n <= steps; n++) {
      const [left, top] = [
        Math.round(x + ((toX - x) * n) / steps) - half,
        Math.round(y + ((toY - y) * n) / steps) - half,
      ]
      for (let j = Math.max(0, top); j <= Math.min(height - 1, top + 2 * half); j++) {
        for (let i = Math.max(0, left); i <= Math.min(width - 1, left + 2 * half); i++) {
          const at = j * width + i
          if (z <= depth[at]) continue
          depth[at] = z
          color.set([r, g, b, 255], at * 4)
        }
      }
    }
  }

  /** The finished picture, with a dark line where the piece ends and a thinner one where its surface steps down. */
  image(): ImageData {
    const { width, height, depth, color } = this
    const lined = new Uint8ClampedArray(color)
    for (let y = 1; y < height - 1; y++) {
      for (let x = 1; x < width - 1; x++) {
        const at = y * width + x
        const here = depth[at]
        if (here < 0) continue
        const lowest = Math.min(depth[at - 1], depth[at + 1], depth[at - width], depth[at + width])
        const ink = lowest < 0 ? 0.62 : here - lowest > 0.012 ? Math.min(0.42, 0.14 + (here - lowest) * 1.4) : 0
        if (!ink) continue
        for (let i = 0; i < 3; i++) lined[at * 4 + i] = color[at * 4 + i] * (1 - ink) + 38 * ink
      }
    }
    return new ImageData(lined, width, height)
  }
}

type Rgb = [r: number, g: number, b: number]
type Spot = [x: number, y: number]

const averages = new Map<string, Rgb>()
const tintOf = ({ color }: Material): Rgb => [(color >> 16) & 255, (color >> 8) & 255, color & 255]

function colorOf(material: Material): Rgb {
  const own = tintOf(material)
  if (!material.texture) return own
  const average = averageOf(material.texture)
  return own.map((c, i) => (c * average[i]) / 255) as Rgb
}

function patternOf(material: Material): ((u: number, v: number) => Rgb) | undefined {
  const design = designs.get(designOf(material) ?? '')
  if (!design) return undefined
  const tint = tintOf(material)
  const { size, metres, color } = design
  // Between the middles of four pixels: a border of single ones would look gnawed.
  return (u, v) => {
    const [x, y] = [(u / metres) * size - 0.5, (-v / metres) * size - 0.5]
    const [left, top] = [Math.floor(x), Math.floor(y)]
    const [right, low] = [x - left, y - top]
    const at = (i: number, j: number) => (wrapped(top + j, size) * size + wrapped(left + i, size)) * 4
    const [a, b, c, d] = [at(0, 0), at(1, 0), at(0, 1), at(1, 1)]
    return tint.map((part, i) => {
      const [upper, lower] = [
        color[a + i] + (color[b + i] - color[a + i]) * right,
        color[c + i] + (color[d + i] - color[c + i]) * right,
      ]
      return ((upper + (lower - upper) * low) * part) / 255
    }) as Rgb
  }
}

const wrapped = (place: number, size: number) => ((place % size) + size) % size

function averageOf(name: string): Rgb {
  const held = averages.get(name)
  if (held) return held
  const sum: Rgb = [0, 0, 0]
  const pixels = textureNames.includes(name) ? texture(name, 32).color : new Uint8ClampedArray([255, 255, 255, 255])
  for (let i = 0; i < pixels.length; i += 4) for (let c = 0; c < 3; c++) sum[c] += pixels[i + c] / (pixels.length / 4)
  averages.set(name, sum)
  return sum
}

/**
 * One picture in full, half, quarter … size, because shrinking a large one for every frame would cost more than all the
 * rest.
 */
export type Sizes = ImageBitmap[]

export function sizesOf(source: OffscreenCanvas): Sizes {
  const sizes: Sizes = []
  let from: OffscreenCanvas | ImageBitmap = source
  let { width, height } = source
  for (;;) {
    const shrunk = canvas(Math.round(width), Math.round(height))
    shrunk.context.imageSmoothingQuality = 'high'
    shrunk.context.drawImage(from, 0, 0, shrunk.element.width, shrunk.element.height)
    const picture = shrunk.element.transferToImageBitmap()
    sizes.push(picture)
    if (Math.min(width, height) < 16 || sizes.length === 6) return sizes
    from = picture
    width /= 2
    height /= 2
  }
}

/** Chooses the smallest size that is still as fine as the screen. */
export const sizeFor = (sizes: Sizes, pixels: number): ImageBitmap =>
  sizes.findLast(picture => picture.width >= pixels * 0.9) ?? sizes[0]

/**
 * Without a real graphics chip, a canvas is drawn ten times as fast when it stays on the processor, which this flag
 * asks for.
 */
export const isGraphicsEmulated = (() => {
  const graphics = document.createElement('canvas').getContext('webgl')
  const info = graphics?.getExtension('WEBGL_debug_renderer_info')
  const renderer = info ? String(graphics?.getParameter(info.UNMASKED_RENDERER_WEBGL)) : ''
  graphics?.getExtension('WEBGL_lose_context')?.loseContext()
  return !graphics || /swiftshader|llvmpipe|software/i.test(renderer)
})()

/** Makes a canvas that is painted once. Its picture is then used as a bitmap, which draws much faster. */
export function canvas(width: number, height: number) {
  const element = new OffscreenCanvas(Math.max(1, width), Math.max(1, height))
  const context = element.getContext('2d', { willReadFrequently: isGraphicsEmulated })
  if (!context) throw new Error('No canvas')
  return { element, context }
}
