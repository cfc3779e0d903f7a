import { currentRVLLanguage } from '@/i18n/language'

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
}

const page = (path: string): string => `${settings.webSiteURL}/${currentRVLLanguage()}/${path}`
