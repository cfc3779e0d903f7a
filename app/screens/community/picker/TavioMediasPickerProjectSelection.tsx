/*
 * Lists the user's projects and sends the chosen one on to the next step. The projects, their
 * count and the function that fetches them come from the store, and `ProjectListPage` does the
 * listing. A press decides between two routes by the project's number of medias.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import { NavigationBar, ScreenContainer, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { ProjectListPage } from '@/screens/projects/ProjectListPage'
import { useThemedColors } from '@/theme'

import type { PickerRoutes } from './pickerRoutes'

/** The first step: the project. One without medias can only share its plan, so the next step is skipped. */
export const TavioMediasPickerProjectSelection = observer(function TavioMediasPickerProjectSelection() {
  // This is the stack's first screen, so going back from here closes the whole picker, and
  // `TavioMediasPicker` then tells the page of the cancel.
  const navigation = useNavigation<NavigationProp<PickerRoutes>>()
  const colors = useThemedColors()
  const { userProjects, userProjectsCount, fetchUserProjects } = useProjectsStoreV2()
  // A project whose `nbMedia` is 0 or missing goes straight to the upload with `shareProject` and
  // no `mediasIDs`. The upload takes these as an empty list, so the plan is its only item and the
  // screen counts "1 / 1". Any other project opens the selection, which needs only the id.
  return (
    <ScreenContainer
      name="tavioMediasPickerProjectSelectionScreen"
      navBar={<NavigationBar title={translate('tavio.projectPicker')} close={navigation.goBack} />}
      style={{ backgroundColor: colors.background }}
    >
      <ProjectListPage
        testID="userProjectsPicker"
        projects={userProjects}
        projectsCount={userProjectsCount}
        fetchProjectsList={fetchUserProjects}
        onProjectItemPress={({ id: projectId, nbMedia }) =>
          nbMedia
            ? navigation.navigate('mediasSelection', { projectId })
            : navigation.navigate('mediasUpload', { projectId, shareProject: true })
        }
        emptyFace={
          <View style={styles.empty}>
            <TText category="normal" color={colors.text} textAlign="center">
              {translate('tavio.noProject')}
            </TText>
          </View>
        }
      />
    </ScreenContainer>
  )
})

const styles = StyleSheet.create({ empty: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 20 } })
