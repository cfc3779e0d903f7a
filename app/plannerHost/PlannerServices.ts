import { Backups } from './Backups'
import { Connection } from './Connection'
import { PageLife } from './PageLife'
import type { PlannerCore, Surroundings } from './PlannerCore'
import { type CtxEditMode, PlannerState } from './PlannerState'
import { temporaryRecord } from './PlannerTemp'
import { RoomCreationFlow } from './RoomCreationFlow'
import { Saving } from './Saving'
import { ScannedRoom } from './ScannedRoom'
import { Seeds } from './Seeds'
import { bringProducts } from './bringProducts'
import { hearNotifications } from './hearNotifications'
import { keepInStep } from './keepInStep'
import { planCommands } from './planCommands'
import type { PlannerInputs, PlannerMode } from './plannerInputs'
import { spareMemory } from './spareMemory'

/**
 * The one open planner, shared by every screen over it. Each part has one duty and a file of its own; here they are
 * only put together. What belongs to a feature stays in its folder: see app/planner/PlannerFeature.ts.
 */
export function createPlannerServices(params: PlannerInputs, around: Surroundings) {
  const { bridge, navigation, banner } = around
  // A copy, as a lost connection changes the inputs, and the caller's parameters are still needed then.
  const inputs = { ...params }
  const state = new PlannerState(inputs)
  const temp = temporaryRecord(params)
  const planner: PlannerCore = { ...around, params, inputs, state, leave: () => navigation.exit(temp.createdProjectId) }

  const seeds = new Seeds(inputs)
  const backups = new Backups(inputs, bridge, () => around.start().userId)
  const scannedRoom = new ScannedRoom(planner, backups)
  const planStored = () => {
    seeds.forget()
    scannedRoom.planStored()
  }
  const saving = new Saving({ inputs, state, bridge, backups, banner, planStored })
  const page = new PageLife(planner, seeds, saving.saveAs)
  const roomCreation = new RoomCreationFlow(planner)

  return {
    plannerInputs: inputs,
    plannerState: state,
    plannerTemp: temp,
    plannerInitializerRef: around.loader,
    plannerTranslateY: around.translateY,
    getServerURL: around.getServerURL,
    banner,
    isSignedIn: () => around.start().isAuthenticated,

    run: bridge.run,
    runAndWait: bridge.runAndWait,
    raiseTimeout: bridge.raiseTimeout,
    isInit: bridge.isInit,
    addLifecycleListener: bridge.addLifecycleListener,
    addMessageListener: bridge.addMessageListener,
    ...planCommands(bridge),
    ...navigation,

    save: saving.save,
    saveAs: saving.saveAs,
    cleanBackup: backups.clean,
    /** Called when the user has made a project of the open plan. */
    becomeProject(projectID: number) {
      planStored()
      Object.assign(inputs, { projectID, roomType: undefined })
      temp.createdProjectId = projectID
    },

    /** The owner has accepted the open proposal: it is part of the plan now, on which they go on working. */
    proposalAccepted() {
      seeds.forget()
      seeds.opensHomeAfterCrash = true
      inputs.designIntentUUID = inputs.roomUUID = undefined
    },

    /**
     * Opens the level around the open room, and answers whether it has. The page replaces the room by the stored level, so
     * unsaved work is saved before. Visitors have none.
     */
    async openLevel(): Promise<boolean> {
      if (!state.record.readonly && !(await saving.save())) return false
      if ((await bridge.runAndWait('switchToLevel').catch(() => false)) !== true) return false
      for (const field of ['roomUUID', 'roomName', 'roomShape', 'roomType', 'roomSurface'] as const)
        inputs[field] = undefined
      return true
    },

    setMode: (mode: PlannerMode) => state.set({ mode }),
    setCtxEditMode: (ctxEditMode: CtxEditMode | null) => state.set({ ctxEditMode }),
    /** Called before a new room that isn't scanned: a scan that hasn't become a room by then isn't taken for it. */
    armRoomCreationFlow() {
      scannedRoom.giveUp()
      roomCreation.arm()
    },
    disarmRoomCreationFlow: roomCreation.disarm,
    leaveRoomCreationStep: roomCreation.leaveStep,
    clearSkipRoomCreationForOnboarding: roomCreation.clearSkipForOnboarding,
    bringScan: scannedRoom.bring,
    giveUpScan: scannedRoom.giveUp,

    connectionChanged: new Connection(planner, backups).changed,
    themeChanged(isDark: boolean) {
      if (state.hasBeenReady) bridge.run('changeAppSettings', { isDark })
    },
    /** Listens to the page and to the device, until the returned function is called. */
    open() {
      const ends = [
        backups.follow(),
        page.follow(),
        roomCreation.follow(),
        scannedRoom.follow(),
        hearNotifications(planner, backups),
        keepInStep(planner),
        bringProducts(planner),
        spareMemory(planner, backups),
      ]
      return () => ends.forEach(end => end())
    },
  }
}
export type PlannerServices = ReturnType<typeof createPlannerServices>
