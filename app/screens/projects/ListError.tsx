/*
 * Shows a warning sign, a message and a button that calls the given retry. It keeps no state of
 * its own: the caller decides when it appears and has to take it away once a new attempt succeeds.
 */
import { StyleSheet, View } from 'react-native'

import { AssetImage, NimoButton, TText, VStack } from '@/components'
import { translate } from '@/i18n/translate'
import { Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

/** Stands where projects would, when the server doesn't say which there are. */
export function ListError({ retry }: { retry: () => void }) {
  const colors = useThemedColors()
  return (
    <View style={[styles.error, { backgroundColor: colors.backgroundPaperPanel }]}>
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
 * The outer view takes all the height it is given, so the message is centred in the page, and
 * maxWidth keeps it narrow on a tablet.
 */
const styles = StyleSheet.create({
  error: { flex: 1, padding: Style.spacing.medium.x8, alignItems: 'center', justifyContent: 'center' },
  message: { maxWidth: TABLET_MAX_WIDTH },
})
