import { isClaimed } from '../../tools/phone/systemConfig.mjs'

/** What the generated project tells the system: see tools/phone/systemConfig.mjs. */
export type Claims = {
  platform: 'android' | 'ios'
  filters: Parameters<typeof isClaimed>[0]
  infoPlist: {
    CFBundleURLTypes: { CFBundleURLSchemes: string[] }[]
    UTImportedTypeDeclarations?: { UTTypeTagSpecification: { 'public.filename-extension': string[] } }[]
  }
}

/** Whether the system brings an address to the app. `type`: of the file that lies there. */
export function isClaimedBy({ platform, filters, infoPlist }: Claims, address: string, type?: string): boolean {
  if (platform === 'android') return isClaimed(filters, { address, type })
  const { CFBundleURLTypes, UTImportedTypeDeclarations = [] } = infoPlist
  const [scheme = ''] = address.split(':')
  const ending = address.split('.').at(-1) ?? ''
  return type
    ? UTImportedTypeDeclarations.some(({ UTTypeTagSpecification: tags }) =>
        tags['public.filename-extension'].includes(ending),
      )
    : CFBundleURLTypes.some(({ CFBundleURLSchemes }) => CFBundleURLSchemes.includes(scheme))
}
