/*
 * Demos of the bars at the top and the bottom of a screen, gathered in one family for the
 * gallery's list. Each demo sets the same bar several times with other props, so that the variants
 * can be compared at a glance. The top bars are drawn inside a `Phone` of fixed height, the bottom
 * bars in titled groups. No demo here keeps any state, and the handlers given do nothing.
 */
import { View } from 'react-native'

import {
  ContentBottomBar,
  ContentHeadLine,
  ContentTopBar,
  NavigationBar,
  NimoButton,
  NimoIconButton,
  TText,
} from '@/components'
import { Text } from '@/components/legacy'
import { MainColor, useThemedColors, WhiteColor } from '@/theme'

import type { Family } from '../families'
import { Group, Phone } from '../parts'

/**
 * Given wherever a bar takes a handler, so that its button can be set without leading anywhere.
 */
const nothing = () => {}

/**
 * Goes from the plain bar to the crowded one: a long title has to share its row with a back
 * button, two accessories and a count of 12. The transparent bar lies on a coloured `View`, since
 * it needs something behind it to be judged. The last two cases have a null title and a component
 * in place of the title.
 */
const NavigationBarDemo = () => (
  <Phone height={620}>
    <View style={{ gap: 16 }}>
      <NavigationBar title="Project settings" goBack={nothing} />
      <NavigationBar title="Rate us" isBeta close={nothing} accessoryIcon="share" accessoryFunc={nothing} />
      <NavigationBar
        title="Search results for armchairs in green velvet"
        goBack={nothing}
        accessoryIcon="filter"
        accessoryFunc={nothing}
        accessoryNotifCount={12}
        accessoryBisIcon="search"
        accessoryBisFunc={nothing}
      />
      <NavigationBar title="Aligned left" titleAlignLeft goBack={nothing} rightClose={nothing} />
      <NavigationBar
        title="Own sides"
        removeAccessoryMinSpaces
        goBack={nothing}
        accessoryIcon="settings"
        accessoryFunc={nothing}
        accessoryBisIcon="more"
        accessoryBisFunc={nothing}
      />
      <View style={{ backgroundColor: MainColor }}>
        <NavigationBar
          title="Transparent"
          transparent
          tintColor={WhiteColor}
          iconShadowColor="black"
          goBack={nothing}
          rightClose={nothing}
        />
      </View>
      <NavigationBar title={null} goBack={nothing} />
      <NavigationBar
        titleComponent={
          <Text category="h3" style={{ flex: 1, textAlign: 'center' }}>
            Own title
          </Text>
        }
        goBack={nothing}
        modalMode
      />
    </View>
  </Phone>
)

function TopBarDemo() {
  const colors = useThemedColors()
  // One element serves three of the bars below. An element is only a description, so React mounts
  // a separate button for each place.
  const back = (
    <NimoIconButton colors={colors} variant="text" color="standard" icon="arrowLeft" accessibilityLabel="Back" />
  )
  // The third title is long enough to need its limit of two lines; shorten it and the case no
  // longer shows how the text is cut.
  return (
    <Phone height={420}>
      <View style={{ gap: 16 }}>
        <ContentTopBar
          title="Inspiration"
          rightComponent={<NimoIconButton colors={colors} icon="filter" accessibilityLabel="Filter" />}
        />
        <ContentTopBar title="A living room by the sea" subTitle="24 products" leftComponent={back} />
        <ContentTopBar
          title="A title that takes as much as two lines before it ends in dots, as this one does"
          titleNbOfLines={2}
          leftComponent={back}
          modalMode
        />
        <ContentTopBar
          title="Left grows"
          flexer="left"
          leftComponent={back}
          subComponent={<Text style={{ padding: 10 }}>A component below</Text>}
        />
      </View>
    </Phone>
  )
}

function BottomBarDemo() {
  const colors = useThemedColors()
  // Shared by the groups below, so that two bars with the same buttons differ in their `wrap`
  // alone.
  const cancel = <NimoButton colors={colors} variant="text" color="standard" title="Cancel" />
  const save = <NimoButton colors={colors} title="Save project" />
  // Each bar has `absolute={false}`, which lets several of them follow one another in their
  // groups. `ContentHeadLine` is shown here too, as it has no entry of its own.
  return (
    <>
      <Group title="Shared 2 to 3">
        <ContentBottomBar absolute={false} leftComponent={cancel} rightComponent={save} />
      </Group>
      <Group title="Left as wide as its content">
        <ContentBottomBar absolute={false} wrap="Left" leftComponent={cancel} rightComponent={save} />
      </Group>
      <Group title="One action">
        <ContentBottomBar absolute={false} rightComponent={save} />
      </Group>
      <Group title="ContentHeadLine">
        <ContentHeadLine>
          <TText category="h3" color={colors.text}>
            Latest projects
          </TText>
        </ContentHeadLine>
      </Group>
    </>
  )
}

/**
 * The gallery uses `name` as its heading and in its address, so a link to an entry stops finding
 * it once the entry is renamed.
 */
export const bars: Family = {
  title: 'Bars',
  entries: [
    { name: 'NavigationBar', Demo: NavigationBarDemo },
    { name: 'ContentTopBar', Demo: TopBarDemo },
    { name: 'ContentBottomBar', Demo: BottomBarDemo },
  ],
}
