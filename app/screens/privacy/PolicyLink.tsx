/*
 * Shows an underlined link that opens the privacy policy on the web site.
 */
import { type StyleProp, type TextStyle } from 'react-native'

import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import { links } from '@/platform/links'
import { settings } from '@/services/settings'

export function PolicyLink({ testID, style }: { testID?: string; style?: StyleProp<TextStyle> }) {
  // The path is a translated text, so it can differ by language. A link that fails to open is
  // ignored without a message.
  const open = () =>
    void links.open(settings.webSiteURL + translate('trackingPreferences.modal.link.url')).catch(() => {})
  return (
    <Text testID={testID} accessibilityRole="link" onPress={open} style={[{ textDecorationLine: 'underline' }, style]}>
      {translate('trackingPreferences.modal.link.text')}
    </Text>
  )
}
