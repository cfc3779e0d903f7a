import { type IObservableValue, observable, runInAction } from 'mobx'

import { currentLanguage } from '@/i18n/language'
import type { ApiClient } from '@/services/api/ApiClient'
import { laterCalls } from '@/services/api/laterCalls'
import type { ProductRecord, ProductText, VariationValue } from '@/services/catalog/product'
import { getBestTranslation, getThumbnailPrefix, uiLanguage } from '@/services/catalog/productTexts'
import { settings } from '@/services/settings'

export enum ProductTypes {
  Undefined,
  Furniture,
  Opening,
  Material,
  Stair,
  WallMolding,
}
/** How far the 3D model of a user's product is. */
export enum ProcessingStatus {
  Undefined,
  WaitingForProcess,
  Processing,
  Processed,
  Error,
  WaitingForChildren,
  WaitingForSimplification,
  ProcessingSimplification,
}

/**
 * A product of the catalog, or one that a user made. Plans name thousands of them, so it is one plain record
 * with what is worked out from it, read only where it shows.
 */
export class Product {
  /** One observable box is made ten times as fast as observable fields, and a large project makes thousands. */
  private readonly held: IObservableValue<ProductRecord>
  constructor(record: ProductRecord) {
    this.held = observable.box(record, { deep: false })
  }
  private get record(): ProductRecord {
    return this.held.get()
  }
  get snapshot(): ProductRecord {
    return this.record
  }

  get productID() {
    return this.record.productID
  }
  get nk3UUID() {
    return this.record.nk3UUID
  }
  get categoryID() {
    return this.record.categoryID
  }
  get isDeleted() {
    return this.record.isDeleted
  }
  get isAvailable() {
    return this.record.isAvailable
  }
  get configuratorName() {
    return this.record.configuratorName ?? null
  }
  get definition() {
    return this.record.definition
  }
  get presentation() {
    return this.record.presentation
  }
  get prices() {
    return this.record.prices
  }
  get parameters() {
    return this.record.parameters
  }
  get classification() {
    return this.record.classification
  }
  get familyID() {
    return this.record.familyID
  }
  get colorIDs() {
    return this.record.colorIDs
  }
  get variationKey() {
    return this.record.variationKey
  }
  /** Absent unless the family offers at least two colours. */
  get colorVariations() {
    return this.record.colorVariations
  }
  get additionDate() {
    return this.record.additionDate ?? null
  }

  get category(): string {
    return String(this.categoryID)
  }
  get isMaterial(): boolean {
    return this.categoryID === ProductTypes.Material && !this.isNamedByTag
  }
  get isBay(): boolean {
    return this.categoryID === ProductTypes.Opening && !this.isNamedByTag
  }
  get isEditable(): boolean {
    return this.record.editableParamsCount > 0
  }
  get isUserProduct(): boolean {
    return Boolean(this.configuratorName)
  }
  /** Some users' products have the tag of their type as category: tag 3 then doesn't mean a material. */
  private get isNamedByTag(): boolean {
    return this.isUserProduct && this.categoryID === this.definition.typeID
  }

  get translation(): ProductText | undefined {
    return getBestTranslation(this.definition.translations)
  }
  get name(): string | undefined {
    return this.translation?.name
  }
  get commercialDescription(): string | null | undefined {
    return this.translation?.commercialDescription
  }
  get brandName(): string | undefined {
    return this.definition.brandName
  }
  get brandImageURL(): string {
    return `${settings.storageURL}/data/brands/logos/${this.definition.brandID}/default.png`
  }
  /** The brand's page about it: in the user's language, else in any. */
  get productSheetURL(): string | undefined {
    const pages = this.definition.translations.filter(({ productSheetUrl }) => productSheetUrl)
    return (
      (pages.find(({ languageCode }) => languageCode.toLowerCase().startsWith(uiLanguage())) ?? pages[0])
        ?.productSheetUrl ?? undefined
    )
  }

  get price(): number {
    return this.prices?.[0]?.price ?? 0
  }
  get currency(): string {
    return this.prices?.[0]?.currency ?? ''
  }
  get localizedPrice(): string | null {
    const { price, currency } = this
    return price > 0 && currency
      ? price.toLocaleString(currentLanguage().languageTag, {
          style: 'currency',
          currency,
          minimumFractionDigits: 0,
          maximumFractionDigits: 0,
        })
      : null
  }

  getLargeThumbnail(large: boolean): string {
    return this.picture(this.thumbnails?.largeResolutionURL, large ? '1024' : '512')
  }
  get smallThumbnail(): string {
    return this.picture(this.thumbnails?.smallResolutionURL, '64')
  }
  get mediumThumbnail(): string {
    // While the 3D model is being made, only the user's own picture shows the new state.
    if (this.isUserProductProcessing) {
      // The address of a private picture says behind its "?" for whom it is.
      const { mediumResolutionURL } = this.thumbnails ?? {}
      return this.picture(null, 'Origin') + (mediumResolutionURL ?? '').replace(/^[^?]*/, '')
    }
    return this.picture(this.thumbnails?.mediumResolutionURL, this.configuratorName === 'Kestrin' ? 'Origin' : '256')
  }
  private get thumbnails() {
    return this.presentation.thumbnail
  }
  private picture(given: string | null | undefined, file: string): string {
    return this.nk3UUID ? given || `${getThumbnailPrefix(this.nk3UUID, this.isMaterial)}${file}.jpg` : ''
  }

  /** Millimetres; null unless all three are known. */
  getDimensions(): { width: number; depth: number; height: number } | null {
    const of = (id: string) => this.parameters.find(parameter => parameter.id === id)?.defaultValue
    const [width, depth, height] = [of('width'), of('depth'), of('height')]
    return width && depth && height ? { width, depth, height } : null
  }

  get isUserProductProcessed(): boolean {
    return this.isIn(ProcessingStatus.Processed)
  }
  get isUserProductProcessingError(): boolean {
    return this.isIn(ProcessingStatus.Error)
  }
  get isUserProductProcessing(): boolean {
    return this.isIn(ProcessingStatus.Processing, ProcessingStatus.ProcessingSimplification)
  }
  get isUserProductWaitingForProcessing(): boolean {
    return this.isIn(
      ProcessingStatus.WaitingForProcess,
      ProcessingStatus.WaitingForChildren,
      ProcessingStatus.WaitingForSimplification,
    )
  }
  private isIn(...states: ProcessingStatus[]): boolean {
    return this.isUserProduct && states.includes(this.presentation.processingStatus ?? ProcessingStatus.Undefined)
  }

  /**
   * Changes a user's own product and says whether the server took it. If not, it is as it was. Only what was edited is
   * sent: another device may have made the product private since this one loaded it. Texts are sent together, so those
   * of other devices are fetched first.
   */
  async updateData(api: ApiClient, { texts, categoryID, isAvailable }: ProductEdit): Promise<boolean> {
    if (texts) await this.renew(api)
    const before = this.record
    const { productID } = before
    const translations = texts && this.translationsWith(texts)
    const next: ProductRecord = {
      ...before,
      categoryID: categoryID ?? before.categoryID,
      isAvailable: isAvailable ?? before.isAvailable,
      definition: {
        ...before.definition,
        typeID: categoryID ?? before.definition.typeID,
        translations: translations ?? before.definition.translations,
      },
    }
    runInAction(() => this.held.set(next))
    let isTaken = false
    try {
      isTaken =
        (await laterCalls(api).updateUserProduct({ productID, categoryID, isAvailable, translations })).kind === 'ok'
    } finally {
      if (!isTaken) runInAction(() => this.held.set(before))
    }
    return isTaken
  }

  /** Loads the user's own product again, unless it is edited meanwhile. Says whether the server answered. */
  async renew(api: ApiClient): Promise<boolean> {
    const before = this.record
    const answer = await laterCalls(api).getUserProductsDetails(this.productID)
    if (answer.kind === 'ok' && this.record === before) runInAction(() => this.held.set(answer.products[0]))
    return answer.kind === 'ok'
  }

  private translationsWith(texts: Partial<ProductTexts>): ProductText[] {
    const { translations } = this.definition
    const own = translations.find(({ languageCode }) => languageCode.toLowerCase().startsWith(uiLanguage()))
    const { name = '', commercialDescription = '' } = this.translation ?? {}
    const languageCode = currentLanguage().languageTag
    const edited = { productSheetUrl: null, languageCode, name, commercialDescription, ...own, ...texts }
    return own ? translations.map(text => (text === own ? edited : text)) : [...translations, edited]
  }

  /** Deletes the product and says whether the server did. */
  async deleteProduct(api: ApiClient): Promise<boolean> {
    return (await laterCalls(api).deleteUserProduct(this.productID)).kind === 'ok'
  }
}
interface ProductTexts {
  name: string
  commercialDescription: string
}
/** What a user changed of their own product. */
interface ProductEdit {
  texts?: Partial<ProductTexts>
  categoryID?: number
  isAvailable?: number
}

/** The same piece in another of its colours. */
export function createProductFromVariation(
  { colorVariations }: Product,
  { productID, product }: VariationValue,
): Product {
  return new Product({
    ...product,
    colorVariations: colorVariations?.map(color => ({ ...color, selected: color.productID === productID })),
  })
}
