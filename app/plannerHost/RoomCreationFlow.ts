import { observable, reaction, runInAction } from 'mobx'

import { PLANNER_ONBOARDING_KEY } from '@/models/storageKeys'
import { trackAction } from '@/services/analytics/Analytics'
import { loadString } from '@/services/storage'

import type { PlannerCore } from './PlannerCore'
import { DEFAULT_DOOR, DEFAULT_WINDOW } from './planCommands'

export type RoomCreationStep = 'doors' | 'windows'

const products: Record<RoomCreationStep, string> = { doors: DEFAULT_DOOR, windows: DEFAULT_WINDOW }
const nextOf: Record<RoomCreationStep, RoomCreationStep | null> = { doors: 'windows', windows: null }

/**
 * Leads through doors and then windows for a new room: each step opens the tool that places them, and can be skipped.
 * What creates a room calls `arm` before.
 */
export class RoomCreationFlow {
  private isArmed: boolean
  /** The next step, which waits until no other tool is open. */
  private readonly queued = observable.box<RoomCreationStep | null>(null)
  /** The tool closes only to open again for the next step. */
  private leadsOn = false
  /** The tutorial explains doors and windows itself, so the steps wait until it was offered. */
  private waitsForTutorial = false

  constructor(private readonly planner: PlannerCore) {
    this.isArmed = planner.inputs.startRoomCreationFlow === true
    void this.expectTutorial()
  }

  readonly arm = (): void => {
    this.isArmed = true
  }
  readonly disarm = (): void => {
    this.isArmed = false
  }
  readonly clearSkipForOnboarding = (): void => {
    this.waitsForTutorial = false
  }

  readonly leaveStep = (placedCount: number): void => {
    const { bridge, state } = this.planner
    const { roomCreationStep: step } = state
    if (!step) return
    track(`${placedCount ? 'validate' : 'skip'}_${step}`, { openings_count: placedCount })
    const next = nextOf[step]
    this.leadsOn = next !== null
    bridge.run('enableBayManip', false)
    if (next) this.queue(next)
  }

  /** Starts to listen, and returns what ends it. */
  follow(): () => void {
    const { bridge, state } = this.planner
    const ends = [
      bridge.addMessageListener('RoomCreated', () => {
        if (!this.isArmed) return
        this.isArmed = false
        if (!this.isHeldBack) this.queue('doors')
      }),
      bridge.addMessageListener('ApplyBayEvent', ({ enable }) => {
        if (enable !== false) return
        // The present step stays until the next one starts.
        if (this.leadsOn) this.leadsOn = false
        else state.set({ roomCreationStep: null })
      }),
      // After a restart of the page no tool is open.
      bridge.addLifecycleListener(event => {
        if (event === 'killed') this.forget()
      }),
      reaction(
        () => state.isReady && !state.ctxEditMode && this.queued.get(),
        step => step && this.start(step),
      ),
      reaction(
        () => state.record.isOnboardingPlanner,
        isRunning => isRunning && this.giveWay(),
      ),
    ]
    return () => ends.forEach(end => end())
  }

  private get isHeldBack(): boolean {
    return this.waitsForTutorial || this.planner.state.record.isOnboardingPlanner
  }

  private start(step: RoomCreationStep) {
    this.queue(null)
    if (this.isHeldBack) return
    const { bridge, state } = this.planner
    state.set({ roomCreationStep: step })
    bridge.run('enableBayManip', true, products[step], undefined, undefined, undefined, true)
    track(`start_${step}`)
  }

  private giveWay() {
    const isOpen = this.planner.state.roomCreationStep !== null
    this.forget()
    if (isOpen) this.planner.bridge.run('enableBayManip', false)
  }

  private forget() {
    this.queue(null)
    this.leadsOn = false
    this.planner.state.set({ roomCreationStep: null })
  }

  private queue(step: RoomCreationStep | null) {
    runInAction(() => this.queued.set(step))
  }

  private async expectTutorial() {
    this.waitsForTutorial = true
    if (this.planner.inputs.showOnboarding) return
    const offered = await loadString(PLANNER_ONBOARDING_KEY).catch(() => 'OK')
    if (offered !== null) this.waitsForTutorial = false
  }
}

const event = 'application_create_room'
const track = (label: string, more?: object) => trackAction(event, label, { ...more })
