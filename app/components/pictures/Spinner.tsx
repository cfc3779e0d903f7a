import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native'

import { translate } from '@/i18n/translate'

/** Something is on its way. */
export const Spinner = (indicator: ActivityIndicatorProps) => (
  <ActivityIndicator accessibilityLabel={translate('spoken.loading')} {...indicator} />
)
