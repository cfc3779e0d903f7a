import { File } from 'expo-file-system'
import { Asset, requestPermissionsAsync } from 'expo-media-library'

import { files } from './files'
import { Silence } from './patience'
import { PermissionMissing } from './picker'
import { NETWORK_REQUEST_FAILED } from './xhr'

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
    try {
      await download(address, files.uri(copy))
      await Asset.create(files.uri(copy))
    } finally {
      await files.remove(copy)
    }
  },
}

/** The device writes the file while it arrives: a film may be larger than the app's memory. */
async function download(address: string, to: string): Promise<void> {
  const own = new AbortController()
  const silence = new Silence(() => own.abort())
  try {
    await File.downloadFileAsync(address, new File(to), {
      idempotent: true,
      signal: own.signal,
      onProgress: silence.heard,
    })
  } catch (error) {
    // A film may be larger than what is left on the device.
    if (/no space left/i.test(String(error))) throw error
    // Systems tell in words of their own that a connection broke. Only an answer of the server has a status.
    const [, status] = /has status:? (\d+)/.exec(String(error)) ?? []
    throw new Error(status ? `The server answered ${status}` : NETWORK_REQUEST_FAILED)
  } finally {
    silence.end()
  }
}
