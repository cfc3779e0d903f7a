/*
 * Cuts the part out with sharp and writes it as a JPEG to the app's files, then answers with its
 * address.
 */
import { fileURLToPath } from 'node:url'
import sharp from 'sharp'

import { files } from './files.node'
import type { cropImage as phone } from './imageCropper'

export const cropImage: typeof phone = async (address, { offset, size }) => {
  // Sharp only takes whole pixels: an offset of 10.7 becomes 10.
  const [left, top, width, height] = [offset.x, offset.y, size.width, size.height].map(Math.floor)
  const part = await sharp(fileURLToPath(address)).extract({ left, top, width, height }).jpeg().toBuffer()
  const path = `temporary/crops/${left}-${top}-${width}-${height}.jpg`
  await files.write(path, part)
  return { uri: files.uri(path) }
}
