import { device } from '@/platform/device'
import { orientation } from '@/platform/orientation'
import type { ScreenOptions } from '@/platform/stack'
import { Logger } from '@/services/Logger'

/** The device class is fixed for the run. Tablets turn freely. */
export const { isTablet } = device

/** For screens that must stay upright on phones. */
export const screenOrientation: ScreenOptions['orientation'] = isTablet ? 'default' : 'portrait'

const lock = (to: keyof typeof orientation) => {
  if (isTablet) Logger.devLog('[Tablet] Orientation lock has been desactivated')
  else void orientation[to]()
}
export const lockToPortrait = (): void => lock('portrait')
export const lockToLandscape = (): void => lock('landscape')
