/*
 * Gathers what the planner's controls do into one object of flags and callbacks, made from the
 * shared services, the inputs and the navigation. Saving is the hub: leaving is handed the same
 * save function, and switching from a room to its level goes on only once the plan is stored. The
 * hook below listens to the page's messages and decides whether a level or a room is edited. It
 * reads the inputs, so they must be changed before it is told to decide again.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { useCallback, useEffect, useState } from 'react'

import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import { translate } from '@/i18n/translate'
import { useUserStore } from '@/models/stores'
import { useObserved } from '@/models/useObserved'
import { showUnclosedRoom } from '@/plannerHost/Saving'
import { usePlannerServices, usePlannerState } from '@/plannerHost/plannerContext'
import type { PlannerInputs } from '@/plannerHost/plannerInputs'
import { canOpenOverPlanner, type PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { alert } from '@/platform/alert'
import { onBack } from '@/platform/back'
import { Logger } from '@/services/Logger'
import { Analytics } from '@/services/analytics/Analytics'
import { useLiveRef } from '@/services/useLiveRef'

import { useSafeExit } from './workspace/useSafeExit'

/** What the controls of the planner's screen do, and what the page's events change there. */
export function usePlannerActions() {
  const services = usePlannerServices()
  const { plannerInputs: inputs, plannerState: state, plannerTemp, runAndWait, setMode } = services
  const { mode } = usePlannerState()
  const navigation = useNavigation<NavigationProp<PlannerRoutes>>()
  const userStore = useUserStore()
  const isAuthenticated = useObserved(() => userStore.isAuthenticated)
  const isStored = isAuthenticated && inputs.projectID !== undefined
  const { isLevelMode, levelSwitched } = useLevelMode()

  /** Answers whether the plan is stored now. A plan of its own becomes a project first. */
  async function save(closeAfterSave = false): Promise<boolean> {
    const { projectID, roomShape, roomIMProjPath, floorPlanPath, mediaID } = inputs
    // A plan counts as the project's if it has a project ID, or if it came from none of the three
    // room sources. With no ID and a roomShape this is false, and the user is led to the
    // saveProject screen; with no ID and no source it is true.
    const isOfProject = projectID !== undefined || !(roomShape || roomIMProjPath || floorPlanPath)
    // Signed-out users whose inputs carry a mediaID don't save directly even here; they take the
    // way through the saveProject screen.
    if (isOfProject && (isAuthenticated || mediaID === undefined)) return services.save()
    // There are three outcomes: true opens the screen, false shows the unclosed room, and a failed
    // call becomes undefined and does neither. The method answers false even after opening the
    // screen, as nothing is stored at that point.
    const canSave = await runAndWait('canSave').catch(() => undefined)
    if (canSave === true) navigation.navigate('saveProject', { closeAfterSave })
    if (canSave === false) showUnclosedRoom(services)
    return false
  }

  // The save button calls save without closeAfterSave, so the user stays in the planner
  // afterwards.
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
    // Passed as a function, so that the record is read when the question comes up and not when the
    // screen was rendered.
    canSave: () => state.record.canSave,
  })
  // A press during a save is dropped, not queued: the user has to press again once the save has
  // ended.
  const exit = () => {
    if (!state.savePending) safeExit('close', plannerTemp.createdProjectId)
  }
  // The exit function is new on each render. Reaching it through a ref keeps it out of the
  // effect's dependencies, so that Back isn't subscribed to again each time.
  const newestExit = useLiveRef(exit)
  useEffect(
    () =>
      onBack(() => {
        // False leaves the press to the screen that lies over the planner. Otherwise the press
        // counts as used even when exit ignores it during a save, so Back can't slip past.
        if (!navigation.isFocused()) return false
        newestExit.current()
        return true
      }),
    [navigation, newestExit],
  )

  // A picker that led here is no place to go back to.
  useEffect(() => {
    // For example, a stack of a picker and the planner becomes the planner alone. If the planner
    // is already first, the stack stays as it is.
    if (navigation.getState().routes[0]?.name !== 'planner')
      navigation.reset({ index: 0, routes: [{ name: 'planner' }] })
  }, [navigation])

  function askToOpenLevel() {
    alert(translate('planner.switchToLevel.title'), translate('planner.switchToLevel.description'), [
      { text: translate('common.no'), style: 'cancel' },
      { text: translate('planner.switchToLevel.switchBT'), onPress: () => void switchToLevel() },
    ])
  }
  async function switchToLevel() {
    // The page takes the stored level in place of the room: what isn't stored would be gone.
    if (!(await services.save())) return
    // Anything but true, a failed call included, leaves the inputs as they were, and the room
    // stays open.
    if ((await runAndWait('switchToLevel').catch(() => false)) !== true) return
    // The inputs are changed in place, since others hold the same object. Clearing roomUUID is
    // what makes the next decision come out as level mode.
    Object.assign(inputs, {
      roomUUID: undefined,
      roomName: undefined,
      roomShape: undefined,
      roomType: undefined,
      roomSurface: undefined,
    })
    // Has to follow the assignment: with the old roomUUID still set, the decision could come out
    // as room mode again.
    levelSwitched()
  }

  const [modeBeforeStudio, setModeBeforeStudio] = useState<PlannerInputs['mode']>()
  const [studioPhotoMode, setStudioPhotoMode] = useState(false)
  // Keeps the mode of the current render before setMode replaces it, so that the way back from the
  // studio is known.
  function openStudio(photoMode: boolean) {
    Analytics()?.track('studio', { type: 'open', origin: 'planner' })
    setStudioPhotoMode(photoMode)
    setModeBeforeStudio(mode)
    setMode('prepareStudioPhoto')
  }

  // Gives undefined where the route can't open over the planner, so a caller can tell that there
  // is nothing to open. The params are fixed at render.
  const catalog = <Name extends keyof PlannerRoutes>(type: string, name: Name, params: PlannerRoutes[Name]) =>
    canOpenOverPlanner(name)
      ? () => {
          Analytics()?.track('open_catalog', { type })
          open(name, params)
        }
      : undefined
  // Here the params come from a function that runs on the press, so values such as viewMode and
  // projectConvId are those of that moment.
  const screen = <Name extends keyof PlannerRoutes>(name: Name, params: () => PlannerRoutes[Name]) =>
    canOpenOverPlanner(name) ? () => open(name, params()) : undefined
  // The cast is needed because navigate's types can't follow a generic route name. The signature
  // here still ties the params to the name.
  const open = <Name extends keyof PlannerRoutes>(name: Name, params: PlannerRoutes[Name]) =>
    (navigation.navigate as (name: string, params: unknown) => void)(name, params)

  return {
    isStored,
    isLevelMode,
    save,
    askToSaveFirst,
    exit,
    askToOpenLevel,
    openStudio,
    modeBeforeStudio,
    studioPhotoMode,
    openCatalog: catalog('furniture', 'catalogForAddition', {
      productType: 'furniture',
      isReplace: false,
      showAutoFurnish: !isLevelMode,
    }),
    openBuildCatalog: catalog('build', 'buildCatalog', undefined),
    openMaterialCatalog: catalog('material', 'materialCatalog', { title: translate('planner.applyMaterial') }),
    openSettings: screen('editSettings', () => ({
      isLevelMode,
      readonly: state.record.readonly,
      viewMode: state.viewMode,
    })),
    openHelp: screen('helpSettings', () => undefined),
    openDiscussion: screen('plannerTavioDm', () => ({
      dm_uri: inputs.projectConvId ?? 0,
      sharedProjectId: inputs.SCMode ? (inputs.projectID ?? null) : null,
    })),
  }
}

/** Whether the whole level is edited, or one room. What the page says decides; a change of the inputs alone doesn't. */
function useLevelMode() {
  const { plannerInputs: inputs, addMessageListener, setCtxEditMode, plannerInitializerRef } = usePlannerServices()
  const notif = useNotif()
  // Without a count the inputs alone decide. One room with a roomUUID and no floor plan gives
  // false; two rooms give true whatever the inputs say.
  const levelModeOf = (rooms = 0) => rooms > 1 || inputs.floorPlanPath !== undefined || inputs.roomUUID === undefined
  // React calls the function without arguments for the first value, so rooms is 0 and the inputs
  // decide.
  const [isLevelMode, setLevelMode] = useState(levelModeOf)
  const decide = useLiveRef((rooms?: number) => setLevelMode(levelModeOf(rooms)))

  useEffect(
    () =>
      addMessageListener('UpdateLevelEditor', data => {
        const { manipHasBeenStarted, error, actualRoomCount } = data as {
          manipHasBeenStarted?: boolean
          error?: unknown
          actualRoomCount?: number
        }
        plannerInitializerRef.current?.setLoadingState('loading', 0.9)
        if (manipHasBeenStarted) setCtxEditMode('mergeRoom')
        if (error) Logger.captureException(`UpdateLevelEditor Error: ${String(error)}`)
        // A count of 0 is passed on too; only a message without a count leaves the mode alone.
        if (actualRoomCount !== undefined) decide.current(actualRoomCount)
      }),
    [addMessageListener, setCtxEditMode, plannerInitializerRef, decide],
  )

  useEffect(
    () =>
      addMessageListener('UploadFloorPlan', data => {
        const { success, error } = data as { success?: boolean; error?: unknown }
        // Success wins over an error in the same message, and a message with neither is ignored.
        if (success) return setCtxEditMode('floorPlanScale')
        if (!error) return
        notif(MessageHelper.floorPlanUploadError())
        Logger.captureException('UploadFloorPlan error', error)
      }),
    [addMessageListener, setCtxEditMode, notif],
  )

  // Decides without a count, thus by the inputs as they are at the time of the call.
  return { isLevelMode, levelSwitched: useCallback(() => decide.current(), [decide]) }
}
