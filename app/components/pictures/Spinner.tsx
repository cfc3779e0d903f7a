import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native'

import { translate } from '@/i18n/translate'

/** A spinner, which screen readers call "loading". */
export const Spinner = (indicator: ActivityIndicatorProps) => (
  <ActivityIndicator accessibilityLabel={translate('spoken.loading')} {...indicator} />
)
