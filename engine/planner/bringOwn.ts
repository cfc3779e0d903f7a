import type { UserProduct } from '../../app/services/api/types'
import { settings } from '../../app/services/settings'
import { bringModel } from '../furniture/kinds/uploaded'
import type { ModelFile } from '../furniture/modelFile/glb'
import { readModel } from '../furniture/modelFile/readModel'
import { bringPicture, isBrought } from '../furniture/textures/brought'
import type { ProductInfo } from '../plan/products'

const side = 1024
/** Each takes 4 MB, and a phone ends a page that takes too many. */
let picturesLeft = 100
const models = new Set<unknown>()

type Shape = ProductInfo['shape']

/** The line broke while a file was on its way: asked for again, it may come. */
class LineBroken extends Error {}
/** So often a file is asked for again. One that never comes would be asked for as long as its home is open. */
const mostTries = 5
const tries = new Map<string, number>()

/**
 * Loads the user's own models and pictures that a product needs, before it is drawn. A model that can't be read, or has
 * more pictures than there is room for, shows as a box, and a missing picture covers nothing. Fails if the line breaks,
 * unless it has done so each time.
 */
export async function bringOwn(product: UserProduct & { shape?: Shape }): Promise<Shape> {
  const { shape, nk3UUID } = product
  const { model, finish } = shape?.values ?? {}
  const isPicture = finish === `own/${nk3UUID}`
  try {
    if (model && !models.has(model)) {
      await fetchModel(String(model), fileOf(product, 'geometries', 'model.glb'))
      models.add(model)
    }
    if (isPicture && !isBrought(finish)) {
      const file = await fetchFile(fileOf(product, 'materials', 'picture.jpg'))
      makeRoom(1)
      await hang(finish, file)
    }
    return shape
  } catch (error) {
    const times = (tries.get(nk3UUID) ?? 0) + 1
    tries.set(nk3UUID, times)
    if (error instanceof LineBroken && times < mostTries) throw error
    console.warn(`What ${nk3UUID} is made of could not be read`, error)
    return isPicture ? undefined : shape
  }
}

/** Like the address of its picture, this one says for whom it is: not everybody may load a private product. */
function fileOf({ nk3UUID, presentation_status: { thumbnail } }: UserProduct, folder: string, name: string): string {
  const { search } = new URL(thumbnail.largeResolutionUrl, settings.storageURL)
  return `${settings.storageURL}/data/${folder}/${nk3UUID}/${name}${search}`
}

async function fetchModel(name: string, address: string) {
  const { model, pictures } = readModel(new Uint8Array(await (await fetchFile(address)).arrayBuffer()), name)
  makeRoom(pictures.size)
  await hangAll(pictures)
  bringModel(name, model)
}

function makeRoom(pictures: number) {
  if (pictures > picturesLeft) throw new Error('The home holds too many pictures')
  picturesLeft -= pictures
}

async function fetchFile(address: string): Promise<Blob> {
  const broken = (cause: unknown): never => {
    throw new LineBroken(address, { cause })
  }
  const response = await fetch(address).catch(broken)
  if (!response.ok) throw new Error(`${address}: ${response.status}`)
  return response.blob().catch(broken)
}

/** Makes textures of a model's pictures. */
export const hangAll = (pictures: ModelFile['pictures']) =>
  Promise.all([...pictures].map(([name, file]) => hang(name, new Blob([new Uint8Array(file)]))))

async function hang(name: string, file: Blob) {
  const picture = await createImageBitmap(file, { resizeWidth: side, resizeHeight: side, resizeQuality: 'high' })
  const context = new OffscreenCanvas(side, side).getContext('2d')
  if (!context) throw new Error('No canvas')
  context.drawImage(picture, 0, 0)
  bringPicture(name, { size: side, color: context.getImageData(0, 0, side, side).data })
}
