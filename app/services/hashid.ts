import Hashids from 'hashids'

import { settings } from './settings'

const hashids = new Hashids(settings.mediaLinkSalt)

/** The codes in the web site's media links. Each stands for a project and a media. */
export const hashid = {
  encode: (projectID: number | string, mediaID: number | string): string =>
    hashids.encode([Number(projectID), Number(mediaID)]),
  /** Undefined for a text that isn't such a code. */
  decode(code: string): number[] {
    try {
      return hashids.decode(code).map(Number)
    } catch {
      return []
    }
  },
}
