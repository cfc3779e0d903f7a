import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { useEffect, useRef, useState } from 'react'

import { useLoginCore } from '@/account/useLoginCore'
import type { HousingType, ProjectType } from '@/models/projects/ProjectModelV2'
import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { useUserStore } from '@/models/stores'
import { LoginStates } from '@/models/user/UserAuth'
import { SAVE_TIMEOUT_MS } from '@/plannerHost/Saving'
import { reasonOf } from '@/plannerHost/launchApp'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { Logger } from '@/services/Logger'
import { Analytics } from '@/services/analytics/Analytics'
import { handleError } from '@/services/api/handleError'
import { refusalOf } from '@/services/api/refusals'
import { useLiveRef } from '@/services/useLiveRef'

export interface ProjectToCreate {
  name: string
  homeType: HousingType
  projectType: ProjectType
  /** The project's kinds, for the statistics. */
  kinds: { type: string; housing_category: string }
}

/**
 * Makes a project of the open plan. Users who aren't signed in do so first; the project is then made without another
 * press.
 */
export function useProjectCreation(project: ProjectToCreate, closeAfterSave: boolean) {
  const { plannerState, runAndWait, raiseTimeout, becomeProject, exit } = usePlannerServices()
  const navigation = useNavigation<NavigationProp<PlannerRoutes>>()
  const userStore = useUserStore()
  const projects = useProjectsStoreV2()
  const { isAuthenticated, loginState, onOpenIdSignIn } = useLoginCore()
  const [isBusy, setBusy] = useState(false)
  /** Set by this screen's own button, so that a sign-in from elsewhere doesn't save anything. */
  const waitsForSignIn = useRef(false)

  async function create(isJustSignedIn = false): Promise<void> {
    setBusy(true)
    plannerState.set({ savePending: true })
    Analytics()?.track('first_save_project', project.kinds)
    const usualTimeout = raiseTimeout(SAVE_TIMEOUT_MS)
    try {
      const token = isJustSignedIn ? await userStore.environment.api.getValidPlatformToken() : null
      const { name, homeType, projectType } = project
      const userId = isJustSignedIn ? String(userStore.id) : null
      const id = await runAndWait('createAndSaveProject', name, homeType, projectType, token, userId)
      if (!id) throw new Error('The new project has no id')
      becomeProject(id)
      // Loading the new project adds it to the user's list. A failure leaves the list as it was.
      projects.fetchProjectPage(id).catch(() => {})
      navigation.goBack()
      if (closeAfterSave) exit(id)
    } catch (error) {
      Logger.reportCopy('Planner::createAndSaveProject', error)
      handleError({ message: refusalOf(reasonOf(error), 'save') ?? error })
    } finally {
      usualTimeout()
      // This also makes the planner's controls notice that there is a project now.
      plannerState.set({ savePending: false })
      waitsForSignIn.current = false
      setBusy(false)
    }
  }

  async function signIn(): Promise<void> {
    Analytics()?.track('pre_sign_up', { origin: 'save_project_page' })
    setBusy(true)
    waitsForSignIn.current = true
    await onOpenIdSignIn({ screen: 'login', inPlanner: true }).catch(error =>
      Logger.captureException('SaveProject.onLogin :: ', error),
    )
    setBusy(false)
  }
  const goOn = useLiveRef(() => create(true))
  useEffect(() => {
    if (loginState === LoginStates.SUCCESS && waitsForSignIn.current) void goOn.current()
  }, [loginState, goOn])

  return { isAuthenticated, isBusy, save: () => (isAuthenticated ? create() : signIn()) }
}
