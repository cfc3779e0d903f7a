import type { RouteProp } from '@react-navigation/core'

import { Icon } from '@/components'
import { translate } from '@/i18n/translate'

import type { OrderRoutes } from '../orderRoutes'
import { OrderMessage } from './OrderMessage'

/** Shown when the order was refused or not answered. */
export const GeneratorError = ({ route }: { route: RouteProp<OrderRoutes, 'generatorError'> }) => (
  <OrderMessage
    testID="orderErrorScreen"
    picture={<Icon name="close" size={50} color="rgba(210, 74, 83, 1)" />}
    title={translate('fallbackErrorJS.subtitle')}
    message={route.params.errorMessage}
    button={{ title: translate('planner.processDidTerminate.retry'), color: 'danger' }}
  />
)
