import { fork } from 'node:child_process'
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { setPriority } from 'node:os'
import { fileURLToPath } from 'node:url'
import sharp from 'sharp'

import { looksOf, portraitOf } from './model/product'
import { type CatalogProduct, loadProducts } from '../../sandbox/data/catalog'

/**
 * Makes the pictures of the catalog's products that are missing or show an older look, and deletes those of products
 * that are gone. It can be stopped at any time and goes on where it was.
 *   npx tsx tools/pictures/products.ts [processes]   3 without a number
 *   npx tsx tools/pictures/products.ts --list        only says what is out of date
 */
const folder = fileURLToPath(new URL('../../sandbox/data/thumbnails/', import.meta.url)),
  marksFile = `${folder}looks.json`
const side = 512
/** A worker's report: a product, the mark of its look, and whether its picture had to be made. */
interface Done {
  uuid: string
  look: string
  isNew: boolean
}

const readMarks = () =>
  (existsSync(marksFile) ? JSON.parse(readFileSync(marksFile, 'utf8')) : {}) as Record<string, string>
const [first = '3', part, parts] = process.argv.slice(2)
if (part) await work(first === '--list', Number(part), Number(parts))
else await lead(first === '--list', first === '--list' ? 3 : Number(first))

async function lead(isListing: boolean, processes: number) {
  mkdirSync(folder, { recursive: true })
  const products = loadProducts(),
    names = new Map(products.map(p => [p.nk3UUID, p.definition.translations[0]?.name]))
  const gone = readdirSync(folder).filter(file => file.endsWith('.webp') && !names.has(file.replace('.webp', '')))
  if (!isListing) for (const file of gone) rmSync(folder + file)
  const marks = Object.fromEntries(Object.entries(readMarks()).filter(([uuid]) => names.has(uuid))),
    start = Date.now()
  const save = () =>
    writeFileSync(
      marksFile,
      `${JSON.stringify(Object.fromEntries(Object.entries(marks).sort()), null, 0).replaceAll(',', ',\n')}\n`,
    )
  let made = 0
  await Promise.all(
    Array.from(
      { length: processes },
      (_, i) =>
        new Promise<void>((done, fail) => {
          const worker = fork(fileURLToPath(import.meta.url), [first, String(i), String(processes)])
          worker.on('message', message => {
            const { uuid, look, isNew } = message as Done
            if (!isNew) return
            made++
            if (isListing) return console.log(`${uuid} ${names.get(uuid)}`)
            marks[uuid] = look
            if (made % 20 === 0) save()
          })
          worker.on('exit', code => (code ? fail(new Error(`A worker ended with ${code}`)) : done()))
        }),
    ),
  )
  if (!isListing) save()
  console.log(
    `${made} of ${products.length} ${isListing ? 'are out of date' : `made in ${Math.round((Date.now() - start) / 1000)} s`}, ${gone.length} gone`,
  )
}

async function work(isListing: boolean, own: number, all: number) {
  // low priority keeps the machine usable meanwhile
  setPriority(19)
  const marks = readMarks()
  // a family stays in one worker, which can then use the light of one colour for the others; those without any picture
  // come first
  const isThere = new Map(loadProducts().map(({ nk3UUID: uuid }) => [uuid, existsSync(`${folder}${uuid}.webp`)]))
  for (const product of loadProducts()
    .filter(({ familyID, nk3UUID: uuid }) => parseInt(String(familyID ?? uuid).slice(0, 6), 16) % all === own)
    .sort((a, b) => Number(isThere.get(a.nk3UUID)) - Number(isThere.get(b.nk3UUID)))) {
    const { nk3UUID: uuid } = product,
      file = `${folder}${uuid}.webp`,
      [, size] = /^(\d+ cm)$/.exec(product.definition.translations[0]?.name ?? '') ?? [],
      look = size ? `measure ${size}` : looksOf(product),
      isNew = marks[uuid] !== look || !existsSync(file)
    if (isNew && !isListing)
      await (size ? measure(size) : portrait(product)).webp({ quality: 64, effort: 6 }).toFile(file)
    const done: Done = { uuid, look, isNew }
    process.send?.(done)
  }
  process.disconnect()
}

/** Drawn larger than it is kept, which smooths the edges. */
function portrait(product: CatalogProduct) {
  const { pixels } = portraitOf(product, side * 1.5)
  return sharp(Buffer.from(pixels), { raw: { width: side * 1.5, height: side * 1.5, channels: 3 } }).resize(side)
}

/** Draws the picture by which one of a product's sizes is chosen, as colours are. */
function measure(size: string) {
  const ink = '#3d3a36'
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" width="${side}" height="${side}">
    <rect width="100%" height="100%" fill="#efeae0"/>
    <text x="50%" y="270" text-anchor="middle" font-family="Liberation Sans, sans-serif" font-weight="bold" font-size="104" fill="${ink}">${size}</text>
    <path d="M76 346H436M76 316V376M436 316V376" stroke="${ink}" stroke-width="10" stroke-linecap="round"/>
  </svg>`
  return sharp(Buffer.from(drawing))
}
