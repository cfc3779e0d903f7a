/*
 * Shows the settings of the walls in the route's parameters and runs one command for them when the
 * panel goes away. A single WallEditing holds the working values in the meantime: the fields get
 * its parameters, the buttons and the ceiling switch call its methods, and the observer wrapper
 * redraws the panel when an observable value read here changes.
 */
import { type RouteProp, useRoute } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'

import { SegmentedButtons } from '@/components'
import { translate } from '@/i18n/translate'
import { useUserStore } from '@/models/stores'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { useThemedColors } from '@/theme'

import { EditPanel } from '../EditPanel'
import { EditSection } from '../EditSection'
import { EditBooleanParameter } from '../controls/EditBooleanParameter'
import { NumericParameter } from '../controls/NumericParameter'
import type { EditRoutes } from '../editRoutes'
import { useOnLeave } from '../useOnLeave'
import { SlopeParameter } from './SlopeParameter'
import { WallEditing } from './WallEditing'

/** All settings of the selected walls. */
export const EditWall = observer(function EditWall() {
  const { selection } = useRoute<RouteProp<EditRoutes, 'wallParameters'>>().params
  const colors = useThemedColors()
  const { isMetric } = useUserStore()
  const { run } = usePlannerServices()
  // The initializer counts for the first render only, so what has been typed survives later ones.
  // A selection or a unit that changes while the panel is mounted is not taken over.
  const [wall] = useState(() => new WallEditing(selection, isMetric))
  // The result is undefined when no difference was found, and then no command is run.
  useOnLeave(() => {
    const changed = wall.result()
    if (changed) run('changeWallParameters', changed)
  })
  return (
    <EditPanel>
      <EditSection title={translate('planner.dimensions')}>
        {selection.wallLength && <NumericParameter parameter={wall.length} isMetric={isMetric} />}
        {wall.ends && (
          <SegmentedButtons
            flex
            colors={colors}
            items={wall.ends.map((title, index) => ({
              key: title,
              title,
              testID: `direction-button-${index ? 1 : -1}`,
            }))}
            selectedIndex={wall.direction === 1 ? 1 : 0}
            onPress={index => wall.setDirection(index ? 1 : -1)}
          />
        )}
        <NumericParameter parameter={wall.thickness} isMetric={isMetric} />
        <NumericParameter
          parameter={wall.height}
          isMetric={isMetric}
          disabled={wall.upToCeiling.currentValue === true}
        />
        <EditBooleanParameter parameter={wall.upToCeiling} onChange={wall.ceilingChosen} />
      </EditSection>
      {wall.slope && <SlopeParameter slope={wall.slope} isMetric={isMetric} />}
    </EditPanel>
  )
})
