/*
 * Lets the user set the tracking choice in detail, with a switch, two shortcuts and a button to
 * confirm. The choice lives in this component's state, and the tracking item fills it with the
 * stored one after mounting. The switch changes only the state, while the shortcuts also store the
 * choice at once. Confirming passes the state to useTrackingChoice, which stores it, marks the
 * consent as given and starts the analytics.
 */
import type { NavigationProp } from '@react-navigation/native'
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { Column, NimoButton, ScrollableScreenContainer, testProp } from '@/components'
import { Text } from '@/components/legacy'
import { type TextKey, translate } from '@/i18n/translate'
import type { RootRoutes } from '@/navigation/routes'
import { Logger } from '@/services/Logger'
import { saveTrackingChoice, type TrackingChoice } from '@/services/analytics/trackingChoice'
import { Style, useThemedColors } from '@/theme'

import { PolicyLink } from './PolicyLink'
import { PrivacyItem } from './PrivacyItem'
import { useTrackingChoice } from './useTrackingChoice'
import { TitleBar } from '../profile/settings/TitleBar'

/** The kinds of data that are collected, with a switch for each that the user can refuse. */
export function PrivacyDetails({ navigation }: { navigation: NavigationProp<RootRoutes> }) {
  const colors = useThemedColors()
  const confirm = useTrackingChoice()
  // Stands at 'rejected' until the tracking item has read the stored choice. For a user who
  // accepted earlier, it then becomes 'accepted' and the switch turns on.
  const [choice, setChoice] = useState<TrackingChoice>('rejected')
  // Moves the switch and stores the choice, but leaves the page open and doesn't mark the consent
  // as given. A failed save is logged, and the switch keeps its new position.
  const keep = (next: TrackingChoice) => {
    setChoice(next)
    saveTrackingChoice(next).catch(error => Logger.captureException('tracking.save', error))
  }
  // A plain function that returns an element, not a component. The translated title is used twice:
  // as the text of the button and in its test properties.
  const button = (title: TextKey, id: string, onPress: () => void, variant: 'outlined' | 'contained' = 'outlined') => (
    <NimoButton
      variant={variant}
      title={translate(title)}
      onPress={onPress}
      colors={colors}
      style={styles.button}
      {...testProp(id, translate(title))}
    />
  )

  return (
    <ScrollableScreenContainer
      name="privacyDetailsScreen"
      hasBottomNavBar={false}
      centerContent={false}
      style={{ backgroundColor: colors.backgroundPaperPanel }}
      navBar={<TitleBar title={translate('myAccount.privacy.manageCookies')} goBack={() => navigation.goBack()} />}
    >
      <Column hAlignment="left" style={styles.content}>
        <Text category="p1" style={styles.header}>
          {translate('trackingPreferences.header')}
        </Text>
        <PrivacyItem trackingEntry="tracking" defaultValue={choice} onValueChange={setChoice} />
        <PrivacyItem trackingEntry="mandatory" disabled defaultValue="accepted" />
        <PolicyLink testID="dsPrivacyBT" style={styles.policy} />
        <Column gap={Style.spacing.small.x4} style={styles.buttons}>
          {button('trackingPreferences.rejectAll', 'rejectAllBT', () => keep('rejected'))}
          {button('trackingPreferences.acceptAll', 'acceptAllBT', () => keep('accepted'))}
          {button(
            'trackingPreferences.validate',
            'validateBT',
            () => {
              // Not awaited: the page closes while the choice is still being stored, and the hook
              // carries on without it.
              void confirm(choice)
              navigation.goBack()
            },
            'contained',
          )}
        </Column>
      </Column>
    </ScrollableScreenContainer>
  )
}

const { medium } = Style.spacing
const styles = StyleSheet.create({
  content: { paddingVertical: medium.x8 },
  header: { lineHeight: 20 },
  policy: { alignSelf: 'center', marginTop: medium.x8 },
  buttons: { paddingVertical: medium.x16 },
  button: { width: '100%' },
})
