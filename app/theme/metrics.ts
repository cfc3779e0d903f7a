import { Dimensions, PixelRatio, type ViewStyle } from 'react-native'

/** The widest that centred content, forms and bars grow on a wide screen. */
export const TABLET_MAX_WIDTH = 500

// Measured once, as seen with the device upright: turning it changes nothing here.
const upright = ({ width, height }: { width: number; height: number }) =>
  [Math.round(Math.min(width, height)), Math.round(Math.max(width, height))] as const
export const [windowWidth, windowHeight] = upright(Dimensions.get('window'))
export const [screenWidth, screenHeight] = upright(Dimensions.get('screen'))
export const pixelRatio = PixelRatio.get()
export const fontScale = PixelRatio.getFontScale()

/** How much larger this screen is than the 375 points that the designs are drawn for. */
export const scallingRule = windowWidth / 375
export const calcScale = (size: number) => PixelRatio.roundToNearestPixel(size * scallingRule)

export const bottomBarHeight = 64
export const bottomBarWidth = 300
export const bottomBarBorderRadius = 32
export const buttonsSize = 38
export const minimalSquareTouchArea = (): ViewStyle => ({ minHeight: 48, minWidth: 48 })
