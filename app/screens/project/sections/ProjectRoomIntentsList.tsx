/*
 * Shows the level's room intents through RoomCards, which also draws the real rooms for
 * ProjectRoomsList. A tapped card opens the room page and "show more" opens the list of rooms,
 * each after an analytics event.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'

import { translate } from '@/i18n/translate'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { Analytics } from '@/services/analytics/Analytics'

import { RoomCards } from './RoomCards'
import type { LevelProps } from './section'

const screen_name = 'project_page'

/** Rooms of this level that the owner has drawn apart from the plan. */
export const ProjectRoomIntentsList = observer(function ProjectRoomIntentsList({ project, levelIndex }: LevelProps) {
  const navigation = useNavigation<NavigationProp<ProjectPageRoutes>>()
  const { id: projectID } = project
  const intents = project.getRoomIntentsFromIndex(levelIndex)
  if (!intents.length) return null
  return (
    <RoomCards
      testID="projectRoomIntentsCaroussel"
      title={translate('project.intents')}
      cardID="roomIntent"
      gridKey="roomIntentsGrid"
      rooms={intents}
      levelIndex={levelIndex}
      open={({ designIntentUUID }) => {
        Analytics()?.track('open', { screen_name, type: 'intent' })
        // Passing designIntentUUID in place of a roomID makes findRoom look among the intents, so
        // the page shows the buttons for an intent.
        navigation.navigate('projectRoomDetails', { projectID, levelIndex, designIntentUUID })
      }}
      showAll={() => {
        Analytics()?.track('show_more', { screen_name, type: 'intents' })
        // isRoomIntent sets this apart from the same route opened by ProjectRoomsList, which omits
        // it.
        navigation.navigate('projectRooms', { projectID, isRoomIntent: true })
      }}
    />
  )
})
