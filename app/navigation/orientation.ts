import { device } from '@/platform/device'
import { orientation } from '@/platform/orientation'
import { Logger } from '@/services/Logger'

/** Whether the device is a tablet, which turns freely. It stays the same for the run. */
export const { isTablet } = device

/**
 * Whether the window is that of a phone on its side. A low window on a computer or a tablet doesn't count: its user
 * can't turn it back.
 */
export const isPhoneOnItsSide = ({ width, height }: { width: number; height: number }): boolean =>
  width > height && device.isPhone

const lock = (to: keyof typeof orientation) => {
  if (isTablet) Logger.devLog('[Tablet] Orientation lock has been desactivated')
  else void orientation[to]()
}
export const lockToPortrait = (): void => lock('portrait')
export const lockToLandscape = (): void => lock('landscape')

/** Number of open screens that may be turned. While one page of pictures replaces another, both count. */
let turnable = 0
/** Lets the user turn the screen until the function that it returns is called. */
export function letTurn(): () => void {
  if (turnable++ === 0) lock('free')
  return () => {
    if (--turnable === 0) lockToPortrait()
  }
}
