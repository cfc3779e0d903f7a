/*
 * Offers the categories in a searchable list, where choosing one also continues the import, so the
 * step has a back button but none to go on. The list comes from useClosedTags and the suggestions
 * from the shared model. If loading the tags fails, a retry view takes the list's place.
 */
import type { NavigationProp } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import { AlphabeticalList, ListError, NimoButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import type { Tag } from '@/services/api/types'
import { TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { useGeometryEditorModel } from './GeometryEditorScreensWrapper'
import { PropertyStep } from './PropertyStep'
import type { ImportRoutes } from './importRoutes'
import { useClosedTags } from './useClosedTags'

/** Asks for the category of the model. */
export const GeometryEditorCategoryProperty = observer(function GeometryEditorCategoryProperty({
  navigation,
}: {
  navigation: NavigationProp<ImportRoutes>
}) {
  const colors = useThemedColors()
  const model = useGeometryEditorModel()
  // The list counts as loading while the tags are absent or the model is fetching, and it gets an
  // empty array as long as there are no tags.
  const { tags, hasFailed, retry } = useClosedTags()
  const choose = (tag: Tag) => {
    // Stored in the model rather than passed as a route parameter, since the review screen reads
    // it from there.
    model.setSelectedType(tag)
    navigation.navigate('geometryEditorColorsProperty')
  }
  return (
    <PropertyStep
      name="geometryEditorCategoryScreen"
      step={2}
      title="geometryEditor.category"
      buttons={
        <NimoButton
          {...testProp('backBT')}
          title={translate('common.back')}
          variant="outlined"
          headIcon="chevronLeft"
          colors={colors}
          onPress={() => navigation.goBack()}
        />
      }
    >
      {hasFailed ? (
        <ListError retry={retry} />
      ) : (
        <View style={styles.column}>
          <AlphabeticalList
            values={tags?.types ?? []}
            valueExtractor={nameOf}
            suggestedValues={model.predictedTypesTags}
            isLoading={!tags || model.isFetching}
            useSearch
            searchPlaceholder={translate('geometryEditor.searchCategory')}
            onSelectValue={choose}
          />
        </View>
      )}
    </PropertyStep>
  )
})

/**
 * Declared outside the component, so the list gets the same function on every render.
 */
const nameOf = ({ name }: Tag) => name

const styles = StyleSheet.create({
  column: { flex: 1, width: '100%', maxWidth: TABLET_MAX_WIDTH, alignSelf: 'center' },
})
