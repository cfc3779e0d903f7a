import { mkdirSync } from 'node:fs'
import { dirname } from 'node:path'
import { fileURLToPath } from 'node:url'
import sharp from 'sharp'

import { texture } from '../../engine/furniture/textures/textures'
import { loadProducts } from '../../sandbox/data/catalog'
import { interiors } from '../../sandbox/data/interiors'
import { photos, type Photo } from '../../sandbox/data/photos'
import { thumbnailOf } from '../../sandbox/data/thumbnails'

/**
 * Cuts the pictures that ship with the app out of the photographs of rooms. Each names the kind of room that it shows;
 * which one that is depends on the rooms photographed so far. Without any, the picture stays as it is and the command
 * fails.
 *   npx tsx tools/pictures/app.ts
 */
interface Cut {
  size: [width: number, height: number]
  /** The kinds of rooms to choose from, as the app numbers them. */
  rooms?: number[]
  /** Interiors that suit the picture, the best first. */
  interiors?: string
  /** Things that must be in the picture, and in its middle. */
  shows?: string[]
  /**
   * Takes a certain spot of a certain room, in place of choosing one, and this part of the photograph's width around
   * it.
   */
  spot?: { of: string; x: number; y: number; part: number }
  mirrored?: boolean
}

const [living, bedroom, kitchen, bathroom, dining, office, child, games, terrace] = [
  [15],
  [4],
  [12],
  [3],
  [7, 6],
  [18],
  [17],
  [8],
  [31, 32, 30],
]
const slide: Cut['size'] = [1000, 1000],
  card: Cut['size'] = [720, 480]

const cuts: Record<string, Cut> = {
  Onboarding1: { size: slide, spot: { of: 'mouldings-contemporary', x: 0.5, y: 0.5, part: 1 } },
  Onboarding2: {
    size: slide,
    rooms: living,
    interiors: 'bohochic midcenturymodern bohemian',
    shows: ['sofa', 'cornerSofa', 'armchair'],
  },
  Onboarding3: {
    size: slide,
    rooms: kitchen,
    interiors: 'modernfarmhouse contemporary scandinavian',
    shows: ['kitchenIsland', 'barStool', 'cooktop'],
  },
  OnboardingAF1: {
    size: slide,
    rooms: living,
    interiors: 'midcenturymodern coastal traditional',
    shows: ['sofa', 'armchair'],
  },
  OnboardingAF2: { size: slide, rooms: bedroom, interiors: 'scandinavian contemporary coastal', shows: ['bed'] },
  whatsNewVisual: {
    size: [1280, 720],
    rooms: living,
    interiors: 'coastal scandinavian modernfarmhouse',
    shows: ['sofa', 'armchair'],
  },
  // FurnitureDetectionExplainerScreen.tsx points at the chair and the vase in this picture, and knows where they are.
  'detection/explainer': {
    size: [720, 720],
    spot: { of: 'bayTable-hollywoodregency', x: 0.3675, y: 0.654, part: 0.4125 },
    mirrored: true,
  },
  'catalog/livingroom': { size: card, rooms: living, interiors: 'scandinavian contemporary tropical', shows: ['sofa'] },
  'catalog/bedroom': { size: card, rooms: bedroom, interiors: 'ethnic mediterranean bohemian', shows: ['bed'] },
  'catalog/kitchen': { size: card, rooms: kitchen, interiors: 'contemporary scandinavian coastal' },
  'catalog/bathroom': {
    size: card,
    rooms: bathroom,
    interiors: 'tropical minimalist modern',
    shows: ['bathtub', 'vanity', 'washbasin'],
  },
  'catalog/dinningroom': {
    size: card,
    rooms: dining,
    interiors: 'mediterranean contemporary scandinavian',
    shows: ['diningTable'],
  },
  'catalog/office': {
    size: card,
    rooms: office,
    interiors: 'contemporary midcenturymodern industrial',
    shows: ['desk'],
  },
  'catalog/babykids': { size: card, rooms: child, interiors: 'scandinavian' },
  'catalog/entertainment': { size: card, rooms: games, interiors: 'bohemian midcenturymodern' },
  'catalog/outdoor': { size: card, rooms: terrace, interiors: 'contemporary mediterranean' },
  'catalog/paint': { size: card, spot: { of: 'readingWindow-scandinavian', x: 0.5, y: 0.42, part: 0.9 } },
  'catalog/wallpaper': { size: card, spot: { of: 'gardenCorner-tropical', x: 0.24, y: 0.3, part: 0.46 } },
  'catalog/tiles': { size: card, spot: { of: 'worktopCorner-bohemian', x: 0.5, y: 0.45, part: 0.8 } },
  'catalog/flooring': { size: card, spot: { of: 'schoolDesk-midcenturymodern', x: 0.3, y: 0.85, part: 0.5 } },
  ...Object.fromEntries(
    interiors.map(({ id }): [string, Cut] => [
      `filters_style/${id}`,
      {
        size: [480, 480],
        rooms: [...living, ...bedroom, ...dining, ...kitchen, ...bathroom, ...office],
        interiors: id,
      },
    ]),
  ),
}

/** Products that look like the chair and the vase of that picture. */
const alike: Record<string, string[]> = {
  chair: ['2928110', '4832958', '9981084', '5874691'],
  vase: ['1066769', '9321948', '4250063', '6278603'],
}

const products = new Map(loadProducts().map(product => [product.productID, product.shape?.kind ?? '']))
const used = new Map<string, number>()
const missing: string[] = []

for (const [file, cut] of Object.entries(cuts)) {
  const photo = choose(cut, file.startsWith('filters_style'))
  if (!photo) missing.push(file)
  else await take(file, cut, photo)
}
for (const [thing, ids] of Object.entries(alike))
  for (const [i, id] of ids.entries()) {
    const product = loadProducts().find(({ productID }) => productID === id)
    if (!product) throw new Error(`The catalog has no product ${id}`)
    await sharp(thumbnailOf(product.nk3UUID))
      .resize(240)
      .webp({ quality: 80, smartSubsample: true })
      .toFile(fileOf(`detection/${thing}-${i + 1}.webp`))
  }
// The floor that rooms are drawn on repeats without a seam.
const { color, size } = texture('oakBoards', 512)
await sharp(color, { raw: { width: size, height: size, channels: 4 } })
  .removeAlpha()
  .png({ palette: true, colours: 48, effort: 10 })
  .toFile(fileOf('floor.png'))

if (missing.length) {
  console.error(`No room was photographed yet that suits ${missing.join(', ')}`)
  process.exitCode = 1
}

/** Chooses the photograph whose interior suits best; of several, the room that the fewest other pictures show. */
function choose({ rooms = [], interiors: wanted = '', shows, spot }: Cut, isStyle: boolean): Photo | undefined {
  if (spot) return photos().find(({ shot }) => shot.id === spot.of)
  const order = wanted.split(' ')
  const rank = ({ shot }: Photo) =>
    (order.includes(shot.interior.id) ? order.indexOf(shot.interior.id) : order.length) +
    1.5 * (used.get(shot.id) ?? 0) +
    rooms.indexOf(shot.type) / 100 +
    (shot.camera.shape === 'tall' ? 2 : 0)
  const suits = (photo: Photo) =>
    rooms.includes(photo.shot.type) &&
    (!isStyle || photo.shot.interior.id === wanted) &&
    (!shows || seen(photo, shows).length > 0)
  const [best] = photos()
    .filter(suits)
    .sort((a, b) => rank(a) - rank(b))
  if (best && !isStyle) used.set(best.shot.id, (used.get(best.shot.id) ?? 0) + 1)
  return best
}

function seen({ shot, things }: Photo, kinds: string[]) {
  const kindOf = (id: string) =>
    products.get(shot.doc.levels[0].items.find(item => item.id === id)?.product.dbId ?? '') ?? ''
  return things.filter(({ item }) => kinds.includes(kindOf(item)))
}

async function take(file: string, { size: [width, height], shows, spot, mirrored = false }: Cut, photo: Photo) {
  const path = fileOf(`${file}.webp`),
    picture = sharp(fileURLToPath(new URL(`../../sandbox/data/${photo.file}`, import.meta.url))),
    { width: w, height: h } = await picture.metadata()
  const wide = Math.min((spot?.part ?? 1) * w, (h * width) / height),
    high = (wide * height) / width
  const [x, y] = spot ? [spot.x, spot.y] : middleOf(shows ? seen(photo, shows) : photo.things)
  const edge = (middle: number, whole: number, own: number) =>
    Math.round(Math.max(0, Math.min(whole - own, middle * whole - own / 2)))
  mkdirSync(dirname(path), { recursive: true })
  await picture
    .extract({ left: edge(x, w, wide), top: edge(y, h, high), width: Math.floor(wide), height: Math.floor(high) })
    .resize(width, height)
    .flop(mirrored)
    .webp({ quality: 80, smartSubsample: true })
    .toFile(path)
  console.log(`${file}: ${photo.shot.id}`)
}

/** The middle of these things; large ones count more. */
function middleOf(things: Photo['things']): [number, number] {
  const counted = things.filter(({ weight }) => weight < 0.3),
    sum = counted.reduce((all, { weight }) => all + weight, 0) || 1
  return [
    counted.reduce((all, { x, width, weight }) => all + (x + width / 2) * weight, 0) / sum,
    counted.reduce((all, { y, height, weight }) => all + (y + height / 2) * weight, 0) / sum,
  ]
}

function fileOf(name: string) {
  return fileURLToPath(new URL(`../../app/assets/images/source/png/${name}`, import.meta.url))
}
