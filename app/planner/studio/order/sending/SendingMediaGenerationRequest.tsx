/*
 * Sends the order as soon as it is mounted and shows a spinner meanwhile. It passes no button to
 * OrderMessage, so the user cannot leave by Back; useSending opens the screen with the result.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/core'
import { useEffect } from 'react'

import { Spinner } from '@/components'
import { translate } from '@/i18n/translate'
import { MainColor } from '@/theme'

import { type OrderRoutes, useOrder } from '../orderRoutes'
import { OrderMessage } from './OrderMessage'
import { textsOf } from './orderTexts'
import { useSending } from './useSending'

interface SendingProps {
  route: RouteProp<OrderRoutes, 'sendingMediaGenerationRequest'>
  navigation: NavigationProp<OrderRoutes>
}

export function SendingMediaGenerationRequest({ route, navigation }: SendingProps) {
  const order = useOrder()
  const send = useSending(order, route.params, navigation)
  // The function from useSending is new on each render, so listing it as a dependency would send
  // the order again with each render.
  useEffect(() => {
    void send()
    // eslint-disable-next-line react-hooks/exhaustive-deps -- an order is sent once
  }, [])
  return (
    <OrderMessage
      testID="sendingOrderScreen"
      picture={<Spinner size="large" color={MainColor} />}
      title={textsOf(order).sending}
      message={translate('studio.request.message')}
    />
  )
}
