import { useEffect, useReducer, useState } from 'react'
import { StatusBar } from 'react-native'
import { useSharedValue, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { isTablet, lockToLandscape, lockToPortrait } from '@/navigation/orientation'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { Logger } from '@/services/Logger'
import { useLiveRef } from '@/services/useLiveRef'

import { animationReducer, curtainsAt, stepAt } from './frameSteps'

const CURTAINS_MS = 200
/** The time (ms) that the planner needs to change its view. */
const TURNING_MS = 1500
const LEAVING_MS = 500

export interface FrameVisit {
  /** "standalone": the planner itself was opened in the studio, so there is no opening and no way back. */
  presenter: 'embedded' | 'standalone'
  /** The planner isn't ready, so nothing moves. */
  lockTransition: boolean
  /** Called while the curtains are closed. */
  runTransition?: (isOpening: boolean) => void
  /** Whether the studio's controls may show. */
  setDisplayCmd: (canShow: boolean) => void
  onClose: () => void
}

/** Runs the steps into the studio and out of it. */
export function useFrameSteps(visit: FrameVisit, isMeasured: boolean) {
  const { presenter, lockTransition } = visit
  const { setMode, addLifecycleListener } = usePlannerServices()
  const [{ index, isOpening, current }, end] = useReducer(animationReducer, presenter === 'standalone' ? 2 : 0, stepAt)
  const curtainsProgression = useSharedValue(curtainsAt(index))
  const [wantsClose, setWantsClose] = useState(false)
  const live = useLiveRef(visit)

  useEffect(() => {
    if (index === 0 && isMeasured) end(0)
  }, [index, isMeasured])

  useEffect(() => {
    if (current !== 'curtainsDown' && current !== 'curtainsUp') return
    curtainsProgression.set(withTiming(curtainsAt(index), { duration: CURTAINS_MS }, () => scheduleOnRN(end, index)))
  }, [index, current, curtainsProgression])

  useEffect(() => {
    if (current !== 'rotating' || lockTransition) return
    let isOver = false
    const isAloneAnd = (when: boolean) => when && live.current.presenter === 'standalone'
    const turn = async () => {
      setMode(isOpening ? 'studioPhoto' : 'prepareStudioPhoto')
      if (isAloneAnd(isOpening)) await waited(TURNING_MS)
      if (isOver) return
      turnPhone(isOpening)
      if (isAloneAnd(!isOpening)) {
        await waited(LEAVING_MS)
        if (!isOver) live.current.onClose()
        return
      }
      live.current.runTransition?.(isOpening)
      await waited(TURNING_MS)
      end(index)
    }
    turn().catch((error: unknown) => {
      Logger.captureException('StudioLayer:handleTransition', error)
      live.current.onClose()
    })
    return () => {
      isOver = true
    }
  }, [index, current, isOpening, lockTransition, live, setMode])

  // If it is asked to close while it opens, the studio opens first and closes then.
  const isReady = current === 'ready'
  useEffect(() => {
    live.current.setDisplayCmd(isReady && !wantsClose)
    if (isReady && wantsClose) end(index)
  }, [isReady, wantsClose, index, live])
  const isClosed = current === 'close' && !isOpening
  useEffect(() => {
    if (isClosed) live.current.onClose()
  }, [isClosed, live])

  useEffect(
    () =>
      addLifecycleListener(event => {
        if (event === 'killed') live.current.onClose()
      }),
    [addLifecycleListener, live],
  )
  useEffect(() => () => turnPhone(false), [])

  return { isReady, isOpening, curtainsProgression, requestClose: () => setWantsClose(true) }
}

const waited = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))

/** Turns a phone on its side, as pictures are wider than high, and back again. */
function turnPhone(isIntoStudio: boolean) {
  if (isTablet) return
  if (isIntoStudio) lockToLandscape()
  else lockToPortrait()
  StatusBar.setHidden(isIntoStudio)
}
