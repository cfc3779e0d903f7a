/*
 * Asks for a last confirmation and then deletes the account. The button becomes ready when the box
 * is ticked; erase then sets isDeleting, which swaps the form for a loader and blocks the back
 * button. Being offline is the one case in which this screen itself returns to the form.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/native'
import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useState } from 'react'
import { StyleSheet } from 'react-native'

import { useLoginCore } from '@/account/useLoginCore'
import { Check, FullScreenLoaderActivity, NavigationBar, ScreenContainer } from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import type { DeletionRoutes } from '@/navigation/routes'
import { alert } from '@/platform/alert'
import { onBack } from '@/platform/back'
import { checkInternetConnection } from '@/services/reachability'
import { Style, useThemedColors } from '@/theme'

import { DeletionScreen } from './DeletionScreen'

type Props = { navigation: NavigationProp<DeletionRoutes>; route: RouteProp<DeletionRoutes, 'confirmDeletion'> }

/**
 * The default stands in just for a missing comment; an empty one is passed on as it is.
 */
export function DeleteAccountConfirmation({
  navigation,
  route: {
    params: { reasonKey, comment = 'no_comment' },
  },
}: Props) {
  const colors = useThemedColors()
  const { deleteUserAccount } = useLoginCore()
  const [isAccepted, setAccepted] = useState(false)
  const [isDeleting, setDeleting] = useState(false)
  // Returning true marks the press as handled, so nothing else reacts to it. The handler is there
  // only while the screen is focused and deleting.
  useFocusEffect(useCallback(() => (isDeleting ? onBack(() => true) : undefined), [isDeleting]))

  async function erase() {
    // Set before the connection check, so the button is gone while that runs and can't start a
    // second deletion.
    setDeleting(true)
    // The deletion isn't awaited and isDeleting stays true, so the loader remains.
    if ((await checkInternetConnection()) === true) return void deleteUserAccount(reasonKey, comment)
    // The alert can't be dismissed except by its button, because only that resets isDeleting;
    // otherwise the user would be stuck at the loader.
    alert(
      translate('errors.offline.title'),
      translate('errors.offline.desc'),
      [{ text: translate('common.ok'), onPress: () => setDeleting(false) }],
      { cancelable: false },
    )
  }

  // While the account is being deleted, the screen can't be closed: the result does that.
  if (isDeleting) {
    return (
      <ScreenContainer
        name="deleteAccountConfirmationScreen"
        navBar={<NavigationBar title={translate('myAccount.delete.category')} />}
        style={{ backgroundColor: colors.backgroundPaperPanel }}
      >
        <FullScreenLoaderActivity />
      </ScreenContainer>
    )
  }
  return (
    <DeletionScreen
      name="deleteAccountConfirmationScreen"
      goBack={() => navigation.goBack()}
      action={{ title: translate('myAccount.delete.category'), isReady: isAccepted, onPress: () => void erase() }}
    >
      <Text category="h4" accessibilityRole="header" style={styles.heading}>
        {translate('myAccount.delete.actionIrreversible')}
      </Text>
      <Check
        text={translate('myAccount.delete.haveRead')}
        state={isAccepted}
        toggle={() => setAccepted(!isAccepted)}
        testID="toggleIHaveReadBT"
        checkTextStyle={styles.check}
      />
    </DeletionScreen>
  )
}

const styles = StyleSheet.create({ heading: { marginVertical: Style.spacing.medium.x12 }, check: { lineHeight: 20 } })
