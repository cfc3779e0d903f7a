/*
 * Turns a picture that a user has picked into a covering of their own. The command reads the
 * picture, scales it down to a JPEG and sends it to the platform as a private product. It answers
 * with a preview made from the reply.
 */
import type { UserProduct } from '../../app/services/api/types'
import type { Handlers } from '../planner/Bridge'
import type { Planner } from '../planner/Planner'

/** Type tag of coverings that users make from their pictures. */
const ownPictures = 610
/**
 * Longest edge of an uploaded picture, in pixels.
 */
const largest = 1024

export const materialCommands = (planner: Planner): Handlers => ({
  /** The picture lies on this device. The app takes any status but "ok" for a refused picture. */
  async createUserProductMaterial({ path }) {
    // Whatever goes wrong while reading ends in the status "error". A failed upload isn't caught
    // here and rejects the command.
    const picture = await read(path).catch(() => undefined)
    if (!picture) return { status: 'error' }
    const { language } = planner.look
    const product = {
      name: new Date().toLocaleDateString(language),
      description: null,
      isPrivate: true,
      defaultLanguage: language,
      categoryTagID: String(ownPictures),
      colorTagIDs: [],
      materialTagIDs: [],
      categoryID: 3,
      configuratorID: 'photoUploader',
    }
    const form = new FormData()
    form.append('product', JSON.stringify(product))
    form.append('picture', picture, 'picture.jpg')
    const { id, presentation_status } = await planner.platform.send<UserProduct>('POST', 'api/3/userProducts', form)
    // The one address from the reply serves as both the small and the medium thumbnail.
    const { largeResolutionUrl: thumbnail } = presentation_status.thumbnail
    return {
      status: 'ok',
      userProductPreview: {
        dbId: id,
        smallThumbnail: thumbnail,
        mediumThumbnail: thumbnail,
        categoryTagID: ownPictures,
      },
    }
  },
})

async function read(path: string): Promise<Blob> {
  const response = await fetch(new URL(path, location.href))
  // `fetch` also resolves for answers such as 404, so the status has to be checked.
  if (!response.ok) throw new Error(`The picture could not be read: ${response.status}`)
  const bitmap = await createImageBitmap(await response.blob())
  // Never enlarges: 4000 by 3000 gives 0.256 and so 1024 by 768, while 800 by 600 stays as it is.
  const shrunk = Math.min(1, largest / Math.max(bitmap.width, bitmap.height))
  // A very narrow picture could round to 0, so each edge keeps at least one pixel.
  const canvas = new OffscreenCanvas(
    Math.max(1, Math.round(bitmap.width * shrunk)),
    Math.max(1, Math.round(bitmap.height * shrunk)),
  )
  const context = canvas.getContext('2d')
  if (!context) throw new Error('The picture could not be drawn')
  // Transparent pictures would turn black.
  context.fillStyle = '#ffffff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.drawImage(bitmap, 0, 0, canvas.width, canvas.height)
  return canvas.convertToBlob({ type: 'image/jpeg', quality: 0.88 })
}
