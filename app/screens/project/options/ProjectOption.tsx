/*
 * Shows a menu with three actions: edit, duplicate and remove. Each one closes the menu before it
 * goes on, so that what it opens lies over the project's page and not over the menu. Editing needs
 * just the ID from the route, whereas the other two do nothing more than close the menu if the
 * project isn't there yet.
 */
import { type NavigationProp, type RouteProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import { BottomOrDialog, NimoButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { useOnReturn } from '@/navigation/useOnReturn'
import { leaveFor } from '@/plannerHost/overPlanner'
import { useProjectActions } from '@/screens/projects/useProjectActions'
import { Analytics } from '@/services/analytics/Analytics'
import { Style, useThemedColors } from '@/theme'

import { useOpenedProject } from '../useOpenedProject'

/** The owner's actions for a whole project. */
export const ProjectOption = observer(function ProjectOption({
  route: { params },
}: {
  route: RouteProp<ProjectPageRoutes, 'projectOptions'>
}) {
  const { goBack, navigate } = useNavigation<NavigationProp<ProjectPageRoutes>>()
  const colors = useThemedColors()
  const { project } = useOpenedProject(params.projectID)
  const { canDuplicate, confirmRemoval } = useProjectActions('project_page')
  // Back from a screen that the menu has opened, it closes, too.
  useOnReturn(goBack)

  // Records the choice and closes the menu. Callers run it first and navigate afterwards; in the
  // reverse order, goBack would close the screen just opened.
  const closeFor = (type: string) => {
    Analytics()?.track('project_parameters', { screen_name: 'project_page', type })
    goBack()
  }
  const edit = () => {
    closeFor('change_settings')
    navigate('projectParameters', { projectID: params.projectID })
  }
  // Doesn't use closeFor, because the event is to be recorded only if canDuplicate agrees. The
  // menu closes before that answer is awaited, so it doesn't stay open meanwhile.
  const duplicate = async () => {
    goBack()
    if (!project || !(await canDuplicate(project))) return
    Analytics()?.track('project_parameters', { screen_name: 'project_page', type: 'duplicate_project' })
    navigate('createDuplicateProject', { projectId: project.id })
  }
  // Leaving for the list of projects is passed on as a callback, so it is confirmRemoval that
  // decides when it happens, and the page stays if it is never called.
  const remove = () => {
    closeFor('delete_project')
    if (project) confirmRemoval(project, () => leaveFor('rvl://en/projects'))
  }

  // Gives the three buttons their common look and uses the title for the test props as well, so
  // the two can't differ.
  const button = (id: string, title: string) => ({ ...testProp(id, title), title, variant: 'text' as const, colors })
  return (
    <BottomOrDialog
      title={translate('project.parametersDrawer.settings')}
      goBack={goBack}
      colors={colors}
      content={
        <View style={styles.options}>
          <NimoButton
            {...button('parametersBT', translate('project.parametersDrawer.editSettings'))}
            headIcon="parameter"
            onPress={edit}
          />
          <NimoButton
            {...button('duplicateBT', translate('project.parametersDrawer.copyProject'))}
            headIcon="duplicate"
            onPress={() => void duplicate()}
          />
          <NimoButton
            {...button('deleteBT', translate('project.parametersDrawer.removeProject'))}
            headIcon="delete"
            color="danger"
            onPress={remove}
          />
        </View>
      }
    />
  )
})

/**
 * Aligned to the start, the buttons are as wide as their contents instead of filling the row.
 */
const styles = StyleSheet.create({ options: { alignItems: 'flex-start', gap: Style.spacing.small.x4 } })
