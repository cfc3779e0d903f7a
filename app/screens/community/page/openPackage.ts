import { strFromU8 } from 'fflate'

import { links } from '@/platform/links'
import { transfer } from '@/platform/transfer'
import { fileInArchive } from '@/services/fileInArchive'

import { appAddressOf } from './decideOnAddress'
import { trackCommunity } from './trackCommunity'

/** The size limit of the file that names the page, in bytes. */
const LARGEST_DATA = 2 ** 16

/**
 * Opens the project or picture that a package of the community links to. Anybody may have made the package, so only the
 * link is read, and none of its files is kept on the device.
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
