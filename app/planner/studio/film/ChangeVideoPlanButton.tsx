/*
 * A text button that hands its press to toggleEditVideoPlanMode and is disabled during a replay.
 * It keeps no state, so the caller decides what the press changes.
 */
import { memo } from 'react'
import { StyleSheet } from 'react-native'

import { PPressable, type PPressableProps, TText } from '@/components'
import { translate } from '@/i18n/translate'

interface ChangeVideoPlanButtonProps extends Omit<PPressableProps, 'children'> {
  isReplaying: boolean
  toggleEditVideoPlanMode: () => void
}

/** Starts the correction of the camera's path at this moment of the film. */
export const ChangeVideoPlanButton = memo(function ChangeVideoPlanButton({
  isReplaying,
  toggleEditVideoPlanMode,
  style,
  ...pressable
}: ChangeVideoPlanButtonProps) {
  // The caller's props are spread first, so they can't replace disabled or onPress. The style
  // comes last in its array, so there the caller wins over the pill.
  return (
    <PPressable {...pressable} disabled={isReplaying} onPress={toggleEditVideoPlanMode} style={[styles.pill, style]}>
      <TText color="rgba(255, 198, 47, 1)" textAlign="center" style={styles.text}>
        {translate('studio.record.adjust')}
      </TText>
    </PPressable>
  )
})

const styles = StyleSheet.create({
  pill: { paddingHorizontal: 8, paddingVertical: 4, borderRadius: 5, backgroundColor: 'rgba(120, 120, 120, 0.7)' },
  text: { fontFamily: 'Inter', fontSize: 16, fontWeight: '700', textDecorationLine: 'underline' },
})
