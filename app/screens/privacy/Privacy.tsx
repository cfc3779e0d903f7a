/*
 * Shows the consent question as a card with three ways on: reject, accept or look at the details.
 * Rejecting and accepting both go through answer, which closes the card and hands the choice to
 * useTrackingChoice. That hook stores the choice, marks the consent as given and starts the
 * analytics, in this order. Opening the details stores nothing, so the question is still
 * unanswered then.
 */
import type { NavigationProp } from '@react-navigation/native'
import { StyleSheet } from 'react-native'

import { Column, NimoButton, PopinContainer, testProp } from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import type { RootRoutes } from '@/navigation/routes'
import { Style, useThemedColors } from '@/theme'

import { PolicyLink } from './PolicyLink'
import { useTrackingChoice } from './useTrackingChoice'

/** Asks once whether anonymous data may be collected. */
export function Privacy({ navigation }: { navigation: NavigationProp<RootRoutes> }) {
  const colors = useThemedColors()
  const choose = useTrackingChoice()
  // The card closes at once, without waiting for the choice to be stored. The rest runs on in the
  // background, and the hook logs a failed save itself.
  const answer = (choice: 'accepted' | 'rejected') => {
    navigation.goBack()
    void choose(choice)
  }
  return (
    <PopinContainer style={styles.card}>
      <Text
        {...testProp('rejectAllBT', translate('trackingPreferences.modal.rejectAll'))}
        accessibilityRole="button"
        onPress={() => answer('rejected')}
        style={[styles.link, styles.reject, { color: colors.description }]}
      >
        {translate('trackingPreferences.modal.rejectAll')}
      </Text>
      <Text category="h3" accessibilityRole="header" style={styles.title}>
        {translate('trackingPreferences.modal.title').toUpperCase()}
      </Text>
      <Text category="p1" style={styles.text}>
        {translate('trackingPreferences.modal.description')}
      </Text>
      <PolicyLink style={styles.policy} />
      <Column gap={Style.spacing.small.x6}>
        <NimoButton
          variant="outlined"
          title={translate('trackingPreferences.choose')}
          colors={colors}
          style={styles.button}
          {...testProp('preferencesBT', translate('trackingPreferences.choose'))}
          onPress={() => {
            // The card is closed before the details open, so that going back from them doesn't
            // lead to the question again.
            navigation.goBack()
            navigation.navigate('privacyDetails')
          }}
        />
        <NimoButton
          title={translate('trackingPreferences.acceptAll')}
          onPress={() => answer('accepted')}
          colors={colors}
          style={styles.button}
          {...testProp('acceptAllBT', translate('trackingPreferences.acceptAll'))}
        />
      </Column>
    </PopinContainer>
  )
}

const { small, medium } = Style.spacing
/**
 * The reject link stands at the right end above the title, while the two buttons fill the width of
 * the card.
 */
const styles = StyleSheet.create({
  card: { width: '100%', paddingVertical: 15 },
  link: { textDecorationLine: 'underline' },
  reject: { alignSelf: 'flex-end', fontSize: 12, paddingVertical: small.x4 },
  title: { textAlign: 'center', marginVertical: medium.x8 },
  text: { lineHeight: 21, textAlign: 'center' },
  policy: { marginVertical: medium.x10 },
  button: { width: '100%' },
})
