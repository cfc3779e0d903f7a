/*
 * Fills the screen with the sign-in content, under a logo, a title and a description of the
 * community. It doesn't check the session itself: TavioScreen renders it in place of the page
 * while the session is signed out. Its close button comes in as children, so the user can leave
 * without signing in.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { IImage, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { SignInContent } from '@/screens/collections/SignInContent'
import { MainColor, useThemedColors } from '@/theme'
import { pictures } from '@/theme/icons/pictures'

/** Shows the community to signed-in users, and an invitation to sign in to others. */
export function CommunitySignIn({ children }: { children: ReactNode }) {
  const colors = useThemedColors()
  return (
    <View style={[styles.screen, { backgroundColor: colors.backgroundPaperPanel }]}>
      <SignInContent
        from="Tavio"
        beforeComponent={
          <View style={styles.column}>
            <IImage source={pictures.tavio} size={100} tintColor={MainColor} />
            <TText category="h2" color={colors.text} textAlign="center">
              {translate('tavio.title')}
            </TText>
            <TText category="normal" color={colors.text} textAlign="center">
              {translate('tavio.desc')}
            </TText>
          </View>
        }
      />
      {children}
    </View>
  )
}

/**
 * flex: 1 is needed because this view stands in for TavioScreen's whole view.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  column: { alignItems: 'center', gap: 12 },
})
