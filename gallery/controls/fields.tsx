import { useState } from 'react'
import { View } from 'react-native'

import {
  Check,
  IconPressable,
  Input,
  NimoIconButton,
  NimoSearchBar,
  SettingCheckItem,
  TextButton,
  TextInput,
} from '@/components'
import { BUTTON, ICON } from '@/components/legacy'
import { useThemedColors } from '@/theme'

import type { Family } from '../families'
import { Group } from '../parts'

const column = { flexDirection: 'column', alignItems: 'stretch' } as const
const nothing = () => {}

function FieldsDemo() {
  const colors = useThemedColors()
  const [text, setText] = useState('Living room')
  const [search, setSearch] = useState('')
  const keep = (next: string) => {
    if (next.length <= 50 || next.length < text.length) setText(next)
  }
  return (
    <>
      <Group title="TextInput" style={column}>
        <TextInput title="Name of the project" value={text} onChangeText={keep} maxLength={50} testID="name" />
        <TextInput title="Without a limit" placeholder="Describe your project" />
        <TextInput title="Disabled" value="Can't be changed" maxLength={50} disabled />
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

export const fields: Family = {
  title: 'Fields',
  entries: [
    { name: 'Text fields', Demo: FieldsDemo },
    { name: 'Check and TextButton', Demo: ChecksDemo },
  ],
}
