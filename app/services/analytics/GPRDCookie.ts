import { settings } from '@/services/settings'

const COOKIE_NAME = 'TC_PRIVACY'
const COOKIE_EXPIRES = 6
/** Fields of the cookie, in the order of its value. */
const COOKIE_KEYS = [
  'status',
  'privacyVersion',
  'consentCategories',
  'blockedOnCategories',
  'creationTimestamp',
] as const
const COOKIE_TYPES = ['necessary', 'functional', 'advertising']
const COOKIE_SEPARATOR_OLD = '@'
const COOKIE_COMMA = '%2C'

/** Tells the community's pages the user's tracking choice in a cookie, so that they don't ask again. */
export class GPRDCookie {
  /** The place of a type, from 1; 0 for a type that the pages don't know. */
  getRankFromType = (type: string): number => COOKIE_TYPES.indexOf(type) + 1

  getGDPRCookieModel = () => ({
    status: 0,
    privacyVersion: '001',
    consentCategories: [] as number[],
    blockedOnCategories: 1,
    creationTimestamp: Date.now(),
  })

  encodeGDPRCookie(types: string[]): string {
    const model = { ...this.getGDPRCookieModel(), consentCategories: types.map(this.getRankFromType) }
    return COOKIE_KEYS.map(key => `${model[key]}${COOKIE_SEPARATOR_OLD}`)
      .join('')
      .replaceAll(',', COOKIE_COMMA)
  }

  getGDPRCookie(isTrackingAccepted: boolean) {
    const expires = new Date()
    expires.setMonth(expires.getMonth() + COOKIE_EXPIRES)
    return {
      name: COOKIE_NAME,
      value: this.encodeGDPRCookie(isTrackingAccepted ? COOKIE_TYPES : ['necessary']),
      expires: expires.toUTCString(),
      domain: settings.cookieDomain,
      path: '/',
    }
  }
}
