import { translate } from '@/i18n/translate'
import { alert } from '@/platform/alert'
import { clipboard } from '@/platform/clipboard'
import { type Shared, shareSheet } from '@/platform/shareSheet'

import { Logger } from './Logger'
import { Analytics } from './analytics/Analytics'
import { webPages } from './webPages'

export function shareMediaPage(projectID: string, mediaID: string, isThreeSixty = false): Promise<void> {
  const title = translate('discoverScreen.topRoomInspiration')
  const address = isThreeSixty ? webPages.panorama(projectID, mediaID) : webPages.media(projectID, mediaID)
  return share('application_image_share', { title, subject: title, address })
}

export const shareCollection = ({ id, name }: { id: string; name: string }): Promise<void> =>
  share('application_collection_share', { title: name, subject: name, address: webPages.collection(id, name) })

interface SharedProduct {
  productID: string
  name?: string
  brandName?: string
  isUserProduct: boolean
}
export const shareProductSheet = ({ productID, name = '', brandName = '', isUserProduct }: SharedProduct) =>
  share('application_product_share', {
    title: name,
    subject: brandName,
    address: webPages.product(productID, isUserProduct),
  })

/** Offers a page of the web site to others. `event` counts what came of it. */
async function share(event: string, { address, ...texts }: Omit<Shared, 'message'> & { address: string }) {
  const offered = shareSheet.isAvailable()
    ? shareSheet.open({ ...texts, message: `${texts.title} ${address}` })
    : offerCopy(texts.title, address)
  const goal = await offered.catch(error => {
    Logger.devLog('The share sheet failed', error)
    return null
  })
  if (goal === null)
    Analytics()?.track(`${event}_cancel`, { action: `${event}_cancel`, category: 'cta', label: 'share' })
  else Analytics()?.track(event, { action: event, category: 'cta', label: goal })
}

/** Where no other app can be handed anything, as in most browsers of a desk. */
const offerCopy = (title: string, address: string): Promise<string | null> =>
  new Promise(resolve =>
    alert(
      title,
      address,
      [
        { text: translate('common.cancel'), style: 'cancel', onPress: () => resolve(null) },
        {
          text: translate('common.copyLink'),
          onPress: () => void clipboard.write(address).then(() => resolve('clipboard')),
        },
      ],
      { cancelable: true, onDismiss: () => resolve(null) },
    ),
  )
