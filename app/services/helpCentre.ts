import { currentRVLLanguage } from '@/i18n/language'
import { links } from '@/platform/links'

import { Logger } from './Logger'
import { settings } from './settings'

/**
 * The help centre has a host and a page about this app for each of these languages; people of others read the English
 * one.
 */
const HELP = {
  en: { domain: 'rovelle', index: 'container/show/mobile-application' },
  fr: { domain: 'rovelle-fr', index: 'container/show/application-mobile' },
  es: { domain: 'rovelle-es', index: 'container/show/applicacion-movil' },
}
const ownHelp = () => (HELP as Partial<Record<string, typeof HELP.en>>)[currentRVLLanguage()] ?? HELP.en

export const openRvlFAQ = (): void => open(ownHelp().index)
export const openRvlSupport = (): void => open('form')

function open(page: string) {
  // The setting has the English address: the first part of its host stands for the language.
  const address = settings.helpURL.replace('//rovelle.', `//${ownHelp().domain}.`) + page
  links.open(address).catch(error => Logger.captureException('helpCentre.open', error))
}
