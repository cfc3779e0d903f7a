/*
 * Lets the user set area and ceiling height with two sliders while a drawing of the room follows
 * them. Both numbers live in shared values, which the sliders and the drawing have in common; they
 * are read once more when the user goes on to the shape. Over an open plan the height is fetched
 * from the planner and its slider is locked. The drawing's size comes from measuring the bar, the
 * content and the texts, so all three layout callbacks must stay attached.
 */
import type { NavigationProp } from '@react-navigation/core'
import { useEffect, useRef, useState } from 'react'
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import { type SharedValue, useSharedValue } from 'react-native-reanimated'

import { Slider, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { useUserStore } from '@/models/stores'
import { useObserved } from '@/models/useObserved'
import { usePlannerIfOpen } from '@/plannerHost/plannerContext'
import { AboveKeyboard } from '@/platform/AboveKeyboard'
import { device } from '@/platform/device'
import { Logger } from '@/services/Logger'
import { Analytics } from '@/services/analytics/Analytics'
import { GlobalStyles, Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { RoomSVG } from './RoomSVG'
import { WizardStep } from './WizardStep'
import { ROOM_SURFACE_BOUNDARIES as AREA, WALLS_HEIGHT_BOUNDARIES as HEIGHT } from './roomDrawing'
import { areaField, areaWithin, heightField, wholeWithin } from './sizeFields'
import { useDrawingPlace } from './useDrawingPlace'
import type { WizardRoutes } from './wizardRoutes'

const screen_name = 'project_creation_step2_size'
/**
 * The drawing must be larger than this to be shown: at 100 it is left out, at 101 it appears.
 */
const SMALLEST_DRAWING = 100

/** Asks for the room's area and height. */
export function CreateRoomStep2({
  route: { params },
  navigation,
}: {
  route: { params?: WizardRoutes['inner_completeRoomSurface'] }
  navigation: NavigationProp<WizardRoutes>
}) {
  // The defaults cover a step opened without parameters: room type 0 in a project of the user's
  // own.
  const { roomType = 0, projectID, levelIndex, levelUUID, isMine = true, plannerMode } = params ?? {}
  const colors = useThemedColors()
  const user = useUserStore()
  // Selects the entry of `areaField` and `heightField` whose props the sliders get.
  const system = useObserved(() => (user.isImperial ? 'imperial' : 'metric'))
  const isAuthenticated = useObserved(() => user.isAuthenticated)
  // All rooms of a level have one height, which can't be chosen for a room that is added to it.
  const hasLevelHeight = Boolean(plannerMode) || (isAuthenticated && !isMine)

  // Moving a slider changes these without rendering the screen again, so code outside the drawing
  // has to call `get()` at the moment it needs the number.
  const roomSurface = useSharedValue(AREA.default)
  const ceilingHeight = useSharedValue(HEIGHT.default)
  // Changes `ceilingHeight` itself; the returned number only serves as the key of the height
  // slider.
  const levelHeight = useLevelHeight(ceilingHeight, Boolean(plannerMode))
  const { isDrawn, size, place, editing } = useDrawing()

  // Reads the sliders at the moment of the press. Both numbers go through their bounds here, so
  // the next step doesn't get the raw slider values.
  const goOn = () => {
    Analytics()?.track('next_button', { screen_name })
    navigation.navigate('inner_completeRoomShape', {
      roomType,
      roomSurface: areaWithin(roomSurface.get(), AREA),
      ceilingHeight: wholeWithin(ceilingHeight.get(), HEIGHT),
      projectID,
      levelIndex,
      levelUUID,
      isMine,
    })
  }
  return (
    <WizardStep
      name="createRoomStep2Screen"
      screen_name={screen_name}
      next={{ title: translate('button.next'), onPress: goOn }}
      onBarLayout={place.bar}
    >
      <AboveKeyboard>
        {/* A tap beside the fields puts the keyboard away. */}
        <ScrollView
          onLayout={place.content}
          keyboardShouldPersistTaps="handled"
          bounces={false}
          showsVerticalScrollIndicator={false}
          style={GlobalStyles.flex}
          contentContainerStyle={styles.content}
        >
          {isDrawn && <RoomSVG roomSurface={roomSurface} ceilingHeight={ceilingHeight} size={size} />}
          <View onLayout={place.texts} style={styles.texts}>
            <TText category="h1" textAlign="center" color={colors.text}>
              {translate('project.create.step2.title')}
            </TText>
            <TText category="desc" textAlign="center" color={colors.text}>
              {translate('project.create.step2.changeLater')}
            </TText>
            <Slider
              {...areaField[system]}
              {...editing}
              {...testProp('roomSurfaceInput')}
              title={translate('project.create.step2.roomArea')}
              value={roomSurface}
              range={[AREA.min, AREA.max]}
              isWhole
            />
            <Slider
              // A slider writes its text only when it is mounted or moved, so a new height needs a new one.
              key={levelHeight}
              {...heightField[system]}
              {...editing}
              {...testProp('wallHeightInput')}
              title={translate('project.create.step2.ceilingHeight')}
              value={ceilingHeight}
              range={[HEIGHT.min, HEIGHT.max]}
              isWhole
              disabled={hasLevelHeight}
            />
            {hasLevelHeight && (
              <TText category="desc" color={colors.grey700}>
                {translate('project.create.step2.levelCeilingHeight')}
              </TText>
            )}
          </View>
        </ScrollView>
      </AboveKeyboard>
    </WizardStep>
  )
}

/** Over an open plan the walls get the height of the level (cm). */
function useLevelHeight(ceilingHeight: SharedValue<number>, isOverPlan: boolean): number | undefined {
  // May be undefined when no plan is open; the effect then asks for nothing and the default height
  // stays.
  const planner = usePlannerIfOpen()
  const user = useUserStore()
  const [height, setHeight] = useState<number>()
  useEffect(() => {
    // Without this check, a plan that happens to be open would overwrite the height of a room that
    // isn't added to it.
    if (!isOverPlan) return
    planner?.runAndWait('getLevelDefinition').then(
      ({ levelHeight }) => {
        // The level's value is parsed like the height field's own input, in the user's units. If
        // that field has no parser, `Number` takes over, which turns "250" into 250.
        const parse = heightField[user.isImperial ? 'imperial' : 'metric'].parseValue ?? Number
        const now = parse(levelHeight.currentValue)
        // The shared value must be set before the state. `setHeight` renders the screen with a new
        // key, and the slider mounted by that takes its text from the shared value.
        ceilingHeight.set(now)
        setHeight(now)
      },
      error => Logger.devLog('Fail to getLevelDefinition', error),
    )
  }, [planner, user, ceilingHeight, isOverPlan])
  // Undefined until the planner has answered, and for good if it fails or isn't asked; the slider
  // then keeps its first key.
  return height
}

/** The drawing keeps its first size, and folds away while the keyboard is open. */
function useDrawing() {
  const { width, height } = useWindowDimensions()
  // `size` is taken out, so `place` holds just the layout callbacks for the bar, the content and
  // the texts.
  const { size, ...place } = useDrawingPlace(30)
  const first = useRef(0)
  // A size of 0 counts as not measured yet, so the first other one is kept. With sizes of 0, 240
  // and 180 in successive renders, the drawing stays at 240 and doesn't shrink when the keyboard
  // takes room.
  if (!first.current) first.current = size
  const [isEditing, setEditing] = useState(false)
  // The drawing can stay during typing if no keyboard covers the screen, or on a tablet held
  // upright, which has height to spare.
  const staysBeside = !device.hasScreenKeyboard || (device.isTablet && width < height)
  // The focus handlers in `editing` go to both sliders, so typing in either folds the drawing away
  // and leaving the field brings it back.
  return {
    size: first.current,
    isDrawn: first.current > SMALLEST_DRAWING && (!isEditing || staysBeside),
    place,
    editing: { onFocus: () => setEditing(true), onBlur: () => setEditing(false) },
  }
}

const { medium } = Style.spacing
const styles = StyleSheet.create({
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    alignSelf: 'center',
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    paddingHorizontal: medium.x10,
  },
  texts: { width: '100%', alignItems: 'center', gap: medium.x8 },
})
