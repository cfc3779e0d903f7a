/*
 * Shows how far the upload of the picks has come, while `usePickUpload` does the work. Mounting
 * `Upload` starts it, without another press. Progress arrives in two ways: the bar is moved
 * through a ref, and the text counts medias from the hook's state.
 */
import { type RouteProp, useNavigation } from '@react-navigation/core'
import { useRef } from 'react'

import { FullScreenProgressBar, NavigationBar, type ProgressBarHandle, ScreenContainer } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { useOpenedProject } from '@/screens/project/useOpenedProject'
import { Shimmer } from '@/screens/projects/Shimmer'
import { useThemedColors } from '@/theme'

import type { PickerRoutes } from './pickerRoutes'
import { usePickUpload } from './usePickUpload'

type Route = RouteProp<PickerRoutes, 'mediasUpload'>

/** The last step: uploads what was picked, one media after the other. Leaving this screen cancels it. */
export function TavioMediasPickerMediasUpload({ route }: { route: Route }) {
  const { project } = useOpenedProject(route.params.projectId)
  // `Upload` must not mount before the project is there: the hook makes its list of items from it
  // once, on the first render.
  return project ? <Upload project={project} params={route.params} /> : <Shimmer />
}

function Upload({ project, params }: { project: ProjectV2; params: Route['params'] }) {
  const { goBack } = useNavigation()
  const colors = useThemedColors()
  const bar = useRef<ProgressBarHandle>(null)
  // Moving the bar by its handle spares a render of the screen for each step of progress. `?.`
  // covers calls while no bar is mounted.
  const { current, total } = usePickUpload(project, params, share => bar.current?.setProgression(share))
  return (
    <ScreenContainer
      name="tavioMediasPickerMediaSelectionScreen"
      navBar={
        <NavigationBar title={translate(total > 1 ? 'tavio.steps.uploads' : 'tavio.steps.upload')} goBack={goBack} />
      }
      style={{ backgroundColor: colors.background }}
    >
      <FullScreenProgressBar progressBarRef={bar} text={`${current} / ${total}`} />
    </ScreenContainer>
  )
}
