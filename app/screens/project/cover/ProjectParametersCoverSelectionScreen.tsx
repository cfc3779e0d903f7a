/*
 * Offers a project's pictures as a grid, headed by the cover that the planner has drawn. The
 * screen first waits for the project, then WhenLoaded waits for its medias, and only then is the
 * grid mounted. A press on a card of either kind ends in the same choose function, which sets the
 * cover and closes the screen. The header's button leads instead to the screen that draws a new
 * cover.
 */
import { type NavigationProp, type RouteProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { FlatList, StyleSheet, View, type ViewStyle } from 'react-native'

import {
  BottomNavBarPlaceholderFooter,
  NavigationBar,
  NimoButton,
  ScreenContainer,
  testProp,
  useColumnsLayoutV2,
} from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectMedia } from '@/models/projects/ProjectMedia'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { Shimmer } from '@/screens/projects/Shimmer'
import { projectsGrid } from '@/screens/projects/projectsGrid'
import { useThemedColors } from '@/theme'

import { WhenLoaded } from '../WhenLoaded'
import { useOpenedProject } from '../useOpenedProject'
import { ProjectMediaItem } from './ProjectMediaItem'
import { openCoverGeneration } from './openCoverGeneration'

/** Lets the owner choose the project's cover from its pictures. */
export const ProjectParametersCoverSelectionScreen = observer(function ProjectParametersCoverSelectionScreen({
  route: { params },
}: {
  route: RouteProp<ProjectPageRoutes, 'projectParametersCoverSelection'>
}) {
  const { goBack } = useNavigation()
  const colors = useThemedColors()
  // The project is null until it is available, and the loader stands in for it.
  const { project } = useOpenedProject(params.projectID)
  return (
    <ScreenContainer
      name="projectCoverSelectionScreen"
      navBar={<NavigationBar title={translate('project.parameters.edit.changeCover')} goBack={goBack} />}
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      {project ? (
        <WhenLoaded project={project} contents="medias">
          <Covers project={project} />
        </WhenLoaded>
      ) : (
        <Shimmer />
      )}
    </ScreenContainer>
  )
})

const Covers = observer(function Covers({ project }: { project: ProjectV2 }) {
  const { goBack } = useNavigation()
  // A changed key makes React mount a new list, which matters because FlatList refuses a new
  // number of columns while it is mounted.
  const { key, cardStyle, flatlistProps, onLayout } = useColumnsLayoutV2(projectsGrid)
  // Shared by the grid and its header, so both kinds of picture are set in the same way. The
  // screen closes at once, without waiting for the setter.
  const choose = (media: ProjectMedia) => {
    project.setActiveCoverURL(media.noCacheURL)
    goBack()
  }
  // The drawn cover is the list's header, not part of its data, so it scrolls along with the grid
  // but takes no cell in it.
  return (
    <FlatList
      {...flatlistProps}
      key={key}
      onLayout={onLayout}
      data={project.coverableMedias}
      keyExtractor={({ id }) => String(id)}
      renderItem={({ item, index }) => (
        <ProjectMediaItem media={item} index={index} onPress={choose} style={cardStyle} />
      )}
      ListHeaderComponent={<DrawnCover project={project} choose={choose} style={cardStyle} />}
      ListFooterComponent={BottomNavBarPlaceholderFooter}
    />
  )
})

/** The cover that the planner has drawn from the plan, with a button to draw it anew. */
const DrawnCover = observer(function DrawnCover({
  project,
  choose,
  style,
}: {
  project: ProjectV2
  choose: (media: ProjectMedia) => void
  style: ViewStyle
}) {
  const navigation = useNavigation<NavigationProp<ProjectPageRoutes>>()
  const colors = useThemedColors()
  // Decides where the button goes: over the picture if there is one, or alone in its place if
  // there is none.
  const { mediaThumbnail } = project
  // The promise can be dropped because openCoverGeneration catches its own errors. It navigates
  // only once it has a token, so a failure leaves the user here.
  const draw = () =>
    void openCoverGeneration(project, thumbnail => navigation.navigate('projectGenerateThumbnail', thumbnail))
  // Both forms of the button share one test ID, which stays unique because only one of them is
  // shown at a time.
  const button = (title: string) => ({ ...testProp('updateCoverBT', title), title, colors, onPress: draw })
  return (
    <View style={styles.drawn}>
      {mediaThumbnail ? (
        <ProjectMediaItem
          media={mediaThumbnail}
          index={-1}
          onPress={choose}
          style={style}
          controls={
            <NimoButton
              {...button(translate('project.parameters.edit.updateCover'))}
              tailIcon="upload"
              style={styles.update}
            />
          }
        />
      ) : (
        <NimoButton {...button(translate('project.parameters.edit.generateCover'))} />
      )}
    </View>
  )
})

/**
 * The update button is laid over the lower right corner and takes no room from the picture.
 */
const styles = StyleSheet.create({
  drawn: { alignItems: 'flex-start', paddingTop: 16 },
  update: { position: 'absolute', right: 16, bottom: 16 },
})
