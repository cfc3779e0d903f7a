/*
 * Turns two joysticks into a steady stream of walking commands for the planner, and keeps the
 * camera's field of view in step with the render mode. Each joystick writes to its own shared
 * value, which is null while nobody holds it. A reaction on the two values switches a frame
 * callback on and off, and that callback hands both positions to the React Native thread, where
 * the service is called.
 */
import { memo, useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { useAnimatedReaction, useFrameCallback, useSharedValue, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { Joystick } from '@/services/planner/records'
import { Sizes, Style } from '@/theme'

import { StudioJoystick } from './StudioJoystick'
import { DEFAULT_FOV, SPHERICAL_FOV } from './fieldsOfView'
import type { RenderMode } from '../session/renderModes'
import type { VideoMode } from '../session/videoMode'
import { useIsUprightPhone } from '../useIsUprightPhone'

interface StudioFPVControllersProps {
  renderMode: RenderMode
  videoMode: VideoMode
  /** The view only turns sideways. */
  fpvLockHeadYAxis: boolean
  setVideoMode: (mode: VideoMode) => void
}

/** Two joysticks: the left one walks, the right one looks around. */
export const StudioFPVControllers = memo(function StudioFPVControllers({
  renderMode,
  videoMode,
  fpvLockHeadYAxis,
  setVideoMode,
}: StudioFPVControllersProps) {
  const isNarrow = useIsUprightPhone()
  const eyeJoystick = useSharedValue<Joystick | null>(null)
  const sightJoystick = useSharedValue<Joystick | null>(null)
  // A change of render mode makes the view glide, for example from 70 to 92 degrees when it
  // becomes '360'.
  useFieldOfView(renderMode === '360' ? SPHERICAL_FOV : DEFAULT_FOV)

  const { run } = usePlannerServices()
  const move = (eye: Joystick | null, sight: Joystick | null) => run('onJoysticksDragMove', eye, sight)
  // It starts switched off, so an idle screen sends nothing. While it runs, both sticks go out
  // together on each frame, with null for the one that isn't held.
  const sender = useFrameCallback(() => scheduleOnRN(move, eyeJoystick.get(), sightJoystick.get()), false)
  // Runs on the React Native thread, because it sets React state. Taking hold of a stick while a
  // video is 'ready' also starts the recording; letting go doesn't end it.
  const steer = (isSteering: boolean) => {
    sender.setActive(isSteering)
    if (isSteering && videoMode === 'ready') setVideoMode('recording')
  }
  useAnimatedReaction(
    () => eyeJoystick.get() !== null || sightJoystick.get() !== null,
    (isSteering, wasSteering) => {
      // There is no earlier value on the first run, so it counts as not steering. A second finger
      // on the other stick changes nothing here, as the answer was already true.
      if (isSteering !== (wasSteering ?? false)) scheduleOnRN(steer, isSteering)
    },
  )

  return (
    <View style={[styles.row, isNarrow && styles.aboveButtons]}>
      <StudioJoystick testID="eyeJoystick" ioJoystickData={eyeJoystick} />
      <StudioJoystick testID="sightJoystick" ioJoystickData={sightJoystick} isLockY={fpvLockHeadYAxis} />
    </View>
  )
})

/** The camera's field of view in degrees. It glides to a new value. */
function useFieldOfView(target: number) {
  const { run } = usePlannerServices()
  const changeFOV = (degrees: number) => run('onChangeFOV', degrees)
  const fov = useSharedValue(target)
  useEffect(() => fov.set(withTiming(target)), [fov, target])
  useAnimatedReaction(
    () => fov.get(),
    (now, before) => {
      // The first run has no earlier value, so the starting field of view is sent too. After that
      // each step of the glide is sent.
      if (now !== before) scheduleOnRN(changeFOV, now)
    },
  )
}

const styles = StyleSheet.create({
  row: {
    ...StyleSheet.absoluteFill,
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
  // On an upright phone the joysticks don't fit beside the lenses and the button below them.
  aboveButtons: { bottom: 2 * (Sizes.minTouch + Style.spacing.small.x4) },
})
