import type { keepAtHand as phone } from './packaged'

/** A browser fetches a picture when it is first drawn: too late when the network is gone. Once fetched, it stays. */
export const keepAtHand: typeof phone = pictures => {
  void import('expo-asset')
    .then(({ Asset }) =>
      Promise.all(pictures.map(picture => fetch(Asset.fromModule(picture).uri, { priority: 'low' }))),
    )
    .catch(() => {})
}
