/*
 * Feeds the browser's orientation events into a shared value, which stays null until a reading has
 * all three angles. The listeners last from mount to unmount.
 */
import { useEffect } from 'react'
import { useSharedValue } from 'react-native-reanimated'

import { type Turn, turnOfScreen } from './Turn'
import type { useDeviceTurn as phone } from './rotationSensor'

/** Some browsers ask the user for permission, and only after a press. */
type Guarded = { requestPermission?: () => Promise<unknown> }

export const useDeviceTurn: typeof phone = () => {
  const turn = useSharedValue<Turn | null>(null)
  useEffect(() => {
    const follow = ({ alpha, beta, gamma }: DeviceOrientationEvent) => {
      // A browser without the sensor may report null angles; the last known turn then stays.
      if (alpha !== null && beta !== null && gamma !== null)
        turn.set(turnOfScreen(turnOf(alpha, beta, gamma), screen.orientation?.angle ?? 0))
    }
    const ask = () => void (window.DeviceOrientationEvent as Guarded | undefined)?.requestPermission?.().catch(() => {})
    window.addEventListener('deviceorientation', follow)
    // Capturing hears the click even if a control stops it from bubbling.
    window.addEventListener('click', ask, { once: true, capture: true })
    return () => {
      window.removeEventListener('deviceorientation', follow)
      window.removeEventListener('click', ask, { capture: true })
    }
  }, [turn])
  return turn
}

/** Rotations around the device's z, then x, then y axis, in degrees. */
function turnOf(alpha: number, beta: number, gamma: number): Turn {
  // Dividing by 360 instead of 180 gives half angles, as a quaternion needs: alpha 90 with the
  // others 0 makes z π/4, so qw and qz are both about 0.707.
  const [z, x, y] = [alpha, beta, gamma].map(angle => (angle * Math.PI) / 360) as [number, number, number]
  const [cx, cy, cz, sx, sy, sz] = [Math.cos(x), Math.cos(y), Math.cos(z), Math.sin(x), Math.sin(y), Math.sin(z)]
  return {
    qw: cx * cy * cz - sx * sy * sz,
    qx: sx * cy * cz - cx * sy * sz,
    qy: cx * sy * cz + sx * cy * sz,
    qz: cx * cy * sz + sx * sy * cz,
  }
}
