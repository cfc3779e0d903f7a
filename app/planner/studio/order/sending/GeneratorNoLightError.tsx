import { Icon } from '@/components'
import { translate } from '@/i18n/translate'
import { WarningColor } from '@/theme'

import { OrderMessage } from './OrderMessage'

/** Shown when it is night in the picture and no lamp is on. */
export const GeneratorNoLightError = () => (
  <OrderMessage
    testID="noLightScreen"
    picture={<Icon name="warning" size={50} color={WarningColor} />}
    title={translate('lights.missing.title')}
    message={translate('lights.missing.desc')}
    button={{ title: translate('studio.success.button') }}
  />
)
