/** The languages of all pages. */
const languages = ['en', 'fr', 'es', 'de', 'pt'] as const
export type Language = (typeof languages)[number]

const known = (code: string) => languages.find(language => language === code.trim().slice(0, 2).toLowerCase())

export const asLanguage = (code = ''): Language => known(code) ?? 'en'

/** The first language in a browser's list that the pages speak. */
export const preferredLanguage = (accepted = ''): Language => accepted.split(',').map(known).find(Boolean) ?? 'en'

/** The first country that a browser's list of languages names. */
export const preferredCountry = (accepted = ''): string | undefined => /-([A-Z]{2})\b/.exec(accepted)?.[1]
