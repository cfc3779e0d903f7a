import { translate } from '@/i18n/translate'
import type { Answer, LifecycleListener } from '@/plannerHost/page/MessageBridge'
import { distrustBuild } from '@/plannerHost/page/plannerBuild'
import { alert } from '@/platform/alert'
import { Logger } from '@/services/Logger'
import type { AppStart } from '@/services/planner/start'

import type { PlannerCore } from './PlannerCore'
import type { Saving } from './Saving'
import type { Seeds } from './Seeds'
import { launchApp, renewToken, showPageError } from './launchApp'
import { proposesNewRoom, startParametersOf } from './startParameters'

/** The life of the planner's page: it starts, is signed in and told what to open, fails, or ends and starts again. */
export class PageLife {
  constructor(
    private readonly planner: PlannerCore,
    private readonly seeds: Seeds,
    private readonly saveAs: Saving['saveAs'],
  ) {}

  /** Starts to listen, and returns what ends it. */
  follow(): () => void {
    const { bridge, inputs, platformToken, leave } = this.planner
    const ends = [
      bridge.addLifecycleListener(this.onLifecycle),
      bridge.addMessageListener('AuthenticationAndAppParamsRequired', (_, answer) => this.launch(answer)),
      bridge.addMessageListener('TokenExpired', (_, answer) => renewToken(platformToken, answer)),
      bridge.addMessageListener('AppError', ({ event, errorMessage }) => {
        if (event !== 'AppStartFailed') return
        Logger.captureException('planner.context.onAppError', errorMessage)
        showPageError(errorMessage, leave)
      }),
      // A room that was put into a project's plan is in its copies too: a page that starts again must not bring it
      // twice. One that is proposed is in no plan yet.
      bridge.addMessageListener('RoomCreated', () => {
        if (inputs.projectID !== undefined && !proposesNewRoom(inputs)) this.seeds.forget()
      }),
    ]
    return () => ends.forEach(end => end())
  }

  private readonly onLifecycle: LifecycleListener = (event, detail) => {
    Logger.devLog('[Planner::Lifecycle]', event, detail)
    const { state, leave } = this.planner
    if (event === 'ready') {
      state.set({ isReady: true, hasBeenReady: true })
      this.report('loading', 1)
    } else if (event === 'loadingCompleted') {
      this.finishOpening()
      this.report('loading', 1)
    } else if (event === 'killed') {
      if (!state.hasBeenReady) void distrustBuild()
      // Unsaved work is in a backup, and the next page reports its state anew.
      state.set({ isReady: false, hasChanges: false, canUndo: false, canRedo: false })
      this.askAfterCrash()
    } else if (event === 'error') {
      state.set({ isReady: false })
      showPageError(detail?.description, leave)
    }
  }

  private async launch(answer?: Answer<AppStart | undefined>) {
    const { bridge, platformToken, start, inputs, state, getServerURL, leave } = this.planner
    const parameters = await launchApp(
      { bridge, platformToken, report: this.report },
      () => startParametersOf(inputs, { ...start(), mode: state.mode, viewMode: state.viewMode, getServerURL }),
      leave,
    )
    this.report('loading', 0.6)
    answer?.(true, parameters)
  }

  private finishOpening() {
    const { inputs, state } = this.planner
    const { projectID, projectUUID, levelUUID, roomType, mediaID } = inputs
    if (state.mode === 'saveAsStart' && projectID !== undefined && levelUUID)
      void this.saveAs(projectID, projectUUID, levelUUID, roomType, mediaID !== undefined)
    else if (state.mode === 'mergeAsStart') state.set({ mode: 'edit' })
  }

  private askAfterCrash() {
    alert(translate('fallbackErrorJS.subtitle'), translate('planner.processDidTerminate.msg'), [
      { text: translate('planner.processDidTerminate.retry'), onPress: this.restart },
      { text: translate('planner.processDidTerminate.exit'), style: 'destructive', onPress: this.planner.leave },
    ])
  }

  private readonly restart = () => {
    const { bridge, inputs, state, params } = this.planner
    if (this.seeds.opensHomeAfterCrash) inputs.roomUUID = undefined
    state.set({ mode: this.seeds.modeAfterCrash, viewMode: params.viewMode, ctxEditMode: null })
    bridge.reload()
    // Products can only be added once the page has loaded its plan.
    const end = bridge.addLifecycleListener(event => {
      if (event !== 'ready') return
      end()
      bridge.run('forceGrayBoxes')
    })
  }

  private readonly report: NonNullable<Parameters<typeof launchApp>[0]['report']> = (phase, fraction) =>
    this.planner.loader.current?.setLoadingState(phase, fraction)
}
