/*
 * Lays out the lower bar and passes each press on to a callback, without any state of its own. The
 * button for adding a room depends most on the plan: it can be hidden, covered by a request to
 * save first, or turned into a question about opening the level. The catalog buttons are there in
 * either mode.
 */
import { StyleSheet, View } from 'react-native'

import { SafeContainer } from '@/components'
import { translate } from '@/i18n/translate'
import { Style } from '@/theme'

import { FirstSavePush } from './FirstSavePush'
import { AddPlan2DButton } from './PlannerAnchorButton'
import {
  AddFromBuildCatalogButton,
  AddFromCatalogButton,
  AddFromMaterailCatalogButton,
  UndoRedoButtons,
} from './buttons'
import type { SelectorActions } from './selectors'

interface PlannerBottomOverlayProps extends SelectorActions {
  isLevelMode: boolean
  onAskToOpenLevel: () => void
  canUndo: boolean
  canRedo: boolean
  undo: () => void
  redo: () => void
  canAddRooms: boolean
  /**
   * When given, it takes the presses on the button for adding a room, ahead of anything that
   * button would do.
   */
  pushFirstSave?: () => void
  onCatalog: () => void
  onBuildCatalog: () => void
  onMaterialCatalog: () => void
}

/** The planner's lower controls: undo and redo at the left, adding at the right. */
export function PlannerBottomOverlay({
  isLevelMode,
  onAskToOpenLevel,
  canUndo,
  canRedo,
  undo,
  redo,
  canAddRooms,
  pushFirstSave,
  onCatalog,
  onBuildCatalog,
  onMaterialCatalog,
  setActiveSelector,
  registerAnchorInList,
}: PlannerBottomOverlayProps) {
  // New rooms are added in level mode only. While a single room is edited, the same button asks to
  // open the level instead of opening its popover.
  return (
    <SafeContainer edges={['bottom', 'left', 'right']} style={styles.bar}>
      <View style={styles.content}>
        <UndoRedoButtons canUndo={canUndo} canRedo={canRedo} undo={undo} redo={redo} />
        <View style={styles.add}>
          {canAddRooms && (
            <FirstSavePush push={pushFirstSave} title={translate('projectScreen.createRoom')}>
              <AddPlan2DButton
                registerAnchorInList={registerAnchorInList}
                setActiveSelector={isLevelMode ? setActiveSelector : onAskToOpenLevel}
              />
            </FirstSavePush>
          )}
          <AddFromBuildCatalogButton onBuildCatalog={onBuildCatalog} />
          <AddFromMaterailCatalogButton onMaterialCatalog={onMaterialCatalog} />
          <AddFromCatalogButton onCatalog={onCatalog} />
        </View>
      </View>
    </SafeContainer>
  )
}

const gap = Style.spacing.small.x4
/**
 * Each layer of the bar uses box-none, since a single one that took touches would block the plan
 * between the buttons.
 */
const styles = StyleSheet.create({
  bar: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'box-none' },
  content: { flexDirection: 'row', justifyContent: 'space-between', padding: gap, pointerEvents: 'box-none' },
  add: { flexDirection: 'row', gap, pointerEvents: 'box-none' },
})
