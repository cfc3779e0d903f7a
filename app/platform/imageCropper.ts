import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'

/** The part in pixels of the picture. It must lie inside. */
export interface Crop {
  offset: { x: number; y: number }
  size: { width: number; height: number }
}

/** Cuts a part out of a picture, into a file of its own. */
export async function cropImage(address: string, { offset, size }: Crop): Promise<{ uri: string }> {
  const part = await ImageManipulator.manipulate(address)
    .crop({ originX: offset.x, originY: offset.y, ...size })
    .renderAsync()
  return part.saveAsync({ format: SaveFormat.JPEG })
}
