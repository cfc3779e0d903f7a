/*
 * The hook hands back an async handler that checks the connection, opens `plannerContext` with the
 * scan's project context and its own data, and then records the event. It navigates through the
 * shared container instead of a screen's own navigation. Whatever is thrown on the way is logged
 * and shown, not passed to the caller.
 */
import { translate } from '@/i18n/translate'
import type { PendingScan } from '@/models/projects/PendingScans'
import { alert } from '@/platform/alert'
import { Logger } from '@/services/Logger'
import { type ActionCategory, trackAction } from '@/services/analytics/Analytics'
import { checkInternetConnection } from '@/services/reachability'

import { container } from './routes'

interface Options {
  analyticsCategory?: ActionCategory
  analyticsLabel?: string
  errorContext?: string
}

/**
 * Opens the planner with a room that was scanned before, in the project where it was scanned. The scan is kept until the
 * room stands in the plan.
 */
export function useContinueScan({
  analyticsCategory = 'pending_scan',
  analyticsLabel = 'scan_resumed',
  errorContext = 'useContinueScan',
}: Options = {}) {
  return async (scan: PendingScan): Promise<void> => {
    try {
      // Anything but exactly true counts as offline, so the planner isn't opened on an unclear
      // answer and no event is recorded.
      if ((await checkInternetConnection()) !== true) return showStillOffline()
      const { scanFilePath: roomIMProjPath, roomType, insertFurniture, projectContext } = scan
      // The project context is spread first, so the scan's own file, room type and furniture
      // choice win over fields of the same name.
      container.navigate('plannerContext', { ...projectContext, roomIMProjPath, roomType, insertFurniture })
      trackAction('pending_scan_continued', analyticsLabel, { category: analyticsCategory })
    } catch (error) {
      Logger.captureException(`${errorContext}: ${error instanceof Error ? error.message : ''}`, error)
      alert(translate('pendingScans.continueError.title'), translate('pendingScans.continueError.message'), [
        { text: translate('common.ok') },
      ])
    }
  }
}

export const showStillOffline = (): void =>
  alert(translate('scanRoom.offline.title'), translate('scanRoom.offline.stillOffline'), [
    { text: translate('common.ok') },
  ])
