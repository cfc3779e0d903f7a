import type { keepAtHand as phone } from './packaged'

/**
 * A browser loads a picture when it is first drawn, which is too late when the connection is gone. Once loaded, it
 * stays.
 */
export const keepAtHand: typeof phone = pictures => {
  void import('expo-asset')
    .then(({ Asset }) =>
      Promise.all(pictures.map(picture => fetch(Asset.fromModule(picture).uri, { priority: 'low' }))),
    )
    .catch(() => {})
}
