import { strFromU8 } from 'fflate'

import { links } from '@/platform/links'
import { transfer } from '@/platform/transfer'
import { fileInArchive } from '@/services/fileInArchive'

import { appAddressOf } from './decideOnAddress'
import { trackCommunity } from './trackCommunity'

/** It names a page and its kind. */
const LARGEST_DATA = 2 ** 16

/**
 * Opens what a package of the community leads to: a project or a picture, in the app. Anybody may have made it: only its
 * address is read, and none of its files comes to the device.
 */
export async function openPackage(address: string): Promise<void> {
  if (!/^https?:/.test(address)) throw new Error(`No package lies at ${address}`)
  const file = fileInArchive(await transfer.download(address), name => name === 'data.json', LARGEST_DATA)
  const data = JSON.parse(file ? strFromU8(file) : '{}') as { url?: unknown; type?: unknown } | null
  const page = appAddressOf(String(data?.url))
  if (!page.startsWith('rvl://')) throw new Error('The package leads out of the app')
  await links.open(page)
  trackCommunity(`open_${String(data?.type)}_link`)
}
