import { currentLanguage } from '@/i18n/language'

import { settings } from '../settings'

/** The folder for pictures of furniture or of materials. */
export const getThumbnailPrefix = (nk3UUID: string, isMaterial: boolean): string =>
  `${settings.storageURL}/data/${isMaterial ? 'materials' : 'geometries'}/${nk3UUID}/Thumbnails/`

/** The text in the user's language, or else in English, or else in any. */
export function getBestTranslation<Text extends { languageCode: string; name: string }>(
  translations: readonly Text[] | null | undefined,
): Text | undefined {
  const language = uiLanguage()
  return (
    translations?.find(({ languageCode, name }) => name && languageCode.toLowerCase().startsWith(language)) ??
    translations?.find(({ languageCode, name }) => name && languageCode.startsWith('en-')) ??
    translations?.[0]
  )
}

export const uiLanguage = (): string => currentLanguage().languageTag.slice(0, 2).toLowerCase()

/** Adds parameters to the query of an address. Existing ones get the new value. */
export function appendUtmParamsToUrl(url: string, params: Record<string, string>): string {
  try {
    const address = new URL(url)
    for (const [name, value] of Object.entries(params)) address.searchParams.set(name, value)
    return address.href
  } catch {
    return url
  }
}

export const getProductSheetURLWithUtm = (
  url: string | null | undefined,
  params?: Record<string, string>,
): string | null => (url ? (params ? appendUtmParamsToUrl(url, params) : url) : null)

export const isInFamily = ({ familyID }: { familyID: string | null }): boolean => Boolean(familyID)
