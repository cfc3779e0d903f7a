import { getLocales } from 'expo-localization'
import { I18nManager } from 'react-native'

export type Language = { languageTag: string; isRTL: boolean }

export const locale = {
  /** The user's languages in order of preference. Read each time, as they can change while the app runs. */
  languages: (): Language[] =>
    getLocales().map(({ languageTag, textDirection }) => ({ languageTag, isRTL: textDirection === 'rtl' })),
  /** Tells the device the language and direction of the interface. */
  present({ isRTL }: Language): void {
    I18nManager.allowRTL(isRTL)
    I18nManager.forceRTL(isRTL)
  },
}
