import { View } from 'react-native'

import { Icon, IImage, type IconName } from '@/components'
import { glyphs } from '@/components/glyphs'
import { DarkTheme, LightTheme, useThemedColors } from '@/theme'
import * as named from '@/theme/colors'
import { pictures } from '@/theme/icons/pictures'

import type { Family } from '../families'
import { Example, Group } from '../parts'

function GlyphsDemo() {
  const { text } = useThemedColors()
  return (
    <Group style={GRID}>
      {(Object.keys(glyphs) as IconName[]).map(name => (
        <Example key={name} note={name} style={CELL}><View style={{ flexDirection: 'row', alignItems: 'center' }}><Icon name={name} size={36} color={text} /><Icon name={name} size={18} color={text} /></View></Example>
      ))}
    </Group>
  )
}

function PicturesDemo() {
  const { text } = useThemedColors()
  return (
    <Group style={GRID}>
      {Object.entries(pictures).map(([name, source]) => <Example key={name} note={name} style={CELL}><IImage source={source} size={32} tintColor={text} /></Example>)}
    </Group>
  )
}

const Swatches = ({ colors }: { colors: Record<string, unknown> }) => (
  <Group style={GRID}>
    {Object.entries(colors).filter(([, color]) => typeof color === 'string').map(([name, color]) => (
      <Example key={name} note={name} style={CELL}><View style={{ width: 56, height: 36, borderRadius: 7, borderWidth: 1, borderColor: named.GreyColor, backgroundColor: String(color) }} /></Example>
    ))}
  </Group>
)

const GRID = { gap: 4, alignItems: 'flex-start' } as const
const CELL = { width: 108, paddingVertical: 8 }

export const drawings: Family = {
  title: 'Icons and colours',
  entries: [
    { name: 'Icons of the font', Demo: GlyphsDemo },
    { name: 'Small pictures', Demo: PicturesDemo },
    { name: 'Colours, light', Demo: () => <Swatches colors={LightTheme.colors} /> },
    { name: 'Colours, dark', Demo: () => <Swatches colors={DarkTheme.colors} /> },
    { name: 'Named colours', Demo: () => <><Swatches colors={named} /><Swatches colors={named.GreyColors} /></> },
  ],
}
