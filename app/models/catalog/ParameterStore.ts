import { action, makeObservable, observable, runInAction } from 'mobx'

import { currentLanguage, currentLanguageID } from '@/i18n/language'
import { Logger } from '@/services/Logger'
import { laterCalls } from '@/services/api/laterCalls'
import { getThumbnailPrefix } from '@/services/catalog/productTexts'
import { closedTagsProductsSlice } from '@/services/catalog/searchBodies'
import { intersect } from '@/services/lists'

import { FeatureStore, offerStore } from '../FeatureStore'
import type { RootStore } from '../RootStore'
import { readEach } from '../readEach'
import { useStores } from '../stores'
import { ProductTypes } from './Product'

export type ParameterType =
  'productMaterial' | 'userProductMaterial' | 'publicationMaterial' | 'productFurniture' | 'userProductFurniture'

/** Identifies a choice: ids are unique only within one type. */
export interface ParameterValue {
  type: ParameterType
  dbId: string
}
/** A material or an accessory that can be chosen for the selected item. */
export interface ParameterModel extends ParameterValue {
  smallThumbnail: string
  mediumThumbnail: string
  tagIDs: readonly number[]
  name?: string
}

/** What the servers' answers have in common. */
interface Choice {
  id?: string
  productID: string
  nk3UUID?: string | null
  isDeleted: boolean
  presentation: { thumbnail?: { smallResolutionURL: string | null; mediumResolutionURL: string | null } | null }
  classification: { materialTagIDs?: number[]; categoryTagID?: number } | null
  definition: { typeID: number | null; translations: readonly { languageCode: string; name: string }[] }
  tagIDs?: number[]
}
type Ids = readonly (string | number)[]
type Parameters = readonly ParameterModel[]

const PAGE = 50
/** How many materials can be used again. */
const MOST_USED = 3

/** What can be chosen for the item that is selected in the planner, fetched page by page. */
export class ParameterStore extends FeatureStore {
  /** In the order in which they were fetched. */
  parameters: Parameters = []
  /** Fetched one by one, to show what is set now. */
  headerParameters: Parameters = []
  /** Materials that the user has just uploaded. They know better than the server, which is still busy with them. */
  previewParameters: Parameters = []
  /** The materials that the user chose in this run of the app, the newest first. */
  lastUsed: readonly ParameterValue[] = []

  constructor(root: RootStore) {
    super(root)
    makeObservable(this, {
      parameters: observable.ref,
      headerParameters: observable.ref,
      previewParameters: observable.ref,
      lastUsed: observable.ref,
      addUsed: action,
      forgetUsed: action,
      removeParameter: action,
      unshiftUserProductParameter: action,
      clear: action,
    })
  }

  getParameter(value: ParameterValue): ParameterModel | undefined {
    return find(this.previewParameters, value) ?? find(this.parameters, value)
  }
  getHeaderParameter(value: ParameterValue | null | undefined): ParameterModel | undefined {
    return value ? (find(this.previewParameters, value) ?? find(this.headerParameters, value)) : undefined
  }
  /**
   * The loaded choices of these types that carry one of the tags and have one of the ids. Empty tags or ids mean any.
   */
  getParameters(types: readonly ParameterType[], tagIds: Ids = [], dbIds: readonly string[] = []): ParameterModel[] {
    const tags = tagIds.map(Number)
    return this.parameters
      .filter(
        ({ type, dbId, tagIDs }) =>
          types.includes(type) &&
          (!tags.length || intersect(tagIDs, tags).length > 0) &&
          (!dbIds.length || dbIds.includes(dbId)),
      )
      .map(parameter => find(this.previewParameters, parameter) ?? parameter)
  }

  /**
   * Fetches the next choices of one type, and says whether there are any that `getParameters` didn't give before. With
   * status "error" nobody knows whether there are more.
   */
  async fetchParameters(type: ParameterType, tagIds: Ids = [], dbIds: readonly string[] = []): Promise<boolean> {
    const { session } = this
    this.setStatus('pending')
    try {
      const held = this.getParameters([type], tagIds, dbIds).length
      const choices = await this.fetch(type, tagIds, dbIds, held)
      this.setStatus(choices ? 'done' : 'error')
      return session === this.session && runInAction(() => this.add(type, tagIds.map(Number), choices ?? []))
    } catch (error) {
      report('fetchParameters', error)
      this.setStatus('error')
      return false
    }
  }

  private add(type: ParameterType, tags: readonly number[], choices: readonly Choice[]): boolean {
    const parameters = new Map(this.parameters.map(parameter => [keyOf(parameter), parameter]))
    let hasGrown = false
    for (const parameter of read(type, tags, choices)) {
      const held = parameters.get(keyOf(parameter))
      // Another list has already loaded this one: it belongs to both.
      const missing = held ? tags.filter(tag => !held.tagIDs.includes(tag)) : []
      if (held && !missing.length) continue
      parameters.set(keyOf(parameter), held ? { ...held, tagIDs: [...held.tagIDs, ...missing] } : parameter)
      hasGrown = true
    }
    this.parameters = [...parameters.values()]
    return hasGrown
  }

  /** Fetches the choice that is set now, with its name. */
  async fetchHeaderParameter({ type, dbId }: ParameterValue): Promise<void> {
    const { session } = this
    this.setStatus('pending')
    try {
      const choices = await this.fetch(type, [], [dbId], 0)
      const found = read(type, [], choices ?? [])
      if (session === this.session)
        runInAction(() => {
          this.headerParameters = [
            ...this.headerParameters,
            ...found.filter(parameter => !this.getHeaderParameter(parameter)),
          ]
        })
    } catch (error) {
      report('fetchHeaderParameters', error)
    } finally {
      this.setStatus('done')
    }
  }

  /** null when the server didn't answer. */
  private async fetch(
    type: ParameterType,
    tagIds: Ids,
    dbIds: readonly string[],
    held: number,
  ): Promise<readonly Choice[] | undefined> {
    const calls = laterCalls(this.api)
    const { languageTag } = currentLanguage()
    switch (type) {
      case 'userProductMaterial': {
        if (dbIds.length) return productsOf(await calls.getProductsDetails(dbIds, languageTag, true))
        const answer = await calls.getUserProducts([ProductTypes.Material], Math.floor(held / PAGE), PAGE)
        return answer.kind === 'ok' ? answer.userProducts : undefined
      }
      case 'productMaterial': {
        if (dbIds.length) return productsOf(await calls.getProductsDetails(dbIds, languageTag))
        const { catalogStore } = this.root
        // In a planner that opens first after the start, the region is still only on the device.
        await catalogStore.reload()
        const page = closedTagsProductsSlice(tagIds.map(String), {
          kind: 'material',
          from: held,
          size: PAGE,
          hideRemoved: false,
          distributionId: catalogStore.getCatalogDistributionID(),
        })
        return productsOf(await calls.getProductSlice(page, currentLanguageID()))
      }
      case 'publicationMaterial': {
        const answer = await calls.fetchPublicationMaterials(tagIds, dbIds, held)
        return answer.kind === 'ok' ? answer.publicationMaterials : undefined
      }
      case 'productFurniture':
        return productsOf(await calls.getProductsDetails(dbIds, languageTag))
      case 'userProductFurniture':
        return []
    }
  }

  /** Deletes a material that the user uploaded, and says whether the server did. */
  async deleteProduct(value: ParameterValue): Promise<boolean> {
    if (value.type !== 'userProductMaterial') return false
    this.setStatus('pending')
    try {
      const { kind } = await laterCalls(this.api).deleteUserProduct(value.dbId)
      if (kind === 'ok') this.removeParameter(value)
      return kind === 'ok'
    } catch (error) {
      report('deleteProduct', error)
      return false
    } finally {
      this.setStatus('done')
    }
  }
  /** Removes a choice and says whether it was there. */
  removeParameter(value: ParameterValue): boolean {
    const isKnown = this.getParameter(value) !== undefined
    this.parameters = without(this.parameters, value)
    this.previewParameters = without(this.previewParameters, value)
    return isKnown
  }

  /** Adds a material that the user has just uploaded, at the beginning. */
  unshiftUserProductParameter(
    dbId: string,
    smallThumbnail: string,
    mediumThumbnail: string,
    tagIDs: readonly number[],
  ): void {
    const uploaded: ParameterModel = { type: 'userProductMaterial', dbId, smallThumbnail, mediumThumbnail, tagIDs }
    this.parameters = [uploaded, ...without(this.parameters, uploaded)]
    this.previewParameters = [...without(this.previewParameters, uploaded), uploaded]
  }

  /** Remembers a material that was chosen. One that is in the list already keeps its place. */
  addUsed(material: ParameterValue): void {
    if (!this.lastUsed.some(({ dbId }) => dbId === material.dbId))
      this.lastUsed = [material, ...this.lastUsed].slice(0, MOST_USED)
  }
  forgetUsed({ dbId }: ParameterValue): void {
    this.lastUsed = this.lastUsed.filter(material => material.dbId !== dbId)
  }

  /** Drops all choices except the user's uploads. */
  clear(): void {
    this.parameters = []
    this.headerParameters = []
  }
  override reset(): void {
    this.clear()
    this.previewParameters = []
    this.lastUsed = []
  }
}
offerStore('parameterStore', ParameterStore)

export const useParameterStore = (): ParameterStore => useStores().parameterStore

const keyOf = ({ type, dbId }: ParameterValue): string => `${type} ${dbId}`
const isSame = (a: ParameterValue, b: ParameterValue): boolean => a.dbId === b.dbId && a.type === b.type
const find = (list: Parameters, value: ParameterValue) => list.find(parameter => isSame(parameter, value))
const without = (list: Parameters, value: ParameterValue) => list.filter(parameter => !isSame(parameter, value))

const productsOf = (answer: { kind: string; products?: readonly Choice[] }): readonly Choice[] | undefined =>
  answer.products

/** `tags`: those that were searched for, as not all records name their tags. */
const read = (type: ParameterType, tags: readonly number[], choices: readonly Choice[]) =>
  readEach(
    'ParameterStore.read',
    choices.filter(({ isDeleted }) => !isDeleted),
    ({
      id,
      productID,
      nk3UUID,
      presentation: { thumbnail },
      classification,
      definition,
      tagIDs = [],
    }): ParameterModel => ({
      type,
      dbId: id ?? productID,
      smallThumbnail: thumbnail?.smallResolutionURL || pictureOf(type, nk3UUID, 64),
      mediumThumbnail: thumbnail?.mediumResolutionURL || pictureOf(type, nk3UUID, 256),
      tagIDs: [
        ...tags,
        ...tagIDs,
        ...(classification?.materialTagIDs ?? []),
        ...[classification?.categoryTagID, definition.typeID].flatMap(tag => tag ?? []),
      ],
      name: nameOf(definition),
    }),
  )

/** Products of the catalog come without addresses: their pictures lie where all of them do. */
const pictureOf = (type: ParameterType, nk3UUID: string | null | undefined, size: 64 | 256) =>
  nk3UUID ? `${getThumbnailPrefix(nk3UUID, type.endsWith('Material'))}${size}.jpg` : ''

const nameOf = ({ translations }: Choice['definition']): string | undefined =>
  (translations.find(({ languageCode }) => languageCode === currentLanguage().languageTag) ?? translations[0])?.name

const report = (operation: string, error: unknown) =>
  Logger.captureException(`parameter-store.${operation} : ${error instanceof Error ? error.message : ''}`, error)
