/*
 * Ends the flow for a room that pictures can't furnish: both the button and any other way of
 * leaving give up the furnishing, which puts the planner back to editing.
 */
import { useNavigation } from '@react-navigation/core'

import { testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'

import { useOnLeave } from '../../panels/useOnLeave'
import { furnishingOf } from '../FurnishingRun'
import { AutofurnishError } from './AutofurnishError'

/** Shown for kitchens: they are built to measure, and pictures say too little about them. */
export function AutofurnishUnavailable() {
  const navigation = useNavigation()
  const { giveUp } = furnishingOf(usePlannerServices())
  // Covers Back as well. After the button it runs a second time, which is harmless: no run is
  // active and the mode is no longer a furnishing one.
  useOnLeave(giveUp)
  return (
    <AutofurnishError
      {...testProp('unavailableYetScreen')}
      title={translate('autoFurnish.notAvailable.title')}
      description={translate('autoFurnish.notAvailable.description')}
      actionText={translate('autoFurnish.notAvailable.button')}
      onAction={() => {
        giveUp()
        navigation.goBack()
      }}
    />
  )
}
