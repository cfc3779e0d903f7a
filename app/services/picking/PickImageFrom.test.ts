/*
 * Runs PickImageFrom with only the Expo modules replaced. Each row sets the camera permission and
 * the picture's outcome in `device`, which the mocks read when they are called. Questions are
 * answered with their last choice, and the picked path and everything said are joined into one
 * text to compare.
 */
import { expect, test, vi } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import type { Question } from '@/platform/alert'
import { answer, onQuestion } from '@/platform/alert.node'
import { links } from '@/platform/links'

import { PickImageFrom } from './PickImageFrom'

/** What the user allows, and what becomes of the picture that they take or pick. */
const device = vi.hoisted(() => ({ granted: true, picture: async (): Promise<object> => ({}) }))
// Vitest moves these mocks above the imports, so their factories can use `device` only because it
// is hoisted too.
vi.mock('expo-document-picker', () => ({}))
vi.mock('expo-image-manipulator', () => ({}))
vi.mock('expo-image-picker', () => ({
  requestCameraPermissionsAsync: async () => ({ granted: device.granted }),
  // A rejected picture makes the launch itself fail, as it is awaited in here.
  launchCameraAsync: async () => ({ assets: [{ ...(await device.picture()), uri: 'taken' }] }),
  launchImageLibraryAsync: async () => ({ assets: [{ ...(await device.picture()), uri: 'picked' }] }),
}))
const small = async () => ({ width: 400, height: 300 })
const broken = async () => Promise.reject(new Error('Unsupported type'))

test.each([
  ['a photograph is taken', 'openCamera', true, small, 'taken'],
  [
    'a refused camera can be allowed in the settings',
    'openCamera',
    false,
    small,
    /^Permissions missing: .*settings.* Go to settings → settings$/,
  ],
  ['photographs are picked without the camera', 'openPicker', false, small, 'picked'],
  ['a picture that the device doesn’t know says so', 'openPicker', true, broken, /: This picture can't be read/],
] as const)('%s', async (_, source, granted, picture, result) => {
  await setI18nConfig()
  Object.assign(device, { granted, picture })
  const said: string[] = []
  const settings = vi.spyOn(links, 'openSettings').mockImplementation(async () => void said.push('settings'))
  const end = onQuestion(([question]: Question[]) => {
    if (!question) return
    const choice = question.choices.at(-1)
    // Noted before answering, so that the question's text comes before the "settings" that its
    // choice may add.
    said.push(`${question.title}: ${question.message} ${choice?.text}`)
    answer(question, choice)
  })
  const taken = await PickImageFrom(source)
  end()
  settings.mockRestore()
  // Without a picture the path is undefined and drops out, so a refused camera gives "question →
  // settings".
  expect([taken?.path, ...said].filter(Boolean).join(' → ')).toMatch(result)
})
