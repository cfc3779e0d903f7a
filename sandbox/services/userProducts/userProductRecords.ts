import { randomInt, randomUUID } from 'node:crypto'
import { z } from 'zod'

import type { Iso, Processing, Product, UserProduct, WebUserProduct } from '../../../app/services/api/types'
import { rangeOf } from '../../../engine/furniture/modelFile/rangeOf'
import { readModel } from '../../../engine/furniture/modelFile/readModel'
import type { World } from '../World'
import { found, Name, partOf, refuse, told } from '../answers'
import { checkDiskShare } from '../diskShare'
import { photoFrom, pictureIn, reading } from '../pictures'
import { checkAllowance } from '../projects/allowance'
import { shownTo } from '../projects/projectRecords'
import type { User } from '../records'
import { shapeOf } from './likeness'
import type { CatalogProduct } from '../../data/catalog'

export interface StoredUserProduct extends Omit<UserProduct, 'presentation_status'> {
  userId: number
  status: UserProduct['presentation_status']['model3D']['mediumQualityStatusID']
  readyAt?: number
  /** The size of an uploaded model in millimetres. */
  size?: { width: number; depth: number; height: number }
  dateCreation: Iso
  dateUpdate: Iso
  /** When its maker took it from everybody else. */
  hiddenAt?: number
  /** The projects in which it stood or was proposed then, and the users who worked on them. */
  keptIn?: number[]
  keptFor?: number[]
}

/**
 * A user's product in the three forms in which the app reads it: from the platform, from the web service and as a
 * search hit.
 */
export function userProductRecord(
  world: World,
  product: StoredUserProduct,
  reader: number | undefined,
): UserProduct & Pick<CatalogProduct, 'shape'> {
  const {
    userId: _user,
    status: _status,
    readyAt: _ready,
    size: _size,
    dateCreation: _created,
    dateUpdate: _updated,
    hiddenAt: _hidden,
    keptIn: _keptIn,
    keptFor: _keptFor,
    ...record
  } = product
  return {
    ...record,
    shape: shapeOf(world, product),
    presentation_status: {
      thumbnail: { largeResolutionUrl: pictureFor(world, product, reader) },
      model3D: { mediumQualityStatusID: processingOf(product) },
    },
  }
}

function webRecord(world: World, product: StoredUserProduct, reader: number | undefined): WebUserProduct {
  const user = world.data.users.find(({ id }) => id === product.userId)
  return {
    id: product.id,
    uuid: product.nk3UUID,
    availability: product.availability,
    categoryTagId: product.classification.categoryTagID,
    configuratorId: product.configuration.configuratorID,
    mediaUrl: pictureFor(world, product, reader),
    status: processingOf(product),
    colorTagIds: product.colorTagIds,
    materialTagIds: product.materialTagIds,
    translations: product.definition.commercialInfos,
    ...(user && {
      user: {
        id: user.id,
        profileName: user.displayName,
        avatar: user.avatar && `${world.origins.storage}/${user.avatar}`,
      },
    }),
  }
}

export function searchRecord(world: World, product: StoredUserProduct, reader: number | undefined): Product {
  const picture = pictureFor(world, product, reader)
  return {
    productID: product.id,
    nk3UUID: product.nk3UUID,
    categoryID: product.definition.categoryID,
    isDeleted: product.isDeleted,
    availability: product.availability,
    isGenericProduct: false,
    prices: [],
    configuration: product.configuration,
    classification: {
      styleTagIDs: [],
      roomTagIDs: [],
      colorTagIDs: product.colorTagIds,
      materialTagIDs: product.materialTagIds,
    },
    definition: {
      id: product.id,
      typeID: product.classification.categoryTagID,
      translations: product.definition.commercialInfos.map(({ name, commercialDescription, language }) => ({
        name,
        commercialDescription,
        productSheetUrl: null,
        languageCode: language,
      })),
    },
    presentation: {
      thumbnail: { largeResolutionURL: picture, mediumResolutionURL: picture, smallResolutionURL: picture },
      model3D: { mediumQualityStatusID: processingOf(product) },
    },
  }
}

/** The address of the picture as this reader gets it. The planner asks for the product's other files with the same seal. */
function pictureFor(world: World, { nk3UUID, definition }: StoredUserProduct, reader: number | undefined): string {
  const folder = `${world.origins.storage}/data/${definition.categoryID === 3 ? 'materials' : 'geometries'}/${nk3UUID}`
  const seal = reader === undefined ? '' : `?for=${world.seal(reader, 'product', nk3UUID)}`
  return `${folder}/Thumbnails/512.jpg${seal}`
}

export const processingOf = ({ status, readyAt }: StoredUserProduct): Processing =>
  readyAt && readyAt < Date.now() ? 3 : status

// ---- What a user sees and changes ----

/** Whether a reader may find this product: private and deleted ones are only for their maker. */
export const isFor = (reader: number | undefined, { userId, isDeleted, availability }: StoredUserProduct) =>
  userId === reader || (!isDeleted && availability !== 0)

/**
 * Gives products as this reader gets them. A private product that its maker uses in a home is drawn for everybody who may
 * open the home, but without its name.
 */
export function seenBy(world: World, reader: number | undefined) {
  const isShown = shownTo(world, reader)
  return (product: StoredUserProduct): StoredUserProduct | undefined => {
    if (isFor(reader, product)) return product
    return isShown(product) ? { ...product, definition: { ...product.definition, commercialInfos: [] } } : undefined
  }
}

/** Whether the reader for whom an address is may still load the files of this product. */
export function mayLoad(world: World, product: StoredUserProduct, seal: string | undefined): boolean {
  const holder = world.holderOf(seal, 'product', product.nk3UUID)
  const reader = holder === undefined ? undefined : Number(holder)
  return isFor(reader, product) || shownTo(world, reader)(product)
}

const findUserProduct = (world: World, id: string, reader: number | undefined) =>
  found(world.data.userProducts.find(product => product.id === id && !product.isDeleted && isFor(reader, product)))

export const ownUserProduct = (world: World, id: string, user: User) => {
  const product = findUserProduct(world, id, user.id)
  return product.userId === user.id ? product : refuse(403)
}

const isPublic = (product: StoredUserProduct) =>
  !product.isDeleted && product.availability !== 0 && processingOf(product) === 3

export const webUserProduct = (world: World, id: string, reader: number | undefined) =>
  webRecord(world, findUserProduct(world, id, reader), reader)

const relatedPage = 20

export function relatedUserProducts(
  world: World,
  id: string,
  { typeFilter, configurator }: { typeFilter?: string; configurator?: string },
  offset: number,
  reader: number | undefined,
) {
  findUserProduct(world, id, reader)
  const related = world.data.userProducts
    .filter(
      product =>
        isPublic(product) &&
        (!typeFilter || String(product.classification.categoryTagID) === typeFilter) &&
        (!configurator || product.configuration.configuratorID === configurator),
    )
    .sort((a, b) => b.dateUpdate.localeCompare(a.dateUpdate) || a.id.localeCompare(b.id))
  return {
    count: related.length,
    related: told(related.slice(offset, offset + relatedPage), product => webRecord(world, product, reader)),
  }
}

const Configurator = z.enum([
  'desktop',
  'teskar',
  'Kestrin',
  '3dEditor',
  'photoUploader',
  'ulmeric_temp_24',
  'ulmeric_temp_26',
  'Volumo',
  'Loomara',
])
/** Ids arrive as texts. */
export const Id = z.coerce.number<string | number>().int().positive()
const Ids = z.array(Id).max(100).default([])
export const Language = z.enum(['en-GB', 'fr-FR', 'es-ES', 'de-DE', 'pt-PT'])
/** The app allows a few hundred letters. Searches answer with many of them. */
export const Description = z.string().max(2000)
const Upload = z.object({
  name: Name.regex(/\S/),
  description: Description.nullish(),
  isPrivate: z.boolean().optional(),
  defaultLanguage: Language.optional(),
  categoryTagID: Id,
  colorTagIDs: Ids,
  materialTagIDs: Ids,
  isVolumo: z.boolean().optional(),
  /** Category 3 is a material made from a picture. */
  categoryID: z.literal([1, 3]).default(1),
  configuratorID: Configurator.optional(),
})

const processingTime = 4000
/** Pixels of a product's pictures. Whoever opens a home with the product loads them all. */
const longestSide = 2048
/** Bytes of a model. The planner makes lighter ones. */
const largestModel = 32 * 2 ** 20
/** In millimetres. No plan could be saved that holds one of many kilometres. */
const longestModel = 100_000
/** How many products one user makes: the search looks through all of them. */
const mostProducts = 2000

/**
 * Takes a form with the part `product` (the upload record as JSON) and the files `picture` and, for a thing to stand in
 * a room, `model`.
 */
export async function addUserProduct(world: World, user: User, form: FormData): Promise<StoredUserProduct> {
  const upload = partOf(form, 'product', Upload)
  if (world.data.userProducts.filter(({ userId }) => userId === user.id).length >= mostProducts)
    refuse(429, { message: 'There are too many own products already' })
  checkAllowance(world, user.id, upload)
  const { categoryTagID, colorTagIDs: colorTagIds, materialTagIDs: materialTagIds } = upload
  const file = form.get('picture')
  const picture =
    file instanceof File
      ? await pictureIn(file, user.id, longestSide)
      : refuse(400, { message: 'The product has no picture' })
  const nk3UUID = randomUUID()
  const model = await bytesOf(form.get('model'))
  const size = model && (await reading.take(user.id, () => sizeOf(model)))
  checkDiskShare(world, user.id, picture.length + (model?.length ?? 0))
  // Nobody could ever delete the product if its maker's account was deleted during the upload.
  if (!world.data.users.some(({ id }) => id === user.id)) refuse(401)
  const fileOf = (name: string) => world.path('uploads', 'products', nk3UUID, name)
  world.writeFiles([[fileOf('picture.jpg'), picture], ...(model ? [[fileOf('model.glb'), model] as const] : [])])
  const now = new Date().toISOString()
  const product: StoredUserProduct = {
    // Nobody can guess it, and put the product into a plan before it exists.
    id: String(randomInt(2 ** 40, 2 ** 48)),
    userId: user.id,
    nk3UUID,
    isDeleted: false,
    availability: upload.isPrivate ? 0 : 1,
    colorTagIds,
    materialTagIds,
    classification: { categoryTagID, colorTagIds, materialTagIds },
    configuration: {
      configuratorID:
        upload.configuratorID ?? (upload.isVolumo ? 'Volumo' : upload.categoryID === 3 ? 'photoUploader' : '3dEditor'),
    },
    definition: {
      categoryID: upload.categoryID,
      commercialInfos: [
        {
          name: upload.name,
          commercialDescription: upload.description ?? null,
          language: upload.defaultLanguage ?? 'en-GB',
        },
      ],
    },
    // A picture needs no work; a model is first reduced and checked, which its status shows.
    ...(upload.categoryID === 3 ? { status: 3 } : { status: 2, readyAt: Date.now() + processingTime }),
    ...(size && { size }),
    dateCreation: now,
    dateUpdate: now,
  }
  world.data.userProducts.push(product)
  return product
}

const bytesOf = async (file: FormDataEntryValue | null) =>
  file instanceof File ? new Uint8Array(await file.arrayBuffer()) : undefined

/** Measures an uploaded model, and refuses a file that can't be read, since other users will have to draw it. */
async function sizeOf(file: Uint8Array): Promise<StoredUserProduct['size']> {
  try {
    if (file.length > largestModel) throw new Error('The model is too large')
    const { model, pictures } = readModel(file, '')
    for (const picture of pictures.values()) {
      const { width, height } = await photoFrom(picture).metadata()
      if (Math.max(width, height) > longestSide) throw new Error('A texture is too large')
    }
    const { min, max } = rangeOf(model.photo.map(({ positions }) => positions))
    const [width, height, depth] = max.map((end, axis) => Math.max(1, Math.round((end - min[axis]) * 1000)))
    if (Math.max(width, depth, height) > longestModel) throw new Error('The model is larger than a house')
    return { width, depth, height }
  } catch {
    return refuse(400)
  }
}
