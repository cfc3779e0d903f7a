import { StyleSheet, View } from 'react-native'

import { NimoButton, type NimoButtonProps, TabBar, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { ProjectRole } from '@/screens/project/planEntry'
import { Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import type { OpenedRoom } from './openedRoom'
import { useRoomOpenings } from './useRoomOpenings'

interface Props {
  project: ProjectV2
  role: ProjectRole
  levelIndex: number
  opened: OpenedRoom
}

/** The buttons that open a room in the planner. */
export function RoomButtons({ project, role, levelIndex, opened }: Props) {
  const colors = useThemedColors()
  const { openRoom, makePicture, propose, openIntent, merge } = useRoomOpenings(project, role, levelIndex)
  const { kind, room } = opened
  const isFlat = room.areaFloor === 0
  const button = (id: string, title: string, onPress: () => void, look?: Partial<NimoButtonProps>) => (
    <NimoButton {...testProp(id)} title={title} onPress={onPress} colors={colors} {...look} />
  )
  return (
    <TabBar backgroundColor={colors.backgroundSelector}>
      <View style={styles.buttons}>
        {kind === 'room' ? (
          <>
            {button('openRoomBT', translate('project.openRoom'), () => openRoom(room), { disabled: isFlat })}
            {makePicture &&
              button('makeRenderBT', translate('project.roomPage.renderImage'), () => makePicture(room), {
                variant: 'text',
              })}
            {propose &&
              button('openProposalBT', translate('project.collaboration.propose'), () => propose(room), {
                variant: 'text',
                color: 'standard',
              })}
          </>
        ) : (
          <>
            {button('openRoomIntentBT', translate('userRoom.viewRoom'), () => openIntent(room), { variant: 'text' })}
            {merge &&
              button('mergeRoomIntentBT', translate('planner.shouldMerge.title'), () => merge(room), {
                disabled: isFlat,
              })}
          </>
        )}
      </View>
    </TabBar>
  )
}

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
