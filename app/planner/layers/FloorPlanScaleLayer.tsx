/*
 * Lets the user write down the real distance between two points on a floor plan, then has the page
 * confirm the insertion. The layer opens with an intro that holds the length box inert; ending it
 * frees the box. The text comes from useFloorPlanScale, which fills it from the page and sends
 * back what is typed or stepped. Accepting waits for the page's answer, while cancelling doesn't.
 * Both close the layer by setting the edit mode to null, upon which ToolLayers no longer renders
 * it.
 */
import { useState } from 'react'
import { Keyboard, Pressable, StyleSheet, View } from 'react-native'
import Animated, { FadeIn, FadeOut, SlideInDown, SlideInUp, SlideOutDown, SlideOutUp } from 'react-native-reanimated'

import { ContentBottomBar, MeasureInput, NavigationBar, NimoButton, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { usePlannerServices, usePlannerState } from '@/plannerHost/plannerContext'
import { AboveKeyboard } from '@/platform/AboveKeyboard'
import { GlobalStyles, Style, TABLET_MAX_WIDTH, useIsDark, useThemedColors } from '@/theme'

import { SCALE_RANGE } from './floorPlanScale'
import { useFloorPlanScale } from './useFloorPlanScale'
import { usePlanAside } from './usePlanAside'
import { BottomOnboardingContent } from '../tutorial/BottomOnboardingContent'
import { useOnboarding } from '../tutorial/useOnboarding'

/**
 * Sets the scale of a floor plan that was just added. The page shows two points on it; the user drags them to the ends
 * of a known length and writes that length down. An explanation comes first.
 */
export function FloorPlanScaleLayer() {
  const colors = useThemedColors()
  // Only the veil needs this: half-transparent black would hardly show over dark colours, so dark
  // mode lays a grey one over the plan.
  const isDark = useIsDark()
  // run sends a command without waiting for it, runAndWait gives a promise of the page's answer.
  // Cancelling uses the first, accepting the second.
  const { run, runAndWait, setCtxEditMode } = usePlannerServices()
  // The text stays as typed until send reads it. In metric, "250" is read as 250 cm and goes to
  // the page as 2500 mm. A text out of range, such as "3" with a lower limit of 5 cm, isn't sent:
  // the hook asks the page for its scale again and puts that in the field.
  const { text, setText, isMetric, send } = useFloorPlanScale()
  const { currentStep } = usePlannerState()
  const { recoverNextStep, stopOnboarding } = useOnboarding()
  // Starts true for each mount and is never set back to true, so the intro is shown once each time
  // the layer opens. The veil shows during the intro even if currentStep isn't of type 'custom'
  // and the card is left out.
  const [isIntro, setIntro] = useState(true)
  // True from focus to blur of the field. It brings back the veil, whose press then closes the
  // keyboard instead of ending the intro, and tells accept that the text may not have been sent
  // yet.
  const [isEditing, setEditing] = useState(false)
  // Moves the plan up by 100 while the layer is mounted. The cleanup of the hook's effect brings
  // it back to 0, so no way of closing has to do it.
  usePlanAside(100)

  // Runs on blur, also when the veil dismisses the keyboard. Called without an argument, send
  // takes the text of the current render; the stepper hands its number over directly instead, as a
  // state set in the same event wouldn't be visible yet.
  const leaveField = () => {
    setEditing(false)
    send()
  }
  // Shared by the card's next and close buttons, the veil and the accept button, so each way out
  // of the intro also moves the tutorial on.
  const endIntro = () => {
    setIntro(false)
    recoverNextStep()
  }
  // Closes at once, whatever the page makes of the command. It can be pressed during the intro
  // too, which is why the tutorial is stopped here.
  const cancel = () => {
    stopOnboarding()
    run('cancelFloorPlanInsertion')
    setCtxEditMode(null)
  }
  async function accept() {
    // During the intro the button only ends it. Nothing is validated until it is pressed again.
    if (isIntro) return endIntro()
    // A press on the button doesn't take the focus from the field on a phone, so its text is sent here.
    if (isEditing) send()
    // If the page doesn't answer, the layer stays and can be confirmed again.
    const isDone = await runAndWait('validateFloorPlanInsertion').catch(() => false)
    // A false answer and a rejected command both leave the mode as it is, so the typed length and
    // the points stay for another try.
    if (isDone) setCtxEditMode(null)
  }
  // Order matters here: later siblings are drawn above earlier ones, so the bars and the length
  // box lie over the veil and keep their presses. The frame itself takes no touches, so those
  // beside its children reach the plan once the veil is gone.
  return (
    <View style={styles.frame}>
      {(isIntro || isEditing) && (
        <>
          {/* This area disappears at once, as the press that leaves the field is meant for what lies below it. */}
          <Pressable
            accessible={false}
            tabIndex={-1}
            onPress={() => (isEditing ? Keyboard.dismiss() : endIntro())}
            style={StyleSheet.absoluteFill}
          />
          <Animated.View entering={FadeIn} exiting={FadeOut} style={[styles.veil, isDark && styles.darkVeil]} />
        </>
      )}
      <Animated.View entering={SlideInUp} exiting={SlideOutUp}>
        <NavigationBar title={translate('floorPlan.scale.setup')} close={cancel} />
      </Animated.View>
      <AboveKeyboard style={styles.aboveKeyboard}>
        {isIntro && currentStep?.type === 'custom' && (
          <View style={styles.card}>
            <BottomOnboardingContent
              {...currentStep}
              exitAnimation={SlideOutDown}
              onNext={endIntro}
              onClose={endIntro}
            />
          </View>
        )}
        <Animated.View entering={SlideInDown} exiting={SlideOutDown} pointerEvents="box-none" style={styles.boxPlace}>
          <View
            style={[
              styles.box,
              { backgroundColor: colors.backgroundSelector, borderColor: colors.border },
              isIntro && styles.inert,
            ]}
          >
            <View style={styles.name}>
              <TText category="h3" color={colors.text}>
                {translate('floorPlan.scale.title')}
              </TText>
              <TText category="desc" color={colors.text}>
                {`${translate('floorPlan.scale.desc')}${isMetric ? ' (cm)' : ''}`}
              </TText>
            </View>
            <View style={GlobalStyles.flex}>
              <MeasureInput
                {...testProp('floorPlanScaleInput', translate('floorPlan.scale.desc'))}
                value={text}
                onChangeValue={setText}
                onStep={number => send(String(number))}
                onFocus={() => setEditing(true)}
                onBlur={leaveField}
                isMetric={isMetric}
                range={SCALE_RANGE}
                colors={colors}
              />
            </View>
          </View>
        </Animated.View>
      </AboveKeyboard>
      {/* The panel may lie under the keyboard. */}
      <Animated.View entering={SlideInDown} exiting={SlideOutDown}>
        <ContentBottomBar
          absolute={false}
          wrap="Left"
          leftComponent={
            <NimoButton
              {...testProp('acceptScaleBT', translate('common.accept'))}
              title={translate('common.accept')}
              variant="outlined"
              colors={colors}
              onPress={() => void accept()}
            />
          }
          style={{ backgroundColor: colors.backgroundSelector }}
        />
      </Animated.View>
    </View>
  )
}

const { small, medium } = Style.spacing
const rounded = { borderWidth: Style.border.standard, borderRadius: Style.borderRadius.x2 }
/**
 * The veil is only drawn and takes no touches; the Pressable before it catches them. darkVeil
 * follows veil in the style array, so its colour wins.
 */
const styles = StyleSheet.create({
  frame: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  veil: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.5)', pointerEvents: 'none' },
  darkVeil: { backgroundColor: 'rgba(100, 100, 100, 0.5)' },
  aboveKeyboard: { justifyContent: 'flex-end', pointerEvents: 'box-none' },
  boxPlace: { paddingHorizontal: medium.x8, paddingBottom: medium.x8, alignItems: 'center' },
  box: {
    ...rounded,
    flexDirection: 'row',
    alignItems: 'center',
    gap: small.x6,
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    padding: small.x6,
  },
  inert: { pointerEvents: 'none' },
  name: { maxWidth: '40%', gap: small.x2 },
  card: { alignItems: 'center', paddingHorizontal: medium.x10, paddingBottom: medium.x8 },
})
