/*
 * Expands a compact text table into catalog products. Each row describes one type of product and
 * how often it is repeated, and a running number gives each repetition its brand, price and tags,
 * so nothing here is random. Colours either become separate products of one family or alternate
 * from one repetition to the next. All of these, and the two products with fixed IDs at the end of
 * the list, get their final form in `product`.
 */
import { brands } from './brands'
import type { CatalogProduct } from './catalog'
import { uuidOf } from './ids'
import { languages, nameIn, productKindOf, roomTags, styleTags, type LanguageId } from './tags'

/** Type tag, room tag, width, depth, height (mm), colours, and how many of them. */
const rows = `
204 71 2200 950 850 30,5,25,15 12|412 71 2100 900 820 30,50 5|413 71 2900 2100 850 30,5 5|414 71 3100 1700 780 5,25 4|7 71 820 800 900 25,55,45 8|92 71 1100 600 400 20,10 8|67 71 1000 350 2000 50,20 6
214 71 1800 420 500 20,50 6|72 71 1700 450 800 20,25 4|200 71 450 450 520 20,10 4|108 16 1700 2120 1050 5,30,15 8|202 16 1000 2100 950 50,20 4|12 16 1600 600 2150 50,20 8|236 16 450 400 520 20,50 8|142 16 1600 90 1100 5,25 5|110 16 1100 480 850 20,50 4
22 61 600 600 900 50,25 6|47 61 800 600 900 50,30 5|94 61 600 520 900 10 5|154 61 600 500 450 30 5|188 61 600 650 1850 30,50 5|140 61 600 650 1700 50 3
57 11 1700 750 580 50 5|198 11 900 900 2100 65 5|32 11 700 30 900 65 5|210 11 370 650 800 50 5|424 11 900 480 850 20,50 5
104 26 1800 900 750 20,50 8|102 26 480 540 830 20,10,25,55 12|100 75 1400 700 740 20,50 8|379 75 620 620 1050 10,30 6|168 56 1250 700 950 50,20 5|212 56 400 400 450 45,55 5|82 56 900 1900 800 50 3
134 31 900 1700 1400 10 4|227 78 700 1950 380 20,50 6|407 78 2400 1700 700 20,5 5|384 78 1600 900 740 20 3|382 78 560 580 820 50,20 4
184 71 1000 110 600 50 4|118 71 80 12 80 50 3|232 71 3000 180 220 20 3|286 71 300 300 2500 50 3
79 71 500 500 450 10,50,55 6|220 71 160 200 280 10,55 5|136 71 420 420 1600 10,55,50 7|208 16 260 260 420 50,25 4|190 71 2400 1700 12 5,15,45,25 10|228 71 1000 450 600 65 2|176 71 450 450 900 25 8|239 78 2200 2200 3800 25 4|96 71 1600 120 2450 5,50,25 6|62 71 1200 60 1600 50 4|278 71 700 30 900 15,45 8|322 71 600 450 250 30 2
240 36 950 70 2150 20,10,15 4|244 36 830 70 2040 50,20 5|388 71 1600 70 2200 50 3|389 71 2400 90 2200 10 3|249 41 2500 80 2100 50 3|246 71 930 60 2050 20 3|251 71 800 70 1200 50 4|252 71 1400 70 1250 50 5|253 71 1600 70 1200 10 3|254 71 2000 70 1300 10 3|256 71 1000 60 1200 10 3|300 71 2300 2300 2800 20 3
357 71 0 0 0 50,5,25,15,40,30,55,10,20,45,65,35 14|356 71 0 0 0 25,40,15 10|361 11 0 0 0 50,10,30 10|364 71 0 0 0 30,5 6|355 71 0 0 0 20,5 10|354 71 0 0 0 30,5,15 6`.trim().split(/[|\n]/)

/**
 * A repetition takes its name by its index in the row, so no row may ask for more than these 14. A
 * 15th product would have "undefined" in its name.
 */
const series = ['Alba', 'Brisa', 'Corin', 'Dalia', 'Elva', 'Faro', 'Gala', 'Hedda', 'Iris', 'Juno', 'Kella', 'Lumen', 'Mira', 'Nova']

/** Stands in for the catalog while `products.json` doesn't exist. */
export function firstProducts(): CatalogProduct[] {
  // Runs on across the rows and starts again with each call. A new row or a higher count therefore
  // changes the brand, price and tags of everything that comes after it.
  let number = 0
  return rows.flatMap(row => {
    const [type, room, width, depth, height, colors, count] = row.split(' ')
    return Array.from({ length: Number(count) }, (_, i) => {
      // Counted once per repetition and not per colour, so the members of a family share brand,
      // price and style.
      number++
      const color = colors.split(',').map(Number)
      // Every third one comes in all colours.
      const isFamily = i % 3 === 0 && color.length > 1
      // With the colours 30,5,25,15, repetition 0 gives four products, `204-0-30` to `204-0-15`,
      // in the family `family-204-0`. Repetition 1 gives only `204-1-5`, repetition 2 only
      // `204-2-25`, and 3 is a family again. Keys stay unique as long as a type has one row.
      return (isFamily ? color : [color[i % color.length]]).map(tag => product({
        key: `${type}-${i}-${tag}`, family: isFamily ? `family-${type}-${i}` : null, type: Number(type), room: Number(room), color: tag,
        size: { width: Number(width), depth: Number(depth), height: Number(height) }, name: series[i], brand: brands[number % (brands.length - 1)], number,
      }))
    }).flat()
  }).concat(named('generique_ouvrant_por_int_09_04', 244, { width: 830, depth: 70, height: 2040 }), named('generique_ouvrant_fen_04_03', 252, { width: 1400, depth: 70, height: 1250 }))
}

/** The door and the window that the app places by itself. */
const named = (productID: string, type: number, size: Size) =>
  ({ ...product({ key: productID, family: null, type, room: 71, color: 50, size, name: 'Basic', brand: brands[0], number: 0 }), productID })

/**
 * Millimetres. A width of 0 marks a material.
 */
interface Size { width: number; depth: number; height: number }
interface Draft { key: string; family: string | null; type: number; room: number; color: number; size: Size; name: string; brand: (typeof brands)[number]; number: number }

/**
 * A member of a family names its colour as `357-0-` and the tag. Those are keys of the first
 * repetition in row 357, which comes in all its colours, so that row has to list each colour that
 * a family uses. Materials get no size parameters at all, rather than zeros.
 */
function product({ key, family, type, room, color, size, name, brand, number }: Draft): CatalogProduct {
  const isMaterial = size.width === 0
  // From 19 to 918 euros: number 1 costs 56, and number 25 costs 44 because 925 wraps around at
  // 900.
  const price = { currency: 'EUR', price: 19 + (number * 37) % 900 }
  return {
    productID: key, nk3UUID: uuidOf(key), categoryID: productKindOf(type) as CatalogProduct['categoryID'], isDeleted: false, availability: 1, isGenericProduct: brand.id === 15,
    familyID: family, prices: [price],
    classification: { styleTagIDs: [styleTags[number % 16].id], roomTagIDs: roomTags.some(({ id }) => id === room) ? [room] : [], colorTagIDs: [color], materialTagIDs: [701 + number % 8] },
    definition: {
      id: key, typeID: type, brandID: brand.id, brandName: brand.name, brandSlug: brand.slug, prices: [price],
      translations: Object.entries(languages).map(([id, languageCode]) => ({
        name: `${name} ${nameIn(type, Number(id) as LanguageId).toLowerCase()}`, commercialDescription: null, productSheetUrl: null, languageCode,
      })),
    },
    presentation: {},
    parameters: {
      definition: {
        ...(!isMaterial && Object.fromEntries(Object.entries(size).map(([id, defaultValue]) => [id, { typeID: 1, defaultValue, editable: 'R' as const }]))),
        ...(family && { color: { typeID: 6, defaultValue: null, editable: 'R' as const, ids: [`357-0-${color}`] } }),
      },
    },
    search: { age: number * 2 },
  }
}
