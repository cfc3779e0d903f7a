import { translate } from '@/i18n/translate'

import type { MediaOrder } from '../orderRoutes'

/** Endings of the text keys for each kind of picture. */
const endings = { renderHQ: '', aerian: '', 360: '360', video: 'Video', plan2D: 'Plan2D' } as const

export function textsOf({ renderMode }: MediaOrder) {
  const ending = endings[renderMode]
  return {
    sending: translate(`studio.request.title${ending}`),
    sent: translate(`studio.success.title${ending}`),
    whatFollows: translate(`studio.success.message${ending}`),
  }
}
