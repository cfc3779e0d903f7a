import { useEffect } from 'react'
import { useAnimatedReaction, useSharedValue } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { Slider, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'

import { ToolPanel } from './ToolPanel'
import { takeAnswer } from '../panels/takeAnswer'

/** The opacity before the page has told it, or without a picture. */
const UNKNOWN = -1

/** A slider for the opacity of the floor plan under the level. */
export function FloorPlanOpacityLayer() {
  const { run, runAndWait, setCtxEditMode } = usePlannerServices()
  /** Percent. */
  const opacity = useSharedValue(UNKNOWN)
  useEffect(() => {
    runAndWait('getFloorPlanData').then(
      data => takeAnswer(opacity, data.opacity === UNKNOWN ? UNKNOWN : data.opacity * 100, UNKNOWN),
      // After a failure the slider stays at its start, and still works.
      () => {},
    )
  }, [runAndWait, opacity])

  const show = (percent: number) => run('setFloorPlanOpacity', percent / 100)
  useAnimatedReaction(
    () => opacity.get(),
    (now, before) => {
      if (before !== null && now !== before) scheduleOnRN(show, now)
    },
  )
  return (
    <ToolPanel title={translate('floorPlan.changeOpacity')} close={() => setCtxEditMode(null)}>
      <Slider
        {...testProp('floorPlanOpacityInput')}
        title={translate('floorPlan.opacity')}
        value={opacity}
        unit="%"
        range={[0, 100]}
        showInput={false}
      />
    </ToolPanel>
  )
}
