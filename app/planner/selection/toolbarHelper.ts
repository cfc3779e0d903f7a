import { type BannerMessage, MessageHelper } from '@/components/banners/MessageHelper'
import { Logger } from '@/services/Logger'
import { loadString, saveString } from '@/services/storage'

const KEY = '@toolbar_helper'
let isKnown = false

/** Explains the toolbar, once, while the first editable thing is selected: until the signal. */
export async function displayToolbarHelperIfNeeded(
  notify: (banner: BannerMessage) => void,
  signal: AbortSignal,
): Promise<void> {
  if (isKnown) return
  try {
    isKnown = Boolean(await loadString(KEY))
    // It may have to wait for another banner. Whoever has gone on by then is told with a later selection.
    if (!isKnown) notify({ ...MessageHelper.toolbarEditUse(), signal, onShown: remember })
  } catch (error) {
    Logger.captureException('toolbar-helper', error)
  }
}

function remember() {
  isKnown = true
  saveString(KEY, 'OK').catch(error => Logger.captureException('toolbar-helper', error))
}
