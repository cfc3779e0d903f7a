/*
 * Shows the header and the choice of drawing method while the page reports that borders are being
 * drawn. What is drawn, the method, the selection and the undo state all come from the tool's
 * state; buttons send commands with run, and the display follows when that state changes. The
 * header adds a thickness field and, once borders are selected, the actions for them.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native'

import { MeasureInput, NimoToggleButtonGroup, testProp, TText } from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { DrawingState } from '@/services/planner/records'
import { Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { BorderActions } from './BorderActions'
import { ToolFrame } from './ToolFrame'
import { useToolState } from './useToolState'
import { useWallThickness } from './useWallThickness'

/** Controls while walls, separators or outdoor borders are drawn with the finger. */
export function AddWallsLayer() {
  const colors = useThemedColors()
  const { run } = usePlannerServices()
  const drawing = useToolState('AddWallsEvent', 'addWalls')
  // Without a mode nothing is being drawn, and the layer disappears. The hooks stand above this
  // return because React needs them in the same order on each render.
  if (!drawing?.mode) return null
  // Any other value, also a missing one, shows straight lines as selected.
  const isFree = drawing.manip === 'free-hand'
  // Switches between the page's two ways to draw.
  const switchMethod = () => run('switchBorderManipMode')
  return (
    <ToolFrame
      tool="addWalls"
      header={<DrawingHeader drawing={drawing} />}
      canUndo={drawing.canUndo}
      canRedo={drawing.canRedo}
      options={
        <NimoToggleButtonGroup
          size="small"
          colors={colors}
          items={[
            {
              icon: 'handDrawStraight',
              title: translate('spoken.straightLines'),
              testID: 'oneByOneBT',
              selected: !isFree,
              onPress: switchMethod,
            },
            {
              icon: 'handDrawFree',
              title: translate('spoken.freehand'),
              testID: 'freeHandBT',
              selected: isFree,
              onPress: switchMethod,
            },
          ]}
        />
      }
    />
  )
}

/**
 * A component of its own, so that useWallThickness runs only when there is a drawing to give it.
 */
function DrawingHeader({ drawing }: { drawing: DrawingState }) {
  // Until the page says otherwise, sizes are metric and nothing is selected.
  const { mode = 'wall', isMetric = true, bordersSelectedCount = 0 } = drawing
  const colors = useThemedColors()
  // Read from the window on each render, so turning the device can switch between the two layouts.
  // A width of exactly TABLET_MAX_WIDTH counts as wide.
  const isWide = useWindowDimensions().width >= TABLET_MAX_WIDTH
  // An undefined text hides the field. Typing changes just the text; the thickness is sent when
  // the field loses focus or is submitted, whereas a step sends its number at once.
  const { text, setText, send } = useWallThickness(drawing)
  // The selection count decides what is offered. With 0, the field's title speaks of the thickness
  // in general and there are no actions; with 1, the title speaks of editing and the wall can be
  // deleted; from 2 on, corners can be rounded as well.
  return (
    <View style={styles.header}>
      <View style={isWide ? styles.beside : styles.below}>
        <View style={isWide && styles.texts}>
          <Text category="h4" accessibilityRole="header" numberOfLines={1} ellipsizeMode="tail">
            {translate(`planner.addBorder.add_${mode}`)}
          </Text>
          <TText category="desc" color={colors.text}>
            {translate(`planner.addBorder.desc_${mode}`)}
          </TText>
        </View>
        {text !== undefined && (
          <MeasureInput
            {...testProp('wallThicknessInput')}
            title={translate(
              bordersSelectedCount ? 'planner.addBorder.editWallThickness' : 'planner.addBorder.wallThickness',
            )}
            value={text}
            onChangeValue={setText}
            onStep={number => send(String(number))}
            onBlur={() => send(text)}
            onSubmitEditing={() => send(text)}
            isMetric={isMetric}
            range={[2, 200]}
            colors={colors}
            containerStyle={isWide && styles.field}
          />
        )}
      </View>
      {bordersSelectedCount > 0 && <BorderActions canRound={bordersSelectedCount > 1} isWide={isWide} />}
    </View>
  )
}

const { small, medium } = Style.spacing
/**
 * In a wide row, texts and field share the space until the field reaches 300; the texts take what
 * remains.
 */
const styles = StyleSheet.create({
  header: { gap: small.x6 },
  below: { gap: 10 },
  beside: { flexDirection: 'row', alignItems: 'center', gap: medium.x8 },
  texts: { flex: 1 },
  field: { flex: 1, maxWidth: 300 },
})
