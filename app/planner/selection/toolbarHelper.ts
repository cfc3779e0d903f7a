import { type BannerMessage, MessageHelper } from '@/components/banners/MessageHelper'
import { Logger } from '@/services/Logger'
import { loadString, saveString } from '@/services/storage'

const KEY = '@toolbar_helper'
let isAsked = false

/** Explains the toolbar, once, when the first editable thing is selected. */
export async function displayToolbarHelperIfNeeded(
  notify: (banner: BannerMessage) => void,
  signal: AbortSignal,
): Promise<void> {
  if (isAsked) return
  isAsked = true
  try {
    if (await loadString(KEY)) return
    notify({ ...MessageHelper.toolbarEditUse(), signal })
    await saveString(KEY, 'OK')
  } catch (error) {
    Logger.captureException('toolbar-helper', error)
  }
}
