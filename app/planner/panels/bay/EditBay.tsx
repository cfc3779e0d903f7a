/*
 * Edits a door or a window on a copy and sends the result to the plan when the screen is left. The
 * inputs write to an OpeningEditing, which this observer reads while it renders, so a change there
 * renders the screen again. Sections for sizes, position and products appear as far as the opening
 * has such parameters. The selection itself is read but not changed here.
 */
import { type NavigationProp, type RouteProp, useNavigation, useRoute } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'

import { MeasureInput, SegmentedButtons, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { useUserStore } from '@/models/stores'
import type { RootRoutes } from '@/navigation/routes'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { useThemedColors } from '@/theme'

import { EditPanel } from '../EditPanel'
import { EditSection } from '../EditSection'
import { InstallPositionSlider } from './InstallPositionSlider'
import { OpeningEditing } from './OpeningEditing'
import { SideParameter } from './SideParameter'
import { EditProductParameters } from '../controls/EditProductParameters'
import { NumericParameter } from '../controls/NumericParameter'
import type { EditRoutes } from '../editRoutes'
import { ProductHeader } from '../furniture/ProductHeader'
import { useOnLeave } from '../useOnLeave'

/** All settings of the selected door or window. */
export const EditBay = observer(function EditBay() {
  // Besides being the source of the copy, the selection supplies the start value to which the wall
  // side is reset.
  const { selection } = useRoute<RouteProp<EditRoutes, 'innerEditBay'>>().params
  const { run } = usePlannerServices()
  // The initialiser runs at the first render alone, so later renders keep the edits. Sides are
  // held as 1 and −1: an opening side of −1 is shown as segment 0 and 1 as segment 1, and toggling
  // the wall side swaps one for the other.
  const [bay] = useState(() => new OpeningEditing(selection))
  // The result is built at the moment of leaving, so it holds the last edits.
  useOnLeave(() => run('changeBayParameters', bay.result()))
  const colors = useThemedColors()
  const { isMetric } = useUserStore()
  // Typed by the root routes, not by those of this stack, because the product header opens sheets
  // by their root names.
  const navigation = useNavigation<NavigationProp<RootRoutes>>()
  return (
    <EditPanel>
      <ProductHeader selection={selection} colors={colors} navigate={(sheet, of) => navigation.navigate(sheet, of)} />
      {bay.sizes.length > 0 && (
        <EditSection title={translate('planner.dimensions')}>
          {bay.sizes.map(size => (
            <NumericParameter key={size.id} parameter={size} parameters={bay.parameters} isMetric={isMetric} />
          ))}
        </EditSection>
      )}
      <EditSection title={translate('planner.position')}>
        <MeasureInput
          title={translate('planner.heightFromFloor')}
          testID="heightFromFloorInput"
          value={bay.altitude}
          onChangeValue={bay.setAltitude}
          isMetric={isMetric}
          colors={colors}
        />
        {bay.position && <InstallPositionSlider parameter={bay.position} />}
        <TText category="normal" color={colors.text}>
          {translate('planner.wallSide')}
        </TText>
        <SegmentedButtons
          flex
          colors={colors}
          items={[
            { key: 'left', title: translate('common.left'), icon: 'openLeft', testID: 'wallSide-1' },
            { key: 'right', title: translate('common.right'), icon: 'openRight', testID: 'wallSide1' },
          ]}
          selectedIndex={bay.openingSide === 1 ? 1 : 0}
          onPress={index => bay.setOpeningSide(index === 1 ? 1 : -1)}
        />
      </EditSection>
      <SideParameter
        title={translate('planner.wallSideTitle')}
        canReset={bay.wallSide !== selection.wallSide.startValue}
        onReset={() => bay.setWallSide(selection.wallSide.startValue)}
        onToggle={() => bay.setWallSide(bay.wallSide === 1 ? -1 : 1)}
      />
      {bay.products.length > 0 && (
        <EditSection title={translate('planner.materials')}>
          {bay.products.map(parameter => (
            <EditProductParameters key={parameter.id} parameter={parameter} />
          ))}
        </EditSection>
      )}
    </EditPanel>
  )
})
