import type { Language, locale as phone } from './locale'

let languages: Language[] = [{ languageTag: 'en-GB', isRTL: false }]

export const locale: typeof phone = {
  languages: () => languages,
  present: () => {},
}

/** Sets the languages of the device under test, in order of preference. */
export function preferLanguages(...tags: string[]): void {
  languages = tags.map(languageTag => ({
    languageTag,
    isRTL: ['ar', 'fa', 'he', 'ur'].includes(languageTag.slice(0, 2)),
  }))
}
