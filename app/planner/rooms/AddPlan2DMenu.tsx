/*
 * Renders the menu for adding to a level, placed at the anchor that the workspace holds for it.
 * The workspace's `activeSelector` decides whether it shows, and closing just clears that value.
 * Each row carries its own action: creating or scanning a room navigates to another flow, while
 * the three border rows start drawing in the plan through `run`.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { Fragment } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon, type IconName, PPressable, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { usePlannerServices, usePlannerState } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { RoomPlanConfigurationService } from '@/services/RoomPlanConfigurationService'
import type { BorderKind } from '@/services/planner/records'
import { Style, useThemedColors } from '@/theme'

import { ItemHeight, PlannerSelector } from '../workspace/PlannerSelector'
import { useWorkspace } from '../workspace/WorkspaceContext'
import { SelectorEnum } from '../workspace/selectors'

/**
 * Asked once when the module loads, so the rows don't change between renders.
 */
const canScan = RoomPlanConfigurationService.isRoomPlanAvailable()

/**
 * `id` serves both as React key and as test id, so it must be unique among the rows.
 */
interface Row {
  id: string
  icon: IconName
  text: string
  act: () => void
}

/**
 * `kind` is used twice: it completes the translation key, as 'wall' gives
 * `planner.addBorder.add_wall`, and it is passed to the planner's command. A new kind therefore
 * needs its own translation.
 */
const borders: readonly { kind: BorderKind; icon: IconName; id: string }[] = [
  { kind: 'wall', icon: 'drawWall', id: 'addWallBT' },
  { kind: 'separator', icon: 'drawSeparator', id: 'addSeparatorBT' },
  { kind: 'exterior', icon: 'drawExterior', id: 'addExteriorBT' },
]

/** What can be added to a level: a room, or its walls one by one. */
export function AddPlan2DMenu() {
  const colors = useThemedColors()
  const { run } = usePlannerServices()
  const { isSafeEditing, plannerLayout } = usePlannerState()
  const navigation = useNavigation<NavigationProp<PlannerRoutes>>()
  const { anchors, activeSelector, setActiveSelector, isLevelMode } = useWorkspace()
  const anchor = anchors[SelectorEnum.AddPlan2D]
  // Stays below the hooks, as React needs the same hooks on each render. A missing anchor also
  // hides the menu, since there would be nothing to place it at.
  if (!isSafeEditing || !isLevelMode || activeSelector !== SelectorEnum.AddPlan2D || !anchor) return null

  const close = () => setActiveSelector(undefined)
  // Without scanning there are four rows, with it five. Separators are drawn before each row but
  // the first, so they number three or four.
  const rows: Row[] = [
    {
      id: 'addOrMergeRoomBT',
      icon: 'drawRoom',
      text: translate('projectScreen.createRoom'),
      act: () => navigation.navigate('createRoomFromPlanner'),
    },
    ...(canScan
      ? [
          {
            id: 'addScanRoomBT',
            icon: 'scanRoom' as const,
            text: translate('scanRoom.plannerTitle'),
            act: () => navigation.navigate('roomScanFlow'),
          },
        ]
      : []),
    ...borders.map(({ kind, icon, id }): Row => ({
      id,
      icon,
      text: translate(`planner.addBorder.add_${kind}`),
      act: () => run('enableAddWallsManip', true, kind),
    })),
  ]
  return (
    <PlannerSelector
      plannerSelectorAnchor={anchor}
      plannerLayout={plannerLayout}
      backgroundColor={colors.backgroundSelector}
      selectorWidth={220}
      close={close}
    >
      {rows.map(({ id, icon, text, act }, place) => (
        <Fragment key={id}>
          {place > 0 && <View style={[styles.separator, { backgroundColor: colors.border }]} />}
          <PPressable
            {...testProp(id, text)}
            onPress={() => {
              // The row's action runs first; if it throws, the menu stays open.
              act()
              close()
            }}
            style={styles.row}
          >
            <Icon name={icon} size={18} color={colors.text} />
            <TText category="normal" color={colors.text} style={styles.text}>
              {text}
            </TText>
          </PPressable>
        </Fragment>
      ))}
    </PlannerSelector>
  )
}

/**
 * `minHeight` rather than a fixed height lets a row grow when a long translation wraps, which
 * `flexShrink` on the text allows.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Style.spacing.small.x4,
    minHeight: ItemHeight,
    paddingVertical: Style.spacing.small.x4,
    paddingHorizontal: Style.spacing.small.x6,
  },
  text: { flexShrink: 1 },
  separator: { height: 1, marginHorizontal: 10 },
})
