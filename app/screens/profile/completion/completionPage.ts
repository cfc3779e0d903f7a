import { currentRVLLanguage } from '@/i18n/language'
import { settings } from '@/services/settings'

interface Account {
  country?: string
  hasSetConsent: boolean
  accessToken?: string
}

/** Address of the web site's page on which a new user completes the profile. */
export function completionAddress({ country, hasSetConsent, accessToken }: Account): string {
  const query = [
    ...(country ? [['country', country]] : []),
    ['hasSetConsent', String(hasSetConsent)],
    ...(accessToken ? [['accessToken', accessToken]] : []),
  ].map(pair => pair.map(encodeURIComponent).join('='))
  return `${settings.webSiteURL}/${currentRVLLanguage()}/openid/complete-registration?${query.join('&')}`
}

const escaped = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')
const site = escaped(new URL(settings.webSiteURL).host)
const localSite = escaped(new URL(settings.webSitePreprodURL).host)
const ENDS = [
  new RegExp(`${site}/[a-z]{2}/?$`),
  new RegExp(`${site}/[a-z]{2}/profil`),
  new RegExp(`${localSite}/[a-z]{2}/?$`),
]

/** Whether the profile is complete: the web site then opens its home page or the new profile. */
export const isCompleted = (address: string): boolean => ENDS.some(end => end.test(address))
