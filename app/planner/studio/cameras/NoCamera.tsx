/*
 * A centred text that takes the place of a camera list when there is nothing to list.
 */
import { TText } from '@/components'
import { translate } from '@/i18n/translate'
import { useThemedColors } from '@/theme'

import { MARGIN_H } from '../sheet/sizes'

export const NoCamera = () => (
  <TText category="desc" color={useThemedColors().text} textAlign="center" style={{ marginHorizontal: MARGIN_H }}>
    {translate('studio.noCamera')}
  </TText>
)
