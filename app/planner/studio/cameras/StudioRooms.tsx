/*
 * Lists the rooms held in CamerasContext, one row each, and requests nothing itself. Pressing a
 * row navigates with the room's UUID alone, and the next screen finds the room in the same context
 * by it. The UUID is also the list key, so two rooms of the same name stay distinct.
 */
import type { NavigationProp } from '@react-navigation/core'
import { use } from 'react'
import { StyleSheet } from 'react-native'

import { IImage, PPressable, ProgressiveStaticFlatList, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { GlobalStyles, useThemedColors } from '@/theme'
import { pictures } from '@/theme/icons/pictures'

import { type CameraRoutes, CamerasContext } from './cameraRoutes'
import { PanelScreen } from '../sheet/PanelScreen'
import { useListPadding } from '../sheet/StudioPanel'

export function StudioRooms({ navigation }: { navigation: NavigationProp<CameraRoutes> }) {
  const colors = useThemedColors()
  const { rooms, close } = use(CamerasContext)
  // The header gets close and no way back, as the navigator starts here whenever there is more
  // than one room. Names are cut after two lines, since the rows have a fixed height.
  return (
    <PanelScreen title={translate('studio.cameras')} close={close}>
      <ProgressiveStaticFlatList
        data={rooms}
        keyExtractor={({ roomUUID }) => roomUUID}
        contentContainerStyle={useListPadding()}
        renderItem={({ item: { roomUUID, roomName } }) => (
          <PPressable
            {...testProp('roomCamerasBT', roomName)}
            onPress={() => navigation.navigate('room', { roomUUID })}
            style={[styles.room, { backgroundColor: colors.backgroundSelector }]}
          >
            <TText category="desc" color={colors.text} numberOfLines={2} style={GlobalStyles.flex}>
              {roomName}
            </TText>
            <IImage source={pictures['arrow-ios-forward']} size={20} tintColor={colors.text} />
          </PPressable>
        )}
      />
    </PanelScreen>
  )
}

const styles = StyleSheet.create({
  room: {
    height: 50,
    marginBottom: 10,
    paddingHorizontal: 8,
    borderRadius: 5,
    flexDirection: 'row',
    alignItems: 'center',
  },
})
