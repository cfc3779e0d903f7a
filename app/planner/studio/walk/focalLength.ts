import { clamp } from '@/components/fields/sliderRules'

import { DEFAULT_FOV } from './fieldsOfView'

/** Width of a button in points. Three stand side by side. */
export const BUTTON_SIZE = 40
export const SLIDER_WIDTH = 3 * BUTTON_SIZE
export const CURSOR_POSITIONS = [20, 60, 100] as const
/** What is written on the buttons: how much closer things look. */
export const CURSOR_VALUES = [0.5, 1, 3] as const
const FOV_VALUES = [87, DEFAULT_FOV, 47] as const

// Functions that run beside the app's own thread only see helpers that are defined above them, so this one comes first.
function between(position: number, [left, middle, right]: readonly [number, number, number]): number {
  'worklet'
  const [start, centre, end] = CURSOR_POSITIONS
  const x = clamp(position, start, end)
  return x < centre
    ? left + ((x - start) / (centre - start)) * (middle - left)
    : middle + ((x - centre) / (end - centre)) * (right - middle)
}

export const fovAt = (position: number): number => {
  'worklet'
  return between(position, FOV_VALUES)
}

/** "0.8x" */
export function zoomText(position: number): string {
  'worklet'
  return `${Math.round(between(position, CURSOR_VALUES) * 10) / 10}x`
}

/** The button whose centre is nearest. */
export function nearestButton(position: number): 0 | 1 | 2 {
  'worklet'
  const [left, middle, right] = CURSOR_POSITIONS
  if (position < (left + middle) / 2) return 0
  return position < (middle + right) / 2 ? 1 : 2
}
