import { currentRVLLanguage } from '@/i18n/language'

import { hashMd5 } from './hashMd5'
import { hashid } from './hashid'
import { settings } from './settings'

/** Addresses on the web site. Whoever has the app finds the same thing there. */
export const webPages = {
  media: (projectID: string | number, mediaID: string | number): string =>
    page(`media/${hashid.encode(projectID, mediaID)}`),
  panorama: (projectID: string | number, mediaID: string | number): string =>
    page(`project/${projectID}/media/${mediaID}`),
  product: (id: string, isUserProduct: boolean): string =>
    page(`${isUserProduct ? 'user-product' : 'product'}/product-sheet/${encodeURIComponent(id)}`),
  collection: (id: string, name: string): string => page(`collections/${encodeURIComponent(`${id}-${name}`)}`),
  project: (ownerSlug: string, nameCanonical: string): string => page(`project/${ownerSlug}/${nameCanonical}`),
  /** Made now, it is accepted for 30 days. The web site makes the same links: its check value keeps no secret. */
  invitation(ownerSlug: string, nameCanonical: string): string {
    const now = Date.now()
    const check = hashMd5([ownerSlug, nameCanonical, 'edit', now].join('-'))
    return encodeURI(page(`project/${ownerSlug}/${nameCanonical}/edit/${check}-${now}`))
  },
}

const page = (path: string): string => `${settings.webSiteURL}/${currentRVLLanguage()}/${path}`
