/*
 * Checks how the user's preferred languages decide the language of services and the table of
 * texts, and what a lookup gives for good, missing and empty keys. `preferLanguages` comes first
 * in each check, and `setI18nConfig` must be awaited before a text is read. The loaded table
 * belongs to the module, so it stays until a later test loads another.
 */
import { describe, expect, it } from 'vitest'

import { preferLanguages } from '@/platform/locale.node'

import { currentLanguage, currentLanguageID, currentRVLLanguage } from './language'
import { setI18nConfig, type TextKey, translate, translateName, translateWithVars } from './translate'

describe('languages of services', () => {
  // The region need not match: fr-CA gives fr-FR. A language that services lack is skipped, as
  // it-IT is before es-MX, and English is left when nothing fits.
  it.each([
    { preferred: ['de-DE', 'fr-FR'], tag: 'de-DE', id: 4, code: 'de' },
    { preferred: ['fr-CA'], tag: 'fr-FR', id: 1, code: 'fr' },
    { preferred: ['it-IT', 'es-MX'], tag: 'es-ES', id: 3, code: 'es' },
    { preferred: ['pt-BR'], tag: 'pt-PT', id: 26, code: 'pt' },
    { preferred: ['it-IT'], tag: 'en-GB', id: 2, code: 'en' },
  ])('$preferred: $tag', ({ preferred, tag, id, code }) => {
    preferLanguages(...preferred)
    expect(currentLanguage()).toEqual({ languageTag: tag, isRTL: false })
    expect(currentLanguageID()).toBe(id)
    expect(currentRVLLanguage()).toBe(code)
  })
})

describe('texts in English', () => {
  it('finds every form of key and marks a missing one', async () => {
    preferLanguages('it-IT')
    await setI18nConfig()
    expect(translate('taxonomy.room.12')).toBe('Kitchen')
    expect(translate('taxonomy.tag.room.-1')).toBe('Colour')
    expect(translate('catalog.category.chairs & stools')).toBe('Chairs & Stools')
    expect(translate('plannerAssistant.starters')).toHaveLength(4)
    // Each fails in its own way: an id without a text, a group instead of a text, a step into a
    // string, and an inherited name that `Object.hasOwn` refuses.
    for (const missing of ['taxonomy.room.25', 'taxonomy.room', 'taxonomy.room.12.length', 'toString']) {
      expect(translate(missing as TextKey)).toMatch(/^\[missing/)
    }
    expect(translateName('catalog.category', 'garage_doors')).toBe('Garage doors')
    expect(translateName('catalog.category', 'winter_garden')).toBe('winter garden')
    expect([translate(''), translate(undefined), translateWithVars('', { x: 1 })]).toEqual([null, null, null])
  })

  it('shows values as the user typed them', () => {
    expect(translateWithVars('taxonomy.level.floor x', { x: 4 })).toBe('4th floor')
    // Inserted values aren't scanned again, so `{{action}}` inside the permission stays although
    // `action` has a value.
    expect(translateWithVars('errors.permission.desc', { permission: 'A $& {{action}}', action: 'b' })).toBe(
      'A $& {{action}} access authorization is required to b.\nPlease authorize Rovelle in the settings',
    )
  })
})

it("takes the first of the user's languages that has texts", async () => {
  // Services know German but no table of texts is German, so the second choice decides.
  preferLanguages('de-DE', 'fr-CA', 'en-CA')
  await setI18nConfig()
  expect(translate('common.yes')).toBe('Oui')
})
