import { settings } from '@/services/settings'

export type Decision =
  | { kind: 'load' | 'stay' | 'signIn' }
  /** A file of the community, which is saved in the user's gallery. */
  | { kind: 'save'; address: string }
  /** A page of the product's web site that the app has too. */
  | { kind: 'open'; address: string }

const MEDIA_PATH = '/fcs/servlet/fcs/media'

/** Decides what to do when the community's page wants to open another address. */
export function decideOnAddress(address: string): Decision {
  const url = URL.canParse(address) ? new URL(address) : undefined
  if (!url || !/^(https?|about|blob):$/.test(url.protocol)) return { kind: 'stay' }
  if (isAt(url, settings.tavioURL) && url.pathname.includes(MEDIA_PATH)) return { kind: 'save', address }
  if (isAt(url, settings.webSiteURL)) return { kind: 'open', address: appAddressOf(address) }
  return { kind: isAt(url, settings.keyfoldURL) ? 'signIn' : 'load' }
}

/** The address of the same page in the app. */
export const appAddressOf = (address: string): string => address.replace(settings.webSiteURL, 'rvl://')

export const isAt = ({ origin }: URL, base: string): boolean => origin === new URL(base).origin
