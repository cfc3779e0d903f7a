/*
 * Shows a card with a button that changes the side and a reset button in its header. It holds no
 * side itself: the owner keeps the value, decides whether there is something to reset and acts on
 * both callbacks.
 */
import { StyleSheet, View } from 'react-native'

import { NimoButton, NimoIconButton, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { Style, useThemedColors } from '@/theme'

import { EditSection } from '../EditSection'

interface SideParameterProps {
  title: string
  /**
   * Stands beside the button; without it the title is repeated there.
   */
  label?: string
  /**
   * False disables the reset button but leaves it in place, so the header doesn't shift.
   */
  canReset: boolean
  onReset: () => void
  /**
   * Gets no argument, so the owner has to work out the other side from its own value.
   */
  onToggle: () => void
}

/** Switches between two sides, whose difference only the plan shows. */
export function SideParameter({ title, label = title, canReset, onReset, onToggle }: SideParameterProps) {
  const colors = useThemedColors()
  return (
    <EditSection
      title={title}
      buttons={
        <NimoIconButton
          {...testProp('resetSideBT', translate('common.reset'))}
          icon="reset"
          variant="text"
          disabled={!canReset}
          colors={colors}
          onPress={onReset}
        />
      }
    >
      <View style={styles.row}>
        <TText category="normal" color={colors.text} style={styles.label}>
          {label}
        </TText>
        <NimoButton
          {...testProp('changeDirectionBT', translate('planner.changeDirection'))}
          title={translate('planner.changeDirection')}
          variant="outlined"
          size="small"
          colors={colors}
          onPress={onToggle}
        />
      </View>
    </EditSection>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Style.spacing.small.x4, width: '100%' },
  label: { flex: 1 },
})
