import { useRef } from 'react'

import { SegmentedButtons } from '@/components'
import { translate } from '@/i18n/translate'
import { useThemedColors } from '@/theme'

import { usePanelLighting } from './useLighting'

/** The sun's height by day, if the user hasn't set one. */
const USUAL_DAY = Math.PI / 6

/** Switches between day and night. By day the sun returns to where it was. */
export function DayAndNightToggle() {
  const colors = useThemedColors()
  const { isNight, polarAngle, toggleDayNight } = usePanelLighting()
  const dayAngle = useRef(USUAL_DAY)
  const choose = (toNight: boolean) => {
    if (toNight && !isNight) dayAngle.current = polarAngle.get()
    void toggleDayNight(toNight ? Math.PI : dayAngle.current)
  }
  return (
    <SegmentedButtons
      flex
      colors={colors}
      items={[
        { key: 'day', title: translate('studio.moods.day') },
        { key: 'night', title: translate('studio.moods.night') },
      ]}
      selectedIndex={isNight ? 1 : 0}
      onPress={index => choose(index === 1)}
    />
  )
}
