import type { SharedValue } from 'react-native-reanimated'

/** Takes over the page's value, unless a finger has changed it while the page was busy. */
export function takeAnswer(value: SharedValue<number>, answer: number, unset = 0): void {
  if (value.get() === unset) value.set(answer)
}
