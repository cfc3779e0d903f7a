/*
 * Gives a project record the views and actions for its products and pictures, which are loaded
 * apart from the record itself. Product ids come from the plan, products from two maps keyed by
 * id, and pictures from the medias list. The need views tell a screen when to call fetchFurnitures
 * or fetchMedias; both gather their answers first and write them in one self.change at the end, so
 * a failed request leaves the former contents in place.
 */
import { currentLanguageID } from '@/i18n/language'
import { Product } from '@/models/catalog/Product'
import { Logger } from '@/services/Logger'
import { laterCalls } from '@/services/api/laterCalls'
import type { Media } from '@/services/api/types'
import type { ProductRecord } from '@/services/catalog/product'
import { getThumbnailURL, PROJECT_THUMBNAIL_PATH, projectFileURL } from '@/services/pictures'

import { readEach } from '../readEach'
import { MediaType, ProjectMedia, type ThumbnailUpdate } from './ProjectMedia'
import type { ProjectRecord } from './ProjectModelV2'
import type { Furniture, Room, RoomMaterialSurfaces } from './plan'

/**
 * isUserProduct decides which request asks for the details: fetchFurnitures calls for the user's
 * own products apart from the catalog's, and only the latter get color variations.
 */
export interface ProductRef {
  id: string
  isUserProduct: boolean
}

const { HQ, Snapshot, TwoDPlan, Thumbnail, CutViews, ThreeSixty, Video } = MediaType
const coverWidth = 600

/**
 * The products and pictures of a project. Its record only counts and names them; they are fetched when a screen needs
 * them.
 */
export const projectContents = (self: ProjectRecord) => ({
  views: {
    get furnitureRefs(): ProductRef[] {
      return furnitureRefsOf(self)
    },
    get materialIDs(): string[] {
      return materialIDsOf(self)
    },
    // furnituresMap is null until a fetch succeeds, so a plan that counts products asks for them.
    // Once there is a map, even an empty one, only needSilentRefreshFurniture asks again.
    get needFurnituresFetch(): boolean {
      return (
        !self.isFetching &&
        (self.needSilentRefreshFurniture || ((self.metadata?.totalNbFurnitures ?? 0) > 0 && !self.furnituresMap))
      )
    },
    // A flag tells that the pictures were loaded, because medias may rightly be empty afterwards,
    // for example when nbMedia is 2 and both have failed. Judging by the list would then ask for
    // them again and again.
    get needMediasFetch(): boolean {
      return !self.isFetching && (self.needSilentRefreshMedias || ((self.nbMedia ?? 0) > 0 && !self.areMediasLoaded))
    },

    get furnitures(): Product[] {
      return [...(self.furnituresMap?.values() ?? [])]
    },
    get materials(): Product[] {
      return [...(self.materialsMap?.values() ?? [])]
    },
    furnituresFromLevelIndex: (index: number): Product[] =>
      found(
        self.furnituresMap,
        self.getRoomsFromIndex(index).flatMap(({ furnitures }) => idsOf(furnitures)),
      ),
    furnituresFromFurnituresDesc: (furnitures: readonly Furniture[]): Product[] =>
      found(self.furnituresMap, idsOf(furnitures)),
    materialsFromLevelIndex: (index: number): Product[] =>
      found(
        self.materialsMap,
        self.getRoomsFromIndex(index).flatMap(({ materials }) => surfaceIdsOf(materials)),
      ),
    materialsFromFurnituresDesc: (surfaces: RoomMaterialSurfaces): Product[] =>
      found(self.materialsMap, surfaceIdsOf(surfaces)),

    get filteredMedias(): ProjectMedia[] {
      return self.medias.filter(media => isPicture(media) && media.status !== 'error').sort(latestFirst)
    },
    get filteredPlan2D(): ProjectMedia[] {
      return self.medias.filter(ofType(TwoDPlan)).sort(latestFirst)
    },
    // Snapshots may become a cover though filteredMedias leaves them out; panoramas and videos may
    // not.
    get coverableMedias(): ProjectMedia[] {
      return self.medias.filter(ofType(HQ, Snapshot, CutViews)).filter(({ status }) => status === 'success')
    },
    get mediaThumbnail(): ProjectMedia | undefined {
      return self.medias.find(ofType(Thumbnail))
    },
    get canSelectCover(): boolean {
      return this.coverableMedias.length > 0
    },
    get hasThumbnail(): boolean {
      return self.medias.some(ofType(Thumbnail))
    },
    mediasFromLevelIndex: (index: number): ProjectMedia[] => self.medias.filter(isPicture).filter(onLevel(index)),
    cutViewFromLevelIndex: (index: number): ProjectMedia[] =>
      self.medias.filter(ofType(CutViews)).filter(onLevel(index)),
    plans2DFromLevelIndex: (index: number): ProjectMedia[] =>
      self.medias.filter(ofType(TwoDPlan)).filter(onLevel(index)),
    videosFromLevelIndex: (index: number): ProjectMedia[] => self.medias.filter(ofType(Video)).filter(onLevel(index)),

    get defaultThumbnailURL(): string {
      return projectFileURL(self.projectUUID, PROJECT_THUMBNAIL_PATH)
    },
    get coverURL(): string | null {
      return self.image === null ? null : getThumbnailURL(self.image, coverWidth)
    },
    get thumbnailURL(): string | null {
      return this.coverURL
    },
    get thumbnailActiveCoverURL(): string | null {
      return self.activeCoverURL === null ? null : getThumbnailURL(self.activeCoverURL)
    },
  },

  actions: {
    /** Fetches every product of the plan. Fails without changing anything. */
    fetchFurnitures: () =>
      reported('fetchFurnitures', async () => {
        const { getProductsDetails, addColorVariations } = laterCalls(self.api)
        const language = currentLanguageID()
        // Kept to compare by identity after the waiting: an update replaces the plan as a whole,
        // so another object means another plan.
        const { metadata } = self
        const refs = furnitureRefsOf(self)
        const idsOfKind = (isUserProduct: boolean) =>
          refs.filter(ref => ref.isUserProduct === isUserProduct).map(({ id }) => id)
        // A failure can come as a rejection or as a kind other than 'ok', hence the check below.
        // One failing part fails all, so the two maps are written together or not at all.
        const [catalog, own, materials] = await Promise.all([
          getProductsDetails(idsOfKind(false), String(language)),
          getProductsDetails(idsOfKind(true), String(language), true),
          getProductsDetails(materialIDsOf(self), String(language)),
        ])
        if (catalog.kind !== 'ok' || own.kind !== 'ok' || materials.kind !== 'ok')
          throw new Error('Failed to fetch the project products')
        const furnitures = [...(await addColorVariations(catalog.products, language)), ...own.products]
        self.change(() => {
          self.furnituresMap = mapOf(furnitures)
          self.materialsMap = mapOf(materials.products)
          // The plan may have changed while the products were loading.
          if (self.metadata === metadata) self.needSilentRefreshFurniture = false
        })
      }),

    /** Fetches the pictures. Fails without changing anything; one that can't be read is left out. */
    fetchMedias: () =>
      reported('fetchMedias', async () => {
        const records = await allMedias(self)
        const medias = readEach(
          'ProjectV2.medias',
          records.filter(({ status }) => status !== 'error'),
          media => new ProjectMedia(media),
        )
        self.change(() => {
          // The first page may hold older ones than the next.
          self.medias = medias.sort(latestFirst)
          self.areMediasLoaded = true
          self.needSilentRefreshMedias = false
        })
      }),

    fetchMedia: (mediaId: number): Promise<Media> =>
      reported('fetchMedia', () => laterCalls(self.api).getProjectMediaV2(self.projectID, mediaId)),

    /** The planner made a new cover, which shows at once. */
    async applyThumbnailUpdate(update: ThumbnailUpdate): Promise<void> {
      // Asked before and after the request, since fetchMedias may bring the same picture while it
      // is on its way. Without the second check the list would hold it twice.
      const isKnown = () => self.medias.some(({ id }) => id === update.id)
      const added = isKnown()
        ? undefined
        : new ProjectMedia(
            await reported('fetchMedia', () => laterCalls(self.api).getProjectMediaV2(self.projectID, update.id)),
          )
      self.change(() => {
        // A picture that had to be fetched goes first. The update is handed to every picture, and
        // the one with its id takes it; the cover URL is read from the result.
        self.medias = [...(added && !isKnown() ? [added] : []), ...self.medias].map(media =>
          media.applyThumbnailUpdate(update),
        )
        self.activeCoverURL = self.medias.find(({ id }) => id === update.id)?.noCacheURL ?? null
      })
    },
    setActiveCoverURL(url: string | null) {
      self.activeCoverURL = url
    },
  },
})

/** The service tells of so many pictures at once. */
const PAGE = 200
async function allMedias({ api, projectID }: ProjectRecord): Promise<Media[]> {
  // A picture that comes in meanwhile moves another one to the next page.
  const medias = new Map<number, Media>()
  // With 450 pictures the offsets are 0, 200 and 400, and the last page with its 50 rows ends the
  // loop; with exactly 400, an empty third page does. The map drops a picture that shows up on two
  // pages. A page without any new id ends the loop too, so a service that repeats itself can't
  // keep it running.
  for (let offset = 0; ; offset += PAGE) {
    const before = medias.size
    const { rows } = await laterCalls(api).getProjectMediasV2(projectID, offset, PAGE)
    for (const media of rows) medias.set(media.id, media)
    if (rows.length < PAGE || medias.size === before) return [...medias.values()]
  }
}

async function reported<Result>(operation: string, work: () => Promise<Result>): Promise<Result> {
  try {
    // The await matters: a bare promise would leave the try block before it fails, and the error
    // would go unlogged. It is thrown on unchanged, so callers can still tell its class.
    return await work()
  } catch (error) {
    Logger.devLog(`ProjectModelV2::${operation}`, error)
    throw error
  }
}

// ---- Products ----

/** The products of all rooms, each once. Whether one was made by a user is told by its last entry. */
export function furnitureRefsOf({ metadata, levels }: ProjectRecord): ProductRef[] {
  // Setting an id again keeps its first place in the Map but takes the new value. A product in a
  // room's furnitures and then in its userFurnitures stays where it was and ends with
  // isUserProduct true.
  const refs = new Map<string, ProductRef>()
  const add =
    (isUserProduct: boolean) =>
    ({ id }: Furniture) =>
      refs.set(id, { id, isUserProduct })
  metadata?.outsideFurnitures.forEach(add(false))
  for (const { furnitures, userFurnitures } of levels.flatMap<Room>(({ rooms }) => rooms)) {
    furnitures.forEach(add(false))
    userFurnitures.forEach(add(true))
  }
  return [...refs.values()]
}

/**
 * Exteriors are read besides rooms, so that outdoor materials are fetched as well.
 */
export const materialIDsOf = ({ levels }: ProjectRecord): string[] => [
  ...new Set(
    levels.flatMap(({ rooms, exteriors }) =>
      [...rooms, ...exteriors].flatMap(({ materials: { floor, wall, ceiling } }) =>
        idsOf([...floor, ...wall, ...ceiling]),
      ),
    ),
  ),
]

const idsOf = (things: readonly { id: string }[]) => things.map(({ id }) => id)
const surfaceIdsOf = ({ floor, ceiling, wall }: RoomMaterialSurfaces) => idsOf([...floor, ...ceiling, ...wall])
const mapOf = (records: ProductRecord[]) => new Map(records.map(record => [record.productID, new Product(record)]))
/**
 * Keeps the order of the ids and gives each product once. An id without a product, or a map that
 * is still null, adds nothing, so the result can be shorter than the ids.
 */
const found = (products: ReadonlyMap<string, Product> | null, ids: string[]): Product[] =>
  [...new Set(ids)].flatMap(id => products?.get(id) ?? [])

// ---- Pictures ----

const ofType =
  (...types: MediaType[]) =>
  ({ typeMediaID }: ProjectMedia) =>
    types.includes(typeMediaID)
const isPicture = ofType(ThreeSixty, HQ, CutViews, Video)
/**
 * A picture with levelIndex null is tied to no level and is given for every index.
 */
const onLevel =
  (index: number) =>
  ({ levelIndex }: ProjectMedia) =>
    levelIndex === null || levelIndex === index
/**
 * A picture without a date counts as made at time 0, in 1970, and so comes after newer ones.
 */
const latestFirst = (a: ProjectMedia, b: ProjectMedia) =>
  (b.creationDate?.getTime() ?? 0) - (a.creationDate?.getTime() ?? 0)
