/*
 * Serves two routes with one popin, and the route's name alone decides whether the update is
 * required or can wait. When it is required, the later button and the escape handler are left out
 * and the back press is held, which leaves updating as the one action offered. Otherwise both
 * buttons close the popin: updating resets the saved request, while later saves it with the three
 * versions from the route.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/native'
import { useFocusEffect } from '@react-navigation/native'
import { useCallback } from 'react'
import { StyleSheet } from 'react-native'

import { NimoButton, PopinContainer, testProp } from '@/components'
import { Text } from '@/components/legacy'
import { translate, translateWithVars } from '@/i18n/translate'
import type { RootRoutes } from '@/navigation/routes'
import { onBack } from '@/platform/back'
import { links } from '@/platform/links'
import { resetAskUpdate, saveAskUpdate, STORE_URL } from '@/services/release/appUpdate'
import { useThemedColors } from '@/theme'

type Props = {
  navigation: NavigationProp<RootRoutes>
  route: RouteProp<RootRoutes, 'appUpdateAvailable' | 'appUpdateNeeded'>
}

/** Offers an update, or requires it. */
export function AppUpdateScreen({ navigation, route }: Props) {
  const colors = useThemedColors()
  const { version, minVersion, latestVersion } = route.params
  const isForced = route.name === 'appUpdateNeeded'
  // Middle part of the translation keys: 'needed' leads to versionCheck.needed.title and
  // versionCheck.needed.desc.
  const text = isForced ? 'needed' : 'available'
  // Returning true claims the back press, so a required update can't be left that way. What onBack
  // returns serves as the clean-up when the screen loses focus, and useCallback keeps the effect
  // from running again at each render.
  useFocusEffect(useCallback(() => (isForced ? onBack(() => true) : undefined), [isForced]))

  const update = () => {
    // Not awaited, and a failure is dropped, so the next steps run whether or not the store opens.
    void links.open(STORE_URL).catch(() => {})
    resetAskUpdate()
    // A required update stays in place, so a user who comes back from the store still finds it.
    if (!isForced) navigation.goBack()
  }
  const later = () => {
    navigation.goBack()
    saveAskUpdate(version, minVersion, latestVersion)
  }
  return (
    <PopinContainer
      {...testProp('appUpdateScreen')}
      hiddenLayer={isForced}
      onEscape={isForced ? undefined : later}
      style={styles.card}
    >
      <Text category="h2" accessibilityRole="header" style={styles.centred}>
        {translate(`versionCheck.${text}.title`)}
      </Text>
      <Text category="label" style={[styles.centred, styles.text, { color: colors.text }]}>
        {translateWithVars(`versionCheck.${text}.desc`, { latestVersion })}
      </Text>
      <NimoButton
        title={translate('versionCheck.button').toUpperCase()}
        onPress={update}
        colors={colors}
        style={styles.button}
        {...testProp('update', translate('versionCheck.button'))}
      />
      {!isForced && (
        <NimoButton
          variant="text"
          title={translate('appRating.actions.later')}
          onPress={later}
          colors={colors}
          style={[styles.button, styles.second]}
          {...testProp('doItLater', translate('appRating.actions.later'))}
        />
      )}
    </PopinContainer>
  )
}

const styles = StyleSheet.create({
  card: { paddingVertical: 16 },
  centred: { textAlign: 'center' },
  text: { fontSize: 16, lineHeight: 18, paddingVertical: 25 },
  button: { width: 260 },
  second: { marginTop: 6 },
})
