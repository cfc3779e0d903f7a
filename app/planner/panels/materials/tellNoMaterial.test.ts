/*
 * Checks the messages for a failed upload by answering the alerts in code and noting, in order,
 * what was said and whether the settings were opened.
 */
import { expect, test, vi } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import type { Question } from '@/platform/alert'
import { answer, onQuestion } from '@/platform/alert.node'
import { links } from '@/platform/links'
import { PermissionMissing, PictureUnreadable } from '@/platform/picker'

import { tellNoMaterial } from './tellNoMaterial'

// The picker is imported for its error classes alone, so the Expo modules can be empty.
vi.mock('expo-document-picker', () => ({}))
vi.mock('expo-image-manipulator', () => ({}))
vi.mock('expo-image-picker', () => ({}))

test('whoever refused the camera or their photographs reads which, and can allow it; other failures say why', async () => {
  await setI18nConfig()
  const said: string[] = []
  const settings = vi.spyOn(links, 'openSettings').mockImplementation(async () => void said.push('settings'))
  const end = onQuestion(([question]: Question[]) => {
    if (!question) return
    said.push(question.message ?? '')
    // The last choice opens the settings when permission is missing and is plain OK otherwise.
    // That is why only the first two failures leave two entries each.
    answer(question, question.choices.at(-1))
  })
  tellNoMaterial(new PermissionMissing(), 'camera')
  tellNoMaterial(new PermissionMissing(), 'gallery')
  tellNoMaterial(new PictureUnreadable(), 'gallery')
  tellNoMaterial(new Error('No answer'), 'camera')
  end()
  settings.mockRestore()
  expect(said).toEqual([
    expect.stringContaining('Camera access'),
    'settings',
    expect.stringContaining('Photos access'),
    'settings',
    expect.stringContaining("can't be read"),
    expect.stringContaining('try again later'),
  ])
})
