/*
 * Starts the move of the selected cells on the page as soon as it is mounted, then offers to
 * validate, cancel or remove them. Each action goes through usePlacing, which counts pending
 * commands and ignores answers that arrive after closing. Analytics record a step only when the
 * page has carried it out.
 */
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'

import { NimoButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { trackAction } from '@/services/analytics/Analytics'
import { useLiveRef } from '@/services/useLiveRef'
import { Style, useThemedColors } from '@/theme'

import { PlaceRoomPanel } from './PlaceRoomPanel'
import { usePlacing } from './usePlacing'

const event = 'application_planner_moveCells'
const track = (label: string) => trackAction(event, label)

/** Controls while the selected room, or part of the outdoors, is moved or deleted. */
export function MoveCellsLayer({ isRoom }: { isRoom: boolean }) {
  const colors = useThemedColors()
  // Busy from the start command on, as that counts as pending too. If cancel is pressed before the
  // start is answered, two commands are pending, and isBusy stays true until both have settled.
  const { isBusy, send, end } = usePlacing('MoveCellsLayer')
  const start = useLiveRef(async () => {
    if (await send('startMoveSelectedCells', 'start')) track('start')
  })
  // Depends on the ref and not on the function, which is a new one on each render and would send
  // the start command again. The void drops the promise, as an effect may return nothing but a
  // cleanup.
  useEffect(() => void start.current(), [start])

  // Closes the layer even when the command fails. The name serves three times: it picks the
  // command, is the analytics label and marks the logged error, so 'cancel' sends cancelMoveRoom
  // and a failure is logged as MoveCellsLayer::cancel.
  async function leave(name: 'cancel' | 'remove') {
    if (await send(name === 'cancel' ? 'cancelMoveRoom' : 'removeSelectedRoom', name)) track(name)
    end()
  }
  async function validate() {
    // Unlike leave, a failure returns before end, so the user can validate again or give up.
    if (!(await send('validateMoveRoom', 'validate'))) return
    end()
    track('validate')
  }
  const validateTitle = translate('planner.merge.validateLocation')
  const removeTitle = translate(isRoom ? 'planner.merge.removeRoom' : 'planner.merge.removeExterior')
  return (
    <PlaceRoomPanel
      title={translate(isRoom ? 'planner.merge.moveRoomInstruction' : 'planner.merge.moveExteriorInstruction')}
      description={translate(isRoom ? 'planner.merge.descRoom' : 'planner.merge.descExterior')}
      cancel={{ testID: 'cancelMMoveBT', onPress: () => void leave('cancel') }}
    >
      <View style={styles.buttons}>
        <NimoButton
          {...testProp('validateMoveBT', validateTitle)}
          title={validateTitle}
          isLoading={isBusy}
          colors={colors}
          onPress={() => void validate()}
        />
        <NimoButton
          {...testProp('removeRoomBT', removeTitle)}
          title={removeTitle}
          variant="text"
          color="danger"
          disabled={isBusy}
          colors={colors}
          onPress={() => void leave('remove')}
        />
      </View>
    </PlaceRoomPanel>
  )
}

const styles = StyleSheet.create({ buttons: { gap: Style.spacing.small.x6 } })
