import { Picker } from '@react-native-picker/picker'
import { ActionSheetIOS, Platform, Pressable, StyleSheet } from 'react-native'

interface ChoiceListProps {
  /** What the choice is about, for screen readers. */
  title: string
  items: readonly string[]
  selected: string
  /** Text of the button that leaves the list without a choice. Only lists that can't be left otherwise show it. */
  cancel: string
  onChoose: (item: string) => void
  selectedColor: string
  disabled?: boolean
  testID?: string
}

const OTHER_ITEMS = 'rgba(163, 163, 164, 1)'

/** An invisible control over a field: a press opens the device's own list. */
export function ChoiceList({
  title,
  items,
  selected,
  cancel,
  onChoose,
  selectedColor,
  disabled,
  testID,
}: ChoiceListProps) {
  // An iPhone's picker is a wheel, which needs a place of its own.
  if (Platform.OS === 'ios')
    return (
      <Pressable
        testID={testID}
        accessibilityRole="combobox"
        accessibilityLabel={title}
        accessibilityValue={{ text: selected }}
        disabled={disabled}
        onPress={() =>
          ActionSheetIOS.showActionSheetWithOptions(
            { title, options: [...items, cancel], cancelButtonIndex: items.length },
            index => {
              const item = items[index]
              if (item !== undefined) onChoose(item)
            },
          )
        }
        style={StyleSheet.absoluteFill}
      />
    )
  return (
    <Picker
      testID={testID}
      accessibilityLabel={title}
      selectedValue={selected}
      enabled={!disabled}
      onValueChange={onChoose}
      style={styles.unseen}
    >
      {items.map((item, i) => (
        <Picker.Item
          key={item}
          testID={`menu-item-${i}`}
          label={item}
          value={item}
          color={item === selected ? selectedColor : OTHER_ITEMS}
        />
      ))}
    </Picker>
  )
}

const styles = StyleSheet.create({
  unseen: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%', opacity: 0 },
})
