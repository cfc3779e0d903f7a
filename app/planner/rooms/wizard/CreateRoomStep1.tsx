/*
 * Shows the room types as a grid of cards and hands the chosen one to the next step. The grid
 * starts with a short list; "show more" reveals the rest and at the same time folds the picture in
 * the header away. The entry parameters aren't used here but passed on with the room type, so that
 * the later steps know which project and level the room belongs to.
 */
import type { NavigationProp } from '@react-navigation/core'
import { useMemo, useState } from 'react'
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native'

import { NimoButton, testProp, TText, useColumnsLayoutV2 } from '@/components'
import { translate } from '@/i18n/translate'
import { roomNameOf } from '@/plannerHost/plannerInputs'
import { device } from '@/platform/device'
import { Analytics } from '@/services/analytics/Analytics'
import { GlobalStyles, Style, useThemedColors } from '@/theme'

import { ChoiceCard } from './ChoiceCard'
import { RoomTypePicture } from './RoomTypePicture'
import { WizardStep } from './WizardStep'
import { offeredRooms } from './offeredRooms'
import type { WizardEntry, WizardRoutes } from './wizardRoutes'

/**
 * Shared by the events of this step and those that `WizardStep` tracks.
 */
const screen_name = 'project_creation_step1_room'

/** Asks for the type of the room. */
export function CreateRoomStep1({
  route: { params = {} },
  navigation,
}: {
  /**
   * May be missing altogether; the empty default above then lets `goOn` read its fields as
   * undefined.
   */
  route: { params?: WizardEntry }
  navigation: NavigationProp<WizardRoutes>
}) {
  const colors = useThemedColors()
  // Type 0 is selected from the start, so the next button works without a choice. The list also
  // gets this value as `extraData`: its `data` stays the same on a selection, and without it the
  // cards might not be drawn again.
  const [roomType, select] = useState(0)
  const [showsAll, setShowsAll] = useState(false)
  const { isWide, key, cardStyle, flatlistProps, onLayout } = useCardGrid()
  // At first only as many full rows as fit on the screen.
  const shown = useMemo(() => (showsAll ? offeredRooms : offeredRooms.slice(0, isWide ? 8 : 6)), [showsAll, isWide])

  // Passes the entry fields one by one; a new field of `WizardEntry` reaches the next step only if
  // it is added here.
  const goOn = () => {
    Analytics()?.track('next_button', { screen_name })
    const { projectID, levelIndex, levelUUID, isMine } = params
    navigation.navigate('inner_completeRoomSurface', { roomType, projectID, levelIndex, levelUUID, isMine })
  }
  // Works in one direction only: once all rooms are shown, the button is gone and nothing folds
  // the list again.
  const showMore = () => {
    Analytics()?.track('show_more', { screen_name })
    setShowsAll(true)
  }
  return (
    <WizardStep
      name="createRoomStep1Screen"
      screen_name={screen_name}
      next={{ title: translate('button.next'), onPress: goOn }}
    >
      <FlatList
        {...flatlistProps}
        key={key}
        data={shown}
        keyExtractor={({ icon }) => icon}
        extraData={roomType}
        onLayout={onLayout}
        bounces={false}
        showsVerticalScrollIndicator={false}
        style={GlobalStyles.flex}
        contentContainerStyle={[flatlistProps.contentContainerStyle, styles.content]}
        ListHeaderComponent={
          <View style={styles.header}>
            <RoomTypePicture selectedType={roomType} isFolded={showsAll} />
            <TText category="h2" textAlign="center" color={colors.text}>
              {translate('project.create.step1.title')}
            </TText>
          </View>
        }
        renderItem={({ item: { type, icon } }) => (
          <ChoiceCard
            icon={icon}
            label={roomNameOf(type)}
            isSelected={type === roomType}
            onPress={() => select(type)}
            style={cardStyle}
          />
        )}
        ListFooterComponent={
          showsAll ? null : (
            <NimoButton
              {...testProp('showMoreBT', translate('project.create.step1.showMore'))}
              title={translate('project.create.step1.showMore')}
              variant="text"
              colors={colors}
              onPress={showMore}
              style={styles.more}
            />
          )
        }
      />
    </WizardStep>
  )
}

/**
 * Works out the columns and the width of the cards. The number of rooms shown at first must fit
 * these columns: 8 makes two rows of 4 on a wide tablet, and 6 makes two rows of 3 or three rows
 * of 2. Changing a column count means checking those numbers too.
 */
function useCardGrid() {
  const { width, height } = useWindowDimensions()
  // True only for a tablet in landscape; a phone on its side keeps the narrow layout.
  const isWide = device.isTablet && width > height
  // On a wide tablet a sixth of the width stays free on either side: of 1200, 200 left and 200
  // right, which leaves 800 for the cards.
  const grid = useColumnsLayoutV2({
    key: 'roomsGrid',
    columnGap: 12,
    rowGap: 8,
    paddingHorizontal: isWide ? width / 6 : 20,
    numColumnsPerTarget: { tabletLandscape: 4, tabletPortrait: 3, portrait: 2, landscape: 2 },
  })
  // The grid's `key` becomes the React key of the list, so a changed key mounts a new one. A
  // FlatList can't change its number of columns while mounted.
  return { isWide, ...grid }
}

const { medium } = Style.spacing
const styles = StyleSheet.create({
  content: { paddingVertical: medium.x8 },
  header: { alignItems: 'center', gap: medium.x12, paddingBottom: medium.x8 },
  more: { alignSelf: 'center' },
})
