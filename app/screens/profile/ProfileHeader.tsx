/*
 * Shows one of three states of the user store: a spinner while the user is being fetched, a
 * sign-in button, or the picture with the name. The sign-in itself belongs to the parent, which
 * passes in isSigningIn and onSignIn.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'

import { NetworkImage, NimoForwardButton, Spinner, testProp, TText, VStack } from '@/components'
import { KeptClear } from '@/components/banners/KeptClear'
import { translate } from '@/i18n/translate'
import { useUserStore } from '@/models/stores'
import { initialsOf } from '@/models/user/UserProfile'
import { Style, TransparentColor, useThemedColors } from '@/theme'

interface ProfileHeaderProps {
  /**
   * Turns the button to its loading look. It is separate from the store's isFetching, which
   * replaces the whole header.
   */
  isSigningIn: boolean
  onSignIn: () => void
  /** The screen's frame sets the width. */
  style?: StyleProp<ViewStyle>
}

/** The signed-in user, or a button to sign in. */
export const ProfileHeader = observer(function ProfileHeader({ isSigningIn, onSignIn, style }: ProfileHeaderProps) {
  const colors = useThemedColors()
  // These are read during render, so the observer renders again when one of them changes.
  const { isFetching, isAuthenticated, avatarURL, initials, displayName, userName } = useUserStore()
  // Tested first, so the spinner shows whether or not a user is signed in. Its style has the
  // height of the picture, which limits the jump when the user appears.
  if (isFetching) return <Spinner size="large" color={colors.primaryMain} style={styles.loading} />
  if (!isAuthenticated) {
    return (
      <View style={[styles.signIn, style]}>
        <NimoForwardButton
          icon="avatar"
          title={translate('button.login')}
          isLoading={isSigningIn}
          onPress={onSignIn}
          colors={colors}
          {...testProp('signInBT', translate('button.login'))}
        />
        <KeptClear />
      </View>
    )
  }
  // The initials are drawn first and the picture is laid over them, so they show when there is no
  // picture. Where the store has no initials or display name, the user name serves for both.
  return (
    <VStack gap={Style.spacing.medium.x8} style={[styles.user, style]}>
      <View style={[styles.avatar, { backgroundColor: colors.primaryLight, borderColor: colors.border }]}>
        <TText color={colors.primaryMain} style={styles.initials}>
          {initials || initialsOf(userName)}
        </TText>
        {avatarURL ? (
          <NetworkImage uri={avatarURL} backgroundColor={TransparentColor} style={StyleSheet.absoluteFill} />
        ) : null}
      </View>
      <TText category="h3" testID="username" color={colors.text} textAlign="center" style={styles.name}>
        {displayName || userName}
      </TText>
    </VStack>
  )
})

/**
 * Width and height of the picture. Half of it, 85, as the radius makes a circle, and the hidden
 * overflow clips the image to it.
 */
const AVATAR = 170
const { medium } = Style.spacing
const styles = StyleSheet.create({
  loading: { height: AVATAR, marginTop: medium.x12 },
  signIn: { marginTop: medium.x12 },
  user: { marginTop: medium.x12 },
  avatar: {
    width: AVATAR,
    height: AVATAR,
    borderRadius: AVATAR / 2,
    borderWidth: Style.border.standard,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  initials: { fontFamily: 'Inter', fontSize: 60, fontWeight: '700' },
  /** A long word would be cut at both ends. */
  name: { maxWidth: '100%' },
})
