import { makeAutoObservable } from 'mobx'

import { translate } from '@/i18n/translate'
import { type Length, ParameterTypes, type WallDefinition } from '@/services/planner/vocabulary'

import { type EditedParameter, setValue, workingCopy } from '../editedParameter'

/** A copy of the settings of one or several walls, for as long as their panel is open. */
export class WallEditing {
  readonly length: EditedParameter
  readonly thickness: EditedParameter
  readonly height: EditedParameter
  readonly upToCeiling: EditedParameter
  readonly slope?: SlopeEditing
  /** The end that a new length moves. */
  direction: 1 | -1

  constructor(
    private readonly selection: WallDefinition,
    isMetric: boolean,
  ) {
    const { wallLength, thickness, height, isHeightToCeiling, slope } = selection
    this.length = length('wallLength', translate('planner.length'), wallLength?.currentValue ?? '0')
    this.thickness = length('wallThickness', translate('planner.thickness'), thickness.currentValue)
    this.height = length(
      'wallHeight',
      translate('planner.height'),
      isHeightToCeiling.currentValue ? height.startValue : height.currentValue,
    )
    this.upToCeiling = workingCopy({
      id: 'wallUpToCeiling',
      type: ParameterTypes.BOOLEAN,
      displayName: translate('planner.upToCeiling'),
      currentValue: isHeightToCeiling.currentValue,
      possibleValues: { set: [] },
    })
    this.slope = slope && new SlopeEditing(slope, isMetric)
    this.direction = wallLength?.direction ?? 1
    makeAutoObservable<this, 'selection'>(
      this,
      { selection: false, length: false, thickness: false, height: false, upToCeiling: false, slope: false },
      { autoBind: true },
    )
  }

  /** The names of a straight wall's two ends, as they lie on the screen: a new length moves one of them. */
  get ends(): [string, string] | undefined {
    const vector = this.selection.wallLength?.vector
    if (!vector) return undefined
    return Math.abs(vector._x) > Math.abs(vector._y)
      ? [translate('planner.direction.left'), translate('planner.direction.right')]
      : [translate('planner.direction.down'), translate('planner.direction.up')]
  }

  setDirection(direction: 1 | -1): void {
    this.direction = direction
  }

  /** A wall that reaches the ceiling gets back the height that it had when the panel opened. */
  ceilingChosen(isOn: boolean): void {
    if (isOn) setValue(this.height, this.selection.height.startValue)
  }

  /** What the plan gets, if anything has changed. It may take less than that, so the selection stays as it was. */
  result(): WallDefinition | undefined {
    const { selection, direction, slope } = this
    const wallLength = selection.wallLength && {
      ...selection.wallLength,
      currentValue: textOf(this.length),
      direction,
    }
    const next = {
      thickness: { ...selection.thickness, currentValue: textOf(this.thickness) },
      height: { ...selection.height, currentValue: textOf(this.height) },
      isHeightToCeiling: { ...selection.isHeightToCeiling, currentValue: this.upToCeiling.currentValue === true },
    }
    const isWallNew =
      (wallLength &&
        (wallLength.currentValue !== String(selection.wallLength?.currentValue) ||
          direction !== selection.wallLength?.direction)) ||
      next.thickness.currentValue !== String(selection.thickness.currentValue) ||
      next.height.currentValue !== String(selection.height.currentValue) ||
      next.isHeightToCeiling.currentValue !== selection.isHeightToCeiling.currentValue
    if (!isWallNew && !slope?.isNew()) return undefined
    return { ...selection, ...next, wallLength, slope: slope?.record() }
  }
}

const textOf = ({ currentValue }: EditedParameter): Length => String(currentValue ?? 0)

const length = (id: string, displayName: string, currentValue: Length): EditedParameter =>
  workingCopy({ id, type: ParameterTypes.LENGTH, displayName, currentValue, possibleValues: { set: [] } })

const METRIC_SLOPE = '100'

/**
 * The upper part of a wall under a roof. While the slope is off, its fields show the values that it would start with.
 */
export class SlopeEditing {
  isActive: boolean
  readonly height: EditedParameter
  readonly depth: EditedParameter

  constructor(
    private readonly slope: NonNullable<WallDefinition['slope']>,
    private readonly isMetric: boolean,
  ) {
    this.isActive = slope.active
    const start = (side: 'height' | 'depth') => (slope.active ? slope[side].currentValue : this.resetOf(side))
    this.height = length('slopeHeight', translate('planner.height'), start('height'))
    this.depth = length('slopeDepth', translate('planner.depth'), start('depth'))
    makeAutoObservable<this, 'slope' | 'isMetric'>(
      this,
      { slope: false, isMetric: false, height: false, depth: false },
      { autoBind: true },
    )
  }

  setActive(isOn: boolean): void {
    this.isActive = isOn
    if (!isOn) this.reset()
  }
  reset(): void {
    setValue(this.height, this.resetOf('height'))
    setValue(this.depth, this.resetOf('depth'))
  }
  get isReset(): boolean {
    return textOf(this.height) === this.resetOf('height') && textOf(this.depth) === this.resetOf('depth')
  }

  isNew(): boolean {
    const differsFromStart = (side: 'height' | 'depth') => textOf(this[side]) !== String(this.slope[side].startValue)
    return this.isActive !== this.slope.active || differsFromStart('height') || differsFromStart('depth')
  }
  record(): WallDefinition['slope'] {
    return {
      active: this.isActive,
      height: { ...this.slope.height, currentValue: textOf(this.height) },
      depth: { ...this.slope.depth, currentValue: textOf(this.depth) },
    }
  }

  private resetOf(side: 'height' | 'depth'): Length {
    return this.isMetric ? METRIC_SLOPE : this.slope[side].startValue
  }
}
