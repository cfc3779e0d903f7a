import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native'

import { translate } from '@/i18n/translate'

import { useIsSeen } from './useEndless'

/** A spinner, which screen readers call "loading". Out of sight, as below a long list, it rests. */
export function Spinner(indicator: ActivityIndicatorProps) {
  const [view, isSeen] = useIsSeen()
  return (
    <ActivityIndicator
      ref={view}
      animating={isSeen}
      hidesWhenStopped={false}
      accessibilityLabel={translate('spoken.loading')}
      {...indicator}
    />
  )
}
