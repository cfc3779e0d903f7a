import type { SharedValue } from 'react-native-reanimated'

/** A busy page answers late: what a finger has set meanwhile stays. */
export function takeAnswer(value: SharedValue<number>, answer: number, unset = 0): void {
  if (value.get() === unset) value.set(answer)
}
