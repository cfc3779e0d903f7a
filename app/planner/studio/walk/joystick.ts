import { clamp } from '@/components/fields/sliderRules'
import type { Joystick } from '@/services/planner/records'

/** Size of the pad in points, which is also the area that takes touches. */
export const PAD_SIZE = 120
export const HALF_PAD_SIZE = PAD_SIZE / 2
export const HALF_JOYSTICK_SIZE = 30

/** The knob's place in the pad, from its corner, for a finger at (x, y). `isLockY`: it only moves sideways. */
export function joystickAt(x: number, y: number, isLockY: boolean): { knob: { x: number; y: number }; data: Joystick } {
  'worklet'
  const right = clamp(x, 0, PAD_SIZE) - HALF_PAD_SIZE
  const up = isLockY ? 0 : HALF_PAD_SIZE - clamp(y, 0, PAD_SIZE)
  const direction = Math.atan2(up, right)
  const distance = Math.min(Math.hypot(right, up), HALF_PAD_SIZE)
  return {
    knob: {
      x: HALF_PAD_SIZE + distance * Math.cos(direction),
      y: HALF_PAD_SIZE - distance * Math.sin(direction),
    },
    data: { angle: direction - Math.PI / 2, force: distance / HALF_PAD_SIZE },
  }
}
