import { Gesture } from 'react-native-gesture-handler'
import {
  cancelAnimation,
  type SharedValue,
  useAnimatedReaction,
  useDerivedValue,
  useSharedValue,
  withDecay,
} from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { useDeviceTurn } from '@/platform/rotationSensor'

import { FIRST_LONGITUDE, fovOf, INITIAL_FOV, sightOf } from './camera'

const MAX_LAT = 85
/** Degrees by which the view turns for each point of a drag. */
const DRAG_SENSITIVITY = 0.1
const DECAY_DECELERATION = 0.998
/** The view only runs on if the finger leaves faster than this, in points per second. */
const MIN_VELOCITY = 50

/** Turns a 360° view by finger or mouse, and by turning the device. */
export function useLookAround(followsDevice: boolean, onLook: (lon: number, lat: number, fov: number) => void) {
  const lon = useSharedValue(FIRST_LONGITUDE)
  const lat = useSharedValue(0)
  const fov = useSharedValue(INITIAL_FOV)
  const start = useSharedValue({ lon: 0, lat: 0 })
  /** The number of axes on which a drag still moves the view. While it isn't 0, turning the device has no effect. */
  const holds = useSharedValue(0)
  useFollowedDevice(lon, lat, holds, followsDevice)

  useAnimatedReaction(
    () => ({ lon: lon.get(), lat: lat.get(), fov: fov.get() }),
    (now, before) => {
      if (now.lon !== before?.lon || now.lat !== before.lat || now.fov !== before.fov)
        scheduleOnRN(onLook, now.lon, now.lat, now.fov)
    },
  )

  const release = () => {
    'worklet'
    holds.set(holds.get() - 1)
  }
  const fling = (axis: SharedValue<number>, velocity: number, clamp?: [number, number]) => {
    'worklet'
    if (Math.abs(velocity) <= MIN_VELOCITY) return release()
    axis.set(withDecay({ velocity: velocity * DRAG_SENSITIVITY, deceleration: DECAY_DECELERATION, clamp }, release))
  }
  const drag = Gesture.Pan()
    .onStart(() => {
      cancelAnimation(lon)
      cancelAnimation(lat)
      holds.set(holds.get() + 2)
      start.set({ lon: lon.get(), lat: lat.get() })
    })
    .onChange(({ translationX, translationY }) => {
      lon.set(start.get().lon - translationX * DRAG_SENSITIVITY)
      lat.set(start.get().lat + translationY * DRAG_SENSITIVITY)
    })
    .onEnd(({ velocityX, velocityY }) => {
      fling(lon, -velocityX)
      fling(lat, velocityY, [-MAX_LAT, MAX_LAT])
    })
  const pinch = Gesture.Pinch().onChange(({ scale }) => fov.set(fovOf(scale)))
  return {
    gesture: Gesture.Simultaneous(drag, pinch),
    /** Reports the view again, for a page that was still loading before. */
    tellAgain: () => onLook(lon.get(), lat.get(), fov.get()),
  }
}

/** Lets the device turn the view, always starting from the present direction. */
function useFollowedDevice(
  lon: SharedValue<number>,
  lat: SharedValue<number>,
  holds: SharedValue<number>,
  isWanted: boolean,
) {
  const turn = useDeviceTurn()
  const isFollowed = useDerivedValue(() => isWanted && holds.get() === 0)
  const offset = useSharedValue<{ lon: number; lat: number } | null>(null)
  useAnimatedReaction(
    () => (isFollowed.get() ? turn.get() : null),
    held => {
      if (!held) return offset.set(null)
      const sight = sightOf(held)
      const from = offset.get() ?? { lon: lon.get() - sight.lon, lat: lat.get() - sight.lat }
      offset.set(from)
      lon.set(sight.lon + from.lon)
      lat.set(sight.lat + from.lat)
    },
  )
}
