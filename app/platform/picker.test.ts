/*
 * Checks when `picker.picture` keeps a picture and when it scales or converts it. The mocked
 * gallery returns `device.picked`, and the mocked manipulator puts the requested format into the
 * file's name, so the sizes compared are those the picker has worked out itself.
 */
import { expect, test, vi } from 'vitest'

import { picker } from './picker'

/** The picture that the user picks. */
const device = vi.hoisted(() => ({ picked: {} }))
vi.mock('expo-document-picker', () => ({}))
vi.mock('expo-image-picker', () => ({ launchImageLibraryAsync: async () => ({ assets: [device.picked] }) }))
vi.mock('expo-image-manipulator', () => ({
  SaveFormat: { PNG: 'png', JPEG: 'jpg' },
  ImageManipulator: {
    manipulate: () => ({
      resize: () => ({
        renderAsync: async () => ({ saveAsync: async ({ format }: { format: string }) => ({ uri: `new.${format}` }) }),
      }),
    }),
  },
}))

// Within 1000 × 800, the wide picture shrinks by min(1, 1000/2000, 800/500) = 0.5 to 1000 × 250,
// and the high one by min(1, 1, 800/1600) = 0.5 to 500 × 800. At a factor of 1, only a `quality`
// for a picture that can't be transparent leads to a new file.
test.each([
  ['a small photograph stays as it is', 'jpeg', [400, 300], {}, 'picked 400 × 300'],
  ['a wide one is as wide as allowed', 'jpeg', [2000, 500], {}, 'new.jpg 1000 × 250'],
  ['a high one is as high as allowed', 'jpeg', [1000, 1600], {}, 'new.jpg 500 × 800'],
  ['a transparent one stays transparent', 'png', [2000, 500], {}, 'new.png 1000 × 250'],
  ['a photograph gets the quality that is asked for', 'heic', [400, 300], { quality: 0.8 }, 'new.jpg 400 × 300'],
  ['a transparent one keeps its own', 'png', [400, 300], { quality: 0.8 }, 'picked 400 × 300'],
] as const)('%s', async (_, type, [width, height], more, result) => {
  device.picked = { uri: 'picked', width, height, mimeType: `image/${type}` }
  const picture = await picker.picture('gallery', { cropping: false, maxWidth: 1000, maxHeight: 800, ...more })
  expect(`${picture?.path} ${picture?.width} × ${picture?.height}`).toBe(result)
})
