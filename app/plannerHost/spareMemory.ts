import { MessageHelper } from '@/components/banners/MessageHelper'
import { isAppActive } from '@/platform/attention'
import { onMemoryWarning } from '@/platform/memory'
import { Logger } from '@/services/Logger'

import type { Backups } from './Backups'
import type { PlannerCore } from './PlannerCore'

/**
 * A device that is short of memory may end the page: unsaved work is kept, and users' own products become boxes.
 * Returns what ends it.
 */
export function spareMemory({ bridge, state, banner }: PlannerCore, backups: Backups): () => void {
  const ends = [
    bridge.addMessageListener('ShowForceGrayBoxesWarning', () => banner(MessageHelper.userProductsHidden())),
    onMemoryWarning(async () => {
      if (state.isReady && state.hasChanges && isAppActive()) await backups.forceBackup()
      try {
        bridge.run('forceGrayBoxes')
      } catch (error) {
        Logger.captureException('forceGrayBoxes::', error)
      }
    }),
  ]
  return () => ends.forEach(end => end())
}
