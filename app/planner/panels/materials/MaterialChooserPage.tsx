import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'

import { FullScreenLoaderActivity, NimoTabView, testProp } from '@/components'
import type { ParameterValue } from '@/models/catalog/ParameterStore'
import { GlobalStyles, useThemedColors } from '@/theme'

import { EditScreenHeader } from '../controls/EditScreenHeader'
import { ParameterGrid } from '../controls/ParameterGrid'
import { useEditNavigation } from '../editRoutes'
import { capitalizeFirstLetter, type EditedParameter, isReference, setValue } from '../editedParameter'
import { LastMaterialUsed } from './LastMaterialUsed'
import { lastUsedMaterials, materialUsed } from './lastUsedMaterials'
import { useMaterialRoutes } from './useMaterialRoutes'

/** All materials that suit a part. A touch chooses one, going back keeps it. */
export const MaterialChooserPage = observer(function MaterialChooserPage({
  parameter,
}: {
  parameter: EditedParameter
}) {
  const colors = useThemedColors()
  const navigation = useEditNavigation()
  const routes = useMaterialRoutes(parameter)
  const [selectedIndex, select] = useState(0)
  const { currentValue } = parameter
  const chosen = isReference(currentValue) ? currentValue : undefined
  const choose = (material: ParameterValue) => {
    materialUsed(material)
    setValue(parameter, material)
  }
  return (
    <View {...testProp('editProductAccessoryScreen')} style={[GlobalStyles.flex, { backgroundColor: colors.paper }]}>
      <EditScreenHeader
        title={capitalizeFirstLetter(parameter.displayName)}
        onBack={() => navigation.goBack()}
        colors={colors}
      />
      {routes && routes.length > 1 && lastUsedMaterials().length > 0 && (
        <LastMaterialUsed chosen={chosen} onChoose={choose} />
      )}
      {routes?.length ? (
        <NimoTabView
          lazy
          routes={routes}
          selectedIndex={selectedIndex}
          onIndexChange={select}
          renderScene={({ route: { key, materialParameterTypes, tagIds, dbIds } }) => (
            <ParameterGrid
              name={key}
              types={materialParameterTypes}
              tagIds={tagIds}
              dbIds={dbIds}
              chosen={chosen}
              onChoose={choose}
            />
          )}
        />
      ) : (
        <FullScreenLoaderActivity />
      )}
    </View>
  )
})
