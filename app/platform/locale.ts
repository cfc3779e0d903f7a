import { getLocales } from 'expo-localization'
import { I18nManager } from 'react-native'

export type Language = { languageTag: string; isRTL: boolean }

export const locale = {
  /** The user's preferred languages, the best liked first. Asked afresh: they can change while the app runs. */
  languages: (): Language[] =>
    getLocales().map(({ languageTag, textDirection }) => ({ languageTag, isRTL: textDirection === 'rtl' })),
  /** Tells the device in which language and direction the interface is written. */
  present({ isRTL }: Language): void {
    I18nManager.allowRTL(isRTL)
    I18nManager.forceRTL(isRTL)
  },
}
