/*
 * Shows sliders whose value lives in a shared value, and a comparator for two pictures. Measured
 * owns such a value for one slider and mirrors it into React state, so that the number below the
 * slider follows a drag. SliderDemo varies ranges, formats and parsers through it, and drives one
 * more slider from a button.
 */
import { useCallback, useState } from 'react'
import { useAnimatedReaction, useSharedValue } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { images } from '@/assets/images'
import { BeforeAfterComparator, NimoButton, Slider, TText, type SliderProps } from '@/components'
import { useThemedColors } from '@/theme'

import type { Family } from '../families'
import { Group } from '../parts'

/** A slider with the value that its owner reads. */
function Measured({ start, note, ...slider }: Omit<SliderProps, 'value'> & { start: number; note: string }) {
  const colors = useThemedColors()
  const value = useSharedValue(start)
  const [read, setRead] = useState(start)
  // The first function runs on the UI thread and yields the value; when it changes, the second one
  // sends it to the RN thread. React state can't be set from the UI thread, hence scheduleOnRN.
  useAnimatedReaction(
    () => value.get(),
    now => scheduleOnRN(setRead, now),
  )
  return (
    <Group title={note}>
      <Slider value={value} {...slider} />
      <TText category="detail" color={colors.grey700} testID={`${slider.testID}Value`}>
        {read.toFixed(2)}
      </TText>
    </Group>
  )
}

const INCH = 2.54
const inches = (cm: number) => `${Math.floor(cm / INCH / 12)}' ${Math.round(cm / INCH) % 12}"`
/**
 * Reads feet and optional inches back into centimetres: 8' 2" gives (8 * 12 + 2) * 2.54 = 248.92,
 * and 8' alone counts 0 inches. Text that doesn't start with digits and a foot mark gives 0. Zero
 * feet still counts as a match, since "0" is a truthy string.
 */
const centimetres = (text: string) => {
  const [, feet, inch = '0'] = /^(\d+)'\s*(\d+)?/.exec(text) ?? []
  return feet ? (Number(feet) * 12 + Number(inch)) * INCH : 0
}

function SliderDemo() {
  const colors = useThemedColors()
  // The button writes 80 straight into this shared value, so the slider moves without a render of
  // the demo.
  const outside = useSharedValue(20)
  // Keeps the same function between renders.
  const percent = useCallback((value: number) => `${Math.round(value)} %`, [])
  return (
    <>
      <Measured note="With a text field" start={42} range={[10, 100]} title="Room area" unit="m²" testID="area" />
      <Measured
        note="From -1 to 1: 0 is the middle"
        start={0.5}
        range={[-1, 1]}
        title="Position"
        formatValue={decimals}
        testID="position"
      />
      <Measured
        note="With its own way to write and read"
        start={250}
        range={[180, 400]}
        title="Ceiling height"
        formatValue={inches}
        parseValue={centimetres}
        testID="height"
      />
      <Measured
        note="Without a text field: a bubble shows the value"
        start={60}
        range={[0, 100]}
        title="Opacity"
        formatValue={percent}
        showInput={false}
        testID="opacity"
      />
      <Measured note="Disabled" start={30} range={[0, 100]} title="Not now" disabled testID="disabled" />
      <Group title="Moved from outside">
        <Slider value={outside} range={[0, 100]} testID="outside" />
        <NimoButton colors={colors} size="small" variant="outlined" title="Set 80" onPress={() => outside.set(80)} />
      </Group>
    </>
  )
}
/**
 * Declared below SliderDemo, which reads it while rendering, when the module has already run.
 */
const decimals = (value: number) => value.toFixed(2)

const ComparatorDemo = () => (
  <Group>
    <BeforeAfterComparator
      maxWidth={850}
      leftImage={images.imageCatalogLivingRoom.src}
      rightImage={images.imageCatalogKitchen.src}
    />
  </Group>
)

export const measures: Family = {
  title: 'Measures',
  entries: [
    { name: 'Slider', Demo: SliderDemo },
    { name: 'BeforeAfterComparator', Demo: ComparatorDemo },
  ],
}
