/*
 * Draws the bottom bar of the room page. The kind of the opened room picks one of two button sets,
 * and roomEntries decides from the role which of them have an entry to open. A press first reports
 * to analytics where the button has a counter, then hands its entry to the planner route.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import { NimoButton, type NimoButtonProps, TabBar, testProp } from '@/components'
import { type TextKey, translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { container } from '@/navigation/routes'
import type { ProjectRole } from '@/screens/project/planEntry'
import { Analytics } from '@/services/analytics/Analytics'
import type { PlannerEntry } from '@/services/planner/plannerEntry'
import { Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import type { OpenedRoom } from './openedRoom'
import { roomEntries } from './roomEntries'

interface Props {
  project: ProjectV2
  role: ProjectRole
  levelIndex: number
  opened: OpenedRoom
}

/** The buttons that open a room in the planner. */
export const RoomButtons = observer(function RoomButtons({ project, role, levelIndex, opened }: Props) {
  const colors = useThemedColors()
  // An owner gets picture for a room and merge for an intent; proposal exists just for a
  // collaborator in a room.
  const { open, picture, proposal, merge } = roomEntries(project, role, levelIndex, opened)
  // A floor area of exactly 0 disables opening a room and merging an intent; the text buttons stay
  // active.
  const isFlat = opened.room.areaFloor === 0
  // Without an entry this returns undefined, which React renders as nothing. count is taken out so
  // that it isn't passed to NimoButton, and look is spread last, so it can override the props
  // before it.
  const button = (
    id: string,
    title: TextKey,
    entry: PlannerEntry | undefined,
    { count, ...look }: Partial<NimoButtonProps> & { count?: () => void },
  ) =>
    entry && (
      <NimoButton
        {...testProp(id)}
        title={translate(title)}
        colors={colors}
        onPress={() => {
          count?.()
          container.navigate('plannerContext', entry)
        }}
        {...look}
      />
    )
  return (
    <TabBar backgroundColor={colors.backgroundSelector}>
      <View style={styles.buttons}>
        {opened.kind === 'room' ? (
          <>
            {button('openRoomBT', 'project.openRoom', open, { disabled: isFlat, count: countOpening })}
            {button('makeRenderBT', 'project.roomPage.renderImage', picture, { variant: 'text', count: countStudio })}
            {button('openProposalBT', 'project.collaboration.propose', proposal, {
              variant: 'text',
              color: 'standard',
            })}
          </>
        ) : (
          <>
            {button('openRoomIntentBT', 'userRoom.viewRoom', open, { variant: 'text', count: countOpening })}
            {button('mergeRoomIntentBT', 'planner.shouldMerge.title', merge, { disabled: isFlat })}
          </>
        )}
      </View>
    </TabBar>
  )
})

/**
 * Analytics() may yield nothing, in which case the optional call skips the event.
 */
const countOpening = () => Analytics()?.track('room_opening', { screen_name: 'room_details_project_page' })
const countStudio = () => Analytics()?.track('studio', { type: 'open', origin: 'room_details' })

const styles = StyleSheet.create({
  buttons: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    gap: Style.spacing.small.x4,
    paddingHorizontal: 20,
    paddingVertical: 12,
  },
})
