/*
 * Shows a title, the message of the error and a button that calls `resetError`. `ErrorBoundary`
 * renders it with its own reset, so a press makes the boundary try its children again.
 */
import type { StyleProp, ViewStyle } from 'react-native'

import { NimoButton } from '@/components/buttons/NimoButton'
import { TText } from '@/components/texts/TText'
import { VStack } from '@/components/texts/stacks'
import { translate } from '@/i18n/translate'
import { useThemedColors } from '@/theme'

import { SafeContainer } from './SafeContainer'

/** Takes the place of screens that could not be drawn. */
export function FallbackErrorJS({
  error,
  resetError,
  style,
}: {
  /**
   * Only the message is read. When the error is absent or its message is empty, the translated
   * subtitle stands there instead.
   */
  error?: { message?: string }
  resetError: () => void
  /**
   * Applied after the fill and the background, so it can override both.
   */
  style?: StyleProp<ViewStyle>
}) {
  const colors = useThemedColors()
  return (
    <SafeContainer style={[{ flex: 1, backgroundColor: colors.backgroundPaperPanel }, style]}>
      <VStack flex padding={[20, 0]}>
        <TText category="h2" textAlign="center" color={colors.text}>
          {translate('fallbackErrorJS.title')}
        </TText>
        <TText
          category="desc"
          textAlign="center"
          color={colors.text}
          style={{ maxWidth: '100%', paddingTop: 12, fontSize: 15, lineHeight: 20, fontWeight: '600' }}
        >
          {error?.message || translate('fallbackErrorJS.subtitle')}
        </TText>
        <NimoButton
          colors={colors}
          title={translate('button.trytorestore')}
          onPress={resetError}
          style={{ marginTop: 20, minWidth: 100, maxHeight: 43 }}
        />
      </VStack>
    </SafeContainer>
  )
}
