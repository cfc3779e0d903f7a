import type { RefObject } from 'react'
import type { SharedValue } from 'react-native-reanimated'

import type { BannerMessage } from '@/components/banners/MessageHelper'
import type { useSendEvent } from '@/models/useSendEvent'
import type { MessageBridge } from '@/plannerHost/page/MessageBridge'
import type { LoaderHandle } from '@/plannerHost/page/loading'

import type { PlannerState } from './PlannerState'
import type { PageSignIn } from './launchApp'
import type { PlannerNavigation } from './overPlanner'
import type { PlannerInputs } from './plannerInputs'
import type { StartSurroundings } from './startParameters'

/** What the planner uses of the app around it. Functions, as the answers can change while it is open. */
export interface Surroundings {
  bridge: MessageBridge
  getServerURL: (path: string) => string
  loader: RefObject<LoaderHandle | null>
  /** Moves the page up and down, for panels at the bottom. */
  translateY: SharedValue<number>
  navigation: PlannerNavigation
  banner: (message: BannerMessage) => void
  sendEvent: ReturnType<typeof useSendEvent>
  platformToken: PageSignIn['platformToken']
  /** Called when a scan needn't wait any longer: its room is safe in the plan. */
  scanDone: (path: string) => void
  start: () => Omit<StartSurroundings, 'mode' | 'viewMode' | 'getServerURL'>
}

/** Shared by all parts of the open planner. */
export interface PlannerCore extends Surroundings {
  /** The caller's parameters. `inputs` change while the planner is open, these don't. */
  params: Readonly<PlannerInputs>
  inputs: PlannerInputs
  state: PlannerState
  /** Leaves the planner, for the page of a project that was created meanwhile. */
  leave: () => void
}
