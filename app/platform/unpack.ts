import { unzip } from 'react-native-zip-archive'

import { files } from './files'

const plain = (path: string) => decodeURIComponent(files.uri(path).replace('file://', ''))

/** Unpacks a zip archive into a folder. The library refuses entries that would leave it. */
export async function unpack(archive: Uint8Array, folder: string): Promise<void> {
  const copy = `temporary/${Date.now()}.zip`
  try {
    await files.write(copy, archive)
    await files.makeFolder(folder)
    await unzip(plain(copy), plain(folder))
  } finally {
    await files.remove(copy)
  }
}
