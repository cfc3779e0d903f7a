/*
 * Shows the user's own projects and takes up a request in the route for a new one. The store
 * supplies the projects, and `useProjectActions` the actions that the page, the button and the
 * link share. Whether the list is being edited is kept here and passed down to the page, because
 * the create button depends on it too.
 */
import { type NavigationProp, type RouteProp, useIsFocused } from '@react-navigation/native'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { FloatingActionButton, NimoButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import type { ProjectsRoutes } from '@/navigation/routes'
import { device } from '@/platform/device'
import { ProjectCreateEntryPointValues } from '@/services/analytics/analyticsEvents'
import { GlobalStyles, useThemedColors } from '@/theme'

import { ProjectListPage } from './ProjectListPage'
import { TutorialFooter } from './TutorialList'
import { ProjectScans } from './scans/ProjectScans'
import { tutorialsForUser } from './tutorials'
import { useProjectActions } from './useProjectActions'

type Props = { navigation: NavigationProp<ProjectsRoutes>; route: RouteProp<ProjectsRoutes, 'userProjectsList'> }

/** The user's own projects, with their actions. */
export const UserProjectsListScreen = observer(function UserProjectsListScreen({ navigation, route }: Props) {
  const { userProjects, userProjectsCount, fetchUserProjects } = useProjectsStoreV2()
  const { open, create, duplicate, askToRemove } = useProjectActions()
  const [isEditing, toggleEditing] = useEditing()

  // A link may ask for a new project: it is started once, whether the list was open before or not.
  const isFocused = useIsFocused()
  // A boolean rather than the params themselves, so that a change of another param doesn't run the
  // effect. Clearing `create` turns it false, and the next link can turn it true again.
  const isAsked = Boolean(route.params?.create)
  useEffect(() => {
    // Focus and the request may come in either order: the effect runs when either changes, and
    // goes on only when both hold.
    if (!isFocused || !isAsked) return
    // Cleared only then: an app that starts with the link would forget the change while its screens are being set up.
    void create(ProjectCreateEntryPointValues.MyProjectsDeeplink).then(() =>
      navigation.setParams({ create: undefined }),
    )
    // eslint-disable-next-line react-hooks/exhaustive-deps -- only the link starts it
  }, [isFocused, isAsked])
  // The button and the visible films wait for a first project. While the list is edited the button
  // goes, but the films stay.
  return (
    <View style={GlobalStyles.flex}>
      <ProjectScans />
      <ProjectListPage
        {...testProp('userProjectsListScreen')}
        projects={userProjects}
        projectsCount={userProjectsCount}
        fetchProjectsList={fetchUserProjects}
        onCreateProject={entryPoint => void create(entryPoint)}
        onProjectItemPress={open}
        onDuplicateItemPress={project => void duplicate(project)}
        onRemoveItemPress={askToRemove}
        renderFooter={() => <TutorialFooter data={tutorialsForUser()} isVisible={userProjects.length > 0} />}
        isEditing={isEditing}
        toggleEditing={toggleEditing}
      />
      {!isEditing && userProjects.length > 0 && <CreateButton onPress={() => void create()} />}
    </View>
  )
})

/** Whether the list is being edited. Leaving it ends that. */
function useEditing(): [boolean, () => void] {
  const [isEditing, setEditing] = useState(false)
  const isFocused = useIsFocused()
  // Without this the list would be in editing again when the user comes back to it.
  useEffect(() => {
    if (!isFocused) setEditing(false)
  }, [isFocused])
  // The render that loses the focus comes before the effect has reset the state, so the focus is
  // checked here as well.
  return [isEditing && isFocused, () => setEditing(!isEditing)]
}

function CreateButton({ onPress }: { onPress: () => void }) {
  const colors = useThemedColors()
  const title = translate('project.create.offline.createNew')
  const named = testProp('createProjectBT', title)
  // The floating button isn't given a title of its own: the text reaches it only through
  // `testProp`. The tablet's button shows it.
  if (!device.isTablet) return <FloatingActionButton {...named} onPress={onPress} style={styles.corner} />
  return (
    <View style={styles.bottom}>
      <NimoButton {...named} title={title} headIcon="plus" onPress={onPress} colors={colors} />
    </View>
  )
}

/**
 * `bottom` spans the full width above the list. With `box-none` the strip itself takes no presses,
 * so those beside the button reach the projects below it.
 */
const styles = StyleSheet.create({
  corner: { marginRight: 4 },
  bottom: { position: 'absolute', left: 0, right: 0, bottom: 10, alignItems: 'center', pointerEvents: 'box-none' },
})
