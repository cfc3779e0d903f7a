import { PickImageFrom } from '@/services/picking/PickImageFrom'

/** Lets the user pick a picture, scaled as the search needs it. */
export async function pickDetectionImage(source: Parameters<typeof PickImageFrom>[0]) {
  const picture = await PickImageFrom(source)
  return picture && { imagePath: picture.path, imageWidth: picture.width, imageHeight: picture.height }
}
