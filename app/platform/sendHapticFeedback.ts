import { Vibration } from 'react-native'

export enum HapticStrength {
  Light,
  Medium,
  Strong,
}
const durations = { [HapticStrength.Light]: 400, [HapticStrength.Medium]: 500, [HapticStrength.Strong]: 600 }

/** Lets the user feel that something has happened. Devices that can't vibrate stay still. */
export const sendHapticFeedback = (strength = HapticStrength.Light): void => Vibration.vibrate(durations[strength])
