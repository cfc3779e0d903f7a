/*
 * Draws the catalog picture of a product as a square SVG. Most of the work is a chain: solidsOf
 * builds the shape at the origin, project flattens its corners, fit finds the scale and shift that
 * centre them, and picture wraps it all up. Coverings of category 3 leave this chain early and
 * become a flat swatch with a repeating pattern.
 */
import { colorOf, solidsOf } from './furniture'
import { inDrawingOrder, polygon, project, shade, svgOf } from './solids'
import type { CatalogProduct } from '../catalog'

interface Frame { width: number; height: number }

export function drawProduct(product: CatalogProduct, size: number) {
  // Default sizes are turned from millimetres into metres; a missing one counts as 500, so half a
  // metre.
  const length = (name: string) => (product.parameters?.definition[name]?.defaultValue ?? 500) / 1000
  const frame = { width: size, height: size }
  if (product.categoryID === 3) return drawCovering(product, size)
  const solids = solidsOf(product, { x: 0, y: 0, z: 0, angle: 0, width: length('width'), depth: length('depth'), height: length('height') })
  // Takes each corner at its bottom and its top, so that the frame holds the whole height.
  const points = solids.flatMap(({ outline, bottom, top }) => outline.flatMap(([x, y]) => [project(x, y, bottom), project(x, y, top)]))
  // Only parts that start less than 0.2 m above the floor cast a shadow: the legs of a table do,
  // its high top does not. The outline is laid on the floor and moved slightly to the right and
  // front.
  const shadow = solids.filter(({ bottom }) => bottom < 0.2).map(({ outline }) => polygon(outline.map(([x, y]) => project(x + 0.02, y + 0.04, 0)), '#40362c', 0.25))
  // Shadows go first, so that the solids stand on them.
  return picture(frame, fit(points, frame, 0.14), '#ffffff', [`<g filter="url(#soft)">${shadow.join('')}</g>`, ...inDrawingOrder(solids).map(svgOf)])
}

function drawCovering(product: CatalogProduct, size: number) {
  const color = colorOf(product)
  const type = product.definition.typeID ?? 0
  // The colour fills the tile before the content is drawn on it. The id p is what the swatch's
  // rectangle refers to.
  const tile = (content: string, width: number, height: number) =>
    `<pattern id="p" width="${width}" height="${height}" patternUnits="userSpaceOnUse"><rect width="${width}" height="${height}" fill="${color}"/>${content}</pattern>`
  const line = shade(color, 0.86)
  // Lines must meet across the tile's edges. For 356 the second leaf is drawn around both x = 0
  // and x = 64, because a pattern cuts off what sticks out and the halves complete each other.
  // Other types get the plain colour.
  const pattern = type === 355 ? tile(`<path d="M0 0H128M0 32H128M0 64H128M40 0V32M96 32V64" stroke="${shade(color, 0.72)}" stroke-width="1.5"/><path d="M4 10Q60 16 124 8M6 46Q70 40 122 50" stroke="${line}" fill="none"/>`, 128, 64)
    : type === 361 ? tile(`<path d="M0 0H64V64H0Z" fill="none" stroke="${shade(color, 0.78)}" stroke-width="4"/>`, 64, 64)
      : type === 356 ? tile(`<path d="M32 52C20 36 20 22 32 10C44 22 44 36 32 52Z" fill="${line}"/><path d="M0 84C-12 68 -12 54 0 42C12 54 12 68 0 84M64 84C52 68 52 54 64 42C76 54 76 68 64 84" fill="${shade(color, 1.1)}"/>`, 64, 84)
        : type === 364 ? tile(`<path d="M0 20Q40 0 80 30T160 20M0 90Q50 60 90 100T160 80" stroke="${line}" stroke-width="3" fill="none"/>`, 160, 120)
          : type === 354 ? tile(`<path d="M0 3H8M4 0V8" stroke="${line}" stroke-width="1"/>`, 8, 8) : tile('', 8, 8)
  // The viewBox stays at 256 whatever the size, so a 64 wide tile repeats four times across.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="0 0 256 256"><defs>${pattern}<linearGradient id="l" x2="1" y2="1"><stop stop-color="#fff" stop-opacity=".18"/><stop offset="1" stop-opacity=".1"/></linearGradient></defs><rect width="256" height="256" fill="url(#p)"/><rect width="256" height="256" fill="url(#l)"/></svg>`
}

// ---- Paper ----

interface View { scale: number; x: number; y: number }

/**
 * Margin is the part of the frame left free on each side. A frame of 400 with 0.14 leaves 288;
 * points 2 wide and 1.5 high allow 144 or 192, and the smaller wins. The points must spread in
 * both directions, as the spans are divisors.
 */
function fit(points: [number, number][], { width, height }: Frame, margin: number): View {
  const xs = points.map(([x]) => x)
  const ys = points.map(([, y]) => y)
  const [left, right, top, bottom] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)]
  const scale = Math.min((width * (1 - 2 * margin)) / (right - left), (height * (1 - 2 * margin)) / (bottom - top))
  return { scale, x: width / 2 - ((left + right) / 2) * scale, y: height / 2 - ((top + bottom) / 2) * scale }
}

/**
 * The shift is written before the scale, so it counts in pixels, while everything inside the
 * group, the shadow's blur included, counts in metres.
 */
const picture = ({ width, height }: Frame, { scale, x, y }: View, backdrop: string, content: string[]) => `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
<defs><radialGradient id="b" cx=".5" cy=".35" r=".9"><stop stop-color="${shade(backdrop, 1.05)}"/><stop offset="1" stop-color="${shade(backdrop, 0.86)}"/></radialGradient>
<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#bfdcee"/><stop offset=".7" stop-color="#eaf3f2"/><stop offset="1" stop-color="#b9cfa6"/></linearGradient>
<filter id="soft" x="-20%" y="-20%" width="140%" height="140%"><feGaussianBlur stdDeviation=".05"/></filter></defs>
<rect width="100%" height="100%" fill="${backdrop === '#ffffff' ? '#fff' : 'url(#b)'}"/><g transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) scale(${scale.toFixed(2)})">${content.join('')}</g></svg>`
