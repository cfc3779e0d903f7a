/*
 * Shows two sliders for joystick speeds and carries their values between the planner page and the
 * screen. On mount the current pair is requested and put into two shared values; the sliders work
 * on these same values, and the texts beside them are derived from them. Nothing is sent while a
 * slider moves: the final pair goes back in one call when the screen is left. If the request
 * fails, an error is shown whose press handler goes back.
 */
import type { NavigationProp } from '@react-navigation/core'
import { useEffect, useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import { type SharedValue, useDerivedValue, useSharedValue } from 'react-native-reanimated'

import { PopinContainer, ReText, testProp, TText } from '@/components'
import { type TextKey, translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { handleError } from '@/services/api/handleError'
import { useLiveRef } from '@/services/useLiveRef'
import { useThemedColors } from '@/theme'

import { eyeSpeedText, sightSpeedText } from './joystickSpeeds'
import { takeAnswer } from '../panels/takeAnswer'
import { useOnLeave } from '../panels/useOnLeave'
import { Slider } from '../workspace/Slider'

/** Speeds of walking, in millimetres per second. */
const EYE_RANGE = [100, 2000] as const
/** Speeds of turning, in radians per second. */
const SIGHT_RANGE = [0.02 * Math.PI, 0.5 * Math.PI] as const
/**
 * Used by both the title row and the slider, so that they stay equally wide.
 */
const WIDTH = 280

/** Sets how fast the studio's joysticks move the camera at full force. */
export function JoysticksSettings({ navigation }: { navigation: NavigationProp<PlannerRoutes> }) {
  const { run, runAndWait } = usePlannerServices()
  // Both start at 0, which the text functions show as a dash, so no made-up speed is read before
  // the answer.
  const eyeSpeed = useSharedValue(0)
  const sightSpeed = useSharedValue(0)
  // Guards the write on leaving: without it, closing before the answer, or after a failed request,
  // would store 0 for both speeds. A ref is enough, as nothing drawn depends on it.
  const isKnown = useRef(false)
  const leave = useLiveRef(() => navigation.goBack())
  useEffect(() => {
    runAndWait('getJoysticksSensibility').then(
      ({ joystickEyeSensibility, joystickSightSensibility }) => {
        isKnown.current = true
        takeAnswer(eyeSpeed, joystickEyeSensibility)
        takeAnswer(sightSpeed, joystickSightSensibility)
      },
      () => handleError({ onPress: () => leave.current() }),
    )
  }, [runAndWait, eyeSpeed, sightSpeed, leave])

  useOnLeave(() => {
    if (isKnown.current) run('setJoysticksSensibility', eyeSpeed.get(), sightSpeed.get())
  })
  return (
    <PopinContainer {...testProp('ratingScreen')} onDismiss={() => leave.current()} style={styles.card}>
      <Speed title="studio.eyeSpeed" speed={eyeSpeed} range={EYE_RANGE} textOf={eyeSpeedText} />
      <Speed title="studio.sightSpeed" speed={sightSpeed} range={SIGHT_RANGE} textOf={sightSpeedText} />
    </PopinContainer>
  )
}

interface SpeedProps {
  title: TextKey
  speed: SharedValue<number>
  range: readonly [number, number]
  textOf: (speed: number) => string
}

function Speed({ title, speed, range, textOf }: SpeedProps) {
  const colors = useThemedColors()
  // Runs again when the shared value changes, without a React render, so textOf must be a worklet.
  // With eyeSpeedText, 1234 gives 1.2 m/sec.
  const text = useDerivedValue(() => textOf(speed.get()))
  return (
    <View>
      <View style={styles.row}>
        <TText category="detail" color={colors.text} style={styles.title}>
          {translate(title)}
        </TText>
        <ReText text={text} color={colors.primaryMain} style={styles.value} />
      </View>
      <Slider
        value={speed}
        range={range}
        sliderWidth={WIDTH}
        formatValue={textOf}
        accessibilityLabel={translate(title)}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  card: { gap: 40, paddingVertical: 24 },
  row: { flexDirection: 'row', alignItems: 'center', width: WIDTH },
  title: { flex: 1, fontSize: 12, fontWeight: '600' },
  value: { width: 80, padding: 0, fontFamily: 'Inter', fontSize: 12, fontWeight: '600', textAlign: 'right' },
})
