/*
 * Lets the user pick a material for one parameter and writes the pick straight into that
 * parameter, so there is no separate step to confirm. Tabs come from the routes of the parameter,
 * and a placeholder stands in while there are none. The page holds what its tabs share: the chosen
 * material, the reactions to choosing and deleting, and whether an upload is running.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { NimoTabView, Spinner, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { type ParameterValue, useParameterStore } from '@/models/catalog/ParameterStore'
import { StillToCome } from '@/screens/catalog/StillToCome'
import { BlackColor, GlobalStyles, Style, transformAlpha, useThemedColors, WhiteColor } from '@/theme'

import { EditScreenHeader } from '../controls/EditScreenHeader'
import { useEditNavigation } from '../editRoutes'
import { capitalizeFirstLetter, type EditedParameter, isReference, setValue } from '../editedParameter'
import { LastMaterialUsed } from './LastMaterialUsed'
import { MaterialChooser } from './MaterialChooser'
import { useMaterialRoutes } from './useMaterialRoutes'

/** All materials that suit a part. A touch chooses one, going back keeps it. */
export const MaterialChooserPage = observer(function MaterialChooserPage({
  parameter,
}: {
  parameter: EditedParameter
}) {
  const colors = useThemedColors()
  const navigation = useEditNavigation()
  const store = useParameterStore()
  const { routes, needed } = useMaterialRoutes(parameter)
  const [selectedIndex, select] = useState(0)
  // Held here rather than in a tab, so that the overlay covers the header and the other tabs too.
  const [isUploading, setUploading] = useState(false)
  const { currentValue, context } = parameter
  // A value that isn't a reference, such as a plain number, counts as nothing chosen.
  const chosen = isReference(currentValue) ? currentValue : undefined
  // The state has no setter, so it keeps the material from the first render however often another
  // is chosen.
  const [before] = useState(chosen)
  // Used by the row of recent materials, by the grid and by a finished upload, so each of them
  // also updates the recent ones.
  const choose = (material: ParameterValue) => {
    store.addUsed(material)
    setValue(parameter, material)
  }
  // Example: the page opens with A, the user uploads B, which is chosen at once, and then deletes
  // B: the part gets A again. Deleting some C that isn't chosen leaves the value alone. Either way
  // the material leaves the recent ones, where a touch would choose it again.
  const deleted = (material: ParameterValue) => {
    store.forgetUsed(material)
    // The chosen material was deleted: the part gets back the one it had before.
    if (before && material.dbId === chosen?.dbId) setValue(parameter, before)
  }
  return (
    <View {...testProp('editProductAccessoryScreen')} style={[GlobalStyles.flex, { backgroundColor: colors.paper }]}>
      <EditScreenHeader
        title={capitalizeFirstLetter(parameter.displayName)}
        onBack={() => navigation.goBack()}
        colors={colors}
      />
      {routes && routes.length > 1 && store.lastUsed.length > 0 && (
        <LastMaterialUsed chosen={chosen} onChoose={choose} />
      )}
      {routes?.length ? (
        <NimoTabView
          lazy
          routes={routes}
          selectedIndex={selectedIndex}
          onIndexChange={select}
          backgroundColor={colors.paper}
          renderScene={({ route }) => (
            <MaterialChooser
              route={route}
              context={context}
              chosen={chosen}
              onChoose={choose}
              onDeleted={deleted}
              setUploading={setUploading}
            />
          )}
        />
      ) : (
        <StillToCome {...needed} />
      )}
      {isUploading && <UploadOverlay />}
    </View>
  )
})

/**
 * Fills its parent by absolute position and has to stay the last child there, to be drawn over the
 * tabs.
 */
const UploadOverlay = () => (
  <View style={[StyleSheet.absoluteFill, styles.overlay]}>
    <Spinner size="large" color={WhiteColor} />
    <TText category="normal" color={WhiteColor} textAlign="center">
      {translate('planner.editMaterialScreen.uploading')}
    </TText>
  </View>
)

const styles = StyleSheet.create({
  overlay: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: Style.spacing.medium.x8,
    backgroundColor: transformAlpha(BlackColor, 0.7),
  },
})
