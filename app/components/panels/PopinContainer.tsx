import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, View, type StyleProp, type ViewProps, type ViewStyle } from 'react-native'

import { NimoAppIconButton } from '@/components/buttons/NimoAppIconButton'
import type { IconName } from '@/components/pictures/Icon'
import { testProp } from '@/components/testProp'
import { translate } from '@/i18n/translate'
import { usePanelFocus } from '@/platform/panelFocus'
import { useThemedColors } from '@/theme'

import { Backdrop } from './Backdrop'
import { useCloseOnce } from './useCloseOnce'

export const POPIN_MAX_WIDTH = 330

export interface PopinContainerProps extends ViewProps {
  /** Called when the free area around the card is pressed. */
  onDismiss?: () => void
  onClose?: () => void
  /** What Escape does if there is neither of those. */
  onEscape?: () => void
  closeIcon?: IconName
  /** The backdrop doesn't dim, but still catches presses. */
  hiddenLayer?: boolean
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** A small card over the middle of the screen. */
export function PopinContainer({
  onDismiss: dismiss,
  onClose: close,
  onEscape,
  closeIcon = 'close',
  hiddenLayer = false,
  style,
  children,
  ...card
}: PopinContainerProps) {
  const colors = useThemedColors()
  const once = useCloseOnce()
  const [onDismiss, onClose] = [once(dismiss), once(close)]
  const focus = usePanelFocus(onDismiss ?? onClose ?? onEscape)
  return (
    // In a browser, the window of a phone on its side can be lower than the card, which then scrolls.
    <ScrollView
      bounces={false}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      style={StyleSheet.absoluteFill}
      contentContainerStyle={styles.centre}
    >
      <Backdrop
        style={{ backgroundColor: hiddenLayer ? 'rgba(0, 0, 0, 0)' : 'rgba(0, 0, 0, .7)' }}
        onPress={onDismiss}
      />
      <View {...focus} {...card} style={[styles.card, { backgroundColor: colors.backgroundPaperPanel }, style]}>
        {children}
        {onClose && (
          <View style={styles.close}>
            <NimoAppIconButton
              {...testProp('closeBT', translate('common.close'))}
              icon={closeIcon}
              colors={colors}
              onPress={onClose}
            />
          </View>
        )}
      </View>
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  centre: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  card: {
    maxWidth: POPIN_MAX_WIDTH,
    paddingHorizontal: 16,
    borderRadius: 8,
    alignItems: 'center',
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  close: { position: 'absolute', top: 5, right: 10 },
})
