import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import { GridItem, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { type ParameterValue, useParameterStore } from '@/models/catalog/ParameterStore'
import { MainColor, Style, useThemedColors } from '@/theme'

import { lastUsedMaterials } from './lastUsedMaterials'

interface LastMaterialUsedProps {
  chosen: ParameterValue | undefined
  onChoose: (material: ParameterValue) => void
}

/** What was chosen before is at hand for the next part. */
export const LastMaterialUsed = observer(function LastMaterialUsed({ chosen, onChoose }: LastMaterialUsedProps) {
  const colors = useThemedColors()
  const store = useParameterStore()
  return (
    <View style={styles.row}>
      <TText category="desc" color={colors.text} numberOfLines={2} showMoreMode={false} style={styles.title}>
        {translate('planner.editMaterialScreen.lastMaterialUsed')}
      </TText>
      {lastUsedMaterials().map((material, place) => (
        <GridItem
          key={material.dbId}
          {...testProp(
            `lastMaterial${place}BT`,
            store.getParameter(material)?.name ?? `${translate('spoken.picture')} ${place + 1}`,
          )}
          source={{ uri: store.getParameter(material)?.smallThumbnail }}
          colors={colors}
          onPress={() => onChoose(material)}
          style={[styles.material, material.dbId === chosen?.dbId && styles.chosen]}
        />
      ))}
    </View>
  )
})

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', height: 58, gap: 10, paddingHorizontal: Style.spacing.small.x4 },
  title: { flexShrink: 1, fontWeight: '700' },
  material: { width: 44, height: 44, borderRadius: 5, overflow: 'hidden' },
  chosen: { borderWidth: 2, borderColor: MainColor },
})
