/*
 * Lays out the upper controls: views and levels in the middle, a column of actions at the right.
 * Most of the column is optional, and a missing callback hides its button, so the caller decides
 * by what it passes. The column's size is written to the planner's state on each layout, for
 * others that must keep out of that corner. The header itself holds no state.
 */
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { SafeContainer } from '@/components'
import { KeptClear } from '@/components/banners/KeptClear'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { ViewMode } from '@/services/planner/vocabulary'
import { Style } from '@/theme'

import { FirstSavePush } from './FirstSavePush'
import { AddLevelButton } from './PlannerAnchorButton'
import { PlannerAssistantButton, type PlannerAssistantButtonProps } from './PlannerAssistantButton'
import { ViewModeButtons } from './ViewModeButtons'
import { FocusButton, PlannerButton } from './buttons'

/**
 * Taken from the component itself, so that the props the header passes on can't drift from what
 * the level button accepts.
 */
type AddLevelButtonProps = Parameters<typeof AddLevelButton>[0]
interface PlannerHeaderOverlayProps extends AddLevelButtonProps {
  viewMode?: ViewMode
  switchViewMode: (mode: ViewMode) => void
  /**
   * Hides the level button altogether when false, ahead of the choice between popover and
   * question.
   */
  canAddLevel: boolean
  onAskToOpenLevel: () => void
  /** Called instead of actions that a plan that was never stored doesn't allow. */
  pushFirstSave?: () => void
  /**
   * Only greys the save button out; leaving out save removes it.
   */
  canSave: boolean
  savePending: boolean
  /**
   * The header's button passes false, which keeps the planner open after the save.
   */
  save?: (closeAfterSave: boolean) => void
  startLandscapeStudio?: (photoMode: boolean) => void
  onSettings?: () => void
  onTutorial?: () => void
  onJoinDiscussion?: () => void
  assistant?: PlannerAssistantButtonProps
}

/** The planner's upper controls: views and levels at the top, actions at the side. */
export function PlannerHeaderOverlay({
  viewMode,
  switchViewMode,
  canAddLevel,
  onAskToOpenLevel,
  pushFirstSave,
  canSave,
  savePending,
  save,
  startLandscapeStudio,
  onSettings,
  onTutorial,
  onJoinDiscussion,
  assistant,
  isLevelMode,
  setActiveSelector,
  ...level
}: PlannerHeaderOverlayProps) {
  const { plannerState } = usePlannerServices()
  const insets = useSafeAreaInsets()
  // Turns the layout, which is relative to the parent, into a distance from the window's edges.
  // The right margin has to be added to the width, while the top margin is already part of
  // layout.y. With a gap of 4, a top inset of 47 and no right inset, a column of 44 by 200 at y 4
  // gives a width of 48 and a bottom of 251. A button that appears or goes changes the height and
  // so reports again.
  const measured = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    plannerState.set({
      actionsCorner: { width: layout.width + gap + insets.right, bottom: insets.top + layout.y + layout.height },
    })
  // While a single room is edited, the level button asks to open the level instead of listing the
  // levels. If pushFirstSave is given, it covers that button and takes the press before either can
  // happen.
  return (
    <SafeContainer edges={['top', 'left', 'right']} style={styles.header}>
      {/* What is placed absolutely would lie under the status bar if it stood in the container itself. */}
      <View style={styles.inside}>
        <View style={styles.centre}>
          <View style={styles.views}>
            <KeptClear />
            <ViewModeButtons viewMode={viewMode} switchViewMode={switchViewMode} />
            {canAddLevel && (
              <FirstSavePush push={pushFirstSave} title={translate('project.floors')}>
                <AddLevelButton
                  {...level}
                  isLevelMode={isLevelMode}
                  setActiveSelector={isLevelMode ? setActiveSelector : onAskToOpenLevel}
                />
              </FirstSavePush>
            )}
          </View>
          <FocusButton />
        </View>
        <View onLayout={measured} style={styles.actions}>
          <KeptClear />
          {save && (
            <PlannerButton
              icon="save"
              title={translate('project.save.save')}
              testID="saveBT"
              focusKey="save"
              isLoading={savePending}
              disabled={!canSave || savePending}
              onPress={() => save(false)}
            />
          )}
          {startLandscapeStudio && (
            <PlannerButton
              icon="studio"
              title={translate('studio.title')}
              testID="studioBT"
              onPress={() => startLandscapeStudio(true)}
            />
          )}
          {onSettings && (
            <PlannerButton
              icon="settings"
              title={translate('common.preferences')}
              testID="settingsBT"
              onPress={onSettings}
            />
          )}
          {onTutorial && (
            <PlannerButton
              icon="help"
              title={translate('myAccount.help.plannerTutorial')}
              testID="tutorialBT"
              onPress={onTutorial}
            />
          )}
          {assistant && <PlannerAssistantButton {...assistant} />}
          {onJoinDiscussion && (
            <PlannerButton
              icon="tavioConversation"
              title={translate('project.collaboration.messages')}
              testID="conversationBT"
              onPress={onJoinDiscussion}
            />
          )}
        </View>
      </View>
    </SafeContainer>
  )
}

const gap = Style.spacing.small.x4
/**
 * The actions are placed absolutely, so their width doesn't push the views off the middle. The
 * layers use box-none, as the header spans the whole width and would otherwise keep touches from
 * the plan.
 */
const styles = StyleSheet.create({
  header: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'box-none' },
  inside: { pointerEvents: 'box-none' },
  centre: { alignItems: 'center', gap, paddingTop: gap, pointerEvents: 'box-none' },
  views: { flexDirection: 'row', gap, pointerEvents: 'box-none' },
  actions: { position: 'absolute', top: 0, right: 0, gap, margin: gap, pointerEvents: 'box-none' },
})
