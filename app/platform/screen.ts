import { Dimensions, PixelRatio } from 'react-native'

const { width, height } = Dimensions.get('window')

/** The app's window when it started, in points. What was chosen for it stays for the run. */
export const screen = { longSide: Math.max(width, height), pixelRatio: PixelRatio.get() }
