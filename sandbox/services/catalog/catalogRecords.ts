import type { World } from '../World'
import { catalogDocument } from './documents'
import type { Product, Tag } from '../../../app/services/api/types'
import { settings } from '../../../app/services/settings'
import { brands } from '../../data/brands'
import type { CatalogProduct } from '../../data/catalog'
import { loadProducts } from '../../data/catalog'
import { asLanguage, colorTags, languages, materialTags, nameIn, productKindOf, typeTags } from '../../data/tags'

type Catalog = ReturnType<typeof readCatalog>
const catalogs = new WeakMap<World, Catalog>()

export function catalogOf(world: World): Catalog {
  const catalog = catalogs.get(world) ?? readCatalog()
  catalogs.set(world, catalog)
  return catalog
}

function readCatalog() {
  const products = loadProducts()
  const documents = products.map(product => catalogDocument(product, settings.distributions))
  return {
    products,
    documents,
    byId: new Map(products.map(product => [product.productID, product])),
    /** The documents that a search in this region would find now. */
    documentsIn: (region: string) =>
      documents.filter(
        ({ fields, nested }) =>
          fields.is_deleted[0] === false &&
          fields.availability[0] === 1 &&
          !fields.free_tags.includes('RemoveFromSearch') &&
          Object.values(nested)
            .flat()
            .some(({ id }) => id === region),
      ),
  }
}

/**
 * The part of a product that is sent to the app; the rest is for the search. Products of brands that sell online have a
 * page in the brand's shop.
 */
export function productRecord(
  { origins }: World,
  { search: _search, ...product }: CatalogProduct,
): Product & Pick<CatalogProduct, 'shape' | 'accessories'> {
  const { definition, productID } = product
  const shop = brands.find(
    ({ id, slug, hasShop, partner }) => id === definition.brandID && slug && (hasShop || partner),
  )
  const pageIn = (language: string) => (shop ? `/${language.slice(0, 2)}/shop/${shop.slug}/${productID}` : null)
  return {
    ...product,
    definition: {
      ...definition,
      translations: definition.translations.map(text => {
        const page = text.productSheetUrl ?? pageIn(text.languageCode)
        return { ...text, productSheetUrl: page && origins.webSite + page }
      }),
    },
  }
}

/** Where a product's pictures lie, named by their width. */
export const picturesOf = ({ origins }: World, { categoryID, nk3UUID }: Product): string =>
  `${origins.storage}/data/${categoryID === 3 ? 'materials' : 'geometries'}/${nk3UUID}/Thumbnails`

/** The brands of a catalog region: those that sell there, and those without products yet. */
export function brandsOf(world: World, region: string) {
  const catalog = catalogOf(world)
  const names = (documents: Catalog['documents']) => new Set(documents.flatMap(({ fields }) => fields.brand))
  const here = names(catalog.documentsIn(region))
  const anywhere = names(catalog.documents)
  return brands
    .filter(({ name }) => here.has(name) || !anywhere.has(name))
    .map(brand => ({ ...brand, hasProducts: here.has(brand.name) }))
}

/** The tags of these types, sorted by name in the user's language. */
export function tagsIn(languageID: number, types: string[]): Tag[] {
  const language = asLanguage(languageID)
  const { compare } = new Intl.Collator(languages[language])
  const groups = { Type: typeTags, Color: colorTags, Material: materialTags }
  return Object.entries(groups).flatMap(([type, tags]) =>
    types.includes(type)
      ? tags
          .map(({ id }) => ({
            id,
            name: nameIn(id, language),
            type: type as Tag['type'],
            typeProductID: type === 'Type' ? productKindOf(id) : 1,
          }))
          .sort((a, b) => compare(a.name, b.name))
      : [],
  )
}
