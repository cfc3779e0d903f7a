import { computed, makeObservable, observable, runInAction } from 'mobx'

import { currentLanguageID } from '@/i18n/language'
import type { PickedPicture } from '@/platform/picker'
import { Logger } from '@/services/Logger'
import type { ApiClient } from '@/services/api/ApiClient'
import { laterCalls } from '@/services/api/laterCalls'

import { Product } from '../catalog/Product'
import type { Status } from '../mixins'
import { BoundingBoxModel } from './BoundingBoxModel'
import { FURNITURE_DETECTION_LAST_PIN, FURNITURE_DETECTION_UUID, keepFact } from './searchFacts'

/** The furniture in one picture of the user's. The search begins as soon as the picture is there. */
export class ImageDetectionModel {
  status: Status = 'pending'
  /** The id under which the service keeps the picture and what is cut out of it. */
  uuid = ''
  boundingBoxes: readonly BoundingBoxModel[] = []
  /** The index of the piece whose products show. */
  activeBoundingBoxIndex = 0
  /** Products that look like any of the pieces, by their ids. */
  readonly productsPool = observable.map<string, Product>({}, { deep: false })
  /** Ids of matches that are no longer in the catalog. */
  private readonly gone = observable.set<string>()

  constructor(
    readonly image: PickedPicture,
    private readonly api: ApiClient,
    /** Whether the user still looks at this picture. */
    private readonly isCurrent: () => boolean,
  ) {
    makeObservable(this, {
      status: observable,
      uuid: observable,
      boundingBoxes: observable.ref,
      activeBoundingBoxIndex: observable,
      missingProducts: computed,
    })
    void this.detectBoxes()
  }

  get activeBoundingBox(): BoundingBoxModel | undefined {
    return this.boundingBoxes[this.activeBoundingBoxIndex]
  }
  get isPopulated(): boolean {
    return this.boundingBoxes.length > 0
  }
  /** The products of the active piece; undefined in place of one that hasn't been loaded. */
  get activeCorrespondingProducts(): (Product | undefined)[] {
    return this.activeBoundingBox?.matchingProducts.map(({ dbId }) => this.productsPool.get(dbId)) ?? []
  }
  /** True if nothing in the catalog looks like the active piece, or the search for it failed. */
  get hasNoMatches(): boolean {
    const box = this.activeBoundingBox
    if (box?.status === 'error') return true
    return box?.productList?.every(({ dbId }) => this.gone.has(dbId)) ?? false
  }
  /** Ids of the active piece's products that are neither loaded nor known to be gone. */
  get missingProducts(): string[] {
    const matches = this.activeBoundingBox?.productList ?? []
    return matches.map(({ dbId }) => dbId).filter(id => !this.productsPool.has(id) && !this.gone.has(id))
  }

  /** Shows the products of another piece. `pin` is that piece's id. */
  setActiveBoxIndex(index: number, pin = String(index)): void {
    runInAction(() => (this.activeBoundingBoxIndex = index))
    keepFact(FURNITURE_DETECTION_LAST_PIN, pin)
  }

  /** Never fails: a picture that can't be searched counts as one without furniture. */
  async detectBoxes(): Promise<void> {
    const calls = laterCalls(this.api)
    try {
      const { presignedUrls } = await calls.makePresignedUrls()
      const { uuid, urls } = presignedUrls
      runInAction(() => (this.uuid = uuid))
      if (!urls[0]) throw new Error('There is no address to upload the picture to')
      await calls.uploadImage(this.image.path, urls[0])
      const { boundingBoxes } = await calls.imageFurnitureDetection(uuid)
      runInAction(() => {
        this.boundingBoxes = boundingBoxes.map(box => new BoundingBoxModel(box, this.api))
        this.activeBoundingBoxIndex = 0
      })
      // The user's rating belongs to the picture that they see.
      if (this.isCurrent()) keepFact(FURNITURE_DETECTION_UUID, uuid)
    } catch (error) {
      Logger.captureException('ImageDetectionModel.detectBoxes: ', error)
    }
    runInAction(() => (this.status = 'done'))
  }

  async retrieveActiveMatches(): Promise<void> {
    const { path, width, height } = this.image
    await this.activeBoundingBox?.retrieveMatches(path, width, height, this.uuid)
  }

  async fetchProductDetailsForActiveBBox(): Promise<void> {
    const ids = this.missingProducts
    if (!ids.length) return
    try {
      const answer = await laterCalls(this.api).getProductsDetails(ids, String(currentLanguageID()))
      if (answer.kind !== 'ok') return
      this.addProductsToPool(answer.products.map(record => new Product(record)))
      runInAction(() => ids.filter(id => !this.productsPool.has(id)).forEach(id => this.gone.add(id)))
    } catch (error) {
      Logger.captureException('MatchesModels.fetchMatchesFromIDs : ', error)
    }
  }
  addProductsToPool(products: readonly Product[]): void {
    runInAction(() => products.forEach(product => this.productsPool.set(product.productID, product)))
  }
}
