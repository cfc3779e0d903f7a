/*
 * Shows a centred column with a reason, a button to sign in and a button to register. Both buttons
 * record where the user came from and then start the same OpenID sign-in, which opens on the
 * screen asked for. While a login is being processed, both are disabled.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'

import { useLoginCore } from '@/account/useLoginCore'
import { NimoButton, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { LoginStates } from '@/models/user/UserAuth'
import { Analytics } from '@/services/analytics/Analytics'
import { TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

/**
 * Takes the props of a View as well. They go to the inner column, not to the outer place, and the
 * caller's style comes last, so it overrides the column's own.
 */
interface Props extends ViewProps {
  /** The screen that asks the user to sign in. */
  from: 'Collections' | 'Tavio'
  /** Shown above the buttons in place of the text. */
  beforeComponent?: ReactNode
  /**
   * Used when beforeComponent is undefined or null. Any other value there, even false, replaces
   * this text.
   */
  beforeText?: string
  afterText?: string
}

/** Explains why an account is needed here, and offers to sign in. */
export function SignInContent({ from, beforeComponent, beforeText, afterText, style, ...view }: Props) {
  const colors = useThemedColors()
  const { loginState, onOpenIdSignIn } = useLoginCore()
  // Covers the time when a sign-in is already under way, so neither button can start a second one.
  const disabled = loginState === LoginStates.PROCESSING
  const origin = from === 'Tavio' ? 'tavio' : 'collections'
  // Called while rendering, it returns the handler for one button. 'login' is tracked as
  // 'pre_login' and 'register' as 'pre_sign_up', before the sign-in starts. The promise isn't
  // awaited: the result arrives through loginState.
  const signIn = (screen: 'login' | 'register') => () => {
    Analytics()?.track(screen === 'login' ? 'pre_login' : 'pre_sign_up', { origin })
    void onOpenIdSignIn({ screen })
  }
  return (
    <View style={styles.place}>
      <View {...view} style={[styles.column, style]}>
        {beforeComponent ?? <Reason text={beforeText} />}
        <NimoButton
          {...testProp(`signInFrom${from}`, translate('button.login'))}
          title={translate('button.login')}
          colors={colors}
          disabled={disabled}
          onPress={signIn('login')}
          style={styles.login}
        />
        <NimoButton
          {...testProp(`signUpFrom${from}`, translate('loginscreen.signup'))}
          title={translate('loginscreen.signup')}
          variant="text"
          colors={colors}
          disabled={disabled}
          onPress={signIn('register')}
        />
        <Reason text={afterText} />
      </View>
    </View>
  )
}

/**
 * A missing or empty text renders nothing, so neither the reason above nor the one below the
 * buttons leaves an empty line.
 */
const Reason = ({ text }: { text?: string }) => (text ? <TText style={styles.text}>{text}</TText> : null)

const styles = StyleSheet.create({
  place: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  column: { width: '100%', maxWidth: TABLET_MAX_WIDTH, padding: 22, alignItems: 'center' },
  login: { marginTop: 30, marginBottom: 10 },
  text: { fontFamily: 'Inter', fontWeight: '500', fontSize: 14, lineHeight: 20, color: '#808080', textAlign: 'center' },
})
