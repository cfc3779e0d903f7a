/*
 * Pins a close button to the upper left corner inside the safe area and leaves it to the caller's
 * onExit what closing means.
 */
import { StyleSheet } from 'react-native'

import { NimoAppIconButton, SafeContainer, testProp } from '@/components'
import { KeptClear } from '@/components/banners/KeptClear'
import { translate } from '@/i18n/translate'
import { Style, useThemedColors } from '@/theme'

/** The button that leaves the planner. Disabled while the plan is being saved. */
export const PlannerCloseBT = ({ savePending, onExit }: { savePending: boolean; onExit: () => void }) => (
  <SafeContainer edges={['top', 'left']} style={styles.place}>
    <KeptClear />
    <NimoAppIconButton
      {...testProp('closeBT', translate('common.close'))}
      icon="close"
      size="planner"
      colors={useThemedColors()}
      disabled={savePending}
      onPress={onExit}
      style={styles.button}
    />
  </SafeContainer>
)

/**
 * The container takes no touches itself, so a press on the margin around the button goes to what
 * lies beneath.
 */
const styles = StyleSheet.create({
  place: { position: 'absolute', top: 0, left: 0, pointerEvents: 'box-none' },
  button: { margin: Style.spacing.small.x4 },
})
