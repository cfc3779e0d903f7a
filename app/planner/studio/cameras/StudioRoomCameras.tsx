/*
 * Lists the viewpoints of one room as thumbnails and moves the planner's camera to the one
 * pressed. The room is looked up in the shared context by the UUID in the route; cameras that came
 * with it are used as they are, and otherwise a hook requests them for this room alone. Until they
 * are known a loader is shown, and an empty list gives a notice.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/core'
import { use, useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { FullScreenLoaderActivity, ProgressiveStaticFlatList } from '@/components'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { Logger } from '@/services/Logger'
import type { RoomCameras } from '@/services/planner/records'

import { NoCamera } from './NoCamera'
import { type CameraRoutes, CamerasContext } from './cameraRoutes'
import { PanelItem } from '../sheet/PanelItem'
import { PanelScreen } from '../sheet/PanelScreen'
import { useListPadding } from '../sheet/StudioPanel'
import { CAMERA_THUMBNAIL_RES } from '../sheet/sizes'

/** How long the camera is on its way, in milliseconds. */
const MOVE_MS = 1200

interface StudioRoomCamerasProps {
  route: RouteProp<CameraRoutes, 'room'>
  navigation: NavigationProp<CameraRoutes>
}

/** The viewpoints of a room. The panel stays open, so that one after the other can be tried. */
export function StudioRoomCameras({ route, navigation }: StudioRoomCamerasProps) {
  const { run } = usePlannerServices()
  const { rooms, close } = use(CamerasContext)
  const room = rooms.find(({ roomUUID }) => roomUUID === route.params.roomUUID)
  // Null and absent cameras both become undefined here, which tells the hook to fetch them.
  const cameras = useRoomCameras(route.params.roomUUID, room?.cameras ?? undefined)
  const padding = useListPadding()
  // With several rooms the header leads back to their list. With one, this screen was the first,
  // so there is nothing to go back to and it closes the panel instead.
  return (
    <PanelScreen title={room?.roomName} {...(rooms.length > 1 ? { goBack: () => navigation.goBack() } : { close })}>
      {!cameras ? (
        <FullScreenLoaderActivity />
      ) : cameras.length === 0 ? (
        <View style={styles.empty}>
          <NoCamera />
        </View>
      ) : (
        <ProgressiveStaticFlatList
          data={cameras}
          keyExtractor={(_, i) => `cam_${i}`}
          contentContainerStyle={padding}
          renderItem={({ item: { thumbnail, viewpoint }, index }) => (
            <PanelItem
              testID={`camera${index}BT`}
              title={`${translate('studio.camera')} ${index + 1}`}
              src={thumbnail}
              onPress={() => run('goToViewpoint', viewpoint.eye, viewpoint.sight, MOVE_MS)}
            />
          )}
        />
      )}
    </PanelScreen>
  )
}

/** The viewpoints of a room. If the list came without them, they are fetched here. */
function useRoomCameras(roomUUID: string, known: RoomCameras['cameras'] | undefined) {
  const { runAndWait } = usePlannerServices()
  const [cameras, setCameras] = useState(known)
  useEffect(() => {
    // An empty array is truthy, so a room already known to have no cameras is not asked for again.
    if (known) return
    // Only an answer with exactly one room is used. No answer, two rooms, or a room without
    // cameras gives an empty list.
    runAndWait('getCameras', roomUUID, CAMERA_THUMBNAIL_RES).then(
      ([found, ...others] = []) => setCameras((others.length === 0 && found?.cameras) || []),
      error => {
        Logger.captureException(`StudioCamerasPanel.getCameras for room ${roomUUID}`, error)
        // Ends the loading: left undefined, the screen would show its loader forever.
        setCameras([])
      },
    )
  }, [runAndWait, roomUUID, known])
  return cameras
}

const styles = StyleSheet.create({ empty: { flex: 1, justifyContent: 'center' } })
