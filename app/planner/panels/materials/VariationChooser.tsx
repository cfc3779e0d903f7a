/*
 * Shows the products of a family as a grid of cards and writes the id of the touched one into the
 * parameter. A touch doesn't leave the screen; the header's back button does. The panel below
 * looks up the matching product once it has the focus again, so nothing is sent to the plan from
 * here.
 */
import { observer } from 'mobx-react-lite'
import { FlatList, View } from 'react-native'

import { NimoItemPicker, testProp, useColumnsLayout } from '@/components'
import { useAddToFavorites } from '@/screens/collections/useAddToFavorites'
import { GlobalStyles, Style, useThemedColors } from '@/theme'

import { EditScreenHeader } from '../controls/EditScreenHeader'
import { useEditNavigation } from '../editRoutes'
import { capitalizeFirstLetter, type EditedParameter, isReference, setValue } from '../editedParameter'

/** Chooses among products of a family by what they differ in, such as their colour. */
export const VariationChooser = observer(function VariationChooser({ parameter }: { parameter: EditedParameter }) {
  const colors = useThemedColors()
  const navigation = useEditNavigation()
  const { navigateToAddProductToFavorites } = useAddToFavorites('productSheet')
  // The key belongs on the list: React Native can't change the number of columns of a mounted
  // FlatList, and a new key mounts a new one.
  const { key, cardStyle, flatlistProps } = useColumnsLayout({
    key: 'variations',
    spaceBetween: Style.spacing.small.x4,
  })
  // Without items the list is simply empty.
  const { currentValue, variationItems = [] } = parameter
  // Also passed as `extraData`: the items stay the same when another is chosen, and FlatList
  // wouldn't draw its rows again for that alone. A card prefers the medium picture, then the small
  // one, and shows the id where a name is missing.
  const chosen = isReference(currentValue) ? currentValue.dbId : undefined
  return (
    <View {...testProp('editProductVariationScreen')} style={[GlobalStyles.flex, { backgroundColor: colors.paper }]}>
      <EditScreenHeader
        title={capitalizeFirstLetter(parameter.displayName)}
        onBack={() => navigation.goBack()}
        colors={colors}
      />
      <FlatList
        key={key}
        {...flatlistProps}
        data={variationItems}
        extraData={chosen}
        keyExtractor={({ id }) => id}
        showsVerticalScrollIndicator={false}
        renderItem={({ item: { id, name, mediumThumbnail, smallThumbnail }, index }) => (
          <NimoItemPicker
            testID={`variation${index}`}
            aria-pressed={id === chosen}
            index={index}
            item={{ id, uri: mediumThumbnail || smallThumbnail || '', mediaName: name ?? id }}
            colors={colors}
            onItemPress={() => setValue(parameter, { dbId: id, type: 'productMaterial' })}
            onFavoritePress={() => navigateToAddProductToFavorites(id)}
            style={[cardStyle, id === chosen && { borderColor: colors.primaryMain, borderWidth: Style.border.larger }]}
          />
        )}
      />
    </View>
  )
})
