/*
 * Shows three slides of advice before the camera opens, with a button that goes on to roomScan.
 * Starting also sets a module-level flag, which RoomScanStack reads to choose its first screen, so
 * the slides are skipped the next time the flow opens.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { StyleSheet, View } from 'react-native'

import { images } from '@/assets/images'
import { ContentBottomBar, NimoButton, testProp } from '@/components'
import { SlidePager } from '@/components/tabs/SlidePager'
import { translate } from '@/i18n/translate'
import { useThemedColors, WhiteColor } from '@/theme'

import { RoomScanTopBar } from './RoomScanTopBar'
import type { ScanRoutes } from './scanRoutes'
import { scanStyles } from './scanStyles'

/** Whether the instructions were shown in this run of the app. */
export let alreadyShowScanRoomOnboardingForThisSession = false

/** Instructions for a good scan. */
export function RoomScanOnBoarding() {
  const colors = useThemedColors()
  const navigation = useNavigation<NavigationProp<ScanRoutes>>()
  // Built inside the component, so the texts are looked up at render time and not once when the
  // module loads.
  const slides = [
    { key: 'onBoarding-slide2', text: translate('scanRoom.intro2'), image: images.scanDay },
    { key: 'onBoarding-slide3', text: translate('scanRoom.intro3'), image: images.scanFurnitures },
    { key: 'onBoarding-slide4', text: translate('scanRoom.intro4'), image: images.scanPreview },
  ]
  const title = translate('scanRoom.start')
  const start = () => {
    // Set only here, so leaving with Cancel keeps the instructions for the next time. Importers
    // see the new value because an ES import is a live binding. Nothing is stored, so a new run of
    // the app begins with false.
    alreadyShowScanRoomOnboardingForThisSession = true
    navigation.navigate('roomScan')
  }
  return (
    <View style={scanStyles.screen}>
      <RoomScanTopBar leftTitle={translate('common.cancel')} leftAction={() => navigation.goBack()} />
      <View style={scanStyles.middle}>
        <View style={styles.slides}>
          <SlidePager
            slides={slides}
            style={styles.slide}
            textStyle={styles.text}
            imageStyle={[scanStyles.picture, styles.picture]}
          />
        </View>
      </View>
      <ContentBottomBar
        absolute={false}
        leftComponent={<NimoButton {...testProp('startScanBT', title)} {...{ title, colors }} onPress={start} />}
        style={scanStyles.bar}
      />
    </View>
  )
}

/**
 * In the imageStyle array, picture comes after scanStyles.picture, so its flex values win over
 * those of the shared style.
 */
const styles = StyleSheet.create({
  slides: { flex: 1, width: '100%', maxHeight: 600 },
  slide: { paddingHorizontal: 8, justifyContent: 'space-evenly' },
  text: { color: WhiteColor },
  picture: { flexGrow: 0, flexBasis: 300 },
})
