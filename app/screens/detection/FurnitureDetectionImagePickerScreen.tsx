/*
 * Shows a bottom sheet with one button for the camera and one for the photographs, and hands the
 * choice to useDetectionPick. When the pick ends, its callback either replaces the sheet with the
 * search results or closes it, depending on the outcome and on presentResultsOnPick in the route.
 */
import { type RouteProp, StackActions, useNavigation } from '@react-navigation/core'
import { StyleSheet, View } from 'react-native'

import { NimoBottomSheet, NimoButton, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { RootRoutes } from '@/navigation/routes'
import { useThemedColors } from '@/theme'

import { useDetectionPick } from './useDetectionPick'

type Props = { route: RouteProp<RootRoutes, 'furnitureDetectionImagePicker'> }

/** Asks for the source of the picture: camera or photographs. */
export function FurnitureDetectionImagePickerScreen({ route }: Props) {
  // The navigation of the app's stack, or of the catalog's over the planner.
  const navigation = useNavigation()
  const colors = useThemedColors()
  const { pick } = useDetectionPick(hasPicture => {
    // The user may have closed the sheet while the device's own picker was open.
    if (!navigation.isFocused()) return
    // Replacing takes the sheet out of the stack, so going back from the results doesn't lead to
    // it again. autoPick makes the detection stack begin with the results instead of the
    // explanation. Without a picture, or if the opener didn't ask for results, the sheet just
    // closes and the screen below it shows again.
    if (hasPicture && route.params?.presentResultsOnPick)
      navigation.dispatch(StackActions.replace('furnitureDetection', { autoPick: true }))
    else navigation.goBack()
  })
  return (
    <NimoBottomSheet
      variant="sheet"
      headerProps={{ variant: 'header', title: translate('furnitureDetection.command') }}
      colors={colors}
      close={() => navigation.goBack()}
    >
      <TText category="desc" color={colors.text}>
        {translate('furnitureDetection.title')}
      </TText>
      <View style={styles.sources}>
        <NimoButton
          {...testProp('cameraBT', translate('furnitureDetection.bottomSheet.cameraButton'))}
          title={translate('furnitureDetection.bottomSheet.cameraButton')}
          variant="text"
          headIcon="photo"
          colors={colors}
          onPress={() => void pick('openCamera')}
        />
        <NimoButton
          {...testProp('galleryBT', translate('furnitureDetection.bottomSheet.galleryButton'))}
          title={translate('furnitureDetection.bottomSheet.galleryButton')}
          variant="text"
          headIcon="media"
          colors={colors}
          onPress={() => void pick('openPicker')}
        />
      </View>
    </NimoBottomSheet>
  )
}

const styles = StyleSheet.create({ sources: { marginTop: 10, alignItems: 'flex-start' } })
