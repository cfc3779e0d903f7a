import { files } from '@/platform/files'
import { links } from '@/platform/links'
import { transfer } from '@/platform/transfer'
import { unpack } from '@/platform/unpack'

import { appAddressOf } from './decideOnAddress'
import { trackCommunity } from './trackCommunity'

const FOLDER = 'temporary/temp'

/** Opens what a package of the community leads to: a project or a picture, in the app. */
export async function openPackage(address: string): Promise<void> {
  if (!/^https?:/.test(address)) throw new Error(`No package lies at ${address}`)
  const archive = await transfer.download(address)
  // Else a package without an address would open the one before.
  await files.remove(FOLDER)
  await unpack(archive, FOLDER)
  const data = JSON.parse((await files.read(`${FOLDER}/data.json`)) ?? '{}') as { url?: unknown; type?: unknown }
  const page = appAddressOf(String(data.url))
  if (!page.startsWith('rvl://')) throw new Error('The package leads out of the app')
  await links.open(page)
  trackCommunity(`open_${String(data.type)}_link`)
}
