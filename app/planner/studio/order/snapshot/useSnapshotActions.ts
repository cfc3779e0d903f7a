/*
 * Saves or shares the snapshot at the given address, and does nothing while there is none. Both
 * actions first turn the address into a local file through asFile, then hand that file on. Saving
 * returns to the planner on success; sharing does so just when a target is reported.
 */
import { MessageHelper } from '@/components/banners/MessageHelper'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { files } from '@/platform/files'
import { photoGallery } from '@/platform/photoGallery'
import { transfer } from '@/platform/transfer'
import { Analytics, trackAction } from '@/services/analytics/Analytics'
import { handleError } from '@/services/api/handleError'
import { tellNotSaved } from '@/services/picking/tellNotSaved'
import { shareScreenshot } from '@/services/share'

/**
 * Saving and sharing write to this same path, so the file holds the copy made last.
 */
const COPY = 'temporary/screenshot.jpg'

/** Actions for a snapshot: saving and sharing it. */
export function useSnapshotActions(address: string | undefined) {
  const { backToPlanner, banner } = usePlannerServices()

  async function save() {
    if (!address) return
    try {
      await photoGallery.save(await asFile(address))
    } catch (error) {
      // Returning here skips the banner and the report below, which are meant for a saved picture.
      return tellNotSaved(error, backToPlanner)
    }
    backToPlanner()
    banner(MessageHelper.pictureSuccefullySaved())
    Analytics()?.track('project_rendering', { type: 'screenshot', format: 'FHD' })
  }

  async function share() {
    if (!address) return
    const action = 'application_studio_photo'
    trackAction(action, 'share_screenshot')
    try {
      const goal = await shareScreenshot(await asFile(address))
      // Any result other than a string leaves the user on this screen, free to choose again.
      if (typeof goal === 'string') backToPlanner()
    } catch (error) {
      handleError({ message: error })
    }
  }
  return { save: () => void save(), share: () => void share() }
}

/** Other apps and the gallery take files only. */
async function asFile(address: string): Promise<string> {
  // 'data:image/jpeg;base64,AAAA' splits into 'data:image/jpeg' and 'AAAA'. A blob: or server
  // address has no such separator, so data is undefined and the content is downloaded.
  const [head, data] = address.split(';base64,')
  const isData = head?.startsWith('data:') && data !== undefined
  // atob yields one character per byte, with codes from 0 to 255, so the codes can be taken over
  // as bytes.
  const content = isData ? Uint8Array.from(atob(data), byte => byte.charCodeAt(0)) : await transfer.download(address)
  await files.write(COPY, content)
  return files.uri(COPY)
}
