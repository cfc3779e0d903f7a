import type { LightSource } from '../furniture/types'
import type { Triple, CameraView } from '../rays/view'

type Open = (ox: number, oy: number, oz: number, dx: number, dy: number, dz: number, far: number) => number

/** The side of a cell in metres. */
const cell = 0.8
/** How many ways from a cell to a light are tried before it counts as hidden there. */
const tries = 40
/** Cells that are remembered at once. */
const most = 1 << 20

/** Tells which windows and lamps can't be seen from where a luxel lies: in a home, most of them. */
export class Reach {
  private known = new Map<number, boolean>()
  /** For each light its middle, and the ways from there to its edges. */
  private readonly lights: [at: Triple, across: Triple, up: Triple][]

  constructor(
    private readonly open: Open,
    panes: CameraView['panes'],
    lamps: readonly Pick<LightSource, 'x' | 'y' | 'z' | 'radius'>[],
  ) {
    this.lights = [
      ...panes.map(({ at, inwards: [ix, iz], width, height }): [Triple, Triple, Triple] => [
        at,
        [(iz * width) / 2, 0, (-ix * width) / 2],
        [0, height / 2, 0],
      ]),
      ...lamps.map(({ x, y, z, radius: r }): [Triple, Triple, Triple] => [
        [x, y, z],
        [r * 0.7, 0, r * 0.7],
        [0, r, 0],
      ]),
    ]
  }

  /** Whether a light can't be seen from a place. `light` counts the panes first, then the lamps. */
  isHidden(light: number, x: number, y: number, z: number): boolean {
    const [column, row, layer] = [x, z, y].map(v => Math.floor(v / cell) + 512)
    const key = ((light * 64 + (layer & 63)) * 1024 + (row & 1023)) * 1024 + (column & 1023)
    let isHidden = this.known.get(key)
    if (isHidden === undefined) {
      isHidden = !this.isSeenFrom(light, (column - 512) * cell, (layer - 512) * cell, (row - 512) * cell)
      if (this.known.size > most) this.known.clear()
      this.known.set(key, isHidden)
    }
    return isHidden
  }

  private isSeenFrom(light: number, left: number, low: number, near: number): boolean {
    const [at, across, up] = this.lights[light]
    for (let i = 1; i <= tries; i++) {
      const part = (step: number) => (i * step) % 1
      const x = left + part(0.8191725134) * cell
      const y = low + part(0.6710436067) * cell
      const z = near + part(0.5497004779) * cell
      const a = part(0.4503) * 1.9 - 0.95
      const b = part(0.3689) * 1.9 - 0.95
      const [dx, dy, dz] = [x, y, z].map((v, c) => at[c] + across[c] * a + up[c] * b - v)
      const far = Math.hypot(dx, dy, dz)
      if (this.open(x, y, z, dx / far, dy / far, dz / far, far - 2e-4)) return true
    }
    return false
  }
}
