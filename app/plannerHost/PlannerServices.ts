import { reaction } from 'mobx'
import type { RefObject } from 'react'
import type { SharedValue } from 'react-native-reanimated'

import { type BannerMessage, MessageHelper } from '@/components/banners/MessageHelper'
import { translate } from '@/i18n/translate'
import type { useSendEvent } from '@/models/useSendEvent'
import type { Answer, LifecycleListener, MessageBridge } from '@/plannerHost/page/MessageBridge'
import type { LoaderHandle } from '@/plannerHost/page/loading'
import { alert } from '@/platform/alert'
import { isAppActive } from '@/platform/attention'
import { onMemoryWarning } from '@/platform/memory'
import { Logger } from '@/services/Logger'
import { Analytics } from '@/services/analytics/Analytics'
import { AnalyticsEventNames } from '@/services/analytics/analyticsEvents'
import { ViewingModes } from '@/services/planner/vocabulary'

import { Backups } from './Backups'
import { type CtxEditMode, PlannerState } from './PlannerState'
import { Saving } from './Saving'
import { launchApp, renewToken, showPageError } from './launchApp'
import type { PlannerNavigation } from './overPlanner'
import type { PlannerInputs, PlannerMode } from './plannerInputs'
import { seedFields, type StartSurroundings, startParametersOf } from './startParameters'

/** What the planner needs of the app around it. Functions are asked each time anew. */
export interface Surroundings {
  bridge: MessageBridge
  getServerURL: (path: string) => string
  loader: RefObject<LoaderHandle | null>
  translateY: SharedValue<number>
  navigation: PlannerNavigation
  banner: (message: BannerMessage) => void
  sendEvent: ReturnType<typeof useSendEvent>
  platformToken: () => Promise<string | null>
  /** The page has read the file of a scanned room. */
  scanOpened: (path: string) => void
  start: () => Omit<StartSurroundings, 'mode' | 'viewMode' | 'getServerURL'>
}

/** Kept only while the planner is open. */
interface PlannerTemp {
  autoFurnish: {
    images: { id: number; thumbnail?: string }[]
    launchAtStart: boolean
    roomType?: number
    roomUUID?: string
  }
  /** The project that the user made out of the open plan. */
  createdProjectId?: number
}
type ProductSource = 'product_sheet' | 'catalog' | 'favorites'

const viewNames: Record<number, string> = { [ViewingModes.View2D]: '2D', [ViewingModes.View3D]: '3D' }

/** The one open planner, shared by every screen over it: what it can do, and what goes on in it. */
export class PlannerServices {
  readonly plannerInputs: PlannerInputs
  readonly plannerState: PlannerState
  readonly plannerTemp: PlannerTemp
  readonly plannerInitializerRef: Surroundings['loader']
  /** Moves the page up and down, for panels at the bottom. */
  readonly plannerTranslateY: Surroundings['translateY']
  readonly getServerURL: Surroundings['getServerURL']

  readonly run: MessageBridge['run']
  readonly runAndWait: MessageBridge['runAndWait']
  readonly raiseTimeout: MessageBridge['raiseTimeout']
  readonly isInit: MessageBridge['isInit']
  readonly addLifecycleListener: MessageBridge['addLifecycleListener']
  readonly addMessageListener: MessageBridge['addMessageListener']

  readonly backToPlanner: PlannerNavigation['backToPlanner']
  readonly goTo: PlannerNavigation['goTo']
  readonly exit: PlannerNavigation['exit']
  readonly restartPlannerWithParams: PlannerNavigation['restartPlannerWithParams']
  readonly pushOverPlanner: PlannerNavigation['pushOverPlanner']

  readonly save: Saving['save']
  readonly saveAs: Saving['saveAs']
  readonly cleanBackup: Backups['clean']

  private readonly backups: Backups
  private modeAfterCrash: PlannerMode | undefined

  constructor(
    private readonly params: PlannerInputs,
    private readonly around: Surroundings,
  ) {
    const { bridge, navigation, banner } = around
    // A copy: the loss of the connection changes it, and what the caller wanted must be known afterwards.
    this.plannerInputs = { ...params }
    this.plannerState = new PlannerState(this.plannerInputs)
    this.plannerInitializerRef = around.loader
    this.plannerTranslateY = around.translateY
    this.getServerURL = around.getServerURL
    this.modeAfterCrash = params.mode
    const { mode, autoFurnishMediaID: id = 0, autoFurnishMediaThumbnail: thumbnail, roomType, roomUUID } = params
    this.plannerTemp = {
      autoFurnish:
        mode === 'autofurnish' && id > 0
          ? { images: [{ id, thumbnail }], launchAtStart: true, roomType, roomUUID }
          : { images: [], launchAtStart: false },
    }

    ;({
      run: this.run,
      runAndWait: this.runAndWait,
      raiseTimeout: this.raiseTimeout,
      isInit: this.isInit,
      addLifecycleListener: this.addLifecycleListener,
      addMessageListener: this.addMessageListener,
    } = bridge)
    ;({
      backToPlanner: this.backToPlanner,
      goTo: this.goTo,
      exit: this.exit,
      restartPlannerWithParams: this.restartPlannerWithParams,
      pushOverPlanner: this.pushOverPlanner,
    } = navigation)

    this.backups = new Backups(this.plannerInputs, bridge)
    this.cleanBackup = this.backups.clean
    const saving = new Saving({
      inputs: this.plannerInputs,
      state: this.plannerState,
      bridge,
      backups: this.backups,
      banner,
      forgetSeeds: this.forgetSeeds,
    })
    ;({ save: this.save, saveAs: this.saveAs } = saving)
  }

  /** Listens to the page and to the device, until the function that it answers with is called. */
  open(): () => void {
    const {
      plannerState: state,
      around: { platformToken },
    } = this
    const ends = [
      this.backups.follow(),
      this.addLifecycleListener(this.onLifecycle),
      this.addMessageListener('AuthenticationAndAppParamsRequired', (_, answer) => this.launch(answer)),
      this.addMessageListener('TokenExpired', (_, answer) => renewToken(platformToken, answer)),
      this.addMessageListener('AppError', data => this.onAppError(data as { event?: string; errorMessage?: string })),
      this.addMessageListener('ShowForceGrayBoxesWarning', () =>
        this.around.banner(MessageHelper.userProductsHidden()),
      ),
      this.addMessageListener('InputParamsUpdate', data => {
        const { roomType, areaFloor, roomUUID } = data as PlannerInputs
        Object.assign(this.plannerInputs, { roomType, areaFloor, roomUUID })
      }),
      // A room that was put into a project's plan is in its copies too: a page that starts again must not bring it
      // twice.
      this.addMessageListener('RoomCreated', () => {
        if (this.plannerInputs.projectID !== undefined) this.forgetSeeds()
      }),
      this.addMessageListener('ShareAndCollab', data => {
        const { message, value } = data as { message?: string; value?: unknown }
        if (message === 'forceCanSave' && typeof value === 'boolean') state.set({ hasChanges: value })
      }),
      this.addMessageListener('default', message => this.onNotification(message as Notification)),
      reaction(
        () => state.isSafeEditing,
        editionMode => {
          if (this.isInit()) this.run('changeAppSettings', { editionMode })
        },
      ),
      reaction(
        () => state.isReady,
        isReady => {
          if (isReady) this.insertProducts()
        },
      ),
      reaction(
        () => state.mode,
        mode => {
          if (mode === 'edit') this.plannerInputs.readonly = false
        },
        { fireImmediately: true },
      ),
      onMemoryWarning(() => void this.saveMemory()),
    ]
    return () => ends.forEach(end => end())
  }

  // ---- What screens ask for ----

  setMode = (mode: PlannerMode): void => this.plannerState.set({ mode })
  setCtxEditMode = (ctxEditMode: CtxEditMode | null): void => this.plannerState.set({ ctxEditMode })

  addProducts = (ids: string[], isUserProduct: boolean | undefined, source: ProductSource): void =>
    this.run('addProducts', ids, isUserProduct, source)
  replaceItem = (id: string): void => this.run('replaceItem', id)
  addDefaultDoor = (): void => this.run('addProduct', ['generique_ouvrant_por_int_09_04'])
  addDefaultWindow = (): void => this.run('addProduct', ['generique_ouvrant_fen_04_03'])
  focus = (): void => this.run('plannerReframe', true)
  undo = (): void => this.run('undo')
  redo = (): void => this.run('redo')
  switchViewMode = (viewMode: ViewingModes): void => {
    Analytics()?.track('view_mode', { type: viewNames[viewMode] ?? 'first_person' })
    this.run('switchView', viewMode)
  }

  // The guided steps of a new room come later.
  armRoomCreationFlow = (): void => {}
  disarmRoomCreationFlow = (): void => {}

  // ---- The page's life ----

  private readonly onLifecycle: LifecycleListener = (event, detail) => {
    Logger.devLog('[Planner::Lifecycle]', event, detail)
    const { plannerState: state, plannerInputs: inputs } = this
    if (event === 'ready') {
      state.set({ isReady: true, hasBeenReady: true })
      this.report('loading', 1)
    } else if (event === 'loadingCompleted') {
      const { projectID, projectUUID, levelUUID, roomType, mediaID, roomIMProjPath } = inputs
      if (roomIMProjPath) this.around.scanOpened(roomIMProjPath)
      if (state.mode === 'saveAsStart' && projectID !== undefined && levelUUID)
        void this.saveAs(projectID, projectUUID, levelUUID, roomType, mediaID !== undefined)
      else if (state.mode === 'mergeAsStart') state.set({ mode: 'edit' })
      this.report('loading', 1)
    } else if (event === 'killed') {
      // What was changed is in a copy; the next page tells anew what can be done with its plan.
      state.set({ isReady: false, hasChanges: false, canUndo: false, canRedo: false })
      this.askAfterCrash()
    } else if (event === 'error') {
      state.set({ isReady: false })
      showPageError(detail?.description, this.leave)
    }
  }

  private async launch(answer?: Answer) {
    const {
      around: { bridge, platformToken, start },
      plannerInputs,
      plannerState: { mode, viewMode },
      getServerURL,
    } = this
    const parameters = await launchApp(
      { bridge, platformToken, report: this.report },
      () => startParametersOf(plannerInputs, { ...start(), mode, viewMode, getServerURL }),
      this.leave,
    )
    this.report('loading', 0.6)
    answer?.(true, parameters)
  }

  private askAfterCrash() {
    alert(translate('fallbackErrorJS.subtitle'), translate('planner.processDidTerminate.msg'), [
      { text: translate('planner.processDidTerminate.retry'), onPress: this.restartPage },
      { text: translate('planner.processDidTerminate.exit'), style: 'destructive', onPress: this.leave },
    ])
  }

  private readonly restartPage = () => {
    this.plannerState.set({ mode: this.modeAfterCrash, viewMode: this.params.viewMode, ctxEditMode: null })
    this.around.bridge.reload()
    // Only a page that has its plan can take it.
    const end = this.addLifecycleListener(event => {
      if (event !== 'ready') return
      end()
      this.run('forceGrayBoxes')
    })
  }

  private onAppError({ event, errorMessage }: { event?: string; errorMessage?: string }) {
    if (event !== 'AppStartFailed') return
    Logger.captureException('planner.context.onAppError', errorMessage)
    showPageError(errorMessage, this.leave)
  }

  private onNotification(message: Notification) {
    const {
      plannerState: state,
      around: { banner, sendEvent },
    } = this
    if (message.eventName === 'changeViewMode') {
      state.set({ viewMode: message.viewMode ?? ViewingModes.View2D })
      this.report('loading', 0.75)
    } else if (message.eventName === 'undoRedoStateChanged') {
      const { undoStackLength, redoStackLength, filterUndoLength, forceCanSave } = message
      const hadChanges = state.hasChanges
      const hasChanges = filterUndoLength !== 0 || forceCanSave === true
      state.set({
        canUndo: undoStackLength !== 0,
        canRedo: redoStackLength !== 0,
        hasChanges,
        changeReports: state.changeReports + 1,
      })
      if (hadChanges || hasChanges) this.backups.followChanges(hasChanges)
    } else if (message.eventName === 'createNotification' && state.mode !== 'autofurnish') {
      const { type } = message
      if (type === 'bayAdded') banner(MessageHelper.showBayAdded())
      if (type === 'furnituresApplySimilarParameters')
        banner(MessageHelper.showFurnituresApplySimilarParameters(() => this.run('applyFurnitureParametersToSimilar')))
      if (type === 'furnituresAutoMove')
        banner(MessageHelper.showFurnituresAutoMove(() => this.run('undoFurnituresAutomaticMove')))
      if (type === 'outOfBoundsValue') banner(MessageHelper.outOfBoundsValue())
    } else if (message.eventName === 'sendProductActionEvent') {
      const { action, dbId, isUserProduct, cellType = null, sourceType } = message.productEventData
      const isOutdoors = cellType !== null && ['30', '31', '32'].includes(cellType)
      sendEvent(AnalyticsEventNames.ProductAction2, {
        product_id: String(dbId),
        product_resource_type: isUserProduct ? 2 : 1,
        method: action,
        cell_type: isOutdoors ? 'exterior' : cellType,
        source_type: sourceType,
      })
    }
  }

  /** Brought from a product's sheet: into the plan once. */
  private insertProducts() {
    const { productIds, isUserProduct } = this.plannerInputs
    if (!productIds?.length) return
    this.addProducts(productIds, isUserProduct, 'product_sheet')
    Object.assign(this.plannerInputs, { productIds: undefined, isUserProduct: undefined })
    this.around.banner(MessageHelper.showAddProductToRoomSuccess())
  }

  // ---- The device ----

  /** `null`: not known yet. */
  connectionChanged(isConnected: boolean | null): void {
    const { plannerState: state, plannerInputs: inputs } = this
    const { isReady, mode, modeBeforeLoss, ctxEditMode } = state
    if (isReady && (mode === 'studioPhoto' || mode === 'prepareStudioPhoto')) return
    const isWaiting = mode === 'waitingForNetwork'
    if (isConnected === false && !isWaiting) {
      Logger.devLog('[Network]', 'Connection lost')
      if (!isReady) return this.goTo('networkError')
      this.backToPlanner()
      // A plan with a room in mid-air would be kept as it never was.
      if (!inputs.readonly && !['moveRoom', 'moveExterior', 'mergeRoom'].includes(ctxEditMode ?? ''))
        void this.backups.forceBackup()
      inputs.readonly = true
      state.set({ modeBeforeLoss: mode, mode: 'waitingForNetwork' })
    } else if (isConnected && isWaiting) {
      Logger.devLog('[Network]', 'Back online with mode', modeBeforeLoss)
      inputs.readonly = this.params.readonly
      state.set({ mode: modeBeforeLoss, modeBeforeLoss: undefined })
    }
  }

  themeChanged(isDark: boolean): void {
    if (this.plannerState.hasBeenReady) this.run('changeAppSettings', { isDark })
  }

  private async saveMemory() {
    if (this.plannerState.isReady && this.plannerState.hasChanges && isAppActive()) await this.backups.forceBackup()
    try {
      this.run('forceGrayBoxes')
    } catch (error) {
      Logger.captureException('forceGrayBoxes::', error)
    }
  }

  // ---- Helpers ----

  private readonly leave = () => this.exit(this.plannerTemp.createdProjectId)
  private readonly report: LoaderHandle['setLoadingState'] = (phase, fraction) =>
    this.plannerInitializerRef.current?.setLoadingState(phase, fraction)

  /** The plan is stored with what it began with: a reload opens it as it is. */
  forgetSeeds = (): void => {
    const { plannerInputs: inputs } = this
    if (inputs.shouldMergeAtStart) inputs.designIntentUUID = undefined
    for (const field of seedFields) inputs[field] = undefined
    this.modeAfterCrash = 'edit'
  }
}

type Notification =
  | { eventName: 'changeViewMode'; viewMode?: number }
  | {
      eventName: 'undoRedoStateChanged'
      undoStackLength: number
      redoStackLength: number
      filterUndoLength: number
      forceCanSave?: boolean
    }
  | { eventName: 'createNotification'; type: string }
  | {
      eventName: 'sendProductActionEvent'
      productEventData: {
        action: string
        dbId: string | number
        isUserProduct?: boolean
        cellType?: string
        sourceType?: string
      }
    }
