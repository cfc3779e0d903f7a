import { device } from '@/platform/device'
import { orientation } from '@/platform/orientation'
import { Logger } from '@/services/Logger'

/** The device class is fixed for the run. Tablets turn freely. */
export const { isTablet } = device

/** Whether the window is that of a phone on its side. A low one on a desk is none: nobody can turn it back. */
export const isPhoneOnItsSide = ({ width, height }: { width: number; height: number }): boolean =>
  width > height && !isTablet && device.hasScreenKeyboard

const lock = (to: keyof typeof orientation) => {
  if (isTablet) Logger.devLog('[Tablet] Orientation lock has been desactivated')
  else void orientation[to]()
}
export const lockToPortrait = (): void => lock('portrait')
export const lockToLandscape = (): void => lock('landscape')

/** Screens that may be turned. While one page of pictures gives way to another, both are in it. */
let turnable = 0
/** Lets the user turn the screen until the release that it answers with is called. */
export function letTurn(): () => void {
  if (turnable++ === 0) lock('free')
  return () => {
    if (--turnable === 0) lockToPortrait()
  }
}
