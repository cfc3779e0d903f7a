/*
 * Shows the smaller building blocks: chips, icon buttons, an accordion, bars and progress. Where a
 * piece can be pressed, the demo holds the state and derives the props from it on each render, so
 * the piece itself is told what is selected or expanded. ProgressDemo works the other way round:
 * the bar hands out an object, and the buttons call its method. The bars that fill a screen are
 * put in a Phone frame with a set height.
 */
import { useState } from 'react'

import {
  AppInfo,
  Chip,
  ChipGroup,
  FullScreenLoaderActivity,
  FullScreenProgressBar,
  Header,
  NimoAccordion,
  NimoAppIconButton,
  NimoButton,
  NimoToggleButtonGroup,
  ProgressBar,
  TabBar,
  TText,
} from '@/components'
import { MainColor, PrimaryLightColor, useThemedColors } from '@/theme'

import type { Family } from '../families'
import { Example, Group, Phone } from '../parts'

const nothing = () => {}

function ChipsDemo() {
  const colors = useThemedColors()
  // Counts the presses in the chip's own text, so a press that gets through can be seen at once.
  const [presses, setPresses] = useState(0)
  return (
    <>
      <Group title="Chip">
        <Chip text="House" headIcon="house" />
        <Chip text={`Pressed ${presses} ×`} tailIcon="close" onPress={() => setPresses(presses + 1)} testID="chip" />
        <Chip text="With a border" color={colors.text} backgroundColor={colors.paper} borderColor={colors.border} />
        <Chip text="4K" color={MainColor} backgroundColor={PrimaryLightColor} />
      </Group>
      <Group title="ChipGroup">
        <ChipGroup
          chips={[
            { icon: 'floor', text: '2 levels' },
            { icon: 'livingroom', text: '7 rooms' },
            { icon: 'squareMeter', text: '124 m²' },
          ]}
          style={{ width: '100%' }}
        />
      </Group>
    </>
  )
}

function IconButtonsDemo() {
  const colors = useThemedColors()
  const [view, setView] = useState<'twoD' | 'threeD' | 'firstPersoView'>('threeD')
  // Built anew on each render from the current view, so exactly one item is selected. The const
  // assertion keeps the icons as literal types, which setView needs. The second, small group
  // reuses these items and the same state, so both groups move together. It leaves out the testID,
  // because an id that occurs twice on the page would no longer point to one button, and sets
  // focused on its first item only.
  const items = (['twoD', 'threeD', 'firstPersoView'] as const).map(icon => ({
    icon,
    title: icon,
    selected: icon === view,
    onPress: () => setView(icon),
    testID: `${icon}BT`,
  }))
  // The count of 0 has its own example beside 3, as zero is easily mixed up with no count at all.
  return (
    <>
      <Group title="NimoAppIconButton">
        {(['small', 'medium', 'large'] as const).map(size => (
          <Example key={size} note={size}>
            <NimoAppIconButton colors={colors} icon="settings" size={size} accessibilityLabel={size} />
          </Example>
        ))}
        <Example note="contained">
          <NimoAppIconButton colors={colors} icon="settings" contained accessibilityLabel="Contained" />
        </Example>
        <Example note="badge">
          <NimoAppIconButton colors={colors} icon="filter" pastilleCount={3} accessibilityLabel="Filter" />
        </Example>
        <Example note="0">
          <NimoAppIconButton colors={colors} icon="filter" pastilleCount={0} accessibilityLabel="No filter" />
        </Example>
        <Example note="disabled">
          <NimoAppIconButton colors={colors} icon="settings" disabled accessibilityLabel="Disabled" />
        </Example>
        <Example note="contained, disabled">
          <NimoAppIconButton
            colors={colors}
            icon="settings"
            contained
            disabled
            accessibilityLabel="Contained and disabled"
          />
        </Example>
        <Example note="loading">
          <NimoAppIconButton colors={colors} icon="settings" isLoading accessibilityLabel="Loading" />
        </Example>
      </Group>
      <Group title="NimoToggleButtonGroup">
        <NimoToggleButtonGroup colors={colors} items={items} />
        <NimoToggleButtonGroup
          colors={colors}
          size="small"
          items={items.map(({ testID, ...item }, place) => ({ ...item, focused: place === 0 }))}
        />
      </Group>
    </>
  )
}

function SectionsDemo() {
  const colors = useThemedColors()
  const [isExpanded, expand] = useState(true)
  // The names of the selected styles. Each is in the list at most once, because toggle adds a name
  // only when it is absent.
  const [styles, setStyles] = useState(['Scandinavian'])
  // Removes the name if it is there, otherwise appends it: from Scandinavian alone, toggling
  // Industrial gives both, and toggling it again leaves Scandinavian. Both ways make a new array;
  // changing the old one in place would not make React render.
  const toggle = (name: string) =>
    setStyles(styles.includes(name) ? styles.filter(style => style !== name) : [...styles, name])
  // The rows are written as pairs of a name and a count. In such a mixed array TypeScript sees
  // each part as string or number, which is why String() and Number() are applied to them. A row
  // with a count of 0, here Bohemian, is disabled.
  return (
    <>
      <Group title="NimoAccordion">
        <NimoAccordion
          title="Styles"
          colors={colors}
          isExpanded={isExpanded}
          onToggleExpanded={() => expand(!isExpanded)}
          items={[
            ['Scandinavian', 124],
            ['Industrial', 38],
            ['Bohemian', 0],
          ].map(([name, count]) => ({
            key: String(name),
            name: String(name),
            count: Number(count),
            isSelected: styles.includes(String(name)),
            disabled: count === 0,
            onPress: () => toggle(String(name)),
            testID: `${name}Row`,
          }))}
        />
      </Group>
      <Group title="AppInfo">
        <AppInfo>
          <TText category="h3" color={colors.text}>
            Plan with somebody
          </TText>
          <TText category="desc" color={colors.text} style={{ fontWeight: '400' }}>
            Invite the people who live with you: they see the project and can propose changes.
          </TText>
          <NimoButton colors={colors} title="Invite" />
        </AppInfo>
      </Group>
    </>
  )
}

/**
 * Stacks a header, a loader and a tab bar in one frame, as on a real screen. Both buttons in the
 * tab bar have flex, so they share its width.
 */
function BarsDemo() {
  const colors = useThemedColors()
  return (
    <Phone height={360}>
      <Header title="Choose a picture" colors={colors} onClose={nothing} />
      <FullScreenLoaderActivity text="One moment…" />
      <TabBar backgroundColor={colors.paper} style={{ padding: 12, flexDirection: 'row', gap: 8 }}>
        <NimoButton colors={colors} flex variant="outlined" color="standard" title="Back" />
        <NimoButton colors={colors} flex title="Next" />
      </TabBar>
    </Phone>
  )
}

function ProgressDemo() {
  // The object that controls the full-screen bar, or null until the bar has handed it over. setBar
  // is passed as a callback ref, and keeping the object in state renders the demo again once it
  // arrives. The buttons use optional chaining, so a press before that does nothing. It has to be
  // an object: a bare function given to setBar would be called by React as an updater instead of
  // being stored.
  const [bar, setBar] = useState<{ setProgression: (progression: number) => void } | null>(null)
  const colors = useThemedColors()
  return (
    <>
      <Group title="ProgressBar">
        <ProgressBar initialProgression={0.4} />
      </Group>
      <Phone height={200}>
        <FullScreenProgressBar progressBarRef={setBar} text="Your pictures are on their way" />
      </Phone>
      <Group>
        {[0, 0.333, 1].map(progress => (
          <NimoButton
            key={progress}
            colors={colors}
            size="small"
            title={`${progress}`}
            onPress={() => bar?.setProgression(progress)}
          />
        ))}
      </Group>
    </>
  )
}

/**
 * Demo holds the component itself, not an element, so its hooks and state begin when the gallery
 * renders it.
 */
export const pieces: Family = {
  title: 'Pieces',
  entries: [
    { name: 'Chips', Demo: ChipsDemo },
    { name: 'Icon buttons', Demo: IconButtonsDemo },
    { name: 'Accordion and AppInfo', Demo: SectionsDemo },
    { name: 'Header and TabBar', Demo: BarsDemo },
    { name: 'Progress', Demo: ProgressDemo },
  ],
}
