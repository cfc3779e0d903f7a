/*
 * Shows the cancel and validate controls for a new room and turns their presses into page commands
 * through usePlacing. Cancelling closes the layer even if the command fails, whereas a failed
 * validation leaves it open for another try.
 */
import { NimoButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { trackAction } from '@/services/analytics/Analytics'
import { useThemedColors } from '@/theme'

import { PlaceRoomPanel } from './PlaceRoomPanel'
import { usePlacing } from './usePlacing'

const event = 'application_create_room'
const track = (label: string) => trackAction(event, label)

/** Controls while the user puts a new room in its place on the level. */
export function MergeRoomLayer() {
  const { disarmRoomCreationFlow, giveUpScan } = usePlannerServices()
  const { isBusy, send, end } = usePlacing('MergeRoomLayer')

  // The creation flow is disarmed before the wait, so this happens whatever the page answers. The
  // scan is given up only if the page has carried out the cancellation while the layer was still
  // open.
  async function cancel() {
    disarmRoomCreationFlow()
    if (await send('cancelCurrentMerge', 'cancel')) {
      giveUpScan()
      track('cancel_integrate_creation')
    }
    end()
  }
  async function validate() {
    // False also means that the layer was closed meanwhile, for example by a cancel pressed during
    // the validation; then nothing is tracked.
    if (!(await send('validateCurrentMerge', 'validate'))) return
    end()
    track('validate_integrate_creation')
  }
  return (
    <PlaceRoomPanel
      title={translate('planner.merge.instruction')}
      description={translate('planner.merge.descRoom')}
      cancel={{ testID: 'cancelMergeSelectorBT', onPress: () => void cancel() }}
    >
      <NimoButton
        {...testProp('validateMergeBT', translate('button.validate'))}
        title={translate('button.validate')}
        disabled={isBusy}
        isLoading={isBusy}
        colors={useThemedColors()}
        onPress={() => void validate()}
      />
    </PlaceRoomPanel>
  )
}
