import { translate } from '@/i18n/translate'
import { alert } from '@/platform/alert'
import { clipboard } from '@/platform/clipboard'
import { files } from '@/platform/files'
import { type Shared, shareSheet } from '@/platform/shareSheet'

import { Logger } from './Logger'
import { type ShareEvent, trackAction } from './analytics/Analytics'
import { tell } from './notices'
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

interface SharedProject {
  name: string
  description: string | null
  owner: { slug: string }
  nameCanonical: string | null
}
/** An invitation to work on a project. Each call makes a new one. */
export const getShareProjectURL = (ownerSlug: string, nameCanonical: string): string =>
  webPages.invitation(ownerSlug, nameCanonical)

/** Shares the page of a project, or an invitation to work on it. `url` is an invitation that was made before. */
export function shareProject(project: SharedProject, url?: string, isEdit = false): Promise<void> {
  const { name, description, owner, nameCanonical } = project
  const alias = [owner.slug, nameCanonical ?? ''] as const
  const address = isEdit ? (url ?? getShareProjectURL(...alias)) : webPages.project(...alias)
  return share('application_project_share', { title: name, subject: description ?? '', address })
}

/**
 * Shares a picture of the device. Answers with the app that the user chose; null if they chose none, undefined after a
 * failure.
 */
export const shareScreenshot = (url: string): Promise<string | null | undefined> =>
  counted('application_screenshot_share', shareSheet.openFile(url, 'image/jpeg'))
/** The same for a video, given by its path among the app's files. */
export const shareVideo = (path: string): Promise<string | null | undefined> =>
  counted('application_video_share', shareSheet.openFile(files.uri(path), 'video/mp4'))

/** Shares a page of the web site. */
async function share(event: ShareEvent, { address, ...texts }: Omit<Shared, 'message'> & { address: string }) {
  await counted(
    event,
    shareSheet.isAvailable()
      ? shareSheet.open({ ...texts, message: `${texts.title} ${address}` })
      : offerCopy(texts.title, address),
  )
}

/** Reports the result to the statistics. The user isn't told of a failure. */
async function counted(event: ShareEvent, offered: Promise<string | null>): Promise<string | null | undefined> {
  const goal = await offered.catch(error => {
    Logger.devLog('The share sheet failed', error)
    return undefined
  })
  if (typeof goal === 'string') trackAction(event, goal)
  else trackAction(`${event}_cancel`, 'share')
  return goal
}

/** For devices that can't share with other apps, as most browsers on computers. */
const offerCopy = (title: string, address: string): Promise<string | null> =>
  new Promise(resolve =>
    alert(
      title,
      address,
      [
        { text: translate('common.cancel'), style: 'cancel', onPress: () => resolve(null) },
        {
          text: translate('common.copyLink'),
          onPress: () => void copy(address).then(resolve),
        },
      ],
      { cancelable: true, onDismiss: () => resolve(null) },
    ),
  )

async function copy(address: string): Promise<string | null> {
  const isTaken = await clipboard.write(address)
  if (isTaken) tell(translate('common.linkCopied'))
  // A browser may refuse. Then the user can still copy what is written.
  else alert(translate('common.copyLink'), address, [{ text: translate('common.ok') }])
  return isTaken ? 'clipboard' : null
}
