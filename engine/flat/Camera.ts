import { barsOver } from '../freeArea'
import type { Box, P } from '../plan/geometry'

/** The finished plan, printed at 300 dots per inch. The studio's frame has the same shape. */
export const paper = { width: 3465, height: 2450 }

/** Which part of the plan is seen: a point of the plan at the view's middle, and pixels per mm. */
export class Camera {
  x = 0
  y = 0
  scale = 0.05
  width = 1
  height = 1

  toScreen = ([x, y]: P): P => [(x - this.x) * this.scale + this.width / 2, (y - this.y) * this.scale + this.height / 2]
  toPlan = ([x, y]: P): P => [(x - this.width / 2) / this.scale + this.x, (y - this.height / 2) / this.scale + this.y]

  /** How large the finished plan is, which lies in the middle. */
  get paperSize() {
    const width = Math.min(this.width, (this.height * paper.width) / paper.height)
    return { width, height: (width * paper.height) / paper.width }
  }

  pan(dx: number, dy: number) {
    this.x -= dx / this.scale
    this.y -= dy / this.scale
  }

  zoom(at: P, by: number) {
    Object.assign(this, this.zoomed(at, by))
  }

  /** The view that is nearer or farther. The point under the fingers stays there. */
  zoomed(at: P, by: number) {
    const [x, y] = this.toPlan(at)
    const scale = Math.max(0.004, Math.min(1.2, this.scale * by))
    const share = this.scale / scale
    return { x: x + (this.x - x) * share, y: y + (this.y - y) * share, scale }
  }

  /** The view in which the plan fits between the app's own bars. */
  fitting(box: Box, above = 0) {
    const { side, top, bottom } = barsOver(this.width, this.height, above)
    const width = Math.max(1000, box.right - box.left)
    const height = Math.max(1000, box.bottom - box.top)
    const scale = Math.min((this.width - 2 * side) / width, (this.height - top - bottom) / height, 0.25)
    return {
      x: (box.left + box.right) / 2,
      y: (box.top + box.bottom) / 2 + (bottom - top) / 2 / scale,
      scale,
    }
  }
}
