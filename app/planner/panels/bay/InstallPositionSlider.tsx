/*
 * Lets a shared value follow the slider and copies its changes into the edited parameter.
 */
import { useAnimatedReaction, useSharedValue } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { Slider } from '@/components'
import { numberOf } from '@/components/fields/numberRules'
import { numberText } from '@/i18n/numbers'

import { type EditedParameter, setValue } from '../editedParameter'

const RANGE = [-1, 1] as const
const decimals = (value: number) => numberText(value, 2)

/** A slider for the place of a door or window between its neighbours; 0 is the middle. */
export function InstallPositionSlider({ parameter }: { parameter: EditedParameter }) {
  // The parameter gives the starting position only; a later change of it doesn't move the slider.
  const position = useSharedValue(numberOf(parameter.currentValue))
  // The parameter keeps the position as text, so 0.25 is stored as '0.25'.
  const store = (value: number) => setValue(parameter, String(value))
  useAnimatedReaction(
    () => position.get(),
    (value, before) => {
      // On the first run there is no earlier value, and the starting position isn't stored as if
      // it were an edit. Values outside −1 to 1 are dropped, not clamped.
      if (before !== null && value !== before && value >= -1 && value <= 1) scheduleOnRN(store, value)
    },
  )
  return (
    <Slider
      title={parameter.displayName}
      value={position}
      range={RANGE}
      formatValue={decimals}
      testID="installPositionSlider"
    />
  )
}
