import { isClaimed, isTaken } from '../../tools/phone/systemConfig.mjs'

/** What the generated project tells the system: see tools/phone/systemConfig.mjs. */
export type Claims = {
  platform: 'android' | 'ios'
  filters: Parameters<typeof isClaimed>[0]
  infoPlist: { CFBundleURLTypes: { CFBundleURLSchemes: string[] }[] }
}

/** Whether the system brings an address to the app. `type`: of the file that lies there. */
export function isClaimedBy({ platform, filters, infoPlist }: Claims, address: string, type?: string): boolean {
  if (platform === 'android') return isClaimed(filters, { address, type })
  const [scheme = ''] = address.split(':')
  return type
    ? isTaken(infoPlist, address)
    : infoPlist.CFBundleURLTypes.some(({ CFBundleURLSchemes }) => CFBundleURLSchemes.includes(scheme))
}
