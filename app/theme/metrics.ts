import { Dimensions, PixelRatio, type ViewStyle } from 'react-native'

/** The largest width of centred content, forms and bars on a wide screen. */
export const TABLET_MAX_WIDTH = 500

// The size of the screen when held upright. Measured once, so it doesn't change when the device is turned.
const upright = ({ width, height }: { width: number; height: number }) =>
  [Math.round(Math.min(width, height)), Math.round(Math.max(width, height))] as const
export const [windowWidth, windowHeight] = upright(Dimensions.get('window'))
export const [screenWidth, screenHeight] = upright(Dimensions.get('screen'))
export const pixelRatio = PixelRatio.get()
export const fontScale = PixelRatio.getFontScale()

/** The width of this screen divided by 375, the width for which the designs were made. */
export const scallingRule = windowWidth / 375
export const calcScale = (size: number) => PixelRatio.roundToNearestPixel(size * scallingRule)

export const bottomBarHeight = 64
export const bottomBarWidth = 300
export const bottomBarBorderRadius = 32
export const buttonsSize = 38
export const minimalSquareTouchArea = (): ViewStyle => ({ minHeight: 48, minWidth: 48 })
