import { observer } from 'mobx-react-lite'
import { ActivityIndicator, StyleSheet, View } from 'react-native'

import { NetworkImage, NimoForwardButton, testProp, TText, VStack } from '@/components'
import { translate } from '@/i18n/translate'
import { useUserStore } from '@/models/stores'
import { Style, TransparentColor, useThemedColors } from '@/theme'

/** Who is signed in, or the way to sign in. */
export const ProfileHeader = observer(function ProfileHeader({ isSigningIn, onSignIn }: { isSigningIn: boolean; onSignIn: () => void }) {
  const colors = useThemedColors()
  const { isFetching, isAuthenticated, avatarURL, initials, displayName, userName } = useUserStore()
  if (isFetching) return <ActivityIndicator size="large" color={colors.primaryMain} style={styles.loading} />
  if (!isAuthenticated) {
    return <NimoForwardButton icon="avatar" title={translate('button.login')} isLoading={isSigningIn} onPress={onSignIn} colors={colors} style={styles.signIn} {...testProp('signInBT', translate('button.login'))} />
  }
  return (
    <VStack gap={Style.spacing.medium.x8} style={styles.user}>
      <View style={[styles.avatar, { backgroundColor: colors.primaryLight, borderColor: colors.border }]}>
        <TText color={colors.primaryMain} style={styles.initials}>{initials}</TText>
        {avatarURL ? <NetworkImage uri={avatarURL} backgroundColor={TransparentColor} style={StyleSheet.absoluteFill} /> : null}
      </View>
      <TText category="h3" testID="username" color={colors.text} textAlign="center">{displayName || userName}</TText>
    </VStack>
  )
})

const AVATAR = 170
const { medium } = Style.spacing
const styles = StyleSheet.create({
  loading: { height: AVATAR, marginTop: medium.x12 },
  signIn: { marginTop: medium.x12 },
  user: { marginTop: medium.x12 },
  avatar: { width: AVATAR, height: AVATAR, borderRadius: AVATAR / 2, borderWidth: Style.border.standard, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  initials: { fontFamily: 'Inter', fontSize: 60, fontWeight: '700' },
})
