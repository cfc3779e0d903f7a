import { MessageHelper } from '@/components/banners/MessageHelper'
import { translate, translateWithVars } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { alert } from '@/platform/alert'
import { files } from '@/platform/files'
import { links } from '@/platform/links'
import { photoGallery } from '@/platform/photoGallery'
import { PermissionMissing } from '@/platform/picker'
import { transfer } from '@/platform/transfer'
import { Analytics } from '@/services/analytics/Analytics'
import { handleError } from '@/services/api/handleError'
import { shareScreenshot } from '@/services/share'

const COPY = 'temporary/screenshot.jpg'

/** What can be done with a snapshot at once. */
export function useSnapshotActions(address: string | undefined) {
  const { backToPlanner, banner } = usePlannerServices()

  async function save() {
    if (!address) return
    try {
      await photoGallery.save(await asFile(address))
    } catch (error) {
      return refuse(error, backToPlanner)
    }
    backToPlanner()
    banner(MessageHelper.pictureSuccefullySaved())
    Analytics()?.track('project_rendering', { type: 'screenshot', format: 'FHD' })
  }

  async function share() {
    if (!address) return
    const action = 'application_studio_photo'
    Analytics()?.track(action, { action, category: 'cta', label: 'share_screenshot' })
    try {
      const goal = await shareScreenshot(await asFile(address))
      if (typeof goal === 'string') backToPlanner()
    } catch (error) {
      handleError({ message: error })
    }
  }
  return { save: () => void save(), share: () => void share() }
}

/** Other apps and the gallery take files only. */
async function asFile(address: string): Promise<string> {
  const [head, data] = address.split(';base64,')
  const isData = head?.startsWith('data:') && data !== undefined
  const content = isData ? Uint8Array.from(atob(data), byte => byte.charCodeAt(0)) : await transfer.download(address)
  await files.write(COPY, content)
  return files.uri(COPY)
}

const refuse = (error: unknown, leave: () => void) =>
  alert(
    translate('fallbackErrorJS.title'),
    error instanceof PermissionMissing
      ? translateWithVars('errors.permission.desc', {
          permission: translate('errors.permission.library'),
          action: translate('studio.choices.permissionErrorAction'),
        })
      : error instanceof Error
        ? error.message
        : '',
    [
      { text: translate('common.back'), style: 'cancel', onPress: leave },
      { text: translate('errors.permission.button'), onPress: () => void links.openSettings() },
    ],
  )
