/*
 * Resolves the route's project and room, then shows the room's areas and products above a bar of
 * planner buttons. The outer component waits for the project, and the inner one looks the room up
 * again at each render, so edits and deletions in the observed project reach the page. The last
 * room found is held in a ref, which lets the page keep drawing while an effect navigates back
 * after a deletion.
 */
import { type NavigationProp, type RouteProp, useIsFocused, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import { StyleSheet, View } from 'react-native'

import { NavigationBar, ScrollableScreenContainer, TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { useUserStore } from '@/models/stores'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import type { ProjectRole } from '@/screens/project/planEntry'
import { useFreshPlan } from '@/screens/project/useFreshPlan'
import { useLevelIndex } from '@/screens/project/useLevelIndex'
import { useOpenedProject } from '@/screens/project/useOpenedProject'
import { Shimmer } from '@/screens/projects/Shimmer'
import { Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { RoomButtons } from './RoomButtons'
import { RoomProducts } from './RoomProducts'
import { findRoom } from './openedRoom'

type Params = ProjectPageRoutes['projectRoomDetails']

/** The screen of a room: its size, its content, and buttons that open it in the planner. */
export const ProjectRoomDetailsScreen = observer(function ProjectRoomDetailsScreen({
  route: { params },
}: {
  route: RouteProp<ProjectPageRoutes, 'projectRoomDetails'>
}) {
  // Until the hook yields a project there is a shimmer. RoomPage is a separate component because
  // its hooks need a project, and React forbids calling hooks conditionally.
  const { project, role } = useOpenedProject(params.projectID)
  return project ? <RoomPage project={project} role={role} params={params} /> : <Shimmer />
})

const RoomPage = observer(function RoomPage({
  project,
  role,
  params,
}: {
  project: ProjectV2
  role: ProjectRole
  params: Params
}) {
  const navigation = useNavigation<NavigationProp<ProjectPageRoutes>>()
  const colors = useThemedColors()
  const { isMetric } = useUserStore()
  const isFocused = useIsFocused()
  useFreshPlan(project)
  const levelIndex = useLevelIndex(project, params.levelIndex)
  // levelIndex follows the spread so that the value from useLevelIndex replaces the one in the
  // params. A designIntentUUID in the params makes findRoom search the intents; otherwise it
  // searches by roomID.
  const found = findRoom(project, { ...params, levelIndex })
  // While another screen covers this one, a missing room doesn't count as gone; the flag turns
  // true once focus returns.
  const isGone = !found && isFocused
  // Navigating is a side effect, so it waits until after the render. With a boolean dependency it
  // runs when the flag flips rather than at each render.
  useEffect(() => {
    if (isGone) navigation.goBack()
  }, [isGone, navigation])
  // A room that was deleted meanwhile stays in sight until its page has closed.
  const last = useRef(found)
  // A failed lookup leaves the ref alone, so it still holds the room of an earlier render.
  if (found) last.current = found
  const opened = last.current
  // Reached while no render has found the room, so there is nothing older to show.
  if (!opened) return <Shimmer />

  const { room } = opened
  return (
    <ScrollableScreenContainer
      name="roomDetailsScreen"
      navBar={<NavigationBar title={room.name} goBack={navigation.goBack} transparent />}
      bottomBar={<RoomButtons project={project} role={role} levelIndex={levelIndex} opened={opened} />}
      maxWidth={TABLET_MAX_WIDTH}
      centerContent={false}
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      <View style={styles.content}>
        <TText category="h2" accessibilityRole="header" color={colors.text} style={styles.title}>
          {translate('project.roomPage.dimensions')}
        </TText>
        <View style={[styles.box, { backgroundColor: colors.paper, borderColor: colors.border }]}>
          <Area title={translate('project.roomPage.floorArea')} area={room.displayAreaFloor(isMetric)} />
          {/* A proposed room has no such value. */}
          {room.areaWall !== null && (
            <Area title={translate('project.roomPage.wallArea')} area={room.displayAreaWall(isMetric)} />
          )}
        </View>
        <RoomProducts project={project} room={room} levelIndex={levelIndex} type="furnitures" />
        <RoomProducts project={project} room={room} levelIndex={levelIndex} type="materials" />
      </View>
    </ScrollableScreenContainer>
  )
})

/**
 * The area arrives as finished text, already formatted for the user's unit system.
 */
function Area({ title, area }: { title: string; area: string }) {
  const colors = useThemedColors()
  return (
    <View style={styles.area}>
      <TText category="normal" color={colors.text}>
        {title}
      </TText>
      <TText category="h3" color={colors.text}>
        {area}
      </TText>
    </View>
  )
}

const { small, medium } = Style.spacing
const styles = StyleSheet.create({
  content: { paddingTop: medium.x8, gap: medium.x8 },
  // Aligned with the titles of the rows below.
  title: { paddingLeft: small.x4 },
  box: {
    padding: medium.x8,
    gap: small.x6,
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x3,
  },
  area: { flexDirection: 'row', justifyContent: 'space-between', gap: medium.x8 },
})
