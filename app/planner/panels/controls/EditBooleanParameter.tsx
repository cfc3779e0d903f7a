/*
 * Shows a yes-or-no parameter as a named switch. The switch is controlled: its position comes from
 * the parameter, and a touch writes back to it.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet, Switch, View, type StyleProp, type ViewStyle } from 'react-native'

import { testProp } from '@/components'
import { Text } from '@/components/legacy'
import { GreyColors, MainColor, WhiteColor } from '@/theme'

import { type EditedParameter, setValue } from '../editedParameter'

interface EditBooleanParameterProps {
  parameter: EditedParameter
  /**
   * For an owner that has to react to the change; the parameter is stored without it too.
   */
  onChange?: (value: boolean) => void
  style?: StyleProp<ViewStyle>
}

export const EditBooleanParameter = observer(function EditBooleanParameter({
  parameter,
  onChange,
  style,
}: EditBooleanParameterProps) {
  // Read during the render, so that the observer follows them. The switch is on for the value true
  // alone: a missing value or the text 'true' shows as off.
  const { id, displayName, currentValue } = parameter
  return (
    <View style={[styles.row, style]}>
      <Text numberOfLines={2} ellipsizeMode="tail" style={styles.name}>
        {displayName}
      </Text>
      <Switch
        {...testProp(`${id}Switch`, displayName)}
        value={currentValue === true}
        trackColor={{ false: GreyColors._100, true: MainColor }}
        thumbColor={WhiteColor}
        {...{ activeThumbColor: WhiteColor }}
        onValueChange={value => {
          // Stored before onChange is called, so the callback comes after the write.
          setValue(parameter, value)
          onChange?.(value)
        }}
      />
    </View>
  )
})

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', width: '100%', height: 65 },
  name: { flex: 1 },
})
