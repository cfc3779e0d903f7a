/*
 * Asks why the user wants to delete the account and hands the answer to the confirmation step as
 * route params. The reason and the free comment live in local state, and nothing is sent from
 * here. DeletionScreen draws the continue button, which becomes usable once a reason is chosen;
 * the comment is optional and never holds it back.
 */
import type { NavigationProp } from '@react-navigation/native'
import { useState } from 'react'
import { StyleSheet, TextInput } from 'react-native'

import { SettingCheckItem, testProp } from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import type { DeletionReason, DeletionRoutes } from '@/navigation/routes'
import { Style, useThemedColors } from '@/theme'

import { DeletionScreen } from './DeletionScreen'

/**
 * The rows appear in this order, and the first one also draws the top border. Each key completes a
 * text key, as 'other' gives 'myAccount.delete.other', so a new reason needs a text of that name.
 */
const REASONS: DeletionReason[] = ['duplicate_account', 'many_emails', 'any_value', 'privacy_concern', 'other']

export function DeleteAccountTellUsWhy({ navigation }: { navigation: NavigationProp<DeletionRoutes> }) {
  const colors = useThemedColors()
  // Undefined until a row is pressed. Another press replaces the reason but none clears it, so the
  // button stays ready after the first choice.
  const [reasonKey, setReason] = useState<DeletionReason>()
  // Stays undefined if nothing is typed, but is an empty string once typed text has been erased.
  // The next step can receive either.
  const [comment, setComment] = useState<string>()
  const feedbacks = translate('myAccount.delete.feedbacks')
  return (
    <DeletionScreen
      name="deleteAccountTellUsWhyScreen"
      action={{
        title: translate('common.continue'),
        isReady: reasonKey !== undefined,
        onPress: () => {
          // The button is disabled without a reason already; this check also narrows the type from
          // undefined for the route's params.
          if (reasonKey) navigation.navigate('confirmDeletion', { reasonKey, comment })
        },
      }}
    >
      <Text category="h4" accessibilityRole="header" style={styles.heading}>
        {translate('myAccount.delete.tellUs')}
      </Text>
      {REASONS.map((key, i) => {
        const text = translate(`myAccount.delete.${key}`)
        return (
          <SettingCheckItem
            key={key}
            text={text}
            selected={key === reasonKey}
            borderTop={i === 0}
            onPress={() => setReason(key)}
            {...testProp(`${key}BT`, text)}
          />
        )
      })}
      <Text category="h4" style={styles.heading}>
        {feedbacks}
      </Text>
      <TextInput
        {...testProp('feedbackInput', feedbacks)}
        multiline
        autoCapitalize="sentences"
        textAlignVertical="top"
        value={comment ?? ''}
        onChangeText={setComment}
        style={[
          styles.input,
          { color: colors.text, borderColor: colors.border, backgroundColor: colors.backgroundSelector },
        ]}
      />
    </DeletionScreen>
  )
}

const { small, medium } = Style.spacing
const styles = StyleSheet.create({
  heading: { marginTop: medium.x12, marginBottom: small.x6 },
  input: {
    minHeight: 100,
    padding: small.x6,
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x2,
    fontFamily: 'Inter',
    fontSize: 14,
  },
})
