/*
 * Explains why the camera is needed and asks for it on a press. The answer leads on to the
 * instructions or to the permission variant of the scanError screen. RoomScanStack starts here
 * only while the capture isn't authorised.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { images } from '@/assets/images'
import { ContentBottomBar, IImage, NimoButton, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { RoomPlanConfigurationService } from '@/services/RoomPlanConfigurationService'
import { useThemedColors, WhiteColor } from '@/theme'

import { RoomScanTopBar } from './RoomScanTopBar'
import type { ScanRoutes } from './scanRoutes'
import { scanStyles } from './scanStyles'

/** Asks for the use of the camera, which measures the room. */
export function RoomScanAuthorization() {
  const colors = useThemedColors()
  const navigation = useNavigation<NavigationProp<ScanRoutes>>()
  // Disables the button and shows it as loading while a request is open, so that a second press
  // can't start another.
  const [isAsking, setAsking] = useState(false)

  async function ask() {
    setAsking(true)
    // A rejected request counts as a refusal, so both cases lead to the same screen.
    const isAllowed = await RoomPlanConfigurationService.askForCameraUse().catch(() => false)
    // Reset before navigating, since this screen stays beneath the instructions, and their Cancel
    // button comes back to it. The button must be usable again then.
    setAsking(false)
    if (isAllowed) navigation.navigate('onBoardingRoomScan')
    else navigation.navigate('scanError', { type: 'permission' })
  }
  const title = translate('scanRoom.allowCam')
  return (
    <View style={scanStyles.screen}>
      <RoomScanTopBar leftTitle={translate('common.cancel')} leftAction={() => navigation.goBack()} />
      <View style={scanStyles.middle}>
        <IImage source={images.scanAuth.src} style={scanStyles.picture} />
        <TText category="normal" textAlign="center" color={WhiteColor} style={styles.text}>
          {translate('scanRoom.intro1')}
        </TText>
      </View>
      <ContentBottomBar
        absolute={false}
        leftComponent={
          <NimoButton
            {...testProp('allowCameraBT', title)}
            title={title}
            disabled={isAsking}
            isLoading={isAsking}
            colors={colors}
            onPress={() => void ask()}
          />
        }
        style={scanStyles.bar}
      />
    </View>
  )
}

const styles = StyleSheet.create({ text: { marginTop: 50, marginHorizontal: 18 } })
