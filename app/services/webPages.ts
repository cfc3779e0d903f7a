import { currentRVLLanguage } from '@/i18n/language'

import { hashMd5 } from './hashMd5'
import { hashid } from './hashid'
import { settings } from './settings'

const HOUR_MS = 3_600_000

/** Addresses on the web site. Users who have the app see the same pages there. */
export const webPages = {
  media: (projectID: string | number, mediaID: string | number): string =>
    page(`media/${hashid.encode(projectID, mediaID)}`),
  panorama: (projectID: string | number, mediaID: string | number): string =>
    page(`project/${projectID}/media/${mediaID}`),
  product: (id: string, isUserProduct: boolean): string =>
    page(`${isUserProduct ? 'user-product' : 'product'}/product-sheet/${encodeURIComponent(id)}`),
  collection: (id: string, name: string): string => page(`collections/${encodeURIComponent(`${id}-${name}`)}`),
  project: (ownerSlug: string, nameCanonical: string): string => page(`project/${ownerSlug}/${nameCanonical}`),
  /**
   * An invitation link, valid for 30 days from now. The web site makes the same links. All of it can be computed from
   * public data except for its time. To make that hard to guess too, a random time within the last hours is used, and
   * links are accepted half a day longer.
   */
  invitation(ownerSlug: string, nameCanonical: string): string {
    const time = Date.now() - Math.floor(Math.random() * 11 * HOUR_MS)
    const check = hashMd5([ownerSlug, nameCanonical, 'edit', time].join('-'))
    return encodeURI(page(`project/${ownerSlug}/${nameCanonical}/edit/${check}-${time}`))
  },
}

const page = (path: string): string => `${settings.webSiteURL}/${currentRVLLanguage()}/${path}`
