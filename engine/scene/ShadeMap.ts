import { DataTexture, LinearFilter, type Texture, type Vector4 } from 'three'

import { boxOf, type Box } from '../plan/geometry'
import { pieceOutline, piecesOf } from '../plan/outline'
import { footprint } from '../plan/place'
import type { Item, Level } from '../plan/types'

const margin = 1000
const longest = 1024
/** How softly the shade ends (mm). */
const wallBlur = 520
const itemBlur = 170

/** The level that was drawn, and its place in the picture: pixels per mm, from the upper left corner on. */
interface Drawn extends Pick<Level, 'corners' | 'walls' | 'openings' | 'items'> {
  outlines: Path2D
  left: number
  top: number
  scale: number
}

/**
 * The plan from above, blurred: where floors lie in the shade of walls (red) and of furniture (green).
 * One texture look-up gives a moving view the soft contact shadows that a picture at rest gets from real light.
 */
export class ShadeMap {
  private readonly canvas = document.createElement('canvas')
  private readonly pen = this.canvas.getContext('2d', { willReadFrequently: true })
  private texture?: DataTexture
  private drawn?: Drawn

  constructor(private readonly target: { map: { value: Texture }; area: { value: Vector4 } }) {}

  follow(level: Level) {
    const { corners, walls, openings, items } = level
    const old = this.drawn
    if (old && old.corners === corners && old.walls === walls && old.openings === openings) {
      if (old.items === items) return
      this.drawn = { ...old, items }
      const moved = boxOf([...onlyInOne(old.items, items)].filter(hasShade).flatMap(footprint))
      if (moved) this.draw(this.drawn, moved)
      return
    }
    const box = boxOf(corners.map(c => [c.x, c.y] as const))
    if (!box) return
    const [left, top] = [box.left - margin, box.top - margin]
    const [width, height] = [box.right + margin - left, box.bottom + margin - top]
    const scale = Math.min(longest / Math.max(width, height), 0.06)
    const size: [number, number] = [Math.ceil(width * scale), Math.ceil(height * scale)]
    this.drawn = { corners, walls, openings, items, outlines: outlinesOf(level), left, top, scale }
    if (!this.texture || this.canvas.width !== size[0] || this.canvas.height !== size[1]) {
      ;[this.canvas.width, this.canvas.height] = size
      this.texture?.dispose()
      this.texture = new DataTexture(new Uint8Array(size[0] * size[1] * 4), ...size)
      this.texture.minFilter = this.texture.magFilter = LinearFilter
      this.target.map.value = this.texture
    }
    this.draw(this.drawn, { left, top, right: left + width, bottom: top + height })
    this.target.area.value.set(left / 1000, top / 1000, (scale * 1000) / size[0], (scale * 1000) / size[1])
  }

  /** Draws only the surroundings of one place again, as things are dragged through large plans. */
  private draw({ outlines, items, left, top, scale }: Drawn, place: Box) {
    const { pen, texture } = this
    if (!pen || !texture) return
    const { width, height } = this.canvas
    const pixels = (box: Box): Box => {
      // A blur ends after one and a half times its size.
      const reach = 1.5 * itemBlur * scale + 2
      return {
        left: Math.max(0, Math.floor((box.left - left) * scale - reach)),
        top: Math.max(0, Math.floor((box.top - top) * scale - reach)),
        right: Math.min(width, Math.ceil((box.right - left) * scale + reach)),
        bottom: Math.min(height, Math.ceil((box.bottom - top) * scale + reach)),
      }
    }
    const area = pixels(place)
    if (area.left >= area.right || area.top >= area.bottom) return

    // Only a shape's shadow is wanted: the shape itself is drawn beside the canvas. Blurring filters are missing on
    // some phones.
    const aside = width + 10
    const cast = (within: Box, color: string, blur: number, shape: () => void) => {
      pen.save()
      // The clip keeps each of hundreds of shadows from being mixed with the whole canvas.
      clip(pen, within)
      pen.globalCompositeOperation = 'lighter'
      pen.shadowOffsetX = aside
      pen.shadowBlur = blur * scale
      pen.fillStyle = pen.shadowColor = color
      pen.setTransform(scale, 0, 0, scale, -left * scale - aside, -top * scale)
      shape()
      pen.restore()
    }
    pen.fillStyle = '#000'
    pen.fillRect(area.left, area.top, area.right - area.left, area.bottom - area.top)
    cast(area, '#f00', wallBlur, () => pen.fill(outlines))
    for (const item of items) {
      if (!hasShade(item)) continue
      const own = boxOf(footprint(item))
      const within = own && shared(pixels(own), area)
      if (!within) continue
      const strength = Math.max(0.35, 0.9 - item.pos.z / 400)
      cast(within, `rgba(0, 255, 0, ${strength})`, itemBlur, () => {
        pen.translate(item.pos.x, item.pos.y)
        pen.rotate(item.angle)
        pen.fillRect(-item.size.x / 2, -item.size.y / 2, item.size.x, item.size.y)
      })
    }

    // Handing over the canvas itself would take longer than drawing the view.
    const { data } = pen.getImageData(area.left, area.top, area.right - area.left, area.bottom - area.top)
    const row = (area.right - area.left) * 4
    for (let y = area.top, from = 0; y < area.bottom; y++, from += row)
      (texture.image.data as Uint8Array).set(data.subarray(from, from + row), (y * width + area.left) * 4)
    texture.needsUpdate = true
  }
}

const hasShade = ({ size, pos }: Item) => size.z >= 60 && pos.z <= 400

function onlyInOne(old: readonly Item[], items: readonly Item[]): Set<Item> {
  const differing = new Set(old)
  for (const item of items) if (!differing.delete(item)) differing.add(item)
  return differing
}

function outlinesOf(level: Level): Path2D {
  const path = new Path2D()
  for (const piece of level.walls.flatMap(wall => piecesOf(level, wall))) {
    if (piece.opening) continue
    pieceOutline(piece).forEach(([x, y], i) => (i ? path.lineTo(x, y) : path.moveTo(x, y)))
    path.closePath()
  }
  return path
}

function clip(pen: CanvasRenderingContext2D, { left, top, right, bottom }: Box) {
  pen.beginPath()
  pen.rect(left, top, right - left, bottom - top)
  pen.clip()
}

function shared(a: Box, b: Box): Box | undefined {
  const box = {
    left: Math.max(a.left, b.left),
    top: Math.max(a.top, b.top),
    right: Math.min(a.right, b.right),
    bottom: Math.min(a.bottom, b.bottom),
  }
  return box.left < box.right && box.top < box.bottom ? box : undefined
}
