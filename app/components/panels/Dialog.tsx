/*
 * Lays a centred card with an optional title, a close button and the caller's content over a
 * dimmed backdrop. `Dialog` wraps the caller's `goBack` and hands the result to both the backdrop
 * and the card, where the close button and the panel focus use it. The safe area scope around them
 * is measured before the card is drawn, so the card's hooks first run after that.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { NimoIconButton } from '@/components/buttons/NimoIconButton'
import { LocalSafeAreaProvider } from '@/components/frames/SafeContainer'
import { testProp } from '@/components/testProp'
import { TText } from '@/components/texts/TText'
import { Row } from '@/components/texts/stacks'
import { translate } from '@/i18n/translate'
import { usePanelFocus } from '@/platform/panelFocus'
import { Style, TABLET_MAX_WIDTH, type ThemeColors } from '@/theme'

import { Backdrop } from './Backdrop'
import { useCloseOnce } from './useCloseOnce'

export interface DialogProps {
  /**
   * Without a title the header holds just the close button, kept at the right end by a style of
   * its own.
   */
  title?: string | null
  /** Called by the backdrop and by the close button. */
  goBack: () => void
  /**
   * Colours the card, its title and the close button; the backdrop keeps its own black.
   */
  colors: ThemeColors
  children?: ReactNode
}

/** A wide card with a title, for tablets. */
export function Dialog({ title, goBack: close, colors, children }: DialogProps) {
  // Wrapped once here, so that every way of closing gets the same function. Passing `close` on
  // directly would bypass the wrapper.
  const goBack = useCloseOnce()(close)
  // The backdrop has to come first: later siblings are drawn above it, and in the other order it
  // would cover the card and take its presses.
  return (
    <LocalSafeAreaProvider style={styles.scope}>
      <Backdrop style={styles.backdrop} onPress={goBack} />
      <DialogCard title={title} goBack={goBack} colors={colors}>
        {children}
      </DialogCard>
    </LocalSafeAreaProvider>
  )
}

// A component of its own because it is drawn only once the scope was measured, and the focus moves to it then.
function DialogCard({ title, goBack, colors, children }: DialogProps) {
  // The focus props go on the card itself, and `style` follows the spread so that the card's look
  // wins over a style among them.
  return (
    <View {...usePanelFocus(goBack)} style={[styles.card, { backgroundColor: colors.backgroundPaperPanel }]}>
      <Row style={title ? styles.header : styles.headerWithoutTitle}>
        {title && (
          <TText category="h2" color={colors.text} style={styles.title}>
            {title}
          </TText>
        )}
        <NimoIconButton
          {...testProp('closeBT', translate('common.close'))}
          icon="close"
          variant="text"
          colors={colors}
          onPress={goBack}
        />
      </Row>
      <View style={styles.content}>{children}</View>
    </View>
  )
}

/**
 * With `box-none` the scope takes no presses itself, while the backdrop and card within it do. Its
 * padding keeps the card 12 from the screen's sides, but not the backdrop, which is positioned
 * absolutely. A long title shrinks and wraps, which leaves the close button its room.
 */
const styles = StyleSheet.create({
  scope: {
    position: 'absolute',
    width: '100%',
    height: '100%',
    paddingHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  backdrop: { backgroundColor: 'rgba(0,0,0,0.5)' },
  card: {
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    padding: Style.spacing.small.x6,
    gap: Style.spacing.medium.x10,
    borderRadius: Style.borderRadius.x3,
    justifyContent: 'center',
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  header: { justifyContent: 'space-between' },
  headerWithoutTitle: { justifyContent: 'flex-end' },
  title: { fontSize: 24, lineHeight: 30, flexShrink: 1, marginTop: 8, marginLeft: 12 },
  content: { gap: Style.spacing.medium.x16, marginHorizontal: 12, marginBottom: 12 },
})
