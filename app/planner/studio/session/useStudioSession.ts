/*
 * Holds the state of a visit to the studio and sends the matching commands to the planner's page.
 * Effects turn the photo state, the render mode and the format into commands for session, view and
 * frame. In return come the `viewMode` passed in and the message `OnNewRecord`, which starts a
 * replay or ends the filming. The effects send nothing while `lockTransition` is set; once it
 * clears they run in the order in which they are written.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { useEffect, useState } from 'react'

import { useUserStore } from '@/models/stores'
import { useObserved } from '@/models/useObserved'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { Logger } from '@/services/Logger'
import { type ViewMode, ViewingModes } from '@/services/planner/vocabulary'
import { useLiveRef } from '@/services/useLiveRef'

import { type AspectRatioIndex, frameRatio, lookOf, nextFormat, type RenderMode } from './renderModes'
import type { VideoMode } from './videoMode'
import { SPHERICAL_FOV } from '../walk/fieldsOfView'

const { View2D, View3D, ViewFP } = ViewingModes

export interface StudioEntry {
  /** The view that the planner shows at present. */
  viewMode: ViewMode | undefined
  readonly: boolean
  /** Whether the studio takes pictures; otherwise it is only a walk through the home. */
  photoMode: boolean
  /** The page isn't ready for commands. */
  lockTransition: boolean
  canOpenStudio: boolean
}

/** The state of the studio, which the planner's page follows. */
export function useStudioSession({ viewMode: shown, readonly, photoMode, lockTransition, canOpenStudio }: StudioEntry) {
  const { run, runAndWait, addMessageListener } = usePlannerServices()
  const navigation = useNavigation<NavigationProp<PlannerRoutes>>()
  const userStore = useUserStore()
  const isAuthenticated = useObserved(() => userStore.isAuthenticated)

  // Set once a session command has succeeded, be it start or stop. Until then a shown `View2D` is
  // read as `View3D`; afterwards it passes unchanged. An undefined view gives `View3D` in both
  // cases.
  const [hasBegun, setBegun] = useState(false)
  // When it is entered from the 2D plan, the studio begins in 3D. Later the user may look from above.
  const viewMode = (shown ?? View2D) === View2D && !hasBegun ? View3D : (shown ?? View3D)
  const [isPhoto, setPhoto] = useState(photoMode)
  // The view counts only for the first value: a studio entered in `ViewFP` starts with renderHQ,
  // any other with aerian.
  const [renderMode, setRenderMode] = useState<RenderMode>(viewMode === ViewFP ? 'renderHQ' : 'aerian')
  const [aspectRatioIndex, setAspectRatioIndex] = useState<AspectRatioIndex>(0)
  const [fpvLockHeadYAxis, setLockHeadYAxis] = useState(false)
  const [videoMode, setVideoMode] = useState<VideoMode>()
  const [videoTotalTime, setVideoTotalTime] = useState<number>()

  // Depends on the view of the moment, not on the one at entry. When a picture begun from a walk
  // switches to aerian and `View3D` is shown, this turns false, and the quit button closes the
  // studio instead of going back to the walk.
  const canTogglePhoto = isAuthenticated && !readonly && viewMode === ViewFP && canOpenStudio && !photoMode

  // Errors are logged and not thrown again, so callers may drop the promise. After a failure
  // `setBegun` isn't reached.
  async function enableStudioPhoto(isStart: boolean) {
    try {
      await runAndWait(isStart ? 'studioStartSession' : 'studioStopSession')
      setBegun(true)
    } catch (error) {
      Logger.captureException('StudioLayer:enableStudioPhoto', error)
    }
  }
  // The effect calls this through a ref, so `viewMode` isn't among its dependencies: a change of
  // view alone neither starts nor stops a session.
  const followPhoto = useLiveRef(() => {
    if (viewMode === ViewFP) void enableStudioPhoto(isPhoto)
  })
  // The order matters: ending a session also brings back an earlier view.
  useEffect(() => {
    if (!lockTransition) followPhoto.current()
  }, [isPhoto, lockTransition, followPhoto])
  useEffect(() => {
    if (lockTransition) return
    if (renderMode === '360') run('setStudioViewMode', lookOf[renderMode].view, true, SPHERICAL_FOV)
    else run('setStudioViewMode', lookOf[renderMode].view, true)
  }, [renderMode, lockTransition, run])

  // Undefined for a walk and for 360, which have no frame. As a plain number it triggers the
  // effect only when the ratio differs: from renderHQ to video in 16:9 nothing is sent, to plan2D
  // 99 / 70 is.
  const frame = isPhoto && renderMode !== '360' ? frameRatio(renderMode, aspectRatioIndex) : undefined
  useEffect(() => {
    if (!lockTransition) run('setStudioFrame', frame)
  }, [frame, lockTransition, run])

  useEffect(
    () =>
      addMessageListener('OnNewRecord', duration => {
        // A duration of 0 counts as no film: the total time is cleared and the filming ends. One
        // of 12 is stored and opens the replay.
        setVideoTotalTime(duration || undefined)
        setVideoMode(duration ? 'replay' : undefined)
      }),
    [addMessageListener],
  )

  return {
    viewMode,
    isPhoto,
    setPhoto,
    canTogglePhoto,
    renderMode,
    setRenderMode,
    aspectRatioIndex,
    // Passed as an updater, so that two quick presses both count: 0 becomes 1, then 2.
    changeFormat: () => setAspectRatioIndex(nextFormat),
    fpvLockHeadYAxis,
    toggleHeadLock: () => setLockHeadYAxis(isLocked => !isLocked),
    videoMode,
    setVideoMode,
    videoTotalTime,
    setVideoTotalTime,
    toggleAerialView: () => run('setStudioViewMode', viewMode === View2D ? View3D : View2D, true),
    /** Runs while the curtains are closed. A walk needs no session. */
    runTransition(isOpening: boolean) {
      if (isPhoto || viewMode !== ViewFP) void enableStudioPhoto(isOpening)
    },
    // A film isn't produced at this point: "ready" only brings up the record toolbar. The other
    // modes leave for the screen that produces them, 360 without a format.
    generate() {
      if (renderMode === 'video') setVideoMode('ready')
      else if (renderMode === '360') navigation.navigate('produceMedia', { viewMode, renderMode })
      else navigation.navigate('produceMedia', { viewMode, renderMode, aspectRatioIndex })
    },
  }
}
export type StudioSession = ReturnType<typeof useStudioSession>
