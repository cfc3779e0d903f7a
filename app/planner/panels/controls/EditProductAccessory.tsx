import { observer } from 'mobx-react-lite'
import { useEffect, useMemo } from 'react'
import { View } from 'react-native'

import { testProp } from '@/components'
import { type ParameterType, useParameterStore } from '@/models/catalog/ParameterStore'
import { GlobalStyles, useThemedColors } from '@/theme'

import { useEditNavigation, useParameterToEdit } from '../editRoutes'
import { isReference, setValue } from '../editedParameter'
import { EditScreenHeader } from './EditScreenHeader'
import { ParameterGrid } from './ParameterGrid'

const TYPES: ParameterType[] = ['productFurniture']

/** The parts that a thing can have in one place. A touch chooses one, going back keeps it. */
export const EditProductAccessory = observer(function EditProductAccessory() {
  const colors = useThemedColors()
  const navigation = useEditNavigation()
  const parameter = useParameterToEdit()
  const store = useParameterStore()
  useEffect(() => () => store.clear(), [store])
  const { set } = parameter.possibleValues
  const ids = useMemo(() => (set ?? []).map(String), [set])
  const { currentValue } = parameter
  // The thing and this list may give a part different types, so only the ids are compared.
  const chosen = isReference(currentValue) ? { ...currentValue, type: TYPES[0] } : undefined
  return (
    <View {...testProp('editProductAccessoryScreen')} style={[GlobalStyles.flex, { backgroundColor: colors.paper }]}>
      <EditScreenHeader title={parameter.displayName} onBack={() => navigation.goBack()} colors={colors} />
      <ParameterGrid
        name="productAccessoryGridKey"
        types={TYPES}
        dbIds={ids}
        chosen={chosen}
        onChoose={value => setValue(parameter, value)}
      />
    </View>
  )
})
