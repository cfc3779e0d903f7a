import { getLocales } from 'expo-localization'

import type { locale as phone } from './locale'

export const locale: typeof phone = {
  languages: () =>
    getLocales().map(({ languageTag, textDirection }) => ({ languageTag, isRTL: textDirection === 'rtl' })),
  present({ languageTag, isRTL }) {
    // Screen readers choose their voice by this, and the browser doesn't offer to translate the page.
    document.documentElement.lang = languageTag
    document.documentElement.dir = isRTL ? 'rtl' : 'ltr'
  },
}
