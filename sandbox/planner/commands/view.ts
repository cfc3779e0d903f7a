/*
 * Passes the app's settings and view commands on to the planner. Changes of look go through
 * `changeLook`; the selection is sent again where the app's display of it would be out of date.
 * Onboarding replaces the set of watched events as a whole.
 */
import type { ViewMode } from '../model/types'
import type { Handlers } from '../page/Bridge'
import type { Planner } from '../page/Planner'
import { sendSelection } from '../page/selection'
import type { Look } from '../view'

interface AppSettings {
  editionMode?: boolean
  isDark?: boolean
  assetQualitySetting?: Look['quality']
}

export const viewCommands = (planner: Planner): Handlers => ({
  changeAppSettings({ editionMode, isDark, assetQualitySetting }: AppSettings) {
    if (isDark !== undefined) planner.changeLook({ isDark })
    if (assetQualitySetting !== undefined) planner.changeLook({ quality: assetQualitySetting })
    // Missing or unchanged editing mode ends here, so repeated settings cause neither a redraw nor
    // a second message. The tests against `undefined` matter, because `false` is a real value.
    if (editionMode === undefined || editionMode === planner.look.editing) return
    planner.changeLook({ editing: editionMode })
    planner.draw()
    // The app's toolbar starts empty whenever editing is free again.
    if (editionMode) sendSelection(planner)
  },

  switchView: (mode: ViewMode) => planner.switchView(mode),
  plannerReframe: () => planner.reframe(),

  changeUnitSystem(isMetric: boolean) {
    planner.changeLook({ imperial: !isMetric })
    if (planner.session.selection.length) sendSelection(planner)
  },

  forceGrayBoxes() {
    // The warning goes out only on the change, not on repeated calls.
    if (planner.look.forceGrayBoxes) return
    planner.changeLook({ forceGrayBoxes: true })
    planner.bridge.event('ShowForceGrayBoxesWarning')
  },

  // A missing list empties the set; `void` keeps the new set from becoming the command's answer.
  launchPlannerOnboarding: ({ eventKeys = [] }: { eventKeys?: string[] }) =>
    void (planner.watched = new Set(eventKeys)),
  updateStepData: ({ eventKeys = [] }: { eventKeys?: string[] }) => void (planner.watched = new Set(eventKeys)),
  stopPlannerOnboarding: () => planner.watched.clear(),
})
