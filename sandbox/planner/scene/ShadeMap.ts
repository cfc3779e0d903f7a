/*
 * Draws a level's walls and furniture as blurred shapes on one canvas and hands that to `target`
 * as a texture. `follow` returns early while the level's lists are the same; otherwise it fits the
 * scale to the plan, paints walls, then furniture, and marks the texture for upload. Picture and
 * area are set in the same call, since the area only fits the drawing it was worked out for.
 */
import { CanvasTexture, LinearFilter, type Texture, type Vector4 } from 'three'

import { boxOf } from '../model/geometry'
import { pieceOutline, piecesOf } from '../model/outline'
import type { Level } from '../model/types'

const margin = 1000
const longest = 1024

/**
 * The plan from above, blurred: where floors lie in the shade of walls (red) and of furniture (green).
 * One texture look-up gives a moving view the soft contact shadows that a picture at rest gets from real light.
 */
export class ShadeMap {
  private readonly canvas = document.createElement('canvas')
  private texture?: CanvasTexture
  private drawn?: Pick<Level, 'corners' | 'walls' | 'openings' | 'items'>

  constructor(private readonly target: { map: { value: Texture }; area: { value: Vector4 } }) {}

  follow(level: Level) {
    const { corners, walls, openings, items } = level
    const old = this.drawn
    // Compared by reference: a list changed in place would go unnoticed.
    if (old && old.corners === corners && old.walls === walls && old.openings === openings && old.items === items)
      return
    this.drawn = { corners, walls, openings, items }
    const box = boxOf(corners.map(c => [c.x, c.y] as const))
    if (!box) return
    const [left, top] = [box.left - margin, box.top - margin]
    const [width, height] = [box.right + margin - left, box.bottom + margin - top]
    // A plan 12000 wide with its margins would get 1024 / 12000 = 0.085, is capped at 0.06 and
    // becomes 720 pixels wide.
    const scale = Math.min(longest / Math.max(width, height), 0.06)
    const size = [Math.ceil(width * scale), Math.ceil(height * scale)]
    const resized = this.canvas.width !== size[0] || this.canvas.height !== size[1]
    if (resized) [this.canvas.width, this.canvas.height] = size

    const pen = this.canvas.getContext('2d')
    if (!pen) return
    pen.setTransform(1, 0, 0, 1, 0, 0)
    pen.globalCompositeOperation = 'source-over'
    pen.fillStyle = '#000'
    pen.fillRect(0, 0, ...(size as [number, number]))
    pen.globalCompositeOperation = 'lighter'
    // Only a shape's shadow is wanted: the shape itself is drawn beside the canvas. Blurring filters are missing on
    // some phones.
    const aside = size[0] + 10
    pen.shadowOffsetX = aside
    const toCanvas = () => pen.setTransform(scale, 0, 0, scale, -left * scale - aside, -top * scale)

    pen.fillStyle = pen.shadowColor = '#f00'
    // Canvas shadows ignore the transform, so their blur is scaled by hand: 520 * 0.06 = 31.2
    // pixels.
    pen.shadowBlur = 520 * scale
    toCanvas()
    pen.beginPath()
    for (const wall of walls) {
      for (const piece of piecesOf(level, wall)) {
        if (piece.opening) continue
        pieceOutline(piece).forEach(([x, y], i) => (i ? pen.lineTo(x, y) : pen.moveTo(x, y)))
        pen.closePath()
      }
    }
    // One fill for all walls: filled singly, their shadows would add up where they meet.
    pen.fill()

    for (const item of items) {
      if (item.size.z < 60 || item.pos.z > 400) continue
      // 0.9 on the floor, 0.4 at a height of 200, never below 0.35.
      const strength = Math.max(0.35, 0.9 - item.pos.z / 400)
      pen.fillStyle = pen.shadowColor = `rgba(0, 255, 0, ${strength})`
      pen.shadowBlur = 170 * scale
      toCanvas()
      pen.translate(item.pos.x, item.pos.y)
      pen.rotate(item.angle)
      pen.fillRect(-item.size.x / 2, -item.size.y / 2, item.size.x, item.size.y)
    }

    if (resized || !this.texture) {
      this.texture?.dispose()
      this.texture = new CanvasTexture(this.canvas)
      this.texture.flipY = false
      this.texture.generateMipmaps = false
      this.texture.minFilter = LinearFilter
      this.target.map.value = this.texture
    }
    this.texture.needsUpdate = true
    // The last two are shares of the texture per 1000 plan units: 60 / 720 = 1/12 in the example
    // above.
    this.target.area.value.set(left / 1000, top / 1000, (scale * 1000) / size[0], (scale * 1000) / size[1])
  }
}
