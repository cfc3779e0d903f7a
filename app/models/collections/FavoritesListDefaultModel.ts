/*
 * Acts as an empty collection that exists only on the device. An addition first has a real
 * collection made through the callback it was given, then passes the item on to that one, so this
 * object stays empty itself. Renaming and removing are refused, as the server knows nothing of it.
 */
import { translate } from '@/i18n/translate'
import { Logger } from '@/services/Logger'

import { type CollectionEnvironment, DEFAULT_FAVORITE_ID, FavoritesListModel } from './FavoritesListModel'

/** Stands in for the first collection of a user who has none yet. Adding something to it creates a real one. */
export class FavoritesListDefaultModel extends FavoritesListModel {
  constructor(
    environment: CollectionEnvironment,
    private readonly create: (name: string) => Promise<FavoritesListModel | null>,
  ) {
    // Translated once, when the object is made; the real collection is created under this name.
    const name = translate('addFavorite.defaultFavoriteListName')
    super(
      { id: DEFAULT_FAVORITE_ID, name, creationDate: '', updateDate: '', products: [], images: [] },
      true,
      environment,
    )
  }

  override async addProduct(productID: string): Promise<void> {
    await (await this.created('addProduct')).addProduct(productID)
  }
  override async addImage(mediaID: string): Promise<void> {
    await (await this.created('addImage')).addImage(mediaID)
  }
  /**
   * The callback answers null when no collection was made. That becomes an error here, because
   * callers learn of a failed addition by a throw.
   */
  private async created(operation: string): Promise<FavoritesListModel> {
    const collection = await this.create(this.name)
    if (collection) return collection
    const error = new Error('Failed to create favorites list')
    Logger.reportCopy(`FavoritesListDefaultModel.${operation} : `, error)
    throw error
  }

  override changeName(): Promise<boolean> {
    return this.refuse('changeName')
  }
  override removeProduct(): Promise<boolean> {
    return this.refuse('removeProduct')
  }
  override removeImage(): Promise<boolean> {
    return this.refuse('removeImage')
  }
  /**
   * Answers false instead of throwing, just as a collection does when the server declines a
   * change.
   */
  private async refuse(operation: string): Promise<boolean> {
    Logger.captureException(`FavoritesListDefaultModel.${operation} : Cannot use this action on default collection`)
    return false
  }
}
