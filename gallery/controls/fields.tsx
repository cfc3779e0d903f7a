/*
 * Shows the input controls of the app with state that lives in each demo, so that they can be
 * typed in, ticked and pressed. A control gets its value from useState and hands the next one back
 * through its change handler, which renders the demo again. Several controls in a demo often share
 * one state on purpose: using one of them moves the others. Disabled examples have fixed values
 * and, where they take a handler, one that does nothing. The family at the end lists the four
 * demos.
 */
import { useState } from 'react'
import { View } from 'react-native'

import {
  Check,
  IconPressable,
  IImage,
  Input,
  MeasureInput,
  NimoIconButton,
  NimoSearchBar,
  NumberInput,
  SegmentedButtons,
  SettingCheckItem,
  TextButton,
  TextInput,
} from '@/components'
import { RateRow } from '@/components/fields/RateRow'
import { ReasonChips } from '@/components/fields/ReasonChips'
import { SelectInput } from '@/components/fields/SelectInput'
import { SettingToggleItem } from '@/components/fields/SettingToggleItem'
import { STAR_SIZE } from '@/components/fields/starAt'
import { BUTTON, ICON } from '@/components/legacy'
import { GreyColor, MainColor, useThemedColors } from '@/theme'
import { pictures } from '@/theme/icons/pictures'

import type { Family } from '../families'
import { Group } from '../parts'

/**
 * Lays the fields of a group out below each other at full width. The const assertion keeps
 * 'column' and 'stretch' as literal types, since plain strings don't fit a style.
 */
const column = { flexDirection: 'column', alignItems: 'stretch' } as const
/**
 * Stands in where a control takes a handler but the demo has nothing to do.
 */
const nothing = () => {}
const kinds = ['Flat', 'House', 'Other']

function FieldsDemo() {
  const colors = useThemedColors()
  const [text, setText] = useState('Living room')
  // Both the NimoSearchBar and the Input below read and write this text, so typing in one fills
  // the other, and clearing either empties both.
  const [search, setSearch] = useState('')
  const [kind, setKind] = useState('Flat')
  // Refuses a text above 50 characters unless it is shorter than the current one. Starting from
  // "Living room", a paste that makes 51 is dropped and the field keeps its old value. The second
  // condition matters for a start value that is already too long: from 60 characters a deletion to
  // 59 is accepted, so the user can work back down to the limit. The 50 must match the maxLength
  // given to the field.
  const keep = (next: string) => {
    if (next.length <= 50 || next.length < text.length) setText(next)
  }
  return (
    <>
      <Group title="TextInput" style={column}>
        <TextInput title="Name of the project" value={text} onChangeText={keep} maxLength={50} testID="name" />
        <TextInput title="Without a limit" isRequired placeholder="Describe your project" />
        <TextInput title="Disabled" value="Can't be changed" maxLength={50} disabled />
      </Group>
      <Group title="SelectInput" style={column}>
        <SelectInput title="Type of property" items={kinds} selectedValue={kind} onChange={setKind} colors={colors} />
        <SelectInput title="Disabled" items={kinds} selectedValue="House" onChange={nothing} disabled colors={colors} />
      </Group>
      <Group title="NimoSearchBar" style={column}>
        <NimoSearchBar
          colors={colors}
          placeholder="Search a product"
          value={search}
          onChangeText={setSearch}
          clear={() => setSearch('')}
          accessoryItem={
            <NimoIconButton
              colors={colors}
              icon="takePicture"
              variant="text"
              color="standard"
              accessibilityLabel="Search with a picture"
            />
          }
        />
        <NimoSearchBar colors={colors} value="Disabled" clear={nothing} isDisabled />
      </Group>
      <Group title="Input" style={column}>
        <Input
          value={search}
          onChangeText={setSearch}
          onClear={() => setSearch('')}
          headIcon="Search"
          placeholder="Search"
          placeholderTextColor={colors.grey500}
          color={colors.text}
          backgroundColor={colors.backgroundSelector}
        />
      </Group>
      <Group title="IconPressable">
        <IconPressable icon="takePicture" accessibilityLabel="Large" />
        <IconPressable icon="check" medium accessibilityLabel="Medium" />
        <IconPressable icon="close" medium disabled accessibilityLabel="Disabled" />
      </Group>
    </>
  )
}

function ChecksDemo() {
  // One boolean drives the check, both unit rows and the toggle. The comparison in the rows reads
  // as isTicked === (i > 0): Metric, at 0, is selected while it is false, and Imperial, at 1,
  // while it is true, so exactly one of them is selected. Pressing a row sets the value instead of
  // flipping it, so pressing the selected row again changes nothing.
  const [isTicked, tick] = useState(false)
  return (
    <>
      <Group title="Check">
        <Check
          text="I understand that my projects will be deleted"
          state={isTicked}
          toggle={() => tick(!isTicked)}
          testID="understood"
        />
      </Group>
      <Group title="SettingCheckItem" style={column}>
        {['Metric', 'Imperial'].map((unit, i) => (
          <SettingCheckItem key={unit} text={unit} selected={isTicked === i > 0} onPress={() => tick(i > 0)} />
        ))}
      </Group>
      <Group title="SettingToggleItem" style={column}>
        <SettingToggleItem
          text="Private content"
          secondaryText="Only its creator sees it"
          value={isTicked}
          toggle={tick}
        />
        <SettingToggleItem text="Disabled" value disabled toggle={nothing} />
      </Group>
      <Group title="TextButton">
        <TextButton text="Apply" onPress={nothing} />
        <TextButton text="Cancel" appearance={BUTTON.Attention} onPress={nothing} />
        <TextButton text="Change" appearance={BUTTON.Secondary} onPress={nothing} />
        <TextButton text="Disabled" disabled />
        <View>
          <TextButton text="Edit" icon={ICON.Edit} onPress={nothing} />
        </View>
      </Group>
    </>
  )
}

function NumbersDemo() {
  const colors = useThemedColors()
  // Lengths are kept as the text of their field, not as numbers. The metric and the imperial one
  // are separate states, so editing one doesn't convert the other.
  const [length, setLength] = useState('120')
  // A template literal, because the text holds both kinds of quotes.
  const [imperial, setImperial] = useState(`3' 11"`)
  const [count, setCount] = useState(2)
  // Shared by both rows of segmented buttons. Each has three items, so an index chosen in one
  // exists in the other: choosing "High" above also selects index 2 below, the item that is
  // disabled there.
  const [chosen, choose] = useState(0)
  const items = ['Low', 'Medium', 'High'].map(title => ({ key: title, title }))
  return (
    <>
      <Group title="MeasureInput" style={column}>
        <MeasureInput
          title="Width"
          value={length}
          onChangeValue={setLength}
          range={[50, 300]}
          isMetric
          colors={colors}
          testID="width"
        />
        <MeasureInput title="Width" value={imperial} onChangeValue={setImperial} isMetric={false} colors={colors} />
        <MeasureInput title="Disabled" value="80" onChangeValue={nothing} isMetric disabled colors={colors} />
      </Group>
      <Group title="NumberInput" style={column}>
        <NumberInput title="Shelves, 0 to 5" value={count} onChange={setCount} range={[0, 5]} colors={colors} />
      </Group>
      <Group title="SegmentedButtons" style={column}>
        <SegmentedButtons items={items} selectedIndex={chosen} onPress={choose} colors={colors} flex />
        <SegmentedButtons
          items={[
            { key: 'own', title: 'Own', icon: 'edit' },
            { key: 'shared', title: 'Shared', pastille: '3' },
            { key: 'later', title: 'Not now', disabled: true },
          ]}
          selectedIndex={chosen}
          onPress={choose}
          colors={colors}
        />
      </Group>
    </>
  )
}

/**
 * Each star is coloured by comparing its own value with the rate: at rate 2 the star of value 2
 * gets the main colour and that of value 3 the grey one. The child is a function for this reason,
 * as RateRow supplies the value.
 */
function RatingDemo() {
  const [rate, setRate] = useState(2)
  // The union type ties the chosen entries to the keys of the reasons given below. A new reason
  // has to be added in both places.
  const [chosen, choose] = useState<readonly ('speed' | 'quality')[]>(['quality'])
  return (
    <>
      <Group title="RateRow">
        <RateRow rate={rate} onChange={setRate} labelOf={value => `${value} of 5`}>
          {value => (
            <IImage source={pictures.star} size={STAR_SIZE} tintColor={value <= rate ? MainColor : GreyColor} />
          )}
        </RateRow>
      </Group>
      <Group title="ReasonChips">
        <ReasonChips reasons={{ speed: 'Speed', quality: 'Quality' }} chosen={chosen} onChange={choose} />
      </Group>
    </>
  )
}

export const fields: Family = {
  title: 'Fields',
  entries: [
    { name: 'Text fields', Demo: FieldsDemo },
    { name: 'Numbers, lengths and answers', Demo: NumbersDemo },
    { name: 'Check and TextButton', Demo: ChecksDemo },
    { name: 'Ratings', Demo: RatingDemo },
  ],
}
