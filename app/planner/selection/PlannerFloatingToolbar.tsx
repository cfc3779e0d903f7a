import { useEffect, useMemo } from 'react'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import type { Layout } from '@/plannerHost/PlannerState'
import { usePlannerServices, usePlannerState } from '@/plannerHost/plannerContext'
import { whenIdle } from '@/platform/idle'
import { keepAtHand } from '@/platform/packaged'
import type { SelectionToolbarData } from '@/services/planner/vocabulary'
import { uuid } from '@/services/uuid'
import { useThemedColors } from '@/theme'

import { PlannerFloatingToolbarInner } from './PlannerFloatingToolbarInner'
import { buttonsFor, toolbarPictures } from './toolbarButtons'
import type { Anchor } from './toolbarPlace'
import { usePlannerSelection } from './usePlannerSelection'
import { useToolbarActions } from './useToolbarActions'

/** Height of the planner's own buttons at the top and at the bottom, with the space around them. */
const BUTTON_ROW = 60

/** The bar beside what is selected, while the plan can be edited. */
export function SelectionLayer() {
  const { isReady, isSafeEditing, plannerLayout } = usePlannerState()
  // Loaded ahead, as the connection may be gone when something is first selected.
  useEffect(() => whenIdle(() => keepAtHand(toolbarPictures)), [])
  // A page that starts anew has nothing selected.
  return isReady && isSafeEditing ? <PlannerFloatingToolbar plannerLayout={plannerLayout} /> : null
}

export function PlannerFloatingToolbar({ plannerLayout: { width, height } }: { plannerLayout: Layout }) {
  const { run, addMessageListener } = usePlannerServices()
  const { ctxEditMode, actionsCorner } = usePlannerState()
  const reader = usePlannerSelection(addMessageListener, run)
  const actions = useToolbarActions(reader)
  const { top, right, bottom, left } = useSafeAreaInsets()
  const insets = { top: top + BUTTON_ROW, right, bottom: bottom + BUTTON_ROW, left }
  const { text, border } = useThemedColors()
  const { selection, selectionToolbarData } = reader
  // Each report of the page makes a new bar, which forgets how the last one was dragged.
  const anchor = useMemo(() => anchorOf(selectionToolbarData, width, height), [selectionToolbarData, width, height])
  const buttons = buttonsFor(selection, actions)
  // While a tool is in use that was started from the bar, the bar is hidden.
  if (!anchor || !buttons.length || ctxEditMode) return null
  return (
    <PlannerFloatingToolbarInner
      key={anchor.uuid}
      mode={selectionToolbarData?.mode ?? 'pin'}
      anchor={anchor}
      area={{ width, height, insets, corner: actionsCorner }}
      buttons={buttons}
      tintColor={text}
      borderColor={border}
      makeToolbarDockable={mode => run('makeToolbarDockable', mode)}
    />
  )
}

function anchorOf(
  data: SelectionToolbarData | null,
  width: number,
  height: number,
): (Anchor & { uuid: string }) | undefined {
  const { pointRatio, direction = 'column' } = data ?? {}
  if (!pointRatio || !(pointRatio.x >= 0 && pointRatio.y >= 0)) return undefined
  return {
    uuid: uuid(),
    x: Math.round(width * pointRatio.x),
    y: Math.round(height * pointRatio.y),
    flexDirection: direction,
  }
}
