/*
 * Turns the app's messages about look, view, units and onboarding into calls on the planner, which
 * holds all the state.
 */
import type { Handlers } from '../planner/Bridge'
import type { Planner } from '../planner/Planner'
import { sendSelection } from '../planner/selection'

export const viewCommands = (planner: Planner): Handlers => ({
  changeAppSettings({ editionMode, isDark, assetQualitySetting }) {
    if (isDark !== undefined) planner.changeLook({ isDark })
    if (assetQualitySetting !== undefined) planner.changeLook({ quality: assetQualitySetting })
    // Without a real change of the mode the plan isn't drawn again; look and quality are already
    // applied by then.
    if (editionMode === undefined || editionMode === planner.look.editing) return
    planner.changeLook({ editing: editionMode })
    planner.draw()
    // The app empties its toolbar whenever editing is allowed again, so it is told anew what is selected.
    if (editionMode) sendSelection(planner)
  },

  switchView: mode => planner.switchView(mode),
  plannerReframe: () => planner.reframe(),

  changeUnitSystem(isMetric) {
    planner.changeLook({ imperial: !isMetric })
    if (planner.session.selection.length) sendSelection(planner)
  },

  forceGrayBoxes() {
    // The flag lets the warning out once, however often the app asks.
    if (planner.look.forceGrayBoxes) return
    planner.changeLook({ forceGrayBoxes: true })
    planner.bridge.event('ShowForceGrayBoxesWarning')
  },

  // A new set replaces the old one, so keys of the step before are no longer watched.
  launchPlannerOnboarding: ({ eventKeys }) => void (planner.watched = new Set(eventKeys)),
  updateStepData: ({ eventKeys }) => void (planner.watched = new Set(eventKeys)),
  stopPlannerOnboarding: () => planner.watched.clear(),
})
