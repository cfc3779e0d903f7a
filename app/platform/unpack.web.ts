/*
 * Unpacks a zip archive in memory with fflate, then writes its entries one after another through
 * files.
 */
import { unzip } from 'fflate'

import { files } from './files'
import type { unpack as phone } from './unpack'

export const unpack: typeof phone = async (archive, folder) => {
  const entries = Object.entries(
    await new Promise<Record<string, Uint8Array>>((resolve, reject) =>
      unzip(archive, (error, found) => (error ? reject(error) : resolve(found))),
    ),
  )
  // Checks all names before the first write, so a refused archive leaves nothing behind. Only a
  // whole part counts: "a/../b" is refused, "a..b/c" is not.
  const stray = entries.find(([name]) => name.startsWith('/') || name.includes('\\') || name.split('/').includes('..'))
  if (stray) throw new Error(`The archive reaches out of its folder: ${stray[0]}`)
  await files.makeFolder(folder)
  for (const [name, content] of entries) {
    // A name that ends with a slash is a folder and has no content to write.
    if (!name.endsWith('/')) await files.write(`${folder}/${name}`, content)
  }
}
