/*
 * Takes the notifications that the page sends without an event of their own and turns them into
 * planner state, banners and statistics. One `default` listener receives them all and picks the
 * hearer by `eventName`. Reports about undo also reach the backups, which are told after the state
 * has changed.
 */
import { MessageHelper } from '@/components/banners/MessageHelper'
import { AnalyticsEventNames } from '@/services/analytics/analyticsEvents'
import type { Notification, Notifications } from '@/services/planner/protocol'
import { ViewingModes } from '@/services/planner/vocabulary'

import type { Backups } from './Backups'
import type { PlannerCore } from './PlannerCore'

type Hearers = { [Name in keyof Notifications]: (notification: Notifications[Name]) => void }

/** Passes the page's notifications on to the planner's state, the user and the statistics. Returns what ends it. */
export function hearNotifications({ bridge, state, loader, banner, sendEvent }: PlannerCore, backups: Backups) {
  const hearers: Hearers = {
    changeViewMode({ viewMode }) {
      state.set({ viewMode: viewMode ?? ViewingModes.View2D })
      loader.current?.setLoadingState('loading', 0.75)
    },
    undoRedoStateChanged({ undoStackLength, redoStackLength, filterUndoLength, forceCanSave }) {
      // Read before `state.set` overwrites it, as the condition below compares the old value with
      // the new one.
      const hadChanges = state.hasChanges
      // Undo and unsaved changes are separate: with `undoStackLength` 3 and `filterUndoLength` 0
      // the user can undo, yet `hasChanges` is false unless `forceCanSave` is true.
      const hasChanges = filterUndoLength !== 0 || forceCanSave === true
      state.set({
        canUndo: undoStackLength !== 0,
        canRedo: redoStackLength !== 0,
        hasChanges,
        changeReports: state.changeReports + 1,
      })
      // The step from changed to unchanged is passed on too, as false; only a report with no
      // changes before or after is skipped.
      if (hadChanges || hasChanges) backups.followChanges(hasChanges)
    },
    createNotification({ type }) {
      if (state.mode === 'autofurnish') return
      if (type === 'bayAdded') banner(MessageHelper.showBayAdded())
      if (type === 'furnituresApplySimilarParameters')
        banner(
          MessageHelper.showFurnituresApplySimilarParameters(() => bridge.run('applyFurnitureParametersToSimilar')),
        )
      if (type === 'furnituresAutoMove')
        banner(MessageHelper.showFurnituresAutoMove(() => bridge.run('undoFurnituresAutomaticMove')))
      if (type === 'outOfBoundsValue') banner(MessageHelper.outOfBoundsValue())
      if (type === 'productMissing') banner(MessageHelper.unknownError())
    },
    sendProductActionEvent({ productEventData: { action, dbId, isUserProduct, cellType = null, sourceType } }) {
      // Cell types 30, 31 and 32 are all sent as `exterior`; another type goes out as it is, and a
      // missing one as null.
      const isOutdoors = cellType !== null && ['30', '31', '32'].includes(cellType)
      sendEvent(AnalyticsEventNames.ProductAction2, {
        product_id: String(dbId),
        product_resource_type: isUserProduct ? 2 : 1,
        method: action,
        cell_type: isOutdoors ? 'exterior' : cellType,
        source_type: sourceType,
      })
    },
  }
  // The shared `Name` ties a notification to its own hearer for the type checker. At run time a
  // name without a hearer is ignored.
  const hear = <Name extends keyof Notifications>(name: Name, notification: Notifications[Name]) =>
    hearers[name]?.(notification)
  return bridge.addMessageListener('default', (notification: Notification) =>
    hear(notification.eventName, notification),
  )
}
