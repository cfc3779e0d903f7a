/*
 * Draws the forward button for automatic furnishing, with its icon and title fixed here and its
 * behaviour left to the parent.
 */
import { NimoForwardButton, type NimoForwardButtonProps, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { useThemedColors } from '@/theme'

/**
 * Spread last on the button, but none of these replaces a prop set here.
 */
type Props = Pick<NimoForwardButtonProps, 'onPress' | 'style' | 'isLoading'>

/** Offers to furnish a room automatically. */
export const AutoProposalCard = (button: Props) => (
  <NimoForwardButton
    {...testProp('autoFurnishBT', translate('autoFurnish.title'))}
    icon="magicFurnish"
    title={translate('autoFurnish.title')}
    colors={useThemedColors()}
    {...button}
  />
)
