/*
 * Opens and closes screens that turn or stay upright, in overlapping order, and reads which lock
 * the phone was given last.
 */
import { afterEach, expect, test, vi } from 'vitest'

import { keepUpright, orientation } from '@/platform/orientation'

import { letTurn, lockToLandscape } from './orientation'

/** How the phone's screen stands at last. */
const screen = vi.hoisted(() => ({ lock: 'free' }))
// Unlocking and the lock named ALL leave different words, so a test that expects "free" also
// proves which of them was used.
vi.mock('expo-screen-orientation', () => ({
  OrientationLock: { PORTRAIT_UP: 'upright', LANDSCAPE: 'on its side', ALL: 'free, whatever the settings say' },
  lockAsync: async (lock: string) => void (screen.lock = lock),
  unlockAsync: async () => void (screen.lock = 'free'),
}))
afterEach(() => orientation.free())

test('the screen turns as long as any picture is open, and not after the last', () => {
  const first = letTurn()
  expect(screen.lock).toBe('free')
  const next = letTurn()
  first()
  expect(screen.lock, 'while one picture takes the place of another').toBe('free')
  next()
  expect(screen.lock).toBe('upright')
})

test('a page that stays upright leaves the screen as the app wants it by then', () => {
  const [form, list] = [keepUpright(), keepUpright()]
  // Has no effect on the screen while a page holds it upright, but takes hold once the last one
  // lets go.
  lockToLandscape()
  form()
  expect(screen.lock, 'under another such page').toBe('upright')
  list()
  expect(screen.lock).toBe('on its side')
})
