/*
 * A centred warning picture, a title and a button that hands the press straight to `retry`. It
 * keeps no state of its own, so the caller has to take it away once the list has content.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { NimoButton } from '@/components/buttons/NimoButton'
import { AssetImage } from '@/components/pictures/AssetImage'
import { TText } from '@/components/texts/TText'
import { VStack } from '@/components/texts/stacks'
import { translate } from '@/i18n/translate'
import { Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

/** Takes the place of a list whose content the server didn't send. */
export function ListError({ retry, style }: { retry: () => void; style?: StyleProp<ViewStyle> }) {
  const colors = useThemedColors()
  return (
    <View style={[styles.error, { backgroundColor: colors.backgroundPaperPanel }, style]}>
      <VStack gap={Style.spacing.medium.x8} fullWidth style={styles.message}>
        <AssetImage asset="Warning" size={100} tintColor={colors.text} />
        <TText category="h2" textAlign="center" color={colors.text}>
          {translate('deeplinkFallback.title')}
        </TText>
        <NimoButton title={translate('discoverScreen.retry')} onPress={retry} colors={colors} />
      </VStack>
    </View>
  )
}

/**
 * `flex: 1` fills the parent, which therefore needs a height of its own. The message takes the
 * full width up to `TABLET_MAX_WIDTH`, and beyond that `alignItems` keeps it in the middle.
 */
const styles = StyleSheet.create({
  error: { flex: 1, padding: Style.spacing.medium.x8, alignItems: 'center', justifyContent: 'center' },
  message: { maxWidth: TABLET_MAX_WIDTH },
})
