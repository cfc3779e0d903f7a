import { SensorType, type SharedValue, useAnimatedSensor, useDerivedValue } from 'react-native-reanimated'

import { type Turn, turnOfScreen } from './Turn'
import { device } from './device'

const isAndroid = device.platform === 'android'
// What the library would make of it is for a device that lies on a table.
const raw = { adjustToInterfaceOrientation: false }

/** How the device is held, as often as it tells; null while it doesn't. */
export function useDeviceTurn(): SharedValue<Turn | null> {
  const { sensor } = useAnimatedSensor(SensorType.ROTATION, raw)
  return useDerivedValue(() => {
    const { qw, qx, qy, qz, interfaceOrientation } = sensor.get()
    if (!qw && !qx && !qy && !qz) return null
    // The library gives Android's axes in another order.
    const turn = isAndroid ? { qw, qx, qy: -qz, qz: qy } : { qw, qx, qy, qz }
    return turnOfScreen(turn, interfaceOrientation)
  })
}
