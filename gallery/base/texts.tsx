/*
 * Renders the text and layout components in titled groups, so that their variants can be compared
 * on one page. The exported family pairs a name with each demo component, and the demos reach the
 * rest of the gallery through that list. They share the sample sentence but no state. ReTextDemo
 * is the one that changes by itself: its timer writes to a shared value for as long as it is
 * mounted.
 */
import { useEffect } from 'react'
import { View } from 'react-native'
import { useSharedValue } from 'react-native-reanimated'

import { Column, HStack, ReText, Row, Spacer, TText, VStack, ZStack } from '@/components'
import { Text } from '@/components/legacy'
import { GreyColors, MainColor, textStyle, useThemedColors } from '@/theme'

import type { Family } from '../families'
import { Group } from '../parts'

const SAMPLE = 'Furnish your home in 3D'
/**
 * The space at the end matters: the text is repeated three times, and without it the sentences
 * would run into each other.
 */
const LONG =
  'A living room that faces the garden wants low furniture by the window, a rug that holds the seats together and lamps at three heights, so that the evening has corners of its own. '

function TTextDemo() {
  const { text } = useThemedColors()
  return (
    <>
      {(['h1', 'h2', 'h3', 'normal', 'desc', 'detail'] as const).map(category => (
        <Group key={category} title={category}>
          <TText category={category} color={text}>
            {SAMPLE}
          </TText>
        </Group>
      ))}
      <Group title="Three lines at most: press to read on">
        <TText category="normal" color={text} numberOfLines={3}>
          {LONG.repeat(3)}
        </TText>
      </Group>
      <Group title="Two lines, no unfolding">
        <TText category="normal" color={text} numberOfLines={2} showMoreMode={false}>
          {LONG.repeat(3)}
        </TText>
      </Group>
    </>
  )
}

function LegacyTextDemo() {
  return ['label', 'value', 'h2', 'h3', 'h4', 'h5', 'p1', 'p2', 'p3', 'fs24', 'c3', 'h1 (none)'].map(category => (
    <Group key={category} title={category}>
      <Text category={category}>{SAMPLE}</Text>
    </Group>
  ))
}

/**
 * Reads the presets from the theme itself, so a preset added to textStyle shows up here without an
 * edit. Its name serves as key and title.
 */
function PresetsDemo() {
  const { text } = useThemedColors()
  return Object.entries(textStyle).map(([name, preset]) => (
    <Group key={name} title={name}>
      <TText color={text} style={preset}>
        {SAMPLE}
      </TText>
    </Group>
  ))
}

function ReTextDemo() {
  const { text } = useThemedColors()
  const shown = useSharedValue('0.0 s')
  // The time comes from the clock, not from a count of ticks, so a late tick doesn't add up to a
  // drift: 1234 ms after the start the text is "1.2 s".
  useEffect(() => {
    const start = Date.now()
    const timer = setInterval(() => {
      shown.value = `${((Date.now() - start) / 1000).toFixed(1)} s`
    }, 100)
    // Without this the interval would go on writing to the shared value after the demo is gone.
    return () => clearInterval(timer)
  }, [shown])
  return (
    <Group title="Follows a shared value">
      <ReText text={shown} color={text} />
    </Group>
  )
}

const Block = ({ size = 24 }: { size?: number }) => (
  <View style={{ width: size, height: size, borderRadius: 4, backgroundColor: MainColor }} />
)

function StacksDemo() {
  const { card } = useThemedColors()
  // Pairs of a vertical and a horizontal alignment. The vertical one is also the key of its box,
  // so it must stay unique in this list. The const assertion keeps the literal types that the
  // stacks' alignment props are given.
  const edges = [
    ['top', 'left'],
    ['center', 'center'],
    ['bottom', 'right'],
  ] as const
  return (
    <>
      <Group title="HStack">
        {edges.map(([v, h]) => (
          <HStack key={v} vAlignment={v} hAlignment={h} gap={4} padding={8} backgroundColor={card} style={BOX}>
            <Block />
            <Block size={16} />
          </HStack>
        ))}
      </Group>
      <Group title="VStack">
        {edges.map(([v, h]) => (
          <VStack key={v} vAlignment={v} hAlignment={h} gap={4} padding={8} backgroundColor={card} style={BOX}>
            <Block />
            <Block size={16} />
          </VStack>
        ))}
      </Group>
      <Group title="Row with a Spacer">
        <Row padding={8} backgroundColor={card}>
          <Block />
          <Spacer />
          <Block />
        </Row>
      </Group>
      <Group title="Column">
        <Column padding={8} gap={4} backgroundColor={card}>
          <Block />
          <Block />
        </Column>
      </Group>
      <Group title="ZStack, layers at the bottom right">
        <ZStack vAlignment="bottom" hAlignment="right">
          <View style={{ width: 96, height: 96, backgroundColor: GreyColors._300 }} />
          <Block size={48} />
          <View style={{ width: 16, height: 16, backgroundColor: 'white' }} />
        </ZStack>
      </Group>
    </>
  )
}
/**
 * Declared below its user, which works because StacksDemo reads it while rendering, after the
 * whole module has run. It is larger than the two blocks, so there is room to see where they are
 * aligned.
 */
const BOX = { width: 104, height: 80, borderRadius: 7 }

export const texts: Family = {
  title: 'Texts and layout',
  entries: [
    { name: 'TText', Demo: TTextDemo },
    { name: 'ReText', Demo: ReTextDemo },
    { name: 'Font presets', Demo: PresetsDemo },
    { name: 'Text (older)', Demo: LegacyTextDemo },
    { name: 'Stacks', Demo: StacksDemo },
  ],
}
