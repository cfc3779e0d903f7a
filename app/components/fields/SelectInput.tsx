/*
 * Draws a titled field with the current text and an arrow, and gives the choosing itself to
 * `ChoiceList`, the last child inside the field's box. It stores nothing: a choice goes straight
 * to `onChange`, and the field shows it once the caller passes it back as `selectedValue`.
 */
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/pictures/Icon'
import { TText } from '@/components/texts/TText'
import { Column } from '@/components/texts/stacks'
import { translate } from '@/i18n/translate'
import { ChoiceList } from '@/platform/ChoiceList'
import { MainColor, Style, type ThemeColors } from '@/theme'

import { disabledField } from './disabledField'

interface SelectInputProps {
  title: string
  /**
   * Drawn as it is, even if `items` doesn't contain it.
   */
  selectedValue: string
  /** In their order. */
  items: readonly string[]
  /**
   * Gets the chosen text, not its position, so two equal items couldn't be told apart.
   */
  onChange: (item: string) => void
  disabled?: boolean
  colors: ThemeColors
  testID?: string
}

/** One of a few texts, chosen from the device's own list. */
export function SelectInput({
  title,
  selectedValue,
  items,
  onChange,
  disabled = false,
  colors,
  testID,
}: SelectInputProps) {
  // For the value and the arrow. The title keeps its normal colour in a disabled field.
  const textColor = disabled ? colors.textDisabled : colors.text
  return (
    <Column {...(disabled && disabledField)} fullWidth hAlignment="left" gap={Style.spacing.small.x4}>
      <TText category="h3" color={colors.text} style={styles.title}>
        {title}
      </TText>
      <View
        style={[
          styles.field,
          { borderColor: colors.grey100, backgroundColor: disabled ? colors.grey50 : colors.backgroundSelector },
        ]}
      >
        <TText category="desc" color={textColor} numberOfLines={1} style={styles.selected}>
          {selectedValue}
        </TText>
        <View
          style={[styles.arrow, { borderColor: colors.grey100 }, !disabled && { backgroundColor: colors.primaryLight }]}
        >
          <Icon name="chevronBottom" size={14} color={textColor} />
        </View>
        <ChoiceList
          testID={testID}
          title={title}
          items={items}
          selected={selectedValue}
          cancel={translate('common.cancel')}
          onChoose={onChange}
          selectedColor={MainColor}
          disabled={disabled}
        />
      </View>
    </Column>
  )
}

/**
 * The arrow's box is 2 smaller, 42 each way, which leaves 1 for the field's border above and below
 * it. A thicker border needs a larger difference. The field cuts off what overflows, so the box
 * follows its rounded corners.
 */
const HEIGHT = 44
const styles = StyleSheet.create({
  title: { paddingHorizontal: 8 },
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'stretch',
    height: HEIGHT,
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x2,
    overflow: 'hidden',
  },
  selected: { flex: 1, paddingHorizontal: 12, fontWeight: '500' },
  arrow: {
    width: HEIGHT - 2,
    height: HEIGHT - 2,
    borderLeftWidth: Style.border.standard,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
