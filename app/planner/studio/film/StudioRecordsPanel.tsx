/*
 * Lists the camera paths kept for the current level and lets the user play or delete them.
 * useLevelRecords asks the planner for the level's uuid, reads that level's list and holds both
 * together. The panel shows a loader until the list is there, a message when it is empty, and
 * otherwise the list itself. Choosing a path hands it to the planner and closes the panel, while
 * deleting one replaces the list with what storage now holds.
 */
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import {
  FullScreenLoaderActivity,
  NimoAppIconButton,
  NimoButton,
  ProgressiveStaticFlatList,
  testProp,
} from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { Logger } from '@/services/Logger'
import { handleError } from '@/services/api/handleError'
import type { CameraRecord } from '@/services/planner/records'
import { useThemedColors } from '@/theme'

import { recordsOf, removeRecord } from './cameraRecords'
import { PanelItem } from '../sheet/PanelItem'
import { PanelScreen } from '../sheet/PanelScreen'
import { StudioPanel, useListPadding } from '../sheet/StudioPanel'

/** The saved camera paths of this level, which can be played, corrected and filmed again. */
export function StudioRecordsPanel({ close }: { close: () => void }) {
  const colors = useThemedColors()
  const padding = useListPadding()
  const { run } = usePlannerServices()
  const { records, remove } = useLevelRecords()
  // Switched by the settings icon. It is also passed as the list's extraData, since records itself
  // stays the same when the delete buttons come or go.
  const [canDelete, setCanDelete] = useState(false)

  // Undefined means still reading and an empty array means nothing to show, so the two must stay
  // distinct.
  if (!records)
    return (
      <StudioPanel>
        <FullScreenLoaderActivity />
      </StudioPanel>
    )
  if (records.length === 0)
    return (
      <StudioPanel>
        <View style={styles.empty}>
          <Text category="p3">{translate('studio.record.noRecord')}</Text>
          <NimoButton
            {...testProp('closeRecordsBt')}
            title={translate('common.close')}
            colors={colors}
            onPress={close}
          />
        </View>
      </StudioPanel>
    )
  const play = ({ timeline, uuid }: CameraRecord) => {
    run('loadRecord', timeline, uuid)
    close()
  }
  // Titles and test IDs come from the position, not from the record. As the newest comes first,
  // deleting "Record 1" turns the former "Record 2" into "Record 1".
  return (
    <StudioPanel>
      <PanelScreen title="Videos" close={close} accessoryIcon="settings" accessoryFunc={() => setCanDelete(!canDelete)}>
        <ProgressiveStaticFlatList
          data={records}
          extraData={canDelete}
          keyExtractor={({ uuid }) => uuid}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={padding}
          renderItem={({ item, index }) => (
            <PanelItem
              testID={`record${index + 1}BT`}
              title={`Record ${index + 1}`}
              src={item.image}
              onPress={() => play(item)}
              options={
                canDelete && (
                  <View style={styles.delete}>
                    <NimoAppIconButton
                      {...testProp(`deleteRecord${index + 1}BT`, translate('button.delete'))}
                      icon="delete"
                      colors={colors}
                      contentStyle={styles.round}
                      onPress={() => void remove(item)}
                    />
                  </View>
                )
              }
            />
          )}
        />
      </PanelScreen>
    </StudioPanel>
  )
}

/** Undefined until they have been read. */
function useLevelRecords() {
  const { runAndWait } = usePlannerServices()
  // The uuid stays with its records so that a deletion goes to the level from which the list was
  // read.
  const [level, setLevel] = useState<{ uuid: string; records: readonly CameraRecord[] }>()
  const [hasFailed, setFailed] = useState(false)
  useEffect(() => {
    runAndWait('getCurrentLevelUUID')
      .then(async uuid => setLevel({ uuid, records: await recordsOf(uuid) }))
      .catch((error: unknown) => {
        // Without the failed state, records would stay undefined and the loader would never end.
        Logger.captureException('StudioRecordsPanel.getRecords', error)
        setFailed(true)
      })
  }, [runAndWait])

  async function remove(record: CameraRecord) {
    if (!level) return
    try {
      // removeRecord queues its changes and returns the list it has saved, so after two quick
      // deletions the second result lacks both records. If it fails, the shown list stays as it
      // was.
      setLevel({ ...level, records: await removeRecord(record, level.uuid) })
    } catch (error) {
      Logger.captureException('StudioRecordsPanel.removeRecord', error)
      handleError()
    }
  }
  // A failed read gives an empty list, so the user gets the same message and close button as for a
  // level without paths.
  return { records: hasFailed ? [] : level?.records, remove }
}

const styles = StyleSheet.create({
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 10 },
  delete: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
  round: { borderRadius: 18 },
})
