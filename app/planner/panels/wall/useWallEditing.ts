/*
 * Keeps a wall panel's edits in working copies and React state, and runs one command when the
 * panel unmounts. The copies are made on the first render, the returned object gives the panel its
 * fields and handlers, and the callback for useOnLeave compares everything with the selection at
 * the end. That callback reads direction and slope from its own render, so it relies on useOnLeave
 * calling the newest one.
 */
import { useState } from 'react'

import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { type Length, ParameterTypes, type WallDefinition } from '@/services/planner/vocabulary'

import { type EditedParameter, setValue, workingCopy } from '../editedParameter'
import { useOnLeave } from '../useOnLeave'

/**
 * A copy of the settings of one or several walls, which is sent to the plan when the panel closes, if anything has
 * changed.
 */
export function useWallEditing(selection: WallDefinition, isMetric: boolean) {
  const { run } = usePlannerServices()
  // Made once, so that re-renders keep what was typed; setValue changes these objects in place.
  const [wall] = useState(() => copyOf(selection))
  const [direction, setDirection] = useState(selection.wallLength?.direction ?? 1)
  const slope = useSlope(selection, isMetric)

  useOnLeave(() => {
    const wallLength = selection.wallLength && {
      ...selection.wallLength,
      currentValue: textOf(wall.length),
      direction,
    }
    // Spreading each parameter keeps its other fields, such as startValue, and replaces only
    // currentValue.
    const next = {
      thickness: { ...selection.thickness, currentValue: textOf(wall.thickness) },
      height: { ...selection.height, currentValue: textOf(wall.height) },
      isHeightToCeiling: { ...selection.isHeightToCeiling, currentValue: wall.upToCeiling.currentValue === true },
    }
    // Text is compared with text, so a thickness of 20 that was changed to 25 and back to 20
    // counts as unchanged. Without a wallLength the first part is undefined and the other three
    // decide.
    const isWallNew =
      (wallLength &&
        (wallLength.currentValue !== String(selection.wallLength?.currentValue) ||
          direction !== selection.wallLength?.direction)) ||
      next.thickness.currentValue !== String(selection.thickness.currentValue) ||
      next.height.currentValue !== String(selection.height.currentValue) ||
      next.isHeightToCeiling.currentValue !== selection.isHeightToCeiling.currentValue
    if (!isWallNew && !slope?.isNew()) return
    run('changeWallParameters', Object.assign(selection, next, { wallLength, slope: slope?.record() }))
  })

  return {
    ...wall,
    direction,
    setDirection,
    /** A wall that reaches the ceiling gets back the height that it had when the panel opened. */
    ceilingChosen(isOn: boolean) {
      // Turning the option off leaves the height as the field shows it.
      if (isOn) setValue(wall.height, selection.height.startValue)
    },
    slope,
  }
}

/**
 * Only null and undefined become '0'; an empty string passes through as it is.
 */
const textOf = ({ currentValue }: EditedParameter): Length => String(currentValue ?? 0)

/**
 * The length field starts at '0' for a selection without a wallLength, but then no length is sent
 * either.
 */
const copyOf = ({ wallLength, thickness, height, isHeightToCeiling }: WallDefinition) => ({
  length: length('wallLength', translate('planner.length'), wallLength?.currentValue ?? '0'),
  thickness: length('wallThickness', translate('planner.thickness'), thickness.currentValue),
  height: length(
    'wallHeight',
    translate('planner.height'),
    isHeightToCeiling.currentValue ? height.startValue : height.currentValue,
  ),
  upToCeiling: workingCopy({
    id: 'wallUpToCeiling',
    type: ParameterTypes.BOOLEAN,
    displayName: translate('planner.upToCeiling'),
    currentValue: isHeightToCeiling.currentValue,
    possibleValues: { set: [] },
  }),
})

const length = (id: string, displayName: string, currentValue: Length): EditedParameter =>
  workingCopy({ id, type: ParameterTypes.LENGTH, displayName, currentValue, possibleValues: { set: [] } })

const METRIC_SLOPE = '100'

/**
 * The upper part of a wall under a roof. While the slope is off, its fields show the values that it would start with.
 */
function useSlope({ slope }: WallDefinition, isMetric: boolean) {
  // Metric users get 100 for both sides, others the start value of the side in question.
  const resetOf = (side: 'height' | 'depth') => (isMetric ? METRIC_SLOPE : (slope?.[side].startValue ?? ''))
  const [isActive, setActive] = useState(slope?.active ?? false)
  const [sides] = useState(() => ({
    height: length(
      'slopeHeight',
      translate('planner.height'),
      slope?.active ? slope.height.currentValue : resetOf('height'),
    ),
    depth: length(
      'slopeDepth',
      translate('planner.depth'),
      slope?.active ? slope.depth.currentValue : resetOf('depth'),
    ),
  }))
  // Comes after the hooks above, since React needs the same hooks to run on each render.
  if (!slope) return undefined
  const reset = () => {
    setValue(sides.height, resetOf('height'))
    setValue(sides.depth, resetOf('depth'))
  }
  const differsFromStart = (side: 'height' | 'depth') => textOf(sides[side]) !== String(slope[side].startValue)
  return {
    ...sides,
    isActive,
    // Resetting on the way out means that a slope added again starts from the reset values.
    setActive(isOn: boolean) {
      setActive(isOn)
      if (!isOn) reset()
    },
    reset,
    // Evaluated when called, because the copies change in place.
    isReset: () => textOf(sides.height) === resetOf('height') && textOf(sides.depth) === resetOf('depth'),
    isNew: () => isActive !== slope.active || differsFromStart('height') || differsFromStart('depth'),
    record: () => ({
      active: isActive,
      height: { ...slope.height, currentValue: textOf(sides.height) },
      depth: { ...slope.depth, currentValue: textOf(sides.depth) },
    }),
  }
}
export type EditedSlope = NonNullable<ReturnType<typeof useSlope>>
