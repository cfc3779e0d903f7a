import { translate } from '@/i18n/translate'

import { UnavailabilityScreen } from './UnavailabilityScreen'

/** Stands in for the content of a screen while there is no connection. */
export const NetworkError = ({ close }: { close?: () => void }) => (
  <UnavailabilityScreen screen="noInternet" action={close} actionText={translate('common.close')} />
)
