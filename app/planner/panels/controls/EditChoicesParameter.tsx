/*
 * Lists the possible values of a parameter as radio rows and marks the current one. A touch writes
 * the value straight into the parameter, so there is nothing to confirm and the screen stays open
 * until the user goes back.
 */
import { observer } from 'mobx-react-lite'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Icon, PPressable, testProp } from '@/components'
import { Text } from '@/components/legacy'
import { GlobalStyles, Style, useThemedColors } from '@/theme'

import { useEditNavigation, useParameterToEdit } from '../editRoutes'
import { displayPossibleValues, possibleSet, setValue } from '../editedParameter'
import { EditScreenHeader } from './EditScreenHeader'

/** All values of a parameter. A touch chooses one, going back keeps it. */
export const EditChoicesParameter = observer(function EditChoicesParameter() {
  const colors = useThemedColors()
  const parameter = useParameterToEdit()
  const navigation = useEditNavigation()
  // Values and texts are two lists matched by index: row i shows texts[i] and stores set[i], so
  // both must have the same order and length. The values also serve as keys in text form and must
  // differ as such.
  const set = possibleSet(parameter)
  const texts = displayPossibleValues(parameter)
  return (
    <View {...testProp('editChoicesParameterScreen')} style={[GlobalStyles.flex, { backgroundColor: colors.paper }]}>
      <EditScreenHeader title={parameter.displayName} onBack={() => navigation.goBack()} colors={colors} />
      <ScrollView role="radiogroup" showsVerticalScrollIndicator={false}>
        {set.map((value, i) => {
          // Compared strictly, so a current value of '2' doesn't mark the row of the number 2. If
          // no value matches, no row is marked.
          const isChosen = value === parameter.currentValue
          return (
            <PPressable
              key={String(value)}
              {...testProp(`choice${i}BT`, texts[i])}
              role="radio"
              aria-checked={isChosen}
              onPress={() => setValue(parameter, value)}
              style={[styles.row, { borderColor: colors.border }]}
            >
              <Text style={[GlobalStyles.flex, isChosen && { color: colors.primaryMain }]}>{texts[i]}</Text>
              {isChosen && <Icon name="check" color={colors.primaryMain} />}
            </PPressable>
          )
        })}
      </ScrollView>
    </View>
  )
})

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 53,
    paddingHorizontal: Style.spacing.small.x4,
    borderBottomWidth: Style.border.standard,
  },
})
