/*
 * Shows a panel for turning and shifting the covering of the selected surface while the edit mode
 * is 'materialOrientation'. The values and the actions both come from useMaterialOrientation: the
 * selector and the sliders show its orientation and offsets and report changes back to it, so this
 * code holds no state of its own. ToolPanel supplies the title bar and moves the plan out of the
 * way.
 */
import { StyleSheet, View } from 'react-native'

import { IImage, PPressable, testProp, TextButton, TText } from '@/components'
import { numberText } from '@/i18n/numbers'
import { type TextKey, translate } from '@/i18n/translate'
import { usePlannerState } from '@/plannerHost/plannerContext'
import { MainColor, useThemedColors, WhiteColor } from '@/theme'
import { pictures } from '@/theme/icons/pictures'
import { plannerPictures } from '@/theme/icons/plannerPictures'

import { OrientationSelector } from './OrientationSelector'
import { useMaterialOrientation } from './useMaterialOrientation'
import { ToolPanel } from '../layers/ToolPanel'
import { Slider } from '../workspace/Slider'

/**
 * Kept apart from the panel so that useMaterialOrientation runs only while the mode is on. Leaving
 * the mode unmounts the panel and, with it, the state of its hooks.
 */
export const MaterialOrientationLayer = () =>
  usePlannerState().ctxEditMode === 'materialOrientation' ? <MaterialOrientation /> : null

/**
 * Limits of both offsets, with 0 in the middle. Declared outside the component, so the sliders get
 * the same array on each render.
 */
const RANGE = [-1, 1] as const
const decimals = (value: number) => numberText(value, 2)

/** Turns the covering of the selected surface, and shifts it. */
function MaterialOrientation() {
  const colors = useThemedColors()
  // The left button steps 'forward' and the right one 'backward'; swapping these words would make
  // the buttons turn against their pictures. The panel's close calls stop, while reset is a
  // separate action in the title bar.
  const material = useMaterialOrientation()
  const reset = translate('common.reset')
  // Only for the spoken labels of the sliders, which add X or Y to tell the two apart. The heading
  // above them uses the translation with its line break. With a string as pattern, replace removes
  // just the first break.
  const offset = translate('planner.adjustMaterial.offset').replace('\n', '')
  return (
    <ToolPanel
      title={translate('planner.adjustMaterial.title')}
      close={material.stop}
      rightComponent={
        <TextButton
          {...testProp('clearAllBT', reset)}
          text={reset}
          onPress={material.reset}
          containerStyle={styles.reset}
        />
      }
    >
      <View style={styles.columns}>
        <View style={styles.column}>
          <TText category="desc" textAlign="center" color={colors.text} style={styles.title}>
            {translate('planner.adjustMaterial.orientation')}
          </TText>
          <View style={styles.steps}>
            <StepButton
              testID="rotateLeftBT"
              title="spoken.turnLeft"
              picture="rotate-left"
              onPress={() => material.step('forward')}
            />
            <StepButton
              testID="rotateRightBT"
              title="spoken.turnRight"
              picture="rotate-right"
              onPress={() => material.step('backward')}
            />
          </View>
          <OrientationSelector orientation={material.orientation} onChange={material.turn} />
        </View>
        <View style={styles.column}>
          <TText category="desc" textAlign="center" color={colors.text} style={styles.title}>
            {translate('planner.adjustMaterial.offset')}
          </TText>
          <Slider
            value={material.offsetX}
            range={RANGE}
            thumbIcon={pictures['translate-x']}
            formatValue={decimals}
            accessibilityLabel={`${offset} X`}
            onChange={material.shiftX}
          />
          <Slider
            value={material.offsetY}
            range={RANGE}
            thumbIcon={plannerPictures['translate-y']}
            formatValue={decimals}
            accessibilityLabel={`${offset} Y`}
            onChange={material.shiftY}
          />
        </View>
      </View>
    </ToolPanel>
  )
}

interface StepButtonProps {
  testID: string
  /**
   * A key and not a finished text: the button translates it when it renders.
   */
  title: TextKey
  /**
   * Limited to these two names, which are looked up as keys in plannerPictures.
   */
  picture: 'rotate-left' | 'rotate-right'
  onPress: () => void
}

/**
 * The button shows only a picture, so the translated title is handed to testProp together with the
 * test id instead of being drawn.
 */
const StepButton = ({ testID, title, picture, onPress }: StepButtonProps) => (
  <PPressable {...testProp(testID, translate(title))} onPress={onPress} style={styles.step}>
    <IImage source={plannerPictures[picture]} size={25} tintColor={WhiteColor} />
  </PPressable>
)

/**
 * The columns share the width evenly, with the turning controls on one side and the two sliders on
 * the other.
 */
const styles = StyleSheet.create({
  reset: { marginRight: 8 },
  columns: { flexDirection: 'row', justifyContent: 'space-evenly' },
  column: { alignItems: 'center', gap: 10 },
  title: { fontWeight: '700' },
  steps: { flexDirection: 'row', gap: 30 },
  step: { padding: 8, borderRadius: 5, backgroundColor: MainColor },
})
