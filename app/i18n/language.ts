import { locale, type Language } from '@/platform/locale'

/** The languages in which services answer, with their ids there. German has no interface texts of its own. */
const SERVICE_LANGUAGES = {
  en: { id: 2, tag: 'en-GB' },
  fr: { id: 1, tag: 'fr-FR' },
  es: { id: 3, tag: 'es-ES' },
  de: { id: 4, tag: 'de-DE' },
  pt: { id: 26, tag: 'pt-PT' },
} as const
export type ServiceLanguage = keyof typeof SERVICE_LANGUAGES
const codes = Object.keys(SERVICE_LANGUAGES) as ServiceLanguage[]

/** Language and region for services and prices. It can differ from the interface language. */
export function currentLanguage(): Language {
  const best = bestLanguage(codes)
  return { languageTag: SERVICE_LANGUAGES[best?.code ?? 'en'].tag, isRTL: best?.isRTL ?? false }
}

/**
 * The language with the user's own region, for dates: the same day is 12/25 in one country and 25/12 in another. Only the
 * first of their languages names it: browsers add "en-US" to those of people anywhere.
 */
export function languageOfDates(): string {
  const { languageTag } = currentLanguage()
  const [, language, region] = /^([a-z]{2})[-_]([a-z]{2})(?![a-z\d])/i.exec(locale.languages()[0]?.languageTag) ?? []
  return languageTag.startsWith(`${language?.toLowerCase()}-`) ? `${language}-${region}` : languageTag
}

export function currentLanguageID(): number {
  return SERVICE_LANGUAGES[currentRVLLanguage()].id
}

/** Two-letter code, as in the paths of the web site and the names of push topics. */
export function currentRVLLanguage(): ServiceLanguage {
  return bestLanguage(codes)?.code ?? 'en'
}

/** The first of the user's preferred languages that is among the offered ones, whatever its region. */
export function bestLanguage<Code extends string>(
  offered: readonly Code[],
): { code: Code; isRTL: boolean } | undefined {
  for (const { languageTag, isRTL } of locale.languages()) {
    const code = offered.find(candidate => candidate === languageTag.split(/[-_]/)[0].toLowerCase())
    if (code) return { code, isRTL }
  }
}
