import Hashids from 'hashids'

import { settings } from './settings'

const hashids = new Hashids(settings.mediaLinkSalt)

/** The short codes of the web site's media links: one for each project and media. */
export const hashid = {
  encode: (projectID: number | string, mediaID: number | string): string =>
    hashids.encode([Number(projectID), Number(mediaID)]),
  /** Nothing for a text that is no such code. */
  decode(code: string): number[] {
    try {
      return hashids.decode(code).map(Number)
    } catch {
      return []
    }
  },
}
