import { draw, pair } from './chance'
import type { Triple, CameraView } from './view'

const sunWidth = 0.0105

/** Numbers of a pane in the flat list: its middle, the way into the room, half its sides, its area. */
const paneLength = 8

export const linear = (color: number): Triple =>
  [16, 8, 0].map(shift => (((color >> shift) & 255) / 255) ** 2.2) as Triple

/**
 * How much of the sky's light comes from a direction, by how far it rises (-1 to 1). Below the horizon lies the ground,
 * which is darker: as bright, it would draw a glaring patch on the ceiling before each window, with dark ones between.
 */
export const skyShare = (rise: number) => Math.min(above, Math.max(below, (above + below) / 2 + rise * 4))
const [above, below] = [1.2, 0.55]

/**
 * The ways in which light reaches a place: from the sun, from the sky in a window, from a lamp. Each choice writes where
 * the light comes from into the same few numbers, as millions are made for a picture.
 */
export class Lights {
  /** The direction to the light that was chosen last. */
  x = 0
  y = 0
  z = 0
  /** The distance to that light. */
  reach = Infinity
  red = 0
  green = 0
  blue = 0
  /** How likely this direction was, for light that a scattered ray may find as well; 0 for all other. */
  chance = 0

  hasSun: boolean
  /** The light of the panes and lamps at the place that was last weighed; 0 for none. */
  fromPanes = 0
  fromLamps = 0

  private readonly sun: Triple
  private readonly sunSide: Triple
  private readonly sunOver: Triple
  private readonly panes: Float64Array
  private readonly paneChance: Float64Array
  private readonly lamps: Float64Array
  private readonly lampColors: Triple[]
  private readonly lampChance: Float64Array

  constructor(private readonly view: Pick<CameraView, 'lighting' | 'panes'>) {
    const { lighting, panes } = view
    const length = Math.hypot(...lighting.sunAt)
    const sun = lighting.sunAt.map(v => v / length) as Triple
    const level = Math.hypot(sun[0], sun[2])
    const side: Triple = level > 1e-4 ? [sun[2] / level, 0, -sun[0] / level] : [1, 0, 0]
    this.hasSun = lighting.sun.some(v => v > 0)
    this.sun = sun
    this.sunSide = side
    this.sunOver = [
      sun[1] * side[2] - sun[2] * side[1],
      sun[2] * side[0] - sun[0] * side[2],
      sun[0] * side[1] - sun[1] * side[0],
    ]
    this.panes = Float64Array.from(
      panes.flatMap(({ at, inwards, width, height }) => [...at, ...inwards, width / 2, height / 2, width * height]),
    )
    this.paneChance = new Float64Array(panes.length)
    this.lamps = Float64Array.from(lighting.lamps.flatMap(({ x, y, z, watt, radius }) => [x, y, z, watt, radius]))
    this.lampColors = lighting.lamps.map(({ color, watt }) =>
      linear(color).map(v => (v * watt * lighting.lampStrength) / (4 * Math.PI)),
    ) as Triple[]
    this.lampChance = new Float64Array(lighting.lamps.length)
  }

  /** Weighs the lights for a place, so that near and large ones are chosen more often. */
  weigh(x: number, y: number, z: number) {
    const { panes, paneChance, lamps, lampChance } = this
    let sum = 0
    for (let i = 0, p = 0; i < paneChance.length; i++, p += paneLength) {
      const dx = x - panes[p]
      const dy = y - panes[p + 1]
      const dz = z - panes[p + 2]
      const before = dx * panes[p + 3] + dz * panes[p + 4]
      const square = dx * dx + dy * dy + dz * dz
      const area = panes[p + 7]
      sum += paneChance[i] = before > 0 ? (area * (before + 0.1)) / (square + area * 0.3) / Math.sqrt(square) : 0
    }
    this.fromPanes = sum
    if (sum) for (let i = 0; i < paneChance.length; i++) paneChance[i] /= sum
    sum = 0
    for (let i = 0, p = 0; i < lampChance.length; i++, p += 5) {
      const dx = x - lamps[p]
      const dy = y - lamps[p + 1]
      const dz = z - lamps[p + 2]
      sum += lampChance[i] = lamps[p + 3] / (dx * dx + dy * dy + dz * dz + 0.05)
    }
    this.fromLamps = sum
    if (sum) for (let i = 0; i < lampChance.length; i++) lampChance[i] /= sum
  }

  chooseSun() {
    const { sun, sunSide, sunOver, view } = this
    draw()
    const off = sunWidth * Math.sqrt(pair[0])
    const turn = 2 * Math.PI * pair[1]
    const a = off * Math.cos(turn)
    const b = off * Math.sin(turn)
    this.x = sun[0] + sunSide[0] * a + sunOver[0] * b
    this.y = sun[1] + sunSide[1] * a + sunOver[1] * b
    this.z = sun[2] + sunSide[2] * a + sunOver[2] * b
    this.reach = Infinity
    this.chance = 0
    this.shine(view.lighting.sun, 1)
  }

  /** Chooses a point on one of the panes, to ask for the sky behind it. False when there is none. */
  choosePane(x: number, y: number, z: number): boolean {
    const { panes, paneChance, view } = this
    draw()
    let pick = pair[0]
    let i = 0
    while (i < paneChance.length - 1 && pick >= paneChance[i]) pick -= paneChance[i++]
    if (!paneChance[i]) return false
    const p = i * paneLength
    const across = (Math.min(0.999999, pick / paneChance[i]) * 2 - 1) * panes[p + 5]
    const up = (pair[1] * 2 - 1) * panes[p + 6]
    this.aim(panes[p] + panes[p + 4] * across - x, panes[p + 1] + up - y, panes[p + 2] - panes[p + 3] * across - z)
    const against = -(this.x * panes[p + 3] + this.z * panes[p + 4])
    if (against <= 1e-4) return false
    this.chance = (paneChance[i] * this.reach * this.reach) / (panes[p + 7] * against)
    this.shine(view.lighting.sky, skyShare(this.y) / this.chance)
    return true
  }

  chooseLamp(x: number, y: number, z: number) {
    const { lamps, lampChance, lampColors } = this
    draw()
    let pick = pair[0]
    let i = 0
    while (i < lampChance.length - 1 && pick >= lampChance[i]) pick -= lampChance[i++]
    const p = i * 5
    const radius = lamps[p + 4]
    const up = (pick / lampChance[i]) * 2 - 1
    const flat = Math.sqrt(Math.max(0, 1 - up * up)) * radius
    const turn = 2 * Math.PI * pair[1]
    this.aim(
      lamps[p] + flat * Math.cos(turn) - x,
      lamps[p + 1] + up * radius - y,
      lamps[p + 2] + flat * Math.sin(turn) - z,
    )
    this.chance = 0
    this.shine(lampColors[i], 1 / (Math.max(1e-4, this.reach * this.reach) * lampChance[i]))
  }

  /** How likely the sky in a window would have been looked for in this direction, from the place weighed last. */
  chanceOf(x: number, y: number, z: number, dx: number, dy: number, dz: number): number {
    const { panes, paneChance } = this
    let sum = 0
    for (let i = 0, p = 0; i < paneChance.length; i++, p += paneLength) {
      const far = this.throughPane(p, x, y, z, dx, dy, dz)
      if (far > 0) sum += (paneChance[i] * far * far) / (panes[p + 7] * -(dx * panes[p + 3] + dz * panes[p + 4]))
    }
    return sum
  }

  /** Whether the way to the sun that was just chosen leads out through a window. */
  isSunInPane(x: number, y: number, z: number): boolean {
    for (let p = 0; p < this.panes.length; p += paneLength)
      if (this.throughPane(p, x, y, z, this.x, this.y, this.z) > 0) return true
    return false
  }

  /** The distance to a pane on the way out; 0 for a ray that misses it. */
  private throughPane(p: number, x: number, y: number, z: number, dx: number, dy: number, dz: number): number {
    const { panes } = this
    const ix = panes[p + 3]
    const iz = panes[p + 4]
    const against = -(dx * ix + dz * iz)
    if (against <= 1e-6) return 0
    const px = x - panes[p]
    const pz = z - panes[p + 2]
    const far = (px * ix + pz * iz) / against
    if (far <= 0 || Math.abs(y + dy * far - panes[p + 1]) > panes[p + 6]) return 0
    return Math.abs((px + dx * far) * iz - (pz + dz * far) * ix) > panes[p + 5] ? 0 : far
  }

  private aim(dx: number, dy: number, dz: number) {
    this.reach = Math.sqrt(dx * dx + dy * dy + dz * dz)
    this.x = dx / this.reach
    this.y = dy / this.reach
    this.z = dz / this.reach
  }

  private shine(color: Triple, strength: number) {
    this.red = color[0] * strength
    this.green = color[1] * strength
    this.blue = color[2] * strength
  }
}
