/*
 * Shows the refuse and accept buttons side by side in a bottom bar, and leaves both decisions to
 * useReview. Nothing is decided or stored here.
 */
import { ContentBottomBar, NimoButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { Style, useShadow, useThemedColors } from '@/theme'

import { useReview } from './useReview'

/** The buttons with which the owner accepts or refuses a proposal. */
export function ToolbarMenuActionUpdate() {
  const colors = useThemedColors()
  const shadow = useShadow('up')
  // While isAccepting is true, the reject button is disabled and the accept button shows its
  // progress, so the owner can't start a refusal while an acceptance is still under way. There is
  // no such flag for reject.
  const { isAccepting, accept, reject } = useReview()
  return (
    <ContentBottomBar
      absolute={false}
      leftComponent={
        <NimoButton
          {...testProp('rejectBT', translate('planner.shareAndCollab.acceptOrRefuseChanges.reject'))}
          title={translate('planner.shareAndCollab.acceptOrRefuseChanges.reject')}
          variant="outlined"
          color="danger"
          disabled={isAccepting}
          colors={colors}
          onPress={reject}
        />
      }
      rightComponent={
        <NimoButton
          {...testProp('acceptBT', translate('planner.shareAndCollab.acceptOrRefuseChanges.accept'))}
          title={translate('planner.shareAndCollab.acceptOrRefuseChanges.accept')}
          isLoading={isAccepting}
          colors={colors}
          onPress={accept}
          style={{ marginLeft: Style.spacing.small.x6 }}
        />
      }
      style={[shadow, { backgroundColor: colors.backgroundPaperPanel }]}
    />
  )
}
