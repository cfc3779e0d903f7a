/*
 * Shows the project that was found on the device, with the choices for it. `useLegacyProject`
 * supplies the state and the actions, and this screen picks which of them to offer. A signed-out
 * user can log in or sign up, a signed-in one can retry or skip, and both can give the project up.
 * While something is running, a spinner replaces all the buttons.
 */
import { StyleSheet, View } from 'react-native'

import { NimoButton, ScrollableScreenContainer, Spinner, testProp, TText, VStack } from '@/components'
import { translate } from '@/i18n/translate'
import type { LegacyProject } from '@/models/projects/LegacyProject'
import { BlackColor, PrimaryLightColor, Style, useThemedColors } from '@/theme'

import { useLegacyProject } from './useLegacyProject'

/** Offers to keep a project that was made on this device before the user had an account. */
export function LegacyOfflineProjectScreen({ legacyOfflineProject }: { legacyOfflineProject: LegacyProject }) {
  // The project's card has a fixed background, not one of the theme, so its texts use `BlackColor`
  // instead of `colors.text`.
  const colors = useThemedColors()
  // An upload may start by itself after a sign-in. The retry button is thus for a signed-in user
  // for whom none is running, such as after a failure.
  const { isBusy, isAuthenticated, signIn, upload, postpone, ignore } = useLegacyProject(legacyOfflineProject)
  const { name, displayUpdateDate } = legacyOfflineProject
  // Built from the list for level 0: with 4 rooms in it the line begins with 4 and the translated
  // word, and the date follows after a dash.
  const rooms = `${legacyOfflineProject.getRoomListForLevel(0).length} ${translate('project.rooms')}`
  // `title` goes in twice: to `testProp` together with the id, and as the text on the button.
  const button = (id: string, title: string) => ({ ...testProp(id, title), title, colors })
  // `signIn(...)` is called while rendering and returns the press handler, whereas `postpone` and
  // `ignore` are handlers themselves. The promise of `upload` can be dropped, as it catches a
  // failed upload itself.
  return (
    <ScrollableScreenContainer
      style={{ backgroundColor: colors.backgroundPaperPanel }}
      contentStyle={styles.content}
      contentMarginBottom={12}
    >
      <VStack fullWidth gap={Style.spacing.medium.x10} style={styles.greeting}>
        <TText category="h1" textAlign="center" color={colors.text}>
          {translate('project.list.legacy.greetings')}
        </TText>
      </VStack>
      <VStack fullWidth gap={Style.spacing.medium.x10}>
        <TText category="h2" textAlign="center" color={colors.text}>
          {translate('project.list.legacy.oneProjectFound')}
        </TText>
        <VStack fullWidth gap={Style.spacing.small.x4} style={styles.card}>
          <TText category="h2" textAlign="center" color={BlackColor}>
            {name}
          </TText>
          <TText category="desc" textAlign="center" color={BlackColor}>
            {`${rooms} - ${displayUpdateDate}`}
          </TText>
        </VStack>
        {!isAuthenticated && (
          <TText category="normal" textAlign="center" color={colors.text}>
            {translate('project.list.legacy.signUpToRecover')}
          </TText>
        )}
      </VStack>
      <View style={styles.footer}>
        {isBusy ? (
          <Spinner size="large" />
        ) : (
          <>
            <View style={styles.buttons}>
              {isAuthenticated ? (
                <>
                  <NimoButton
                    {...button('retryUploadBT', translate('discoverScreen.retry'))}
                    flex
                    onPress={() => void upload()}
                  />
                  <NimoButton {...button('skipUploadBT', translate('button.skip'))} flex onPress={postpone} />
                </>
              ) : (
                <>
                  <NimoButton {...button('logInBT', translate('button.login'))} flex onPress={signIn('login')} />
                  <NimoButton {...button('signUpBT', translate('button.signup'))} flex onPress={signIn('register')} />
                </>
              )}
            </View>
            <NimoButton
              {...button('ignoreProjectBT', translate('project.list.legacy.removeAndCreate.yes'))}
              variant="text"
              onPress={ignore}
            />
          </>
        )}
      </View>
    </ScrollableScreenContainer>
  )
}

/**
 * `greeting` grows into the free height and so pushes the project and its buttons to the bottom.
 * The footer's minimum height limits how far things move when the spinner takes the place of the
 * buttons.
 */
const styles = StyleSheet.create({
  content: { flexGrow: 1, paddingHorizontal: 24, paddingTop: 12, gap: Style.spacing.medium.x10 },
  greeting: { flexGrow: 1, justifyContent: 'center' },
  card: { padding: Style.spacing.medium.x8, borderRadius: Style.borderRadius.x4, backgroundColor: PrimaryLightColor },
  footer: { minHeight: 100, alignItems: 'center', justifyContent: 'center', gap: Style.spacing.small.x4 },
  buttons: { flexDirection: 'row', alignSelf: 'stretch', gap: Style.spacing.medium.x8 },
})
