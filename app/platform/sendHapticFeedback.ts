import { Vibration } from 'react-native'

export enum HapticStrength {
  Light,
  Medium,
  Strong,
}
const durations = { [HapticStrength.Light]: 400, [HapticStrength.Medium]: 500, [HapticStrength.Strong]: 600 }

/** Vibrates shortly to confirm an action. Does nothing on devices that can't. */
export const sendHapticFeedback = (strength = HapticStrength.Light): void => Vibration.vibrate(durations[strength])
