import { getLocales } from 'expo-localization'

import type { locale as phone } from './locale'

export const locale: typeof phone = {
  languages: () =>
    getLocales().map(({ languageTag, textDirection }) => ({ languageTag, isRTL: textDirection === 'rtl' })),
  present({ languageTag, isRTL }) {
    // Screen readers choose their voice by it, and the browser doesn't offer to translate a page that the user can
    // read.
    document.documentElement.lang = languageTag
    document.documentElement.dir = isRTL ? 'rtl' : 'ltr'
  },
}
