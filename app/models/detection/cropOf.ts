import type { Crop } from '@/platform/imageCropper'
import type { BoundingBox } from '@/services/api/ai'

/** The part of a picture of this size that a box shows. */
export function cropOf(
  { center_x, center_y, width, height }: Pick<BoundingBox, 'center_x' | 'center_y' | 'width' | 'height'>,
  imageWidth: number,
  imageHeight: number,
): Crop {
  const [x, wide] = along(center_x - width / 2, width, imageWidth)
  const [y, high] = along(center_y - height / 2, height, imageHeight)
  return { offset: { x, y }, size: { width: wide, height: high } }
}

function along(start: number, length: number, whole: number): [offset: number, length: number] {
  const offset = Math.max(0, start)
  // At the far edge the service leaves out the last pixel.
  const wanted = start + length < whole ? length : whole - 1 - start
  return [offset, Math.min(wanted, whole - offset)]
}
