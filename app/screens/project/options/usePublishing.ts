/*
 * Returns the action behind the button for a post, or undefined without a project. The action
 * writes the post at once unless lacksCover holds; then an alert offers to draw a cover first or
 * to go on without one. Drawing checks the connection, gets a token and opens the screen for it.
 */
import { type NavigationProp, StackActions, useNavigation } from '@react-navigation/core'

import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { container } from '@/navigation/routes'
import { alert } from '@/platform/alert'
import { Analytics } from '@/services/analytics/Analytics'
import { checkInternetConnection } from '@/services/reachability'

import { openCoverGeneration } from '../cover/openCoverGeneration'
import type { ProjectRole } from '../planEntry'
import { lacksCover, projectPost } from './projectPost'

/** The size of the picture for a post. */
const COVER = { width: 1920, height: 1080 }

/** Starts a post about a project. If the project has no cover, its owner is first offered to make one. */
export function usePublishing(project: ProjectV2 | null, role: ProjectRole, levelIndex: number) {
  const navigation = useNavigation<NavigationProp<ProjectPageRoutes>>()
  const notif = useNotif()
  // Stands after the hooks, so their number stays the same when the project arrives.
  if (!project) return undefined

  // The post replaces the current screen in the stack, so going back from it doesn't lead to the
  // menu again.
  const write = () => {
    navigation.dispatch(StackActions.replace('tavioCreatePost', projectPost(project, levelIndex)))
    Analytics()?.track('share_project', { screen_name: 'bottom_sheet_project_page' })
  }
  const drawCover = async () => {
    // Any answer but true counts as offline, including one that is unknown.
    if ((await checkInternetConnection()) !== true) return notif(MessageHelper.noNetworkError())
    // The size is spread last and so wins over one in the thumbnail. The level is passed because
    // the ground level would be drawn otherwise.
    await openCoverGeneration(
      project,
      thumbnail => container.navigate('generateThumbnail', { ...thumbnail, ...COVER }),
      levelIndex,
    )
  }
  // Dismissing the alert does neither: the menu stays as it is.
  return () => {
    if (!lacksCover(project, role)) return write()
    alert(
      translate('tavio.missingThumbnail.title'),
      translate('tavio.missingThumbnail.desc'),
      [
        { text: translate('tavio.missingThumbnail.generate'), onPress: () => void drawCover() },
        { text: translate('tavio.missingThumbnail.continue'), onPress: write },
      ],
      { cancelable: true },
    )
  }
}
