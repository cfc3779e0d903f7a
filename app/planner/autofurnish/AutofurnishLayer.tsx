import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { FadeIn } from 'react-native-reanimated'

import { PPressable, SafeContainer, testProp, TText } from '@/components'
import { KeptClear } from '@/components/banners/KeptClear'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { onBack } from '@/platform/back'
import { Style, useShadow, useThemedColors } from '@/theme'

import { furnishingOf } from './FurnishingRun'
import { ProposalsPanel } from './proposals/ProposalsPanel'
import { trackFurnishing } from './trackFurnishing'
import { useOnLeave } from '../panels/useOnLeave'

/** The cancel button comes later than the loader (ms): most proposals are there before. */
const CANCEL_AFTER_MS = 2000

/** Furnishes a room: first the flow over the plan, then its proposals on the plan. */
export function AutofurnishLayer({ isPreparingAutofurnish }: { isPreparingAutofurnish: boolean }) {
  const planner = usePlannerServices()
  const navigation = useNavigation<NavigationProp<PlannerRoutes>>()
  useEffect(() => navigation.navigate('autoFurnishFlow'), [navigation])
  useOnLeave(() => {
    const { plannerState, plannerTemp } = planner
    furnishingOf(planner).end(false)
    plannerTemp.autoFurnish = { images: [] }
    // After an outage there is no run left to continue: the planner goes back to editing.
    if (plannerState.mode === 'waitingForNetwork') plannerState.set({ modeBeforeLoss: 'edit' })
  })
  if (isPreparingAutofurnish) return null
  return (
    <View style={styles.layer}>
      <CancelButton />
      <ProposalsPanel />
    </View>
  )
}

/** Cancels the proposals. Back does the same here: otherwise it would leave the planner with its unsaved work. */
function CancelButton() {
  const colors = useThemedColors()
  const shadow = useShadow('up')
  const navigation = useNavigation()
  const { giveUp } = furnishingOf(usePlannerServices())
  useEffect(
    () =>
      onBack(() => {
        if (!navigation.isFocused()) return false
        giveUp()
        return true
      }),
    [navigation, giveUp],
  )
  const cancel = () => {
    giveUp()
    trackFurnishing('cta', 'close_discover_layout')
  }
  return (
    <SafeContainer edges={['top', 'right']} mode="margin" style={styles.cancel}>
      <KeptClear />
      <Animated.View entering={FadeIn.delay(CANCEL_AFTER_MS)}>
        <PPressable
          {...testProp('cancelBT', translate('common.cancel'))}
          hitSlop={10}
          onPress={cancel}
          style={[shadow, styles.button, { backgroundColor: colors.backgroundSelector }]}
        >
          <TText category="normal" color="rgba(210, 74, 83, 1)">
            {translate('common.cancel')}
          </TText>
        </PPressable>
      </Animated.View>
    </SafeContainer>
  )
}

const { small, medium } = Style.spacing
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, justifyContent: 'space-between', pointerEvents: 'box-none' },
  cancel: { alignSelf: 'flex-end', margin: medium.x8 },
  button: { paddingHorizontal: small.x6, paddingVertical: small.x4, borderRadius: Style.borderRadius.x2 },
})
