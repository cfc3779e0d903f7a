/*
 * Demos of the legacy controls, kept in a family of their own, apart from the newer ones. The
 * icons come from the `ICON` table and are listed in full, while the checkbox, pressable and
 * placeholders share a second demo.
 */
import { useState } from 'react'

import { Checkbox, Icon, ICON, Placeholder, Pressable, Text, type IconNumber } from '@/components/legacy'
import { useThemedColors } from '@/theme'

import type { Family } from '../families'
import { Example, Group } from '../parts'

/**
 * Keeps the pairs that lead from a name to a number. A numeric enum also holds the way back, from
 * number to name, and those pairs would list every icon twice. The type guard lets `Icon` accept
 * the value without a cast.
 */
const numbers = Object.entries(ICON).filter((entry): entry is [string, IconNumber] => typeof entry[1] === 'number')

const IconDemo = () => (
  <>
    <Group title="Disabled, active, both">
      <Icon icon={ICON.Edit} disabled />
      <Icon icon={ICON.Edit} active />
      <Icon icon={ICON.Edit} disabled active />
    </Group>
    <Group title="All">
      {numbers.map(([name, icon]) => (
        <Example key={name} note={`${icon} ${name}`} style={{ width: 104 }}>
          <Icon icon={icon} />
        </Example>
      ))}
    </Group>
  </>
)

/**
 * The checkbox is controlled: it shows `isChecked` and changes only because its handler flips that
 * state.
 */
function ControlsDemo() {
  const { card } = useThemedColors()
  const [isChecked, check] = useState(true)
  return (
    <>
      <Group title="Checkbox">
        <Checkbox checked={isChecked} onPress={() => check(!isChecked)} accessibilityLabel="An option" />
      </Group>
      <Group title="Pressable">
        <Pressable style={{ padding: 12, backgroundColor: card }}>
          <Text>Press</Text>
        </Pressable>
        <Pressable disabled style={{ padding: 12, backgroundColor: card }}>
          <Text>Disabled</Text>
        </Pressable>
      </Group>
      <Group title="Placeholder">
        {[0, 1, 2].map(index => (
          <Placeholder key={index} index={index} nbItems={3} style={{ width: 96, height: 64 }} />
        ))}
      </Group>
    </>
  )
}

export const older: Family = {
  title: 'Older controls',
  entries: [
    { name: 'Icon by number', Demo: IconDemo },
    { name: 'Other older controls', Demo: ControlsDemo },
  ],
}
