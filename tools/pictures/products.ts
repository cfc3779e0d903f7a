import { existsSync, mkdirSync, readdirSync, rmSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import sharp from 'sharp'

import { portraitOf } from './model/product'
import { makeProducts } from '../../sandbox/data/products'

/**
 * Makes the pictures of the catalog's products: npx tsx tools/pictures/products.ts [part] [parts]
 * Only what is missing is made; to make one anew, delete it. Several parts can run at once.
 */
const [part = 0, parts = 1] = process.argv.slice(2).map(Number)
const folder = fileURLToPath(new URL('../../sandbox/data/thumbnails/', import.meta.url))
mkdirSync(folder, { recursive: true })
const side = 512

const products = makeProducts()
const names = new Set(products.map(({ nk3UUID }) => `${nk3UUID}.webp`))
if (part === 0) for (const file of readdirSync(folder)) if (!names.has(file)) rmSync(folder + file)

for (const product of products.filter((_, i) => i % parts === part)) {
  const file = `${folder}${product.nk3UUID}.webp`
  if (existsSync(file) || !product.shape) continue
  // Drawn larger than it is kept: that smooths the edges.
  const { pixels } = portraitOf(product, side * 1.25)
  await sharp(Buffer.from(pixels), { raw: { width: side * 1.25, height: side * 1.25, channels: 3 } }).resize(side).webp({ quality: 80 }).toFile(file)
}
