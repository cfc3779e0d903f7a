/*
 * Loads the rooms with their cameras once and shows a loader, an empty notice or a small navigator
 * of two screens. The rooms and the close action reach both screens through CamerasContext, so
 * only the room's UUID travels as a route param. The list of rooms leads to the cameras of the one
 * pressed.
 */
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { FullScreenLoaderActivity, NimoButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { TrackedNavigationController } from '@/navigation/TrackedNavigationController'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { createStack } from '@/platform/stack'
import { Logger } from '@/services/Logger'
import type { RoomCameras } from '@/services/planner/records'
import { useThemedColors } from '@/theme'

import { NoCamera } from './NoCamera'
import { StudioRoomCameras } from './StudioRoomCameras'
import { StudioRooms } from './StudioRooms'
import { type CameraRoutes, CamerasContext } from './cameraRoutes'
import { StudioPanel } from '../sheet/StudioPanel'
import { CAMERA_THUMBNAIL_RES } from '../sheet/sizes'

const { Navigator, Screen } = createStack<CameraRoutes>()

/** Places from which each room looks well. */
export function StudioCamerasPanel({ close }: { close: () => void }) {
  const colors = useThemedColors()
  const { runAndWait } = usePlannerServices()
  // Undefined means still loading, and an empty list means that there is nothing to show. A
  // missing answer and a failed request both end as an empty list, so the loader can't stay for
  // good after either.
  const [rooms, setRooms] = useState<readonly RoomCameras[]>()
  useEffect(() => {
    runAndWait('getCameras', undefined, CAMERA_THUMBNAIL_RES).then(
      answer => setRooms(answer ?? []),
      error => {
        Logger.captureException('StudioCamerasPanel.getCameras', error)
        setRooms([])
      },
    )
  }, [runAndWait])

  if (!rooms)
    return (
      <StudioPanel>
        <FullScreenLoaderActivity />
      </StudioPanel>
    )
  if (rooms.length === 0)
    return (
      <StudioPanel>
        <View style={styles.empty}>
          <NoCamera />
          <NimoButton
            {...testProp('closeCamerasBT')}
            title={translate('common.close')}
            variant="outlined"
            colors={colors}
            onPress={close}
          />
        </View>
      </StudioPanel>
    )
  // A single room needs no choice, so the navigator starts on its cameras. The initial param names
  // the first room for that case; the room list passes its own roomUUID when it navigates, which
  // takes precedence. Past the checks above, rooms has at least one entry.
  return (
    <StudioPanel>
      <CamerasContext value={{ rooms, close }}>
        <TrackedNavigationController independent>
          <Navigator id="CameraPanelNavigator" initialRouteName={rooms.length === 1 ? 'room' : 'rooms'}>
            <Screen name="rooms" component={StudioRooms} />
            <Screen name="room" component={StudioRoomCameras} initialParams={{ roomUUID: rooms[0]?.roomUUID }} />
          </Navigator>
        </TrackedNavigationController>
      </CamerasContext>
    </StudioPanel>
  )
}

const styles = StyleSheet.create({
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 10 },
})
