/*
 * Shows the parts of one proposal as a row of cards that switch them on and off, with buttons to
 * go back or to keep the result. The proposal index from the route goes to useAdjustments, whose
 * options become the cards, and a press on a card calls its toggle. In the other direction,
 * messages from the planner scroll the row to the zone selected there. The planner is in edition
 * mode from the time the screen opens until it is removed. Keeping the proposal ends the run and
 * switches the planner to its edit mode.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/core'
import { useEffect, useMemo, useRef } from 'react'
import { View } from 'react-native'

import { FullScreenLoaderActivity, ListError, NimoButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { alert } from '@/platform/alert'
import { useThemedColors } from '@/theme'

import { furnishingOf } from '../FurnishingRun'
import { trackFurnishing } from '../trackFurnishing'
import { CardRow, type CardRowHandle } from './CardRow'
import { PanelTitle } from './PanelTitle'
import { ToolbarAutofurnishOptionsItem } from './ToolbarAutofurnishOptionsItem'
import { adjustmentsOf } from './adjustments'
import type { PanelRoutes } from './panelRoutes'
import { panelStyles } from './panelStyles'
import { useAdjustments } from './useAdjustments'

interface AutoFurnishOptionsScreenProps {
  route: RouteProp<PanelRoutes, 'optionsForProposal'>
  navigation: NavigationProp<PanelRoutes>
}

/** Lets the user remove parts of a proposal and bring them back, and then keep it. */
export function AutoFurnishOptionsScreen({ route, navigation }: AutoFurnishOptionsScreenProps) {
  const colors = useThemedColors()
  const { options, hasFailed, retry, toggle } = useAdjustments(route.params.proposalIndex)
  // Stays undefined until there are options, and that is what selects the loader or the error
  // below. Once there are items they are shown, whatever hasFailed says.
  const items = useMemo(() => options && adjustmentsOf(options), [options])
  const row = useRef<CardRowHandle>(null)
  const validate = useValidation()

  const { run, addMessageListener } = usePlannerServices()
  // While this screen shows, furniture can also be moved on the plan. A user who keeps the proposal goes on editing.
  useEffect(() => {
    run('changeAppSettings', { editionMode: true })
    // The effect's cleanup only removes the listener. Edition mode is switched off by the removal
    // of the screen itself, as when Back is pressed.
    return navigation.addListener('beforeRemove', () => run('changeAppSettings', { editionMode: false }))
  }, [run, navigation])
  // The list scrolls to the part that is selected on the plan.
  const firstZone = items?.findIndex(({ part }) => part === 0) ?? -1
  // Zones are counted from part 0, but other cards can stand before it. If part 0 is at place 2,
  // zone 3 is at place 5. Without items or without a part 0, firstZone is -1 and the message is
  // ignored. The effect runs again when firstZone changes, as the listener would otherwise keep
  // the old value.
  useEffect(
    () =>
      addMessageListener('AutoFurnishMessage', message => {
        if (message.type === 'onZoneChange' && firstZone >= 0) row.current?.scrollTo(firstZone + message.zoneIndex)
      }),
    [addMessageListener, firstZone],
  )

  return (
    <View style={[panelStyles.screen, { backgroundColor: colors.backgroundSelector }]}>
      <PanelTitle>{translate('autoFurnish.chooseLayout.title')}</PanelTitle>
      {items ? (
        <CardRow
          ref={row}
          items={items}
          keyOf={({ part }) => String(part)}
          renderCard={(item, style) => (
            <ToolbarAutofurnishOptionsItem item={item} isSelected={item.isOn} onSelect={toggle} style={style} />
          )}
        />
      ) : hasFailed ? (
        <ListError retry={retry} />
      ) : (
        <FullScreenLoaderActivity />
      )}
      <View style={panelStyles.actions}>
        <NimoButton
          {...testProp('backBT', translate('common.back'))}
          title={translate('common.back')}
          headIcon="chevronLeft"
          variant="outlined"
          flex
          colors={colors}
          onPress={() => navigation.goBack()}
        />
        <NimoButton
          {...testProp('validateBT', translate('autoFurnish.chooseLayout.validate'))}
          title={translate('autoFurnish.chooseLayout.validate')}
          flex
          colors={colors}
          onPress={validate}
        />
      </View>
    </View>
  )
}

/** Makes the proposal the furniture of the room, after asking users whose room is furnished already. */
function useValidation() {
  // Returns the handler of the validate button. Nothing is final until applyChoice runs, either at
  // once or from the alert.
  const planner = usePlannerServices()
  // Ends the run with true, for a proposal that is kept; the picture screen ends it with false
  // when it gets focus.
  function applyChoice() {
    furnishingOf(planner).end(true)
    planner.setMode('edit')
    trackFurnishing('cta', 'replace_layout_validate')
  }
  return () => {
    // A count of zero, or none at all, means that there is nothing to replace, so the question is
    // skipped.
    if (!planner.plannerTemp.autoFurnish.originalFurnituresCount) return applyChoice()
    // "No" has no handler and the alert can be dismissed: both leave the proposal and this screen
    // as they are.
    alert(
      translate('autoFurnish.replaceCurrentLayout.title'),
      translate('autoFurnish.replaceCurrentLayout.description'),
      [{ text: translate('common.no') }, { text: translate('common.yes'), onPress: applyChoice }],
      { cancelable: true },
    )
  }
}
