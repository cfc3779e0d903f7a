import { useNavigation } from '@react-navigation/core'
import { Keyboard, View } from 'react-native'

import {
  FeatureHighlighter,
  FURNITURE_DETECTION_ONBOARDING,
  NimoIconButton,
  testProp,
  useFeatureHighlight,
} from '@/components'
import { translate } from '@/i18n/translate'
import { canOpen } from '@/navigation/routes'
import { useThemedColors } from '@/theme'

/** Searches by a picture. The first time it is explained. */
export function FurnitureDetectionButton() {
  const navigation = useNavigation()
  const colors = useThemedColors()
  const { shouldHighlight, dismiss } = useFeatureHighlight(FURNITURE_DETECTION_ONBOARDING)
  const open = () => {
    Keyboard.dismiss()
    if (shouldHighlight) {
      navigation.navigate('furnitureDetection')
      dismiss()
    } else navigation.navigate('furnitureDetectionImagePicker', { presentResultsOnPick: true })
  }
  return (
    canOpen('furnitureDetectionImagePicker') && (
      <View>
        <NimoIconButton
          {...testProp('searchFromPictureBT', translate('spoken.searchByPicture'))}
          icon="photo"
          variant="text"
          color="standard"
          colors={colors}
          onPress={open}
        />
        {/* The stars stand at the corners of the icon, not of its touch area. */}
        {shouldHighlight && <FeatureHighlighter inset={9} />}
      </View>
    )
  )
}
