import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { useEffect } from 'react'

import { translate } from '@/i18n/translate'
import { useUserStore } from '@/models/stores'
import { useObserved } from '@/models/useObserved'
import { showUnclosedRoom } from '@/plannerHost/Saving'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { needsProject } from '@/plannerHost/plannerInputs'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { alert } from '@/platform/alert'
import { onBack } from '@/platform/back'
import { useLiveRef } from '@/services/useLiveRef'

import { useLevelMode } from './useLevelMode'
import { usePlannerScreens } from './usePlannerScreens'
import { useSafeExit } from './useSafeExit'

/** The actions of the planner's own controls. */
export function usePlannerActions() {
  const services = usePlannerServices()
  const { plannerInputs: inputs, plannerState: state, plannerTemp, runAndWait } = services
  const navigation = useNavigation<NavigationProp<PlannerRoutes>>()
  const userStore = useUserStore()
  const isAuthenticated = useObserved(() => userStore.isAuthenticated)
  const isStored = isAuthenticated && inputs.projectID !== undefined
  const { isLevelMode, levelSwitched } = useLevelMode()

  /** Saves the plan and answers whether it is stored. A plan without a project is made one first. */
  async function save(closeAfterSave = false): Promise<boolean> {
    // A collaborator frames a picture of the change first, which a screen over the plan would hide.
    if (inputs.SCMode) navigation.navigate('planner', undefined, { pop: true })
    if (!needsProject(inputs, isAuthenticated)) return services.save()
    const canSave = await runAndWait('canSave').catch(() => undefined)
    if (canSave === true) navigation.navigate('saveProject', { closeAfterSave })
    if (canSave === false) showUnclosedRoom(services)
    return false
  }

  function askToSaveFirst() {
    alert(
      translate('project.needSave.title'),
      translate(isAuthenticated ? 'errors.notConnected.saveDesc' : 'errors.notConnected.saveAndLoginDesc'),
      [{ text: translate('project.save.save'), onPress: () => void save() }, { text: translate('common.close') }],
    )
  }

  const safeExit = useSafeExit({
    exit: services.exit,
    cleanBackup: services.cleanBackup,
    save,
    canSave: () => state.record.canSave,
  })
  const exit = () => {
    if (!state.savePending) safeExit('close', plannerTemp.createdProjectId)
  }
  const newestExit = useLiveRef(exit)
  useEffect(
    () =>
      onBack(() => {
        if (!navigation.isFocused()) return false
        newestExit.current()
        return true
      }),
    [navigation, newestExit],
  )

  // A link to one of the tabs closes what lies over them. The planner itself leaves by rearranging everything, and has
  // asked by then.
  const newestSafeExit = useLiveRef(safeExit)
  useEffect(
    () =>
      navigation.addListener('beforeRemove', event => {
        const { action } = event.data
        if (action.type === 'RESET' || !state.record.canSave) return
        event.preventDefault()
        newestSafeExit.current(() => navigation.dispatch(action))
      }),
    [navigation, newestSafeExit, state],
  )

  // Removes a picker that led here, so that Back doesn't return to it.
  useEffect(() => {
    const state = navigation.getState()
    // The planner itself must stay in place: a new one would load its page anew.
    if (state.routes[0]?.name !== 'planner')
      navigation.reset({ ...state, index: 0, routes: state.routes.filter(({ name }) => name === 'planner') })
  }, [navigation])

  function askToOpenLevel() {
    alert(translate('planner.switchToLevel.title'), translate('planner.switchToLevel.description'), [
      { text: translate('common.no'), style: 'cancel' },
      { text: translate('planner.switchToLevel.switchBT'), onPress: () => void openLevel() },
    ])
  }
  async function openLevel() {
    if (await services.openLevel()) levelSwitched()
  }

  return {
    isStored,
    isLevelMode,
    save,
    askToSaveFirst,
    exit,
    askToOpenLevel,
    ...usePlannerScreens(isLevelMode),
  }
}
