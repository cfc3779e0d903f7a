/*
 * Shows a form for the width, height and height above the floor of a door or window. The bay comes
 * from a hook that takes the route's params; until it is there, the same frame surrounds a loader.
 * Each input hands its change to the hook, which returns the bay with the values to show. The
 * button at the bottom calls the hook's place function. Being an observer, the screen also redraws
 * when the user's unit setting changes.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import {
  FullScreenLoaderActivity,
  MeasureInput,
  NavigationBar,
  NetworkImage,
  NimoButton,
  Row,
  ScreenContainer,
  ScrollableScreenContainer,
  TabBar,
  testProp,
  TText,
} from '@/components'
import { translate } from '@/i18n/translate'
import { useUserStore } from '@/models/stores'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'
import type { OpeningSizes } from '@/services/planner/records'
import { Style, TABLET_MAX_WIDTH, useThemedColors, WhiteColor } from '@/theme'

import { useBayPreparation } from './useBayPreparation'
import { EditSection } from '../panels/EditSection'

/**
 * These names do triple duty: field of the bay, end of the translation key and start of the test
 * id, as in "planner.width" and "widthInput".
 */
type Size = 'width' | 'height' | 'heightFromFloor'
interface Props {
  route: RouteProp<CatalogRoutes, 'prepareBayDimensions'>
  navigation: NavigationProp<CatalogRoutes>
}

/** Lets the user set the size of a door or window before it goes into a wall. */
export const PrepareBay = observer(function PrepareBay({ route: { params }, navigation }: Props) {
  const colors = useThemedColors()
  // Read during render, which is what lets the observer follow the setting.
  const { isMetric } = useUserStore()
  const { bay, change, place } = useBayPreparation(params)
  // The params supply name and picture until the bay is there, so the title is complete from the
  // first render.
  const { name, imgURL } = bay ?? params
  // Shared by the loading and the finished screen, so that title, back button and background stay
  // the same when the form appears.
  const frame = {
    name: 'prepareBayScreen',
    navBar: (
      <NavigationBar
        title={`${translate('planner.prepareBay')} ${name}`}
        goBack={() => navigation.goBack()}
        removeAccessoryMinSpaces
      />
    ),
    style: { backgroundColor: colors.backgroundPaperPanel },
  }
  // Comes after the hooks, which must run in the same order on each render. Below this point the
  // bay is known to exist.
  if (!bay)
    return (
      <ScreenContainer {...frame}>
        <FullScreenLoaderActivity />
      </ScreenContainer>
    )

  // Called as a function and not used as a component: a component type created on each render
  // would remount the input and lose its focus while typing. Only the edited field is passed to
  // change, for example { width: text }.
  const size = (of: Size) => (
    <MeasureInput
      title={translate(`planner.${of}`)}
      testID={`${of}Input`}
      value={bay[of]}
      onChangeValue={text => change({ [of]: text })}
      isMetric={isMetric}
      colors={colors}
    />
  )
  return (
    <ScrollableScreenContainer
      {...frame}
      centerContent={false}
      bottomBar={
        <TabBar backgroundColor={colors.backgroundSelector}>
          <View style={styles.bar}>
            <NimoButton
              {...testProp('validBayBT', translate('planner.validBay'))}
              title={translate('planner.validBay')}
              disabled={!isMetric && hasGap(bay)}
              colors={colors}
              onPress={place}
            />
          </View>
        </TabBar>
      }
    >
      <View style={styles.content}>
        <Row gap={Style.spacing.small.x6}>
          <NetworkImage uri={imgURL} backgroundColor={WhiteColor} style={styles.picture} />
          <TText category="desc" color={colors.text} numberOfLines={2} showMoreMode={false} style={styles.text}>
            {translate('planner.infosBay')}
          </TText>
        </Row>
        <EditSection title={translate('planner.dimensions')}>
          {size('width')}
          {size('height')}
        </EditSection>
        <EditSection title={translate('planner.position')}>{size('heightFromFloor')}</EditSection>
      </View>
    </ScrollableScreenContainer>
  )
})

/**
 * A 0 counts as a gap just like a missing value, and one gap among the three is enough. The button
 * consults this only when the units aren't metric.
 */
const hasGap = ({ width, height, heightFromFloor }: OpeningSizes) => !width || !height || !heightFromFloor

const { small, medium } = Style.spacing
const styles = StyleSheet.create({
  content: { gap: medium.x8, paddingTop: medium.x8 },
  picture: { width: 60, height: 60, borderRadius: 5 },
  text: { flexShrink: 1, marginRight: small.x4 },
  bar: { width: '100%', maxWidth: TABLET_MAX_WIDTH, alignSelf: 'center', padding: medium.x8 },
})
