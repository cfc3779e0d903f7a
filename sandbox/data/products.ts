import { articles, type Article } from './articles'
import { brands } from './brands'
import type { CatalogProduct } from './catalog'
import { coverings } from './coverings'
import { describe, describeCover, plants } from './descriptions'
import { uuidOf } from './ids'
import { interiors, type Interior } from './interiors'
import { otherForms } from './otherForms'
import { languages, nameIn, productKindOf, type LanguageId } from './tags'
import { colorTagOf, finishWords, materialTagsOf, modelName, sizeWords, stuffName } from './words'
import { styleOf } from '../../engine/furniture/kind'
import { kinds } from '../../engine/furniture/kinds'
import type { Lang, Names, ShapeValues } from '../../engine/furniture/types'
import type { Ref } from '../../engine/plan/types'

/**
 * Makes the catalog: every article in the styles that it is made for, in its colours and sizes, then what covers walls
 * and floors. Ids depend on what a thing is, not on its place in the list, because plans refer to them.
 */
export function makeProducts(): CatalogProduct[] {
  known ??= build()
  return known
}
let known: CatalogProduct[] | undefined

/** The product that a room of this style gets: `productOf('coastal', 'sofa')`. Not everything is made in each style. */
export function productOf(interior: string, article: string): CatalogProduct {
  byKey ??= new Map(makeProducts().map(p => [p.nk3UUID, p]))
  const { styles = [interior] } = articles.find(a => a.key === article) ?? {}
  const style =
    styles === 'all'
      ? 'all'
      : styles.includes(interior)
        ? interior
        : styles[interiors.findIndex(i => i.id === interior) % styles.length]
  // The zeros are its first size and its first colour.
  const found = byKey.get(uuidOf(`product ${article} ${style} 0 0`))
  if (!found) throw new Error(`The catalog has no "${article}" in the style "${interior}"`)
  return found
}
let byKey: Map<string, CatalogProduct> | undefined

/** The reference by which plans name a product. */
export const refOf = (product: CatalogProduct): Ref => ({
  dbId: product.productID,
  type: product.categoryID === 3 ? 'productMaterial' : 'productFurniture',
})

/** Parameters that don't make a thing another product when they change: its measures, and what lies on it or in it. */
const loose = new Set([
  'width',
  'depth',
  'height',
  'seed',
  'filled',
  'throw',
  'open',
  'lit',
  'shelves',
  'doors',
  'drawers',
  'body',
  'accent',
  'accent2',
])

/** Every value that a product is built with, its kind's own ones where it names none. */
export const formOf = ({ shape }: CatalogProduct): ShapeValues => ({
  ...Object.fromEntries((kinds[shape?.kind ?? '']?.parameters ?? []).map(({ id, default: value }) => [id, value])),
  ...shape?.values,
})

/** A text that is equal for products that look the same. */
export const looksOf = ({ shape, definition }: CatalogProduct, form: Record<string, unknown>) =>
  JSON.stringify([
    shape?.kind,
    definition.typeID,
    Object.entries(form)
      .filter(([id]) => !loose.has(id))
      .sort(([a], [b]) => (a < b ? -1 : 1)),
  ])

/**
 * Finds the product that the catalog sells for a thing of this form: the product itself, or one that looks the same, of
 * its family or style if there is one.
 */
export function soldAs(product: CatalogProduct, form: ShapeValues): CatalogProduct {
  const looks = looksOf(product, form)
  if (looks === looksOf(product, formOf(product))) return product
  byLooks ??= shelves()
  const alike = byLooks.get(looks) ?? [],
    style = product.classification?.styleTagIDs[0]
  return (
    alike.find(p => p.familyID && p.familyID === product.familyID) ??
    alike.find(p => p.classification?.styleTagIDs[0] === style) ??
    alike.at(0) ??
    product
  )
}
let byLooks: Map<string, CatalogProduct[]> | undefined
function shelves() {
  const found = new Map<string, CatalogProduct[]>()
  for (const product of makeProducts()) {
    const {
        isDeleted,
        search: { freeTags, regions, window },
      } = product,
      looks = looksOf(product, formOf(product))
    if (!isDeleted && !freeTags && !regions && !window) found.set(looks, [...(found.get(looks) ?? []), product])
  }
  return found
}

/** The covering with this finish. */
export function coveringOf(finish: string): CatalogProduct {
  byFinish ??= new Map(
    makeProducts()
      .filter(p => p.categoryID === 3)
      .map(p => [String(p.shape?.values.finish), p]),
  )
  const found = byFinish.get(finish)
  if (!found) throw new Error(`The catalog has no covering "${finish}"`)
  return found
}
let byFinish: Map<string, CatalogProduct> | undefined

/**
 * The brands that products are spread over. Yttermark (15) sells nothing yet, and Pennaroth only the two products that
 * name it below.
 */
const sellers = brands.filter(({ id }) => id !== 15 && id !== 510 && id !== 508)

const langOf: Record<LanguageId, Lang> = { 2: 'en', 1: 'fr', 3: 'es', 4: 'de', 26: 'pt' }

function build(): CatalogProduct[] {
  const swatches = new Map<string, CatalogProduct>()
  const lines = articles.flatMap(article => {
    const styles =
      article.styles === 'all' ? [undefined] : interiors.filter(i => !article.styles || article.styles.includes(i.id))
    return styles.map((style, index) => ({ article, style, index }))
  })
  const products = lines.flatMap(({ article, style, index }) => line(article, style, index, swatches))
  const others = lines.flatMap(({ article, style, index }) =>
    (otherForms[article.key]?.[style?.id ?? 'all'] ?? []).flatMap(form => line(article, style, index, swatches, form)),
  )
  const covers = coverings().map(({ finish, type, room, names, price }, i) =>
    material(`covering ${finish}`, finish, type, [room], names, price, i),
  )
  const used = new Set(covers.map(c => String(c.shape?.values.finish)))
  return withEditions(
    [
      ...products,
      ...others,
      ...covers,
      ...exchangeableParts(),
      ...[...swatches.values()].filter(s => !used.has(String(s.shape?.values.finish))),
    ].map(special),
  )
}

/** Exchangeable parts by the kind that builds them: type tag and price of a set. */
const accessoryKinds = {
  handle: { type: 572, price: 19 },
  foot: { type: 557, price: 49 },
  lampshade: { type: 557, price: 39 },
}
const formsOf = (part: string) =>
  kinds[part].parameters.flatMap(p => (p.id === 'form' && p.type === 'choice' ? p.options : []))
const accessoryKey = (part: string, form: string) => `accessory ${part} ${form}`
const accessoryId = (part: string, form: string) => productIdOf(uuidOf(accessoryKey(part, form)))

/** The products that can replace the handles, feet or shade of furniture. Searches don't find them. */
const exchangeableParts = () =>
  Object.entries(accessoryKinds).flatMap(([part, { type, price }]) =>
    formsOf(part).map(({ value: form, name }) =>
      product({
        key: accessoryKey(part, form),
        type,
        rooms: [71],
        brand: brands[0],
        price,
        family: null,
        colors: [],
        materials: [],
        names: name,
        text: () => null,
        parameters: {},
        shape: { kind: part, values: { form } },
        age: 0,
        freeTags: ['RemoveFromSearch'],
      }),
    ),
  )

/** Editions that several brands share, of very different size: they give searches words to find. */
const editions: [name: string, pieces: number, brands: number[]][] = [
  ['Solstice', 57, [170, 164, 149]],
  ['Equinox', 11, [167, 255]],
  ['Zephyr', 7, [163]],
  ['Borealis', 1, [99]],
]
const editionWords: Names = {
  en: 'Part of the {e} edition.',
  fr: 'Édition {e}.',
  es: 'Edición {e}.',
  de: 'Edition {e}.',
  pt: 'Edição {e}.',
}

function withEditions(products: CatalogProduct[]): CatalogProduct[] {
  // editions hold vases, table lamps, prints, wall lamps, bowls and mirrors, as long as searches may find them
  const suits = ({ definition: { typeID }, search, isDeleted, prices }: CatalogProduct) =>
    [230, 208, 291, 220, 98, 419].includes(typeID ?? 0) &&
    !search.regions &&
    !search.window &&
    !search.freeTags &&
    !isDeleted &&
    prices[0].price > 0
  const groups = [...new Set(products.filter(suits).map(p => p.familyID ?? p.productID))]
  const own = new Map<string | number, { edition: string; brand: (typeof brands)[number] }>()
  for (const [edition, pieces, ids] of editions)
    for (const [i, group] of groups.splice(0, pieces).entries())
      own.set(group, { edition, brand: brandOf(ids[i % ids.length]) })
  return products.map(p => {
    const found = own.get(p.familyID ?? p.productID)
    if (!found) return p
    const translations = p.definition.translations.map(t => {
      const lang = (Object.entries(languages).find(([, code]) => code === t.languageCode) ?? ['2'])[0]
      return {
        ...t,
        commercialDescription: `${t.commercialDescription} ${editionWords[langOf[Number(lang) as LanguageId]].replace('{e}', found.edition)}`,
      }
    })
    return madeBy(found.brand, { ...p, definition: { ...p.definition, translations } })
  })
}
const brandOf = (id: number) => brands.find(b => b.id === id) ?? brands[0]
const madeBy = ({ id, name, slug }: (typeof brands)[number], p: CatalogProduct): CatalogProduct => ({
  ...p,
  definition: { ...p.definition, brandID: id, brandName: name, brandSlug: slug },
})

/**
 * Makes the products of one article in one style: one for each colour and size, all of one family when there are
 * several. With `form` it makes a single product.
 */
function line(
  article: Article,
  style: Interior | undefined,
  index: number,
  swatches: Map<string, CatalogProduct>,
  form?: ShapeValues,
): CatalogProduct[] {
  const kind = kinds[article.kind],
    base = [article.key, style?.id ?? 'all', ...Object.values(form ?? {})].join(' ')
  const values: ShapeValues = { ...article.values?.(style ?? interiors[1], index) }
  const usual = style?.forms[article.kind]
  if (usual && values.style === undefined) values.style = usual
  const colors = (article.colors?.(style ?? interiors[1], index) ?? []).slice(0, form ? 1 : undefined)
  const sizes = (article.sizes ?? [{}]).slice(0, form ? 1 : undefined)
  const colorOf = typeof article.colorOf === 'function' ? article.colorOf(style ?? interiors[1]) : article.colorOf
  const isFamily = colors.length > 1 || sizes.length > 1
  const name = modelName(base),
    brand = sellers[(index * 7 + articles.indexOf(article) * 3) % sellers.length]
  return sizes.flatMap((size, s) =>
    (colors.length ? colors : [undefined]).map((color, c) => {
      const own: ShapeValues = {
        ...values,
        ...article.size,
        ...size,
        ...(color && colorOf ? { [colorOf]: color } : {}),
        ...form,
      }
      const measure = Object.fromEntries(
        ['width', 'depth', 'height'].map(id => [
          id,
          Number(own[id] ?? kind.parameters.find(p => p.id === id)?.default),
        ]),
      )
      const main = String(own[colorOf ?? ''] ?? finishOf(kind.parameters, own))
      const key = `product ${base} ${s} ${c}`,
        price = asPrice(article.price * (0.75 + ((index * 37 + s * 11) % 60) / 100) * (1 + s * 0.22))
      const swatch = (finish: string) => {
        const made =
          swatches.get(finish) ?? material(`swatch ${finish}`, finish, 373, [71], finishWords(finish), 39, 0, true)
        swatches.set(finish, made)
        return made.productID
      }
      const sizeValue = (text: Names) => {
        const id = `size ${text.en}`,
          made = swatches.get(id) ?? material(id, '#efeae0', 373, [71], text, 0, 0, true)
        swatches.set(id, made)
        return made.productID
      }
      // Products that are made to order let users choose the rest of their values, too, but not colours that are sold
      // as products of their own. A frame takes any picture.
      const isSoldApart = (id: string) => colors.length > 1 && id === colorOf && id !== 'image'
      const toOrder = kind.parameters.flatMap(p => {
        if (p.id in measure || fixed.has(p.id) || isSoldApart(p.id) || p.type === 'accessory') return []
        const defaultValue = p.type === 'material' ? Number(swatch(String(own[p.id] ?? p.default))) : null
        return [[p.id, { typeID: typeIDs[p.type], defaultValue, editable: 'RW' as const }] as const]
      })
      // Handles, feet and shades can be exchanged on all furniture that has them, also if only another style gives it
      // some.
      const formed = styleOf(kind.parameters, own.style)
      const isStyleOpen = article.editable === 'RW' && toOrder.some(([id]) => id === 'style')
      const exchangeable = kind.parameters.flatMap(p => {
        if (p.type !== 'accessory') return []
        const form = p.own[formed] ?? (isStyleOpen ? Object.values(p.own)[0] : undefined)
        return form ? [{ id: p.id, part: p.kind, form }] : []
      })
      return product({
        key,
        type: article.type,
        rooms: article.rooms,
        style,
        brand,
        price,
        family: isFamily ? `family ${base}` : null,
        colors: [colorTagOf(main)],
        materials: materialTagsOf(kind.parameters, own),
        names:
          plants.get(article.key) ??
          (Object.fromEntries(
            Object.entries(article.names ?? kind.name).map(([lang, noun]) => [
              lang,
              withModel(lang as Lang, noun, name),
            ]),
          ) as Names),
        text: lang =>
          describe(lang, {
            article: article.key,
            kind: article.kind,
            group: article.group,
            stuff: stuffName(main),
            style: style?.id,
            index,
          }),
        parameters: {
          ...Object.fromEntries(
            Object.entries(measure).map(([id, defaultValue]) => [
              id,
              { typeID: 1, defaultValue, editable: article.editable ?? 'R' },
            ]),
          ),
          ...(article.editable === 'RW' && Object.fromEntries(toOrder)),
          ...Object.fromEntries(
            exchangeable.map(({ id, part, form }) => [
              id,
              { typeID: 7, defaultValue: Number(accessoryId(part, form)), editable: 'RW' as const },
            ]),
          ),
          ...(colors.length > 1 && color
            ? { color: { typeID: 6, defaultValue: null, editable: 'R' as const, ids: [swatch(color)] } }
            : {}),
          ...(sizes.length > 1
            ? {
                size: {
                  typeID: 7,
                  defaultValue: null,
                  editable: 'R' as const,
                  ids: [sizeValue(sizeWords(measure.width))],
                },
              }
            : {}),
        },
        shape: { kind: article.kind, values: own },
        ...(exchangeable.length && {
          accessories: Object.fromEntries(
            exchangeable.map(({ id, part }) => [id, formsOf(part).map(({ value }) => accessoryId(part, value))]),
          ),
        }),
        age: (index * 29 + articles.indexOf(article) * 13 + s * 3 + c) % 700,
      })
    }),
  )
}

/** Parameters that belong to the thing in a room, not to the product. */
const fixed = new Set(['seed', 'light-switch'])
const typeIDs = { length: 1, integer: 2, choice: 2, boolean: 3, color: 5, material: 6 }

const finishOf = (parameters: { id: string; type: string; default: unknown }[], values: ShapeValues) => {
  const first = parameters.find(p => p.type === 'material')
  return String((first && (values[first.id] ?? first.default)) ?? '#e9e3d7')
}
/** English puts the model's name first. */
const withModel = (lang: Lang, noun: string, model: string) =>
  lang === 'en'
    ? `${model} ${/^[A-Z]{2}/.test(noun) ? noun : noun[0].toLowerCase() + noun.slice(1)}`
    : `${noun} ${model}`

/** Rounds a price as shops write them: 12, 49, 1290. */
const asPrice = (value: number) =>
  value < 20 ? Math.round(value) : value < 1000 ? Math.round(value / 10) * 10 - 1 : Math.round(value / 50) * 50 - 10

function material(
  key: string,
  finish: string,
  type: number,
  rooms: number[],
  names: Names,
  price: number,
  index: number,
  hidden = false,
): CatalogProduct {
  return product({
    key,
    type,
    rooms,
    brand: hidden ? brands[0] : sellers[index % sellers.length],
    price,
    family: null,
    colors: [colorTagOf(finish)],
    // Furniture can be searched by its material. Hidden entries without a price stand for sizes, which have none.
    materials: hidden && price ? materialTagsOf([{ id: 'finish', type: 'material', default: finish }], {}) : [],
    names,
    text: lang => (hidden ? null : describeCover(lang, type, finish)),
    parameters: {},
    shape: { kind: 'covering', values: { finish } },
    age: (index * 17) % 500,
    freeTags: hidden ? ['RemoveFromSearch'] : undefined,
  })
}

interface Draft {
  key: string
  type: number
  rooms: number[]
  style?: Interior
  brand: (typeof brands)[number]
  price: number
  family: string | null
  colors: number[]
  materials: number[]
  names: Names
  text: (lang: Lang) => string | null
  parameters: NonNullable<CatalogProduct['parameters']>['definition']
  shape: NonNullable<CatalogProduct['shape']>
  accessories?: CatalogProduct['accessories']
  age: number
  freeTags?: string[]
}

/** Seven digits from the uuid: stable, and readable as a number where the app wants one. */
const productIdOf = (uuid: string) => String(1_000_000 + (parseInt(uuid.slice(0, 8), 16) % 8_999_999))

function product({
  key,
  type,
  rooms,
  style,
  brand,
  price,
  family,
  colors,
  materials,
  names,
  text,
  parameters,
  shape,
  accessories,
  age,
  freeTags,
}: Draft): CatalogProduct {
  const prices = [{ currency: 'EUR', price }],
    uuid = uuidOf(key),
    productID = productIdOf(uuid)
  return {
    productID,
    nk3UUID: uuid,
    categoryID: productKindOf(type) as CatalogProduct['categoryID'],
    isDeleted: false,
    availability: 1,
    isGenericProduct: brand.id === 15,
    familyID: family && uuidOf(family),
    prices,
    classification: {
      styleTagIDs: style ? [style.tag] : [],
      roomTagIDs: rooms,
      colorTagIDs: colors,
      materialTagIDs: materials,
    },
    definition: {
      id: productID,
      typeID: type,
      brandID: brand.id,
      brandName: brand.name,
      brandSlug: brand.slug,
      prices,
      translations: Object.entries(languages).map(([id, languageCode]) => {
        const lang = langOf[Number(id) as LanguageId]
        return {
          name: names[lang] || nameIn(type, Number(id) as LanguageId),
          commercialDescription: text(lang),
          productSheetUrl: null,
          languageCode,
        }
      }),
    },
    presentation: {},
    parameters: { definition: parameters },
    shape,
    ...(accessories && { accessories }),
    search: { age, ...(freeTags && { freeTags }) },
  }
}

/**
 * Rare cases that a catalog has, made on purpose so that the app's handling of them can be seen. By article and style.
 */
const exceptions: Record<string, (p: CatalogProduct) => CatalogProduct> = {
  'sofa artdeco 0 0': p => ({ ...p, search: { ...p.search, regions: ['EU'] } }),
  'sofa hollywoodregency 0 0': p => ({ ...p, search: { ...p.search, regions: ['US'] } }),
  'pouf traditional 0 0': p => ({ ...p, search: { ...p.search, window: [-300, -10] } }),
  'pouf industrial 0 0': p => ({ ...p, search: { ...p.search, freeTags: ['RemoveFromSearch'] } }),
  'pouf modern 0 0': p => ({ ...p, isDeleted: true }),
  'vase minimalist 0 0': p => ({
    ...p,
    prices: [{ currency: 'EUR', price: 0 }],
    definition: { ...p.definition, prices: [{ currency: 'EUR', price: 0 }] },
  }),
  'vase coastal 0 0': p => ({
    ...p,
    definition: { ...p.definition, translations: p.definition.translations.filter(t => t.languageCode !== 'fr-FR') },
  }),
  'mirror modern 0 0': p => ({
    ...p,
    parameters: {
      definition: Object.fromEntries(Object.entries(p.parameters?.definition ?? {}).filter(([id]) => id !== 'depth')),
    },
  }),
  'books all 0 0': p => madeBy(brandOf(508), p),
  'clock all 0 0': p =>
    madeBy(brandOf(508), {
      ...p,
      definition: {
        ...p.definition,
        translations: p.definition.translations.map(t =>
          t.languageCode === 'de-DE' ? { ...t, productSheetUrl: '/de/shop/pennaroth/clock' } : t,
        ),
      },
    }),
  // the app places these two itself, by name
  'door all 0 0': p => ({ ...p, productID: 'generique_ouvrant_por_int_09_04', isGenericProduct: true }),
  'window all 0 0': p => ({ ...p, productID: 'generique_ouvrant_fen_04_03', isGenericProduct: true }),
}
const byUuid = new Map(Object.entries(exceptions).map(([key, change]) => [uuidOf(`product ${key}`), change]))
const special = (p: CatalogProduct) => byUuid.get(p.nk3UUID)?.(p) ?? p
