/*
 * Looks up products by id, at once for views that draw and as a promise for callers that can wait.
 * An id moves from wanted to coming to known, and a single loop does the fetching however many ask
 * meanwhile. Each round asks the catalog first and the users' products for what is left, then
 * reports what it found through the arrived callback. Ids that failed are forgotten 8 seconds
 * later and reported as well, so that the listener's next lookup sets off a new request. The
 * functions at the end turn both kinds of answer into the same ProductInfo.
 */
import type { Platform } from './Platform'
import { bringOwn } from './bringOwn'
import type { Product, UserProduct } from '../../app/services/api/types'
import { settings } from '../../app/services/settings'
import type { ProductInfo } from '../plan/products'
import type { Ref } from '../plan/types'
import type { Catalog } from '../view'

type WithShape = Product & Pick<ProductInfo, 'shape' | 'accessories'>
type UserProductWithShape = UserProduct & Pick<ProductInfo, 'shape'>

/** Products that the plan is made of, fetched together when first asked for. */
export class ProductCatalog implements Catalog {
  /**
   * Null means asked for and not found, or failed: find leaves such an id alone, while load asks
   * for it again. No entry means that the next find asks.
   */
  private readonly known = new Map<string, ProductInfo | null>()
  private wanted = new Set<string>()
  /** Products that were asked for and haven't come yet. */
  private coming = new Set<string>()
  private fetching: Promise<void> | undefined

  constructor(
    private readonly platform: Platform,
    private readonly arrived: (dbIds: ReadonlySet<string>) => void,
  ) {}

  /**
   * Undefined stands both for on its way and for not found. An unknown id is queued; an empty one
   * never is.
   */
  find({ dbId }: Ref): ProductInfo | undefined {
    const info = this.known.get(dbId)
    if (info === undefined && dbId && !this.coming.has(dbId)) {
      this.wanted.add(dbId)
      void this.fetchWanted()
    }
    return info ?? undefined
  }

  /** Waits for these products; those that exist nowhere are left out. */
  async load(dbIds: string[]): Promise<ProductInfo[]> {
    for (const id of dbIds) if (!this.known.get(id) && !this.coming.has(id)) this.wanted.add(id)
    // Runs at least once, so that ids already on their way are waited for too. An id added just as
    // the running loop ends is left over by it, and then takes another turn.
    do await this.fetchWanted()
    while (this.wanted.size)
    return dbIds.flatMap(id => this.known.get(id) ?? [])
  }

  /** Resolves once all products that were asked for are there. */
  async idle(): Promise<void> {
    // Waits for running requests only: ids whose retry is still on its timer don't hold it up.
    while (this.fetching) await this.fetching
  }

  private fetchWanted(): Promise<void> {
    // All callers share the running loop. The field is cleared before the promise settles, so
    // whoever has waited for it can start a new one.
    this.fetching ??= this.fetchAll().finally(() => (this.fetching = undefined))
    return this.fetching
  }

  private async fetchAll() {
    // Views ask for one piece after the other while they draw: one request takes them all.
    await Promise.resolve()
    while (this.wanted.size) {
      // The set itself moves on, so wanted needs a new one: ids asked for during the request
      // gather there for the next round.
      this.coming = this.wanted
      this.wanted = new Set()
      await this.fetch([...this.coming])
    }
  }

  private async fetch(ids: string[]) {
    const found = new Map<string, ProductInfo>()
    for (let i = 0; i < ids.length; i += 100) {
      const some = ids.slice(i, i + 100)
      try {
        for (const info of await this.fromCatalog(some)) found.set(info.ref.dbId, info)
        const rest = some.filter(id => !found.has(id))
        // If this fails, what the catalog gave stays in found; retry only forgets ids without a
        // product.
        if (rest.length) for (const info of await this.fromUsers(rest)) found.set(info.ref.dbId, info)
      } catch {
        this.retry(some)
      }
    }
    // Failed ids become null as well, or each drawing would ask for them again at once. This comes
    // before the callback, which may call find.
    for (const id of ids) this.known.set(id, found.get(id) ?? null)
    this.coming = new Set()
    if (found.size) this.arrived(new Set(found.keys()))
  }

  /** Without a network the plan shows boxes; they turn into furniture once it is back. */
  private retry(ids: string[]) {
    setTimeout(() => {
      // Others that were asked for with them may still be on their way.
      if (ids.some(id => this.coming.has(id))) return this.retry(ids)
      for (const id of ids) if (!this.known.get(id)) this.known.delete(id)
      this.arrived(new Set(ids))
    }, 8000)
  }

  private async fromCatalog(ids: string[]): Promise<ProductInfo[]> {
    const { language } = this.platform
    const products = await this.platform.get<WithShape[] | Record<string, WithShape>>('3/products/', {
      'ids[]': ids,
      languageCode: language,
    })
    return Object.values(products).map(product => catalogInfo(product, language))
  }

  private async fromUsers(ids: string[]): Promise<ProductInfo[]> {
    const { language } = this.platform
    const answer = await this.platform.get<UserProductWithShape[] | { userProducts: UserProductWithShape[] }>(
      'api/3/userProducts/',
      {
        'ids[]': ids,
        languageCode: language,
      },
    )
    const products = 'userProducts' in answer ? answer.userProducts : answer
    const infos = await Promise.all(
      products.map(async product => {
        // Each product has its own try: a file that breaks off holds back only its own product,
        // and not the whole batch.
        try {
          return [userInfo({ ...product, shape: await bringOwn(product) }, language)]
        } catch {
          this.retry([product.id])
          return []
        }
      }),
    )
    return infos.flat()
  }
}

const categories: Record<number, ProductInfo['category']> = {
  1: 'furniture',
  2: 'opening',
  3: 'material',
  4: 'stair',
  5: 'moulding',
}

/** Whether a part's value is a material or an accessory, by the type of its parameter. */
const partTypes: Partial<Record<number, Ref['type']>> = { 6: 'publicationMaterial', 7: 'productFurniture' }

function catalogInfo(product: WithShape, language: string): ProductInfo {
  const { definition, parameters, nk3UUID, categoryID } = product
  const own = Boolean(product.configuration)
  const category = categories[categoryID] ?? 'other'
  // Zero counts as missing too: a width of 0 becomes 600.
  const size = (id: string, standard: number) => parameters?.definition[id]?.defaultValue || standard
  const name = definition.translations.find(t => t.languageCode === language) ?? definition.translations.at(0)
  return {
    ref: { dbId: product.productID, type: refType(category === 'material', own) },
    name: name?.name ?? '',
    brand: { id: definition.brandID ?? 0, name: definition.brandName ?? '' },
    image: product.presentation.thumbnail?.mediumResolutionURL ?? thumbnail(nk3UUID, category === 'material'),
    category,
    typeID: definition.typeID ?? undefined,
    familyID: product.familyID == null ? undefined : String(product.familyID),
    size: { x: size('width', 600), y: size('depth', category === 'opening' ? 70 : 600), z: size('height', 750) },
    shape: product.shape,
    coverings: Object.fromEntries(
      Object.entries(parameters?.definition ?? {}).flatMap(([id, { typeID, defaultValue }]): [string, Ref][] => {
        // A parameter of type 6 with the default 41 becomes a material with the dbId '41'; types
        // other than 6 and 7, and empty defaults, are left out.
        const type = partTypes[typeID]
        return type && defaultValue ? [[id, { dbId: String(defaultValue), type }]] : []
      }),
    ),
    accessories: product.accessories,
    editable: new Set(
      Object.entries(parameters?.definition ?? {})
        .filter(([, p]) => p.editable.includes('W'))
        .map(([id]) => id),
    ),
  }
}

function userInfo(product: UserProductWithShape, language: string): ProductInfo {
  const isMaterial = product.definition.categoryID === 3
  const { shape } = product
  // Text is converted, so '820' gives 820, while a missing shape or anything that isn't a number
  // gives the standard.
  const size = (id: string, standard: number) => Number(shape?.values[id]) || standard
  const info =
    product.definition.commercialInfos.find(i => i.language === language) ?? product.definition.commercialInfos.at(0)
  return {
    ref: { dbId: product.id, type: refType(isMaterial, true) },
    name: info?.name ?? '',
    brand: { id: 0, name: '' },
    image: product.presentation_status.thumbnail.largeResolutionUrl || thumbnail(product.nk3UUID, isMaterial),
    category: isMaterial ? 'material' : 'furniture',
    typeID: product.classification.categoryTagID,
    size: { x: size('width', 600), y: size('depth', 600), z: size('height', 750) },
    shape,
    editable: new Set(),
  }
}

const refType = (isMaterial: boolean, isOwn: boolean): Ref['type'] =>
  isMaterial ? (isOwn ? 'userProductMaterial' : 'productMaterial') : isOwn ? 'userProductFurniture' : 'productFurniture'

const thumbnail = (uuid: string, isMaterial: boolean) =>
  `${settings.storageURL}/data/${isMaterial ? 'materials' : 'geometries'}/${uuid}/Thumbnails/256.jpg`
