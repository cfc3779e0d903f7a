import { Dimensions, PixelRatio } from 'react-native'

const { width, height } = Dimensions.get('window')

/** The size of the window at the start, in points. Layouts that were chosen for it stay for the run. */
export const screen = { longSide: Math.max(width, height), pixelRatio: PixelRatio.get() }
