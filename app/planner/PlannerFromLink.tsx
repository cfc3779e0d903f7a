import { type NavigationProp, StackActions, useNavigation } from '@react-navigation/core'
import { useEffect } from 'react'

import { translate } from '@/i18n/translate'
import { useProjectPage } from '@/models/projects/useProjectPage'
import type { ProjectDetails } from '@/navigation/projectRoutes'
import type { RootRoutes } from '@/navigation/routes'
import { alert } from '@/platform/alert'

import { PlannerLoader } from './workspace/PlannerLoader'

/**
 * A link to a project in 3D. Its page comes later: until then the link leads straight to the plan, which its owner can
 * change and everybody else looks at.
 */
export function PlannerFromLink({ route: { params } }: { route: { params: ProjectDetails } }) {
  const navigation = useNavigation<NavigationProp<RootRoutes>>()
  const { projectIDorUUID, userAlias, projectAlias, levelIndex } = params
  const [project, isOwner] = useProjectPage(projectIDorUUID, userAlias, projectAlias, () =>
    alert(translate('fallbackErrorJS.title'), translate('fallbackErrorJS.subtitle'), [
      { text: translate('common.ok'), onPress: () => navigation.goBack() },
    ]),
  )
  const id = project?.id
  useEffect(() => {
    if (id !== undefined)
      navigation.dispatch(
        StackActions.replace('plannerContext', {
          projectID: id,
          levelIndex,
          isMine: isOwner,
          mode: isOwner ? 'edit' : 'viewer-readonly',
        }),
      )
  }, [navigation, id, isOwner, levelIndex])
  return <PlannerLoader />
}
