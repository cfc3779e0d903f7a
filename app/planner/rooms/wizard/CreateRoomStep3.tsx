/*
 * Lets the user pick one of three shapes, previews it and creates the room. Type, area and height
 * arrive in `params` and go unchanged to `useRoomCreation`, which supplies `create` and the flag
 * for its progress. The selected shape is the only choice kept here; it feeds the drawing, the
 * cards and, on the last press, `create`. As in the step before, the drawing's size depends on the
 * layout callbacks of bar, content and texts.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { type IconName, TText } from '@/components'
import { type TextKey, translate } from '@/i18n/translate'
import { GlobalStyles, Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { ChoiceCard } from './ChoiceCard'
import { RoomSVG } from './RoomSVG'
import { WizardStep } from './WizardStep'
import type { RoomShape } from './roomDrawing'
import { useDrawingPlace } from './useDrawingPlace'
import { screen_name, useRoomCreation } from './useRoomCreation'
import type { SizedRoom } from './wizardRoutes'

/**
 * The order is that of the cards. `shape` is also the React key, so each shape may appear only
 * once.
 */
const shapes: readonly { shape: RoomShape; icon: IconName; name: TextKey }[] = [
  { shape: 'Square', icon: 'rectangleRoom', name: 'project.create.shape.square' },
  { shape: 'L270', icon: 'lShapeRool', name: 'project.create.shape.LShape' },
  { shape: 'DownRightChamferedSquare', icon: 'cutCornerRoom', name: 'project.create.shape.cutCorner' },
]

/** Asks for the room's shape, and then creates the room. */
export function CreateRoomStep3({ route: { params } }: { route: { params: SizedRoom } }) {
  const colors = useThemedColors()
  // The square is selected from the start, so the user can continue without touching a card.
  const [shape, select] = useState<RoomShape>('Square')
  // While the room is being created, `isCreating` puts the button into its loading state.
  const { isCreating, create } = useRoomCreation(params)
  // The size can be 0 before everything is measured; the drawing is left out until it is above
  // that.
  const { size, ...place } = useDrawingPlace(34)
  // The preview gets neither area nor height, so it shows the shape at the largest measures and
  // not at those chosen before.
  return (
    <WizardStep
      name="createRoomStep3Screen"
      screen_name={screen_name}
      next={{ title: translate('common.continue'), isLoading: isCreating, onPress: () => void create(shape) }}
      onBarLayout={place.bar}
    >
      <ScrollView
        onLayout={place.content}
        bounces={false}
        showsVerticalScrollIndicator={false}
        style={GlobalStyles.flex}
        contentContainerStyle={styles.content}
      >
        {size > 0 && <RoomSVG size={size} shape={shape} />}
        <View onLayout={place.texts} style={styles.texts}>
          <TText category="h1" textAlign="center" color={colors.text}>
            {translate('project.create.step3.title')}
          </TText>
          <TText category="desc" textAlign="center" color={colors.text}>
            {translate('project.create.step3.changeLater')}
          </TText>
          <View accessibilityRole="radiogroup" style={styles.shapes}>
            {shapes.map(({ name, icon, shape: offered }) => (
              <ChoiceCard
                key={offered}
                icon={icon}
                label={translate(name)}
                isSelected={offered === shape}
                onPress={() => select(offered)}
                style={styles.card}
              />
            ))}
          </View>
        </View>
      </ScrollView>
    </WizardStep>
  )
}

const { medium } = Style.spacing
/**
 * The card width decides the wrapping. In a row 300 wide a card takes 120: two and the gap of 12
 * make 252 and fit, while a third would need 384 and moves down. At 50% the gap would leave no
 * room for two.
 */
const styles = StyleSheet.create({
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: medium.x10,
    paddingHorizontal: medium.x10,
  },
  texts: { width: '100%', maxWidth: TABLET_MAX_WIDTH, alignItems: 'center', gap: medium.x12 },
  // Two cards stand side by side, the third below them.
  shapes: { width: '100%', flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 12 },
  card: { width: '40%' },
})
