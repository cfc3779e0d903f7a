/*
 * Turns a fixed table of views into a group of toggle buttons. The selected mark comes from the
 * caller's viewMode and a press only calls switchViewMode, while the pointing mark is held back in
 * the planner's studioPhoto mode.
 */
import { NimoToggleButtonGroup } from '@/components'
import { translate } from '@/i18n/translate'
import { usePlannerState } from '@/plannerHost/plannerContext'
import { type ViewMode, ViewingModes } from '@/services/planner/vocabulary'
import { useThemedColors } from '@/theme'

import { useIsPointedAt } from '../useIsPointedAt'

/**
 * Holds translation keys instead of texts, because the table is built once, when the module loads,
 * and the texts are looked up on each render.
 */
const views = [
  { mode: ViewingModes.View2D, icon: 'twoD', testID: 'switch2DBT', key: '2D', title: 'spoken.fromAbove' },
  { mode: ViewingModes.View3D, icon: 'threeD', testID: 'switch3DBT', key: '3D', title: 'spoken.inSpace' },
  { mode: ViewingModes.ViewFP, icon: 'firstPersoView', testID: 'switchFPBT', key: 'FP', title: 'spoken.atEyeHeight' },
] as const

/** Switches between the views: from above, in 3D and at eye height. The mark follows the page, not the press. */
export function ViewModeButtons({
  viewMode = ViewingModes.View2D,
  switchViewMode,
}: {
  /**
   * Without a mode from the caller, the 2D button is marked.
   */
  viewMode?: ViewMode
  switchViewMode: (mode: ViewMode) => void
}) {
  const { mode: plannerMode } = usePlannerState()
  const isPointedAt = useIsPointedAt()
  return (
    <NimoToggleButtonGroup
      size="small"
      colors={useThemedColors()}
      items={views.map(({ mode, icon, testID, key, title }) => ({
        icon,
        title: translate(title),
        testID,
        selected: viewMode === mode,
        focused: plannerMode !== 'studioPhoto' && isPointedAt(key),
        onPress: () => switchViewMode(mode),
      }))}
    />
  )
}
