import { currentLanguage } from '@/i18n/language'

import { settings } from '../settings'

/** Folder of the pictures of a piece of furniture, or of a material. */
export const getThumbnailPrefix = (nk3UUID: string, isMaterial: boolean): string =>
  `${settings.storageURL}/data/${isMaterial ? 'materials' : 'geometries'}/${nk3UUID}/Thumbnails/`

/** The user's language, else English, else whatever there is. */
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

/** The address with these parameters in its query; one that was there gets the new value. */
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
