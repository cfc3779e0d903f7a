/*
 * Draws the icon button that opens the search by picture, with a highlighter on it for as long as
 * useFeatureHighlight asks for one. A press drops what the former search left behind, then uses
 * the same flag to choose the screen.
 */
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
import { useDetectionSessionStore } from '@/models/detection/DetectionSessionStore'
import { forgetLastSearch } from '@/models/detection/searchFacts'
import { useThemedColors } from '@/theme'

/** Starts a search by picture. The first time, an explanation opens instead. */
export function FurnitureDetectionButton() {
  const navigation = useNavigation()
  const colors = useThemedColors()
  const { shouldHighlight, dismiss } = useFeatureHighlight(FURNITURE_DETECTION_ONBOARDING)
  const session = useDetectionSessionStore()
  const open = () => {
    Keyboard.dismiss()
    forgetLastSearch()
    session.clear()
    // Without parameters autoPick is unset, so the detection stack begins with its explanation.
    // The other branch opens the picker, where presentResultsOnPick lets the sheet give way to the
    // results once there is a picture.
    if (shouldHighlight) {
      navigation.navigate('furnitureDetection')
      dismiss()
    } else navigation.navigate('furnitureDetectionImagePicker', { presentResultsOnPick: true })
  }
  return (
    <View>
      <NimoIconButton
        {...testProp('searchFromPictureBT', translate('spoken.searchByPicture'))}
        icon="photo"
        variant="text"
        color="standard"
        colors={colors}
        onPress={open}
      />
      {/* The stars stand at the corners of the icon, not of the larger touch area. */}
      {shouldHighlight && <FeatureHighlighter inset={9} />}
    </View>
  )
}
