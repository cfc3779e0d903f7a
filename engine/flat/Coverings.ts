import { canvas, sizeFor, sizesOf, type Sizes } from './TopViews'
import { material } from '../furniture/materials'
import { texture } from '../furniture/textures/textures'
import type { Finish } from '../furniture/types'
import { patternOf } from '../plan/coverings'
import { wordFor } from '../plan/products'
import type { Ref, Surface } from '../plan/types'
import type { Catalog } from '../view'

interface Covering {
  pictures: Sizes
  patterns: Map<ImageBitmap, CanvasPattern | null>
  metres: number
}

/** Floors from above: boards, tiles and carpets from their textures, turned and shifted as the user laid them. */
export class Coverings {
  private readonly known = new Map<string, Covering | null>()

  constructor(
    private readonly catalog: Catalog,
    private readonly arrived: () => void,
  ) {}

  /**
   * Fills a floor. Answers false when the covering is too small to see, or not loaded yet. `scale`: pixels of the
   * screen per mm. `plain`: what lies there as long as nobody covers it.
   */
  fill(context: CanvasRenderingContext2D, path: Path2D, surface: Surface, scale: number, plain: Finish): boolean {
    const { material: ref } = surface
    const finish = ref ? this.finishOf(ref) : plain
    const look = finish ? this.coveringOf(finish) : ref && this.ownPicture(ref)
    if (look) {
      const picture = sizeFor(look.pictures, look.metres * 1000 * scale)
      const held = look.patterns.get(picture)
      const pattern = held === undefined ? context.createPattern(picture, 'repeat') : held
      look.patterns.set(picture, pattern)
      if (!pattern) return false
      pattern.setTransform(placeOf(surface).scale(look.metres / picture.width))
      context.fillStyle = pattern
    } else if (finish) context.fillStyle = colorText(material(finish).color)
    else return false
    context.fill(path, 'evenodd')
    return true
  }

  finishOf(ref: Ref): string | undefined {
    return wordFor(this.catalog.find(ref)?.shape)
  }

  /** A covering's texture; null for a plain colour. */
  private coveringOf(finish: string) {
    const held = this.known.get(finish)
    if (held !== undefined) return held
    const look = material(finish)
    const baked = look.texture ? texture(look.texture, 256) : undefined
    if (baked) {
      const tile = canvas(baked.size, baked.size)
      tile.context.putImageData(new ImageData(new Uint8ClampedArray(baked.color), baked.size, baked.size), 0, 0)
      if (look.color !== 0xffffff) {
        tile.context.globalCompositeOperation = 'multiply'
        tile.context.fillStyle = colorText(look.color)
        tile.context.fillRect(0, 0, baked.size, baked.size)
      }
      return this.keep(finish, tile.element, baked.metres)
    }
    this.known.set(finish, null)
    return null
  }

  private keep(name: string, picture: OffscreenCanvas, metres: number) {
    const covering = { pictures: sizesOf(picture), patterns: new Map<ImageBitmap, CanvasPattern | null>(), metres }
    this.known.set(name, covering)
    return covering
  }

  /** A covering that a user made from a picture: one metre wide. */
  private ownPicture(ref: Ref) {
    const address = this.catalog.find(ref)?.image
    if (!address) return undefined
    const held = this.known.get(address)
    if (held !== undefined) return held
    this.known.set(address, null)
    const load = async () => {
      const bitmap = await createImageBitmap(await (await fetch(address)).blob())
      const tile = canvas(bitmap.width, bitmap.height)
      tile.context.drawImage(bitmap, 0, 0)
      this.keep(address, tile.element, 1)
      this.arrived()
    }
    // Without its picture the floor stays plain.
    load().catch(() => undefined)
    return undefined
  }
}

/** Takes metres of a pattern to the plan. */
function placeOf(surface: Surface): DOMMatrix {
  const at = patternOf(surface)
  // Pictures run downwards, and so does the plan.
  const [[u, v], [right, up], [aside, above]] = [at(0, 0), at(1, 0), at(0, -1)]
  return new DOMMatrix([right - u, v - up, aside - u, v - above, u, -v]).inverse()
}

const colorText = (color: number) => `#${color.toString(16).padStart(6, '0')}`
