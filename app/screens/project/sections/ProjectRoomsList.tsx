/*
 * Shows the level's rooms through RoomCards, with handlers that report to analytics and open one
 * room or the list of them. For a collaborator the list gets a child button that starts a new room
 * on this level.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { StyleSheet } from 'react-native'

import { Icon, PPressable, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { roomTypes } from '@/models/catalog/roomTypes'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { container } from '@/navigation/routes'
import { Analytics } from '@/services/analytics/Analytics'
import { Style, useThemedColors } from '@/theme'

import { RoomCards } from './RoomCards'
import type { LevelProps } from './section'

const screen_name = 'project_page'

/** The rooms of the level, the largest first. Collaborators can propose another one. */
export const ProjectRoomsList = observer(function ProjectRoomsList({
  project,
  levelIndex,
  amICollaborator,
}: LevelProps & { amICollaborator: boolean }) {
  const navigation = useNavigation<NavigationProp<ProjectPageRoutes>>()
  const { id: projectID } = project
  const rooms = project.getRealRoomsFromIndex(levelIndex)
  const level = project.getLevelFromIndex(levelIndex)
  // The level is needed for its id, which createRoom receives. The button is a child of the list,
  // so a level without rooms shows neither.
  if (!rooms.length || !level) return null
  return (
    <RoomCards
      testID="projectRoomsCaroussel"
      title={translate('project.rooms')}
      cardID="room"
      gridKey="roomsGrid"
      rooms={rooms}
      levelIndex={levelIndex}
      open={({ id: roomID, typeID }) => {
        // The type is turned into a readable word for the event: "7" becomes 7, and the default
        // name of that room type is used in lower case. A missing or non-numeric typeID counts as
        // 0, and without a match type stays undefined.
        const type = roomTypes.find(({ roomType }) => roomType === (Number(typeID) || 0))?.defaultName.toLowerCase()
        Analytics()?.track('open_room', { screen_name, type })
        // No designIntentUUID is given, so findRoom searches by roomID.
        navigation.navigate('projectRoomDetails', { projectID, levelIndex, roomID })
      }}
      showAll={() => {
        Analytics()?.track('show_more', { screen_name, type: 'rooms' })
        navigation.navigate('projectRooms', { projectID })
      }}
    >
      {amICollaborator && (
        <CreateRoomButton
          onPress={() =>
            container.navigate('createRoom', { projectID, levelIndex, levelUUID: level.id, isMine: false })
          }
        />
      )}
    </RoomCards>
  )
})

/**
 * The label may wrap to two lines, and flexShrink in its style lets it narrow to fit beside the
 * icon.
 */
function CreateRoomButton({ onPress }: { onPress: () => void }) {
  const colors = useThemedColors()
  return (
    <PPressable
      {...testProp('createRoomBT')}
      onPress={onPress}
      style={[styles.button, { backgroundColor: colors.backgroundSelector, borderColor: colors.border }]}
    >
      <Icon name="plus" size={25} color={colors.primaryMain} />
      <TText category="desc" color={colors.text} numberOfLines={2} style={styles.text}>
        {translate('project.create.drawer.createBasic')}
      </TText>
    </PPressable>
  )
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 4,
    marginBottom: 4,
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x3,
  },
  text: { flexShrink: 1, fontWeight: '700' },
})
