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

/** Language and region for services, dates and prices. It can differ from the interface language. */
export function currentLanguage(): Language {
  const best = bestLanguage(codes)
  return { languageTag: SERVICE_LANGUAGES[best?.code ?? 'en'].tag, isRTL: best?.isRTL ?? false }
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
