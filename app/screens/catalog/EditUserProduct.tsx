/*
 * Draws the form for a user-made product: name, type, description and privacy, with buttons to
 * save and to delete. Values and actions come from useProductEdit, and the fields read from its
 * result and write back through its setters. The only state kept here is whether a type is being
 * searched, which decides if the lower part of the form is drawn.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { ScrollView, type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import { NimoButton, testProp, TextInput } from '@/components'
import { SettingToggleItem } from '@/components/fields/SettingToggleItem'
import { translate } from '@/i18n/translate'
import type { Product } from '@/models/catalog/Product'
import { AboveKeyboard } from '@/platform/AboveKeyboard'
import { GlobalStyles, Style, useThemedColors } from '@/theme'

import { ProductTypeField } from './ProductTypeField'
import { useProductEdit } from './useProductEdit'

interface Props {
  userProduct: Product
  /** Called when the form can close, whatever the server answers later. */
  onDone: () => void
  /** Called when the product was deleted, so that nothing goes on showing it. */
  onDeleted: () => void
  style?: StyleProp<ViewStyle>
}

/** Changes or deletes a product that the user made. */
export const EditUserProduct = observer(function EditUserProduct({ userProduct, style, ...done }: Props) {
  const colors = useThemedColors()
  // `done` holds the props that are left after userProduct and style, which are onDone and
  // onDeleted. A prop added later goes to the hook as well unless it is taken out by name. The
  // object is a new one on each render.
  const edit = useProductEdit(userProduct, done)
  // Set by ProductTypeField through onSearch. While it is true, the description, the privacy
  // switch and both buttons are unmounted. The typed description survives this because its text is
  // held in `edit` and not in the input.
  const [isSearching, setSearching] = useState(false)
  // With an empty list of types the type field is left out. The "handled" setting lets a button
  // react to the first tap while the keyboard is open; by default that tap would only close the
  // keyboard. Saving needs a change, so the button is disabled on an untouched form, and deleting
  // is blocked while a save is being sent. `void` marks the promise of send as deliberately not
  // awaited.
  return (
    <AboveKeyboard {...testProp('editUserProductScreen')} style={style}>
      <ScrollView
        bounces={false}
        keyboardDismissMode="on-drag"
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.form}
      >
        <TextInput
          {...testProp('productNameInput', translate('common.name'))}
          title={translate('common.name')}
          placeholder={translate('catalog.communityContent.editProduct.namePlaceholder')}
          autoCapitalize="sentences"
          value={edit.name}
          onChangeText={edit.setName}
        />
        {edit.types.length > 0 && (
          <ProductTypeField types={edit.types} selected={edit.type} onSelect={edit.choose} onSearch={setSearching} />
        )}
        {!isSearching && (
          <>
            <TextInput
              {...testProp('productDescriptionInput', translate('common.description'))}
              title={translate('common.description')}
              placeholder={translate('catalog.communityContent.editProduct.descriptionPlaceholder')}
              multiline
              value={edit.description}
              onChangeText={edit.setDescription}
            />
            <SettingToggleItem
              testTextProp="confidentialityToggle"
              text={translate('catalog.communityContent.editProduct.privateContent')}
              secondaryText={translate('catalog.communityContent.editProduct.privateContentDescription')}
              value={edit.isPrivate}
              toggle={edit.togglePrivate}
            />
            <NimoButton
              {...testProp('validateBT', translate('button.validate'))}
              title={translate('button.validate')}
              disabled={!edit.hasChanged}
              isLoading={edit.isSending}
              colors={colors}
              onPress={() => void edit.send()}
              style={GlobalStyles.fullWidth}
            />
            <NimoButton
              {...testProp('deleteBT', translate('button.delete'))}
              title={translate('button.delete')}
              variant="outlined"
              color="danger"
              disabled={edit.isSending}
              colors={colors}
              onPress={edit.askToRemove}
              style={GlobalStyles.fullWidth}
            />
          </>
        )}
      </ScrollView>
    </AboveKeyboard>
  )
})

const styles = StyleSheet.create({ form: { gap: Style.spacing.medium.x8, padding: Style.spacing.medium.x8 } })
