import { PickImageFrom } from '@/services/picking/PickImageFrom'

/** A picture to look for furniture in, as the session takes it. */
export async function pickDetectionImage(source: Parameters<typeof PickImageFrom>[0]) {
  const picture = await PickImageFrom(source)
  return picture && { imagePath: picture.path, imageWidth: picture.width, imageHeight: picture.height }
}
