import { File, Paths } from 'expo-file-system'
import { Asset, requestPermissionsAsync } from 'expo-media-library'

import { PermissionMissing } from './picker'

/** The user's own photographs and films. */
export const photoGallery = {
  /**
   * Adds a copy of a picture or a film, by its address on the device or on the web, which ends in the file's name. Fails
   * with `PermissionMissing`.
   */
  async save(address: string): Promise<void> {
    if (!(await requestPermissionsAsync(true)).granted) throw new PermissionMissing()
    if (!address.startsWith('http')) return void (await Asset.create(address))
    const copy = await File.downloadFileAsync(address, Paths.cache, { idempotent: true })
    try {
      await Asset.create(copy.uri)
    } finally {
      copy.delete()
    }
  },
}
