const states = ['close', 'curtainsDown', 'rotating', 'curtainsUp', 'ready'] as const
const READY = states.length - 1
const CLOSED = 2 * READY

/** The steps through which the studio opens, and in reverse order closes. */
export interface FrameStep {
  index: number
  isOpening: boolean
  current: (typeof states)[number]
}

export const stepAt = (index: number): FrameStep => ({
  index,
  isOpening: index < READY,
  current: states[READY - Math.abs(READY - index)] ?? 'close',
})

/** The step after the one that has ended. The end of an animation whose step was left before is ignored. */
export const animationReducer = (step: FrameStep, ended: number): FrameStep =>
  ended === step.index && ended < CLOSED ? stepAt(ended + 1) : step

/** 0: the whole planner shows. 1: the curtains are closed. 2: they are open as far as the frame. */
export const curtainsAt = (index: number): number => [0, 1, 1, 2, 2, 1, 1, 0, 0][index] ?? 0

export interface FrameSize {
  width: number
  height: number
}
/** The largest frame of this ratio (width over height) in the area. */
export const frameIn = ({ width, height }: FrameSize, ratio: number): FrameSize =>
  width >= height * ratio ? { width: height * ratio, height } : { width, height: width / ratio }
