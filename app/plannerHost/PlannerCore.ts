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

/** What the planner needs of the app around it. Functions are asked each time anew. */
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
  /** The page has read the file of a scanned room. */
  scanOpened: (path: string) => void
  start: () => Omit<StartSurroundings, 'mode' | 'viewMode' | 'getServerURL'>
}

/** What every part of the open planner works with. */
export interface PlannerCore extends Surroundings {
  /** What the caller wanted. `inputs` change while the planner is open. */
  params: Readonly<PlannerInputs>
  inputs: PlannerInputs
  state: PlannerState
  /** Leaves for the page of a project that the user made meanwhile. */
  leave: () => void
}
