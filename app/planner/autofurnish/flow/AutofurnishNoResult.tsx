/*
 * Tells the user that a run brought no proposal, with the reason passed in the route's params or
 * else a general text. Its button leads back to the choice of pictures.
 */
import {
  type NavigationProp,
  type RouteProp,
  StackActions,
  useFocusEffect,
  useNavigation,
} from '@react-navigation/core'
import { useCallback } from 'react'

import { testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'

import { trackFurnishing } from '../trackFurnishing'
import { AutofurnishError } from './AutofurnishError'
import type { FlowRoutes } from './flowRoutes'

/** Shown when nothing in the pictures suits the room, or none could be loaded. */
export function AutofurnishNoResult({ route: { params } }: { route: RouteProp<FlowRoutes, 'autofurnishNoResult'> }) {
  const navigation = useNavigation<NavigationProp<FlowRoutes>>()
  const { setMode } = usePlannerServices()
  // Set again at each focus: in this mode the layer over the plan shows neither the cancel button
  // nor proposals. useCallback keeps the effect from running again at every render.
  useFocusEffect(useCallback(() => setMode('prepareAutofurnish'), [setMode]))
  return (
    <AutofurnishError
      {...testProp('autofurnishNoResultScreen')}
      title={translate('autoFurnish.noSuggestions.title')}
      description={params?.failure ?? translate('autoFurnish.noSuggestions.description')}
      actionText={translate('autoFurnish.noSuggestions.button')}
      onAction={() => {
        // popTo returns to the picture screen already below this one instead of stacking a second.
        navigation.dispatch(StackActions.popTo('mediasSelector'))
        trackFurnishing('navigation', 'no_result_back_to_media_selection')
      }}
    />
  )
}
