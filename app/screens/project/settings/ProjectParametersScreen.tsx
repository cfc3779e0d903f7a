/*
 * Lets the owner of a project edit its settings on one scrollable page. The outer component finds
 * the project and shows a shimmer until there is one; the inner one holds the edits and lays out
 * the parts. Fields, cover and copy protection all work on the same settings object, whereas
 * collaborators are managed on a screen of their own.
 */
import { type NavigationProp, type RouteProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { StyleSheet, useWindowDimensions, View } from 'react-native'

import { NavigationBar, ScrollableScreenContainer } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { isTablet } from '@/navigation/orientation'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { Shimmer } from '@/screens/projects/Shimmer'
import { CollaboratorsCard } from '@/screens/projects/people/CollaboratorsCard'
import { Analytics } from '@/services/analytics/Analytics'
import { TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { useOwnedProject } from '../useOwnedProject'
import { CopyProtection } from './CopyProtection'
import { CoverSection } from './CoverSection'
import { SettingsFields } from './SettingsFields'
import { useProjectSettings } from './useProjectSettings'

const screen_name = 'parameters_project_page'

/** The settings of a project: name, kind, cover and permissions. */
export const ProjectParametersScreen = observer(function ProjectParametersScreen({
  route: { params },
}: {
  route: RouteProp<ProjectPageRoutes, 'projectParameters'>
}) {
  // Null while the project loads, and also for anybody who isn't its owner; in that case the hook
  // tells them and closes the screen.
  const project = useOwnedProject(params.projectID)
  return project ? <Settings project={project} /> : <Shimmer />
})

/**
 * Separate from the screen because `useProjectSettings` needs a project, and a hook can't be
 * called on a condition.
 */
const Settings = observer(function Settings({ project }: { project: ProjectV2 }) {
  const navigation = useNavigation<NavigationProp<ProjectPageRoutes>>()
  const colors = useThemedColors()
  const { width, height } = useWindowDimensions()
  // A tablet of 1200 x 800 gets two columns on at most 960, which is 80% of its width. Phones and
  // upright or square tablets get one column.
  const isBesides = isTablet && width > height
  // Called once and passed down: the hook holds the edits and saves them on leaving, so a second
  // call would have edits of its own and save separately.
  const settings = useProjectSettings(project)
  return (
    <ScrollableScreenContainer
      name="projectParametersScreen"
      navBar={
        <NavigationBar
          title={translate('project.parameters.edit.config')}
          goBack={navigation.goBack}
          transparent
          style={{ backgroundColor: colors.backgroundSelector }}
        />
      }
      maxWidth={isBesides ? width * 0.8 : TABLET_MAX_WIDTH}
      hasBottomNavBar={false}
      centerContent={false}
      contentMarginBottom={24}
      contentStyle={styles.content}
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      <View style={isBesides ? styles.columns : styles.column}>
        <View style={isBesides ? styles.half : styles.column}>
          <SettingsFields project={project} settings={settings} />
          <CoverSection project={project} cover={settings.cover} />
        </View>
        <View style={isBesides ? styles.half : styles.column}>
          <CollaboratorsCard
            isMine
            projectOwner={project.owner}
            collaborators={project.activeCollaborators}
            onCollabParams={() => {
              Analytics()?.track('share_and_collab', { screen_name })
              navigation.navigate('projectParametersCollab', { projectID: project.id })
            }}
            colors={colors}
          />
          <CopyProtection
            isOn={settings.isProtected}
            toggle={isOn => {
              Analytics()?.track('project_parameters', { screen_name, type: 'protection_from_copy' })
              // Changes only the edits in the hook. The project is updated when the screen is left
              // or the app goes to the background.
              settings.setProtected(isOn)
            }}
          />
        </View>
      </View>
    </ScrollableScreenContainer>
  )
})

/**
 * The 24 between the parts is the same inside a column and between columns, so stacked parts stay
 * evenly spaced. `flex-start` keeps the shorter column at its own height.
 */
const styles = StyleSheet.create({
  content: { paddingTop: 24 },
  columns: { flexDirection: 'row', alignItems: 'flex-start', gap: 24 },
  column: { gap: 24 },
  half: { flex: 1, gap: 24 },
})
