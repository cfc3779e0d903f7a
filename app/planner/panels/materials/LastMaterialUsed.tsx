/*
 * Shows a row of recently chosen materials that can be applied with one touch. The list comes from
 * the parameter store, while the chosen material and the reaction to a touch come from the page
 * around it. Both components are observers, so the row follows the store's observable data as it
 * changes.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import { GridItem, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { type ParameterValue, useParameterStore } from '@/models/catalog/ParameterStore'
import { useHeaderParameter } from '@/models/catalog/useHeaderParameter'
import { MainColor, Style, useThemedColors } from '@/theme'

interface LastMaterialUsedProps {
  chosen: ParameterValue | undefined
  onChoose: (material: ParameterValue) => void
}

/** Materials that were chosen before, to use them again for the next part. */
export const LastMaterialUsed = observer(function LastMaterialUsed({ chosen, onChoose }: LastMaterialUsedProps) {
  const colors = useThemedColors()
  // Materials are told apart by `dbId`, which is both the React key and the test for the chosen
  // one, so the list must not hold an id twice.
  const { lastUsed } = useParameterStore()
  return (
    <View style={styles.row}>
      <TText category="desc" color={colors.text} numberOfLines={2} showMoreMode={false} style={styles.title}>
        {translate('planner.editMaterialScreen.lastMaterialUsed')}
      </TText>
      {lastUsed.map((material, place) => (
        <Material
          key={material.dbId}
          place={place}
          material={material}
          isChosen={material.dbId === chosen?.dbId}
          onPress={() => onChoose(material)}
        />
      ))}
    </View>
  )
})

interface MaterialProps {
  /**
   * Counts from 0; the spoken label adds 1.
   */
  place: number
  material: ParameterValue
  isChosen: boolean
  onPress: () => void
}

/**
 * A component of its own because it calls a hook for one material, and hooks can't be called in a
 * loop whose length changes.
 */
const Material = observer(function Material({ place, material, isChosen, onPress }: MaterialProps) {
  // Without details the tile still renders: it has no picture, and at place 0 its label is the
  // translated word for a picture followed by 1.
  const { name, smallThumbnail } = useHeaderParameter(material) ?? {}
  return (
    <GridItem
      {...testProp(`lastMaterial${place}BT`, name ?? `${translate('spoken.picture')} ${place + 1}`)}
      aria-pressed={isChosen}
      source={{ uri: smallThumbnail }}
      colors={useThemedColors()}
      onPress={onPress}
      style={[styles.material, isChosen && styles.chosen]}
    />
  )
})

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', height: 58, gap: 10, paddingHorizontal: Style.spacing.small.x4 },
  title: { flexShrink: 1, fontWeight: '700' },
  material: { width: 44, height: 44, borderRadius: 5, overflow: 'hidden' },
  chosen: { borderWidth: 2, borderColor: MainColor },
})
