import { Asset, requestPermissionsAsync } from 'expo-media-library'

import { files } from './files'
import { PermissionMissing } from './picker'
import { xhr } from './xhr'

/** The user's own photographs and films. */
export const photoGallery = {
  /**
   * Adds a copy of a picture or a film, by its address on the device or on the web, which ends in the file's name. Fails
   * with `PermissionMissing`.
   */
  async save(address: string): Promise<void> {
    if (!(await requestPermissionsAsync(true)).granted) throw new PermissionMissing()
    if (!address.startsWith('http')) return void (await Asset.create(address))
    const copy = `temporary/${new URL(address).pathname.split('/').pop()}`
    await files.write(copy, await xhr.download(address))
    try {
      await Asset.create(files.uri(copy))
    } finally {
      await files.remove(copy)
    }
  },
}
