import { makeObservable, observable, runInAction } from 'mobx'

import { currentLanguageID } from '@/i18n/language'
import { Logger } from '@/services/Logger'
import type { ApiClient } from '@/services/api/ApiClient'
import type { FeedItem } from '@/services/api/feed'
import { laterCalls } from '@/services/api/laterCalls'
import { fillMediaToRoom, GENERIC_BRAND_ID } from '@/services/api/mediaRecords'
import type { Answer } from '@/services/api/problem'
import type { Media } from '@/services/api/types'
import { settings } from '@/services/settings'

import { Product } from '../catalog/Product'
import type { Status } from '../mixins'
import type { OwnerInfo } from './MediaForFeedModel'
import { MediaType, ProjectMedia } from '../projects/ProjectMedia'
import type { FrustumCell } from '../projects/pictureAnalysis'

/** What the page of a picture knows when it opens: all that the feed said, or what a link holds. */
export type KnownOfMedia = Pick<FeedItem, 'projectID'> &
  Partial<Omit<FeedItem, 'media'>> & {
    media: Pick<Media, 'id'> & Partial<Media>
    /** The brand that the feed was filtered by: its products come first. */
    targetBrandID?: string | null
  }
/** What takes up most of a pictured room, as tag ids; null when nothing does. */
export type TagsModel = Record<
  'roomTag' | 'styleTag' | 'colorTag' | 'productBrandTag' | 'materialBrandTag',
  string | null
>

const PAID_PLANS = ['unlimited', 'premium']
const PLACEHOLDERS = 5

/** A picture on its own page: the room in it, its products and who published it. */
export class MediaModel {
  readonly projectID: string
  readonly index: number
  readonly targetBrandID: string | null
  /** The room type that the planner gets if nobody names another. */
  readonly typeID = '0'
  /** Empty cards that show until the products are known. */
  readonly productsPlaceholder: readonly null[] = Array.from({ length: PLACEHOLDERS }, () => null)

  status: Status = 'idle'
  /** Why the picture could not be loaded. */
  error: Exclude<Answer['kind'], 'ok'> | undefined = undefined
  /** UUID of the pictured room; empty until it is known. */
  id = ''
  media: ProjectMedia
  projectName: string
  ownerInfo: OwnerInfo
  nbOfViews: number | null
  /** Width and height of the picture in pixels. */
  resolution: [number, number] | undefined = undefined
  /** -1: the picture shows no room. */
  levelIndex = 0
  furnitureIDsArray: readonly string[] = []
  materialIDsArray: readonly string[] = []
  furnitures: readonly Product[] = []
  materials: readonly Product[] = []
  /** The request for the products has failed. For `useNeeded`, with `fetchProducts`. */
  lacksProducts = false
  tags: TagsModel | null = null
  /** null until the server has answered. */
  isFromPrivateProject: boolean | null = null
  /** False until the server has told about the media: until then its address is that of the feed's picture. */
  isKnown = false

  constructor(
    private readonly api: ApiClient,
    { projectID, index = 0, media, ownerInfo, nbOfViews, targetBrandID = null }: KnownOfMedia,
  ) {
    this.projectID = projectID
    this.index = index
    this.targetBrandID = targetBrandID
    this.projectName = media.name ?? ''
    this.ownerInfo = ownerInfo ?? { avatarURL: null, username: null }
    this.nbOfViews = nbOfViews ?? null
    this.media = new ProjectMedia({
      creationDate: '',
      url: '',
      name: null,
      status: 'success',
      metadata: null,
      typeMediaID: MediaType.HQ,
      ...media,
    })
    makeObservable(this, {
      status: observable,
      error: observable,
      id: observable,
      media: observable.ref,
      projectName: observable,
      ownerInfo: observable.ref,
      nbOfViews: observable,
      resolution: observable.ref,
      levelIndex: observable,
      furnitureIDsArray: observable.ref,
      materialIDsArray: observable.ref,
      furnitures: observable.ref,
      materials: observable.ref,
      lacksProducts: observable,
      tags: observable.ref,
      isFromPrivateProject: observable,
      isKnown: observable,
    })
  }

  get mediaID(): number {
    return this.media.id
  }
  get cover(): string | null {
    return this.media.squareThumbnail
  }
  get coverLandscape(): string | null {
    return this.media.thumbnail
  }
  get isFetching(): boolean {
    return this.status === 'pending'
  }
  get isIncomplete(): boolean {
    return !this.isKnown || this.ownerInfo.username === null
  }
  get isVideo(): boolean {
    return this.media.typeMediaID === MediaType.Video
  }
  get is360(): boolean {
    return this.media.typeMediaID === MediaType.ThreeSixty
  }
  get roomFrustumCell(): FrustumCell | null {
    return this.media.frustumCells.find(({ uuid }) => uuid === this.id) ?? null
  }
  get autoFurnishCapability(): number | null {
    return this.roomFrustumCell?.autoFurnishCapability ?? null
  }

  get furnituresOrdered(): Product[] {
    return this.ranked(this.furnitures).flat()
  }
  get materialsOrdered(): Product[] {
    return this.ranked(this.materials).flat()
  }
  /** Products of the wanted brand first; then furniture before materials. */
  get allProductsOrdered(): Product[] {
    const [wanted, ...furniture] = this.ranked(this.furnitures)
    const [wantedMaterials, ...materials] = this.ranked(this.materials)
    return [wanted, wantedMaterials, ...furniture, ...materials].flat()
  }
  /** Products of the wanted brand, then of other brands, then without a brand. */
  private ranked(products: readonly Product[]): Product[][] {
    const ranks: Product[][] = [[], [], []]
    for (const product of products) {
      const { brandID } = product.definition
      ranks[String(brandID) === this.targetBrandID ? 0 : brandID === GENERIC_BRAND_ID ? 2 : 1].push(product)
    }
    return ranks
  }

  /** Loads the picture and what is in it. */
  async fillMedia(projectID = this.projectID, mediaID: number | string = this.mediaID): Promise<void> {
    runInAction(() => (this.status = 'pending'))
    try {
      const answer = await this.calls.getProjectMedia(projectID, String(mediaID))
      if (answer.kind !== 'ok') {
        Logger.devLog('Failed to fill media', answer)
        runInAction(() => (this.error = answer.kind))
        return
      }
      if (!this.projectName) void this.fetchMediaInfo()
      runInAction(() => this.fill(answer.projectMedia))
      if (this.furnitureIDsArray.length || this.materialIDsArray.length) await this.fetchProducts()
    } catch (error) {
      Logger.captureException('MediaModel.fillMedia : ', error)
      runInAction(() => (this.error = 'unknown'))
    } finally {
      runInAction(() => (this.status = 'done'))
    }
  }
  private fill(record: Media): void {
    const { media, roomUUID = '', furnitureIDs = [], materialIDs = [], tags, levelIndex = 0 } = fillMediaToRoom(record)
    this.media = new ProjectMedia(record, media.frustumCells)
    this.isKnown = true
    this.resolution = record.metadata?.resolution
    this.id = roomUUID
    this.levelIndex = levelIndex
    this.furnitureIDsArray = furnitureIDs
    this.materialIDsArray = materialIDs
    this.tags = tags ? { ...NO_TAGS, ...tags } : null
  }

  /** Asks for the publisher of the picture and how often it was looked at. Asking counts as a look. */
  async fetchMediaInfo(): Promise<void> {
    try {
      const answer = await this.calls.getMediaInfo(this.mediaID)
      if (answer.kind !== 'ok') return
      const { name, views, user } = answer.mediaInformation
      runInAction(() => {
        this.projectName ||= name
        this.nbOfViews = views
        this.ownerInfo = {
          username: user.username,
          isPremium: PAID_PLANS.includes(user.subscription),
          avatarURL: user.avatar ? settings.storageURL + user.avatar : this.ownerInfo.avatarURL,
        }
      })
    } catch (error) {
      Logger.captureException('media-model.fetchMediaInfo : ', error)
    }
  }

  async fetchProducts(): Promise<void> {
    try {
      const language = currentLanguageID()
      const { getProductsDetails, addColorVariations } = this.calls
      const furnitures = await getProductsDetails(this.furnitureIDsArray, String(language))
      const materials = await getProductsDetails(this.materialIDsArray, String(language))
      if (furnitures.kind === 'ok' && furnitures.products.length) {
        const products = await addColorVariations(furnitures.products, language)
        runInAction(() => (this.furnitures = products.map(product => new Product(product))))
      }
      if (materials.kind === 'ok' && materials.products.length)
        runInAction(() => (this.materials = materials.products.map(product => new Product(product))))
      runInAction(() => (this.lacksProducts = furnitures.kind !== 'ok' || materials.kind !== 'ok'))
    } catch (error) {
      Logger.captureException('media-model.fetchProducts : ', error)
      runInAction(() => (this.lacksProducts = true))
    }
  }

  /** Whether the project behind the picture is private. Where that can't be found out, it counts as private. */
  async checkIfPrivate(): Promise<boolean> {
    try {
      const answer = await this.calls.getProjectPrivacy(this.projectID)
      if (answer.kind === 'ok') runInAction(() => (this.isFromPrivateProject = answer.is_private))
      else Logger.devLog('Failed to check if the project is private or not', answer)
    } catch (error) {
      Logger.captureException('MediaModel.checkIfPrivate : ', error)
    }
    return this.isFromPrivateProject ?? true
  }

  private get calls() {
    return laterCalls(this.api)
  }
}

const NO_TAGS: TagsModel = {
  roomTag: null,
  styleTag: null,
  colorTag: null,
  productBrandTag: null,
  materialBrandTag: null,
}
