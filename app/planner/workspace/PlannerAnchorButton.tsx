/*
 * Measures buttons in window coordinates and files each place under the button's selector, where
 * popovers and the tutorial look it up. One general button does the measuring; the others give it
 * a fixed selector, icon and title. A press measures again before it sets the active selector, so
 * that what opens starts from a fresh place. The level button also fetches the levels from the
 * page and follows their changes.
 */
import { useCallback, useEffect, useRef } from 'react'
import { useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { type IconName, NimoAppIconButton, testProp } from '@/components'
import { getLevelTitleFromNumber } from '@/i18n/levels'
import { translate } from '@/i18n/translate'
import { usePlannerServices, usePlannerState } from '@/plannerHost/plannerContext'
import type { PlannerLevelEntry } from '@/services/planner/vocabulary'
import { useThemedColors } from '@/theme'

import { type PlannerSelectorAnchor, type SelectorActions, SelectorEnum } from './selectors'

interface PlannerAnchorButtonProps extends SelectorActions {
  selector: SelectorEnum
  mode: PlannerSelectorAnchor['mode']
  icon: IconName
  /** What screen readers say of the icon. */
  title: string
  pastilleCount?: string
}

/** A button that reports its place, so that its popover and the tutorial can point at it. */
export function PlannerAnchorButton({
  selector,
  mode,
  icon,
  title,
  pastilleCount,
  setActiveSelector,
  registerAnchorInList,
}: PlannerAnchorButtonProps) {
  const box = useRef<View>(null)
  const { top } = useSafeAreaInsets()
  const { width: windowWidth } = useWindowDimensions()
  const { isOnboardingPlanner } = usePlannerState()
  // Runs the given callback after the measurement, even when no place was registered; without a
  // mounted view nothing runs. The place is kept at least 8 below the top inset: with an inset of
  // 47, a button at 40 is registered at 55.
  const measure = useCallback(
    (then?: () => void) =>
      box.current?.measureInWindow((x, y, width, height) => {
        // A button outside of the screen reports no place.
        if (width && y)
          registerAnchorInList(selector, { mode, anchorX: x, anchorY: Math.max(y, top + 8), width, height })
        then?.()
      }),
    [selector, mode, top, registerAnchorInList],
  )
  // Layout events tell only of changes within the parent. A new window width or the start or end
  // of the tutorial may move the button in the window, so both measure again.
  useEffect(() => measure(), [measure, windowWidth, isOnboardingPlanner])
  // Android may flatten a plain view away, which would leave nothing to measure;
  // collapsable={false} prevents that.
  return (
    <View ref={box} onLayout={() => measure()} collapsable={false}>
      <NimoAppIconButton
        {...testProp(`${selector}BT`, title)}
        icon={icon}
        size="planner"
        colors={useThemedColors()}
        pastilleCount={pastilleCount}
        onPress={() => measure(() => setActiveSelector(selector))}
      />
    </View>
  )
}

interface AddLevelButtonProps extends SelectorActions {
  levels: PlannerLevelEntry[]
  setLevels: (levels: PlannerLevelEntry[]) => void
  isLevelMode: boolean
}

/** The button that shows the open level and opens the list of levels, which it keeps up to date. */
export function AddLevelButton({ levels, setLevels, isLevelMode, ...actions }: AddLevelButtonProps) {
  const { runAndWait, addMessageListener } = usePlannerServices()
  const { isReady } = usePlannerState()
  // Asks again when the level mode changes. If the call fails, the list stays as it was.
  useEffect(() => {
    if (isReady) runAndWait('getFloors').then(setLevels, () => {})
  }, [isReady, isLevelMode, runAndWait, setLevels])
  // The message carries the whole list, which replaces the one held.
  useEffect(
    () => addMessageListener('ChangeLevelTransaction', data => setLevels(data as PlannerLevelEntry[])),
    [addMessageListener, setLevels],
  )
  // If no level is marked as current, the first stands in. An empty list leaves this undefined,
  // and the badge shows a plus sign in level mode; in room mode there is no badge.
  const shown = levels.find(({ isCurrent }) => isCurrent) ?? levels[0]
  return (
    <PlannerAnchorButton
      selector={SelectorEnum.Level}
      mode="top"
      icon="floor"
      title={translate('project.floors')}
      pastilleCount={isLevelMode ? (shown ? getLevelTitleFromNumber(shown.levelNumber) : '+') : undefined}
      {...actions}
    />
  )
}

export const AddPlan2DButton = (actions: SelectorActions) => (
  <PlannerAnchorButton
    selector={SelectorEnum.AddPlan2D}
    mode="bottom"
    icon="floorPlan"
    title={translate('projectScreen.createRoom')}
    {...actions}
  />
)
