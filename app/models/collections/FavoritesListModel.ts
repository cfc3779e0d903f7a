/*
 * Keeps one collection in step with the server and tells its environment about changes. A method
 * sends its request, and only an accepted answer is applied, in one MobX action followed by the
 * onChange callback. Additions throw when they fail, while the other requests turn errors into an
 * ordinary answer and leave the state alone. Records come in through take and go out again through
 * snapshot.
 */
import { action, computed, makeObservable, observable, runInAction } from 'mobx'

import { Logger } from '@/services/Logger'
import type { ApiClient } from '@/services/api/ApiClient'
import type { FavoritesListRecord } from '@/services/api/collections'
import { laterCalls } from '@/services/api/laterCalls'
import type { Answer } from '@/services/api/problem'

import { FavoriteMediaModel } from './FavoriteMediaModel'
import { Product } from '../catalog/Product'

export const DEFAULT_FAVORITE_ID = 'default_fav'

export interface CollectionEnvironment {
  api: ApiClient
  /** Called after each change that is made here. */
  onChange: (collection: FavoritesListModel) => void
}
/**
 * Becomes part of error messages and log entries, such as "Product not found" and "addProduct".
 */
type ItemKind = 'Product' | 'Image'

/** A named list of products and pictures, the latest additions first. Each change goes to the server before it shows. */
export class FavoritesListModel {
  /**
   * Set once: take ignores the ID of the record it is given, so that record must belong to this
   * collection.
   */
  readonly id: string
  name = ''
  creationDate = ''
  updateDate = ''
  products: readonly Product[] = []
  images: readonly FavoriteMediaModel[] = []

  constructor(
    record: FavoritesListRecord,
    /** False for a collection of somebody else, opened by its link. */
    readonly isMine: boolean,
    private readonly environment: CollectionEnvironment,
  ) {
    this.id = record.id
    this.take(record)
    // Both lists are observed by reference only. They must be replaced by new arrays, as changing
    // one in place would notify nobody and would also escape the comparison in refresh.
    makeObservable(this, {
      name: observable,
      creationDate: observable,
      updateDate: observable,
      products: observable.ref,
      images: observable.ref,
      lastAddedItemThumbnail: computed,
      take: action,
    })
  }

  /** Takes over the state that the server or the device tells. */
  take({ name, creationDate, updateDate, products, images }: FavoritesListRecord): void {
    this.name = name
    this.creationDate = creationDate
    this.updateDate = updateDate
    // Builds new models each time, even for products that were here before, so a model held
    // elsewhere is not updated.
    this.products = products.map(product => new Product(product))
    this.images = images.map(image => new FavoriteMediaModel(image))
  }
  /**
   * Plain data in the form that take accepts, with the owner flag added.
   */
  get snapshot(): FavoritesListRecord & { isMine: boolean } {
    const { id, creationDate, updateDate, name, isMine } = this
    return {
      id,
      creationDate,
      updateDate,
      name,
      products: this.products.map(({ snapshot }) => snapshot),
      images: this.images.map(({ snapshot }) => snapshot),
      isMine,
    }
  }

  get isDefault(): boolean {
    return this.id === DEFAULT_FAVORITE_ID
  }
  get nbProducts(): number {
    return this.products.length
  }
  get nbImages(): number {
    return this.images.length
  }
  get nbItems(): number {
    return this.nbProducts + this.nbImages
  }
  get lastAddedItemThumbnail(): string | null {
    const [product] = this.products
    const [image] = this.images
    // Compares the newest date of each list. On a tie, such as when no dates are known, the
    // picture wins if there is one; with both lists empty the result is null.
    const isProductLater = latest(this.products) > latest(this.images)
    return (isProductLater || !image ? product?.mediumThumbnail : image.thumbnail) ?? null
  }
  hasProduct(productID: string): boolean {
    return this.products.some(product => product.productID === productID)
  }
  hasImage(mediaID: string): boolean {
    return this.images.some(image => image.id === mediaID)
  }

  async refresh(): Promise<void> {
    // Remembers the references before asking. If a product is added while the request runs,
    // products is another array afterwards and the answer is dropped.
    const { name, products, images } = this
    const answer = await this.ask('refresh', () => this.calls.fetchCollectionById(this.id))
    // An answer from before a change would take it back.
    const isLatest = name === this.name && products === this.products && images === this.images
    if (answer.kind === 'ok' && isLatest) this.change(() => this.take(answer.favorite))
  }

  /** Renames the collection and says whether the server accepted it. */
  async changeName(name: string): Promise<boolean> {
    const { kind } = await this.ask('changeName', () => this.calls.changeFavoriteName(this.id, name))
    if (kind === 'ok') this.change(() => (this.name = name))
    return kind === 'ok'
  }

  /** Adds a product. Throws the reason of a failure, which the banners know. */
  async addProduct(productID: string): Promise<void> {
    const answer = await this.add('Product', () => this.calls.setFavoriteProduct(this.id, productID))
    const { favoriteProduct } = answer
    // The server has added the product, but its record couldn't be fetched.
    if (!favoriteProduct) return this.refresh()
    this.change(() => {
      // A product that was in the list already moves to the front instead of appearing twice:
      // adding B to [A, B] gives [B, A].
      this.products = [new Product(favoriteProduct), ...this.products.filter(other => other.productID !== productID)]
      // The device's time serves until the server's record is taken over. The store sorts the
      // user's collections by this date, so this one moves up at once.
      this.updateDate = new Date().toISOString()
    })
  }
  async addImage(mediaID: string): Promise<void> {
    const { favoriteMedia } = await this.add('Image', () => this.calls.setFavoriteMedia(this.id, mediaID))
    this.change(() => {
      // Filters by the ID in the server's record, which is also the one that hasImage looks for.
      this.images = [new FavoriteMediaModel(favoriteMedia), ...this.images.filter(({ id }) => id !== favoriteMedia.id)]
      this.updateDate = new Date().toISOString()
    })
  }
  /**
   * Gives back only accepted answers. Refusals are thrown inside the try block, so they are logged
   * and passed on in the same way as errors of the request itself.
   */
  private async add<Payload extends object>(
    item: ItemKind,
    request: () => Promise<Answer<Payload>>,
  ): Promise<{ kind: 'ok' } & Payload> {
    try {
      const answer = await request()
      if (answer.kind === 'ok') return answer
      // In an addition, bad-data is taken to mean that the collection is missing, while not-found
      // means the item.
      if (answer.kind === 'bad-data') throw new Error('Favorite list not found')
      throw new Error(answer.kind === 'not-found' ? `${item} not found` : 'Request failure')
    } catch (error) {
      Logger.reportCopy(`FavoritesListModel.add${item} : `, error)
      throw error
    }
  }

  /** Removes a product and says whether the server did. */
  async removeProduct(productID: string): Promise<boolean> {
    const answer = await this.ask('removeProduct', () => this.calls.deleteFavoriteProduct(this.id, productID))
    if (isGone(answer))
      this.change(() => (this.products = this.products.filter(product => product.productID !== productID)))
    return isGone(answer)
  }
  async removeImage(mediaID: string): Promise<boolean> {
    const answer = await this.ask('removeImage', () => this.calls.deleteFavoriteMedia(this.id, mediaID))
    if (isGone(answer)) this.change(() => (this.images = this.images.filter(({ id }) => id !== mediaID)))
    return isGone(answer)
  }

  private get calls() {
    return laterCalls(this.environment.api)
  }
  /**
   * Turns a thrown error into an answer of kind unknown, after logging it, so that callers need
   * only look at the kind.
   */
  private async ask<Payload extends object>(
    operation: string,
    request: () => Promise<Answer<Payload>>,
  ): Promise<Answer<Payload>> {
    try {
      return await request()
    } catch (error) {
      Logger.captureException(`FavoritesListModel.${operation} : `, error)
      return { kind: 'unknown', temporary: true }
    }
  }
  /**
   * The action lets observers see a list and its date change together. The callback comes after
   * it, since the store saves a copy of the new state from there.
   */
  private change(apply: () => void): void {
    runInAction(apply)
    this.environment.onChange(this)
  }
}

/** An answer that something doesn't exist counts as deleted. */
export const isGone = ({ kind }: Answer): boolean => kind === 'ok' || kind === 'not-found'

/**
 * Missing or unreadable dates count as 0. The leading 0 does the same for an empty list, for which
 * Math.max would otherwise give -Infinity.
 */
const latest = (items: readonly { additionDate: string | null }[]): number =>
  Math.max(0, ...items.map(({ additionDate }) => Date.parse(additionDate ?? '') || 0))
