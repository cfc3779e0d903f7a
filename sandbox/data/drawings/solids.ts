/** Simple solids seen from above and the front, as on a model of a room. Metres; x to the right, y to the front, z up. */
export interface Solid {
  /** Seen from above, clockwise. */
  outline: [x: number, y: number][]
  bottom: number
  top: number
  /**
   * Six hex digits after the sign, as shade reads them in pairs.
   */
  color: string
  opacity?: number
  /** Leaves are drawn as tufts in this space. */
  tuft?: boolean
  /** What it belongs to. */
  owner?: string
}

const slant = Math.cos(Math.PI / 6)
/**
 * One metre of x goes to (0.866, 0.5), one of y to (-0.866, 0.5) and one of z to (0, -1), as y
 * grows downwards in SVG.
 */
export const project = (x: number, y: number, z: number): [number, number] => [(x - y) * slant, (x + y) / 2 - z]

interface Bounds { x: [number, number]; y: [number, number]; z: [number, number] }
/**
 * The box follows the axes, so for a turned solid it is larger than the solid itself.
 */
const boundsOf = ({ outline, bottom, top }: Solid): Bounds => {
  const xs = outline.map(([x]) => x)
  const ys = outline.map(([, y]) => y)
  return { x: [Math.min(...xs), Math.max(...xs)], y: [Math.min(...ys), Math.max(...ys)], z: [bottom, top] }
}

/** What stands behind or below is drawn first. */
export function inDrawingOrder(solids: Solid[]): Solid[] {
  // Parts that touch, or overlap by up to a millimetre through rounding, still count as apart.
  const slack = 0.001
  const bounds = solids.map(boundsOf)
  const isBefore = (a: Bounds, b: Bounds) =>
    a.x[1] <= b.x[0] + slack || a.y[1] <= b.y[0] + slack || a.z[1] <= b.z[0] + slack
  // Across the picture a place depends on x - y alone, so solids whose ranges of it do not overlap
  // cannot hide each other.
  const meets = (a: Bounds, b: Bounds) => a.x[0] - a.y[1] < b.x[1] - b.y[0] && b.x[0] - b.y[1] < a.x[1] - a.y[0]
  const done = new Set<number>()
  const order: Solid[] = []
  const visit = (i: number) => {
    if (done.has(i)) return
    // Marked before the search goes on, so solids that wait for each other in a circle cannot
    // recurse without end.
    done.add(i)
    for (let j = 0; j < solids.length; j++) {
      // Everything that must lie beneath this solid is added first; a pair that counts as before
      // in both directions is left to the depth order.
      if (j !== i && !done.has(j) && meets(bounds[i], bounds[j]) && isBefore(bounds[j], bounds[i]) && !isBefore(bounds[i], bounds[j])) visit(j)
    }
    order.push(solids[i])
  }
  solids.map((_, i) => i).sort((a, b) => depth(bounds[a]) - depth(bounds[b])).forEach(visit)
  return order
}
const depth = ({ x, y, z }: Bounds) => x[0] + x[1] + y[0] + y[1] + z[0]

export function svgOf(solid: Solid): string {
  const { outline, bottom, top, color, opacity = 1, tuft } = solid
  if (tuft) return tuftOf(solid)
  const faces = outline.flatMap(([x, y], i) => {
    const [nextX, nextY] = outline[(i + 1) % outline.length]
    const [normalX, normalY] = [nextY - y, x - nextX]
    const length = Math.hypot(normalX, normalY) || 1
    // Only what looks to the front is seen; the left face is lit more than the right.
    if (normalX + normalY <= 1e-6) return []
    // A face to the front gets 0.92 and one to the right 0.72.
    const light = 0.72 + 0.2 * (normalY / length)
    return [polygon([project(x, y, bottom), project(nextX, nextY, bottom), project(nextX, nextY, top), project(x, y, top)], shade(color, light), opacity)]
  })
  return faces.join('') + polygon(outline.map(([x, y]) => project(x, y, top)), shade(color, 1.06), opacity)
}

function tuftOf(solid: Solid) {
  const { x, y, z } = boundsOf(solid)
  const radius = (x[1] - x[0]) / 2
  return Array.from({ length: 26 }, (_, i) => {
    // Steps of about 137 degrees keep the leaves from lining up. Since 7 and 26 share no factor,
    // each distance occurs once, and the root spreads them evenly over the circle. Later leaves
    // are higher and lighter, and cover the earlier ones.
    const angle = i * 2.4
    const away = radius * 0.75 * Math.sqrt(((i * 7) % 26) / 26)
    const height = z[0] + (z[1] - z[0]) * (0.1 + 0.85 * (i / 26))
    const [cx, cy] = project((x[0] + x[1]) / 2 + away * Math.cos(angle), (y[0] + y[1]) / 2 + away * Math.sin(angle), height)
    const turn = Math.round((Math.cos(angle) * 60))
    return `<ellipse cx="${n(cx)}" cy="${n(cy)}" rx="${n(radius * 0.22)}" ry="${n(radius * 0.5)}" transform="rotate(${turn} ${n(cx)} ${n(cy)})" fill="${shade(solid.color, 0.75 + 0.4 * (i / 26))}"/>`
  }).join('')
}

/**
 * The thin stroke closes hairlines between opaque neighbours; on a translucent shape it would show
 * as a rim.
 */
export const polygon = (points: [number, number][], fill: string, opacity = 1) =>
  `<polygon points="${points.map(([x, y]) => `${n(x)},${n(y)}`).join(' ')}" fill="${fill}"${opacity < 1 ? ` fill-opacity="${opacity}"` : ` stroke="${fill}" stroke-width=".004"`}/>`

/**
 * Each channel is multiplied and kept within 0 to 255: #808080 at 1.2 becomes #9a9a9a. Padding
 * keeps small values at two digits.
 */
export function shade(color: string, light: number) {
  const part = (i: number) => Math.max(0, Math.min(255, Math.round(parseInt(color.slice(i, i + 2), 16) * light))).toString(16).padStart(2, '0')
  return `#${part(1)}${part(3)}${part(5)}`
}

const n = (value: number) => value.toFixed(3)

/** Names come from users. */
export const escapeText = (text: string) => text.replace(/&/g, '&amp;').replace(/</g, '&lt;')
