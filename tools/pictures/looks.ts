import { readFileSync, writeFileSync } from 'node:fs'
import { brotliCompressSync } from 'node:zlib'

import { loadProducts } from '../../sandbox/data/catalog'
import { thumbnailOf } from '../../sandbox/data/thumbnails'
import { furnitureTypes } from '../../sandbox/services/ai/detector'
import { lookOf } from '../../sandbox/services/ai/looks'

/**
 * Notes what the catalog's furniture looks like, so that a search by picture needn't look at all its pictures. Products
 * that are missing here are found as well, only slower: run it after `products.ts`.
 *   npx tsx tools/pictures/looks.ts
 */
const looks: Record<string, object> = {}
for (const { nk3UUID, definition, categoryID } of loadProducts()) {
  if (categoryID !== 1 || definition.typeID === null || !furnitureTypes.has(definition.typeID)) continue
  const { parts, whole, colors, ratio } = await lookOf(readFileSync(thumbnailOf(nk3UUID)), true)
  const text = (values: Uint8Array | Int8Array) => Buffer.from(values).toString('base64')
  looks[nk3UUID] = { parts: text(parts), whole: text(whole), colors: text(colors), ratio: Number(ratio.toFixed(3)) }
}
writeFileSync(new URL('../../sandbox/data/looks.br', import.meta.url), brotliCompressSync(JSON.stringify(looks)))
console.log(`${Object.keys(looks).length} products`)
