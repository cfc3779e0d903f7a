import { useNavigation } from '@react-navigation/core'
import { Keyboard } from 'react-native'

import { NimoIconButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { canOpen } from '@/navigation/routes'
import { useThemedColors } from '@/theme'

/** Searches by a picture. */
export function FurnitureDetectionButton() {
  const navigation = useNavigation()
  const colors = useThemedColors()
  const open = () => {
    Keyboard.dismiss()
    navigation.navigate('furnitureDetectionImagePicker', { presentResultsOnPick: true })
  }
  return (
    canOpen('furnitureDetectionImagePicker') && (
      <NimoIconButton
        {...testProp('searchFromPictureBT', translate('spoken.searchByPicture'))}
        icon="photo"
        variant="text"
        color="standard"
        colors={colors}
        onPress={open}
      />
    )
  )
}
