/*
 * Demos of everything that is pressed: text buttons, icon buttons, forward buttons, the bare
 * pressables and the highlighter laid over them. The two main demos run through colours, variants
 * and sizes from the shared lists below, so a value added there appears in both. Two demos count
 * presses in their own state and print the total, which makes visible whether a press has arrived.
 * That count is lost when another demo is chosen, since the demo is then unmounted.
 */
import { useState } from 'react'
import { View } from 'react-native'

import {
  APressable,
  Column,
  FeatureHighlighter,
  FloatingActionButton,
  Icon,
  NimoButton,
  NimoForwardButton,
  NimoIconButton,
  PPressable,
  TText,
} from '@/components'
import { useThemedColors } from '@/theme'

import type { Family } from '../families'
import { Example, Group } from '../parts'

/**
 * `as const` keeps the literal types, without which `color`, `variant` and `size` would be plain
 * strings and not fit the props of the buttons. The order here is the order on the page.
 */
const COLORS = ['primary', 'standard', 'danger'] as const
const VARIANTS = ['contained', 'outlined', 'text'] as const
const SIZES = ['large', 'medium', 'small'] as const

/**
 * Three colours times three variants give nine buttons that count, and the floating button is the
 * tenth. The disabled, loading, sized and long ones have no handler, so pressing them leaves the
 * total as it is.
 */
function NimoButtonDemo() {
  const colors = useThemedColors()
  // One total for all the buttons of this demo, printed near its end.
  const [pressed, count] = useState(0)
  // The last two groups test titles that are too long. In the row, two `flex` buttons share at
  // most 340 with a gap of 8, which leaves 332 for both. In the column a single button has the 340
  // to itself, and its title is longer still. Widen these limits and the titles may fit, which
  // would empty the cases of their sense.
  return (
    <>
      {COLORS.map(color => (
        <Group key={color} title={color}>
          {VARIANTS.map(variant => (
            <NimoButton
              key={variant}
              colors={colors}
              color={color}
              variant={variant}
              title={variant}
              headIcon="furnish"
              onPress={() => count(pressed + 1)}
            />
          ))}
        </Group>
      ))}
      <Group title="Disabled">
        {VARIANTS.map(variant => (
          <NimoButton
            key={variant}
            disabled
            colors={colors}
            variant={variant}
            title={variant}
            tailIcon="chevronRight"
          />
        ))}
      </Group>
      <Group title="Loading">
        {VARIANTS.map(variant => (
          <NimoButton
            key={variant}
            isLoading
            colors={colors}
            variant={variant}
            title={variant}
            style={{ minWidth: 96 }}
          />
        ))}
      </Group>
      <Group title="Sizes">
        {SIZES.map(size => (
          <NimoButton key={size} colors={colors} size={size} title={size} />
        ))}
      </Group>
      <Group title="Sharing a row, with a title too long for it">
        <View style={{ flexDirection: 'row', gap: 8, flex: 1, maxWidth: 340 }}>
          <NimoButton flex colors={colors} variant="outlined" title="Cancel" />
          <NimoButton flex colors={colors} title="Save this room as a template" headIcon="save" />
        </View>
      </Group>
      <Group title="In a column, with a title too long for it">
        <Column hAlignment="left" style={{ maxWidth: 340 }}>
          <NimoButton
            colors={colors}
            title="Save this room as a template for all the projects to come"
            headIcon="save"
            testID="longButton"
          />
        </Column>
      </Group>
      <TText category="detail" color={colors.grey700}>{`Pressed ${pressed} times`}</TText>
      <FloatingActionButton accessibilityLabel="Add" onPress={() => count(pressed + 1)} />
    </>
  )
}

/**
 * Adds 'inPaper' to the variants of the text buttons, so each colour shows 3 + 1 = 4 icon buttons,
 * twelve in all. The spread is marked `as const` again, because a new array literal would
 * otherwise widen 'inPaper' to a string.
 */
function NimoIconButtonDemo() {
  const colors = useThemedColors()
  // An icon has no text to be read aloud, so every button gets an `accessibilityLabel`, here the
  // name of its variant or size. The disabled and loading groups pass no colour and show the
  // button's own default.
  return (
    <>
      {COLORS.map(color => (
        <Group key={color} title={color}>
          {([...VARIANTS, 'inPaper'] as const).map(variant => (
            <Example key={variant} note={variant}>
              <NimoIconButton
                colors={colors}
                color={color}
                variant={variant}
                icon="favorite"
                accessibilityLabel={variant}
              />
            </Example>
          ))}
        </Group>
      ))}
      <Group title="Disabled">
        {([...VARIANTS, 'inPaper'] as const).map(variant => (
          <NimoIconButton
            key={variant}
            disabled
            colors={colors}
            variant={variant}
            icon="delete"
            accessibilityLabel={variant}
          />
        ))}
      </Group>
      <Group title="Loading">
        {([...VARIANTS, 'inPaper'] as const).map(variant => (
          <NimoIconButton
            key={variant}
            isLoading
            colors={colors}
            variant={variant}
            icon="delete"
            accessibilityLabel={variant}
          />
        ))}
      </Group>
      <Group title="Sizes">
        {SIZES.map(size => (
          <NimoIconButton key={size} colors={colors} size={size} icon="add" accessibilityLabel={size} />
        ))}
      </Group>
    </>
  )
}

/**
 * Covers the button with and without a subtitle, disabled and loading. The width is capped at 400,
 * so that the buttons keep a likely shape in a wide window.
 */
function NimoForwardButtonDemo() {
  const colors = useThemedColors()
  return (
    <Group style={{ maxWidth: 400 }}>
      <NimoForwardButton
        colors={colors}
        icon="floorPlan"
        title="Start with a basic room shape"
        subTitle="Ready in a minute"
      />
      <NimoForwardButton colors={colors} icon="upload" title="Upload a 2D plan" />
      <NimoForwardButton
        colors={colors}
        icon="scanRoom"
        title="Scan your room"
        subTitle="Not on this device"
        disabled
      />
      <NimoForwardButton colors={colors} icon="house" title="Loading" isLoading />
    </Group>
  )
}

/**
 * Compares the pressables with the same content and style, so that only their reaction to a press
 * differs. The second group asks something else: what happens to a press on a disabled button that
 * lies over an enabled one.
 */
function PressableDemo() {
  const colors = useThemedColors()
  // Shared by the four boxes of the first group. It is built at each render because the card
  // colour follows the theme.
  const box = { padding: 16, borderRadius: 7, backgroundColor: colors.card }
  // Raised only by the box behind, so the printed total tells whether a press went to it.
  const [pressed, count] = useState(0)
  // In the second group the box is 200 by 88 and the disabled button is laid over it, 24 from the
  // top and the left. A press at 10, 10 meets the box alone, one at 30, 30 meets the button first.
  // The button must stay after the box and be positioned absolutely, or the two would no longer
  // overlap. The test IDs let a test find the button and read the total.
  return (
    <>
      <Group>
        <PPressable style={box}>
          <TText color={colors.text}>PPressable</TText>
        </PPressable>
        <PPressable disabled style={box}>
          <TText color={colors.text}>disabled</TText>
        </PPressable>
        <PPressable scaleTo={0.9} activeOpacity={0.6} style={box}>
          <TText color={colors.text}>stronger</TText>
        </PPressable>
        <APressable style={box}>
          <TText color={colors.text}>APressable</TText>
        </APressable>
      </Group>
      <Group title="A disabled button in front of another one">
        <View>
          <PPressable
            accessibilityLabel="Behind"
            onPress={() => count(pressed + 1)}
            style={{ width: 200, height: 88, borderRadius: 7, backgroundColor: colors.card }}
          />
          <NimoButton
            disabled
            colors={colors}
            title="In front"
            testID="inFront"
            style={{ position: 'absolute', top: 24, left: 24 }}
          />
        </View>
        <TText category="detail" color={colors.grey700} testID="pressedBehind">{`Pressed ${pressed} times`}</TText>
      </Group>
    </>
  )
}

/**
 * The highlighter is a child of the pressable it marks and comes after the icon. The two boxes
 * differ in padding, corner radius and inset, one inset being negative and the other positive, so
 * that it can be judged on more than one shape.
 */
function HighlighterDemo() {
  const colors = useThemedColors()
  return (
    <Group>
      <PPressable
        accessibilityLabel="Search from a picture"
        style={{ padding: 10, borderRadius: 7, backgroundColor: colors.card }}
      >
        <Icon name="takePicture" color={colors.text} />
        <FeatureHighlighter inset={-4} />
      </PPressable>
      <PPressable
        accessibilityLabel="Assistant"
        style={{ padding: 14, borderRadius: 9.8, backgroundColor: colors.card }}
      >
        <Icon name="tavio" color={colors.text} />
        <FeatureHighlighter inset={2} />
      </PPressable>
    </Group>
  )
}

/**
 * `Demo` holds the component itself, not an element: the gallery mounts it only when its entry is
 * chosen.
 */
export const buttons: Family = {
  title: 'Buttons',
  entries: [
    { name: 'NimoButton', Demo: NimoButtonDemo },
    { name: 'NimoIconButton', Demo: NimoIconButtonDemo },
    { name: 'NimoForwardButton', Demo: NimoForwardButtonDemo },
    { name: 'PPressable', Demo: PressableDemo },
    { name: 'FeatureHighlighter', Demo: HighlighterDemo },
  ],
}
