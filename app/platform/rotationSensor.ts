import { SensorType, type SharedValue, useAnimatedSensor, useDerivedValue } from 'react-native-reanimated'

import { type Turn, turnOfScreen } from './Turn'
import { device } from './device'

const isAndroid = device.platform === 'android'
// Raw values, as the library's adjustment is made for a device that lies on a table.
const raw = { adjustToInterfaceOrientation: false }

/** The device's orientation in space, updated constantly; null while it isn't known. */
export function useDeviceTurn(): SharedValue<Turn | null> {
  const { sensor } = useAnimatedSensor(SensorType.ROTATION, raw)
  return useDerivedValue(() => {
    const { qw, qx, qy, qz, interfaceOrientation } = sensor.get()
    if (!qw && !qx && !qy && !qz) return null
    // On Android the library mixes up the axes.
    const turn = isAndroid ? { qw, qx, qy: -qz, qz: qy } : { qw, qx, qy, qz }
    return turnOfScreen(turn, interfaceOrientation)
  })
}
