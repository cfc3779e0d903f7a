/*
 * Finds the entry behind the parameter's current value, either among its own variation items or
 * through the header lookup, and shows its picture and name on a button. A press hands the
 * parameter itself to the screen that chooserOf names, so a value set there redraws this button.
 */
import { observer } from 'mobx-react-lite'
import type { StyleProp, ViewStyle } from 'react-native'

import { NimoForwardButton, testProp } from '@/components'
import { useHeaderParameter } from '@/models/catalog/useHeaderParameter'
import { useThemedColors } from '@/theme'

import { useEditNavigation } from '../editRoutes'
import { capitalizeFirstLetter, type EditedParameter, isReference } from '../editedParameter'
import { chooserOf } from './chooserOf'

interface EditProductParametersProps {
  parameter: EditedParameter
  style?: StyleProp<ViewStyle>
}

/** A part or a material of the thing with its picture. A press opens the screen where another one is chosen. */
export const EditProductParameters = observer(function EditProductParameters({
  parameter,
  style,
}: EditProductParametersProps) {
  const colors = useThemedColors()
  const navigation = useEditNavigation()
  const value = isReference(parameter.currentValue) ? parameter.currentValue : undefined
  // The parameter's own items come first; the lookup hook still has to run on each render, so it
  // gets undefined once one of them matches.
  const variation = parameter.variationItems?.find(({ id }) => id === value?.dbId)
  const item = useHeaderParameter(variation ? undefined : value)
  const entry = variation ?? item

  const chooser = chooserOf(parameter)
  // An empty thumbnail counts as none, and the name is then left out along with the picture.
  const picture = entry?.smallThumbnail || undefined
  return (
    <NimoForwardButton
      {...testProp(`${parameter.id}BT`)}
      title={capitalizeFirstLetter(parameter.displayName)}
      subTitle={(picture && entry?.name) || undefined}
      imageUri={picture}
      icon="help"
      colors={colors}
      disabled={!chooser}
      onPress={() => chooser && navigation.navigate(chooser, { parameter })}
      style={style}
    />
  )
})
