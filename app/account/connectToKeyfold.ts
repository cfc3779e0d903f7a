/*
 * Tries to open the community's session and turns each failure into a state for the screen and,
 * mostly, a message for the user. It checks the connection first, then signs in through the user
 * store, and sorts what is thrown by its message text. A failure that a new try may mend stays
 * set, so that the screen can offer one. The others raise an alert whose button clears the failure
 * and closes the screen.
 */
import { translate } from '@/i18n/translate'
import { AUTH_USER_CANCELLED_FLOW, EMAIL_NOT_VERIF_ERROR, MISSING_CONFIG_KEYFOLD } from '@/models/user/UserAuth'
import type { UserStore } from '@/models/user/UserStore'
import { alert } from '@/platform/alert'
import { NETWORK_REQUEST_FAILED } from '@/platform/xhr'
import { trackAction } from '@/services/analytics/Analytics'
import { handleError } from '@/services/api/handleError'
import { checkInternetConnection } from '@/services/reachability'

/** Why the session isn't open. */
export type KeyfoldFailure = { message: string; isOffline?: true }

interface Screen {
  /** Null as soon as the session is open, or the user has read why it isn't. */
  setFailure: (failure: KeyfoldFailure | null) => void
  /**
   * Called from the button of a closing alert, not after a success. Without it, the button only
   * clears the failure.
   */
  onClose?: () => void
}

/** Opens the community's session, or tells the user why that fails. Where they can only come back later, it closes. */
export async function connectToKeyfold(
  userStore: Pick<UserStore, 'doKeyfoldConnexion' | 'askToValidateEmail'>,
  { setFailure, onClose }: Screen,
): Promise<void> {
  // Anything but a plain `true` counts as offline. The sign-in isn't tried then, and `isOffline`
  // lets the screen tell this case from a failed sign-in.
  if ((await checkInternetConnection()) !== true) {
    const message = translate('errors.offline.desc')
    setFailure({ message, isOffline: true })
    return handleError({ message })
  }
  try {
    await userStore.doKeyfoldConnexion()
    setFailure(null)
  } catch (error) {
    const message = error instanceof Error ? error.message : String(error)
    // Set before any alert is shown, so the screen has its reason while the user reads. For a
    // cancelled sign-in this is all that happens: no alert, but a failure that stays.
    setFailure({ message })
    // The constants are compared with the whole message, so an error that wraps one of them in
    // other words ends in the general branch at the end.
    if (message === EMAIL_NOT_VERIF_ERROR) await offerVerification()
    else if (message === NETWORK_REQUEST_FAILED) closingAlert('errors.noNetwork.title', 'errors.noNetwork.desc')
    else if (message === MISSING_CONFIG_KEYFOLD) closingAlert('missingConfig.title', 'missingConfig.description')
    else if (message !== AUTH_USER_CANCELLED_FLOW) handleError({ message })
  }

  async function offerVerification(): Promise<void> {
    trackAction('application_community', 'validation_email_needed')
    try {
      // A mail that wasn't sent can show in two ways, as `ok: false` or as a rejection. Both go to
      // `handleError` and leave the failure set, so the user may try again; only a sent mail
      // closes the screen.
      const { ok, originalError } = await userStore.askToValidateEmail()
      if (ok) closingAlert('emailVerif.title', 'emailVerif.description')
      else handleError({ message: originalError?.message })
    } catch (error) {
      handleError({ message: error })
    }
  }

  function closingAlert(
    title: 'errors.noNetwork.title' | 'emailVerif.title' | 'missingConfig.title',
    message: 'errors.noNetwork.desc' | 'emailVerif.description' | 'missingConfig.description',
  ): void {
    alert(translate(title), translate(message), [
      {
        text: translate('common.ok'),
        // Both steps wait for the press: closing at once would take the screen away before the
        // user has read why. The failure is cleared first, while the screen is still there to
        // receive it.
        onPress: () => {
          setFailure(null)
          onClose?.()
        },
      },
    ])
  }
}
