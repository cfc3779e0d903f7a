/*
 * Shows the stars, then a text and buttons that depend on the number chosen. `rate` drives what is
 * shown, while `useActions` holds the ways out: later, the store, or the help centre. Choosing
 * later and going to the store close the screen at once; a help link closes it only when the app
 * has gone to the background. The system's back action and dismissing the popin both count as
 * later.
 */
import type { NavigationProp } from '@react-navigation/native'
import { useEffect, useRef, useState } from 'react'
import { AppState, StyleSheet } from 'react-native'

import { IImage, NimoButton, PopinContainer, testProp } from '@/components'
import { Text } from '@/components/legacy'
import { type TextKey, translate } from '@/i18n/translate'
import type { RootRoutes } from '@/navigation/routes'
import { onBack } from '@/platform/back'
import { trackAction } from '@/services/analytics/Analytics'
import { openRvlFAQ, openRvlSupport } from '@/services/helpCentre'
import { MainColor, useThemedColors } from '@/theme'
import { pictures } from '@/theme/icons/pictures'

import { Stars } from './Stars'
import { nativeStoreRate } from './nativeStoreRate'
import { dontAskUntilVersion10, doubleUsage } from './ratingState'

/**
 * Asks for a rating. After a high one, users are asked to rate the app in the store; after a low one, for the reason.
 */
export function AppRating({ navigation }: { navigation: NavigationProp<RootRoutes> }) {
  const colors = useThemedColors()
  const [rate, setRate] = useState(0)
  const actions = useActions(navigation)
  // Parts the answers: 4 and 5 are high, 1 to 3 are low. With 0, no star is chosen yet; that isn't
  // happy either, so the lower button offers to do it later instead of the FAQ.
  const isHappy = rate > 3
  const button = (id: string, title: TextKey, onPress: () => void, variant: 'contained' | 'text') => (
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
    <PopinContainer {...testProp('ratingScreen')} onDismiss={actions.later}>
      <IImage source={pictures.rating_app} size={[96, 122]} tintColor={MainColor} style={styles.picture} />
      <Text category="h3" accessibilityRole="header" style={styles.heading}>
        {translate('appRating.rateUs')}
      </Text>
      <Stars rate={rate} onChange={setRate} />
      {rate > 0 && (
        <>
          <Text category="h3" style={styles.centred}>
            {translate(`appRating.choices.${rate === 5 ? 5 : isHappy ? 4 : 3}`)}
          </Text>
          <Text category="h4" style={[styles.centred, styles.question]}>
            {translate(`appRating.questions.${isHappy ? 4 : 3}`)}
          </Text>
          {isHappy
            ? button('rateAction1BT', 'appRating.actions.rate', actions.rateOnStore, 'contained')
            : button('rateAction1BT', 'appRating.actions.contact', actions.contact, 'contained')}
        </>
      )}
      {isHappy
        ? button('rateAction2BT', 'appRating.actions.faq', actions.readFAQ, 'text')
        : button('rateAction2BT', 'appRating.actions.later', actions.later, 'text')}
    </PopinContainer>
  )
}

function useActions(navigation: NavigationProp<RootRoutes>) {
  // Set when a help link is pressed and read when the state of the app changes. It is a ref
  // because nothing on the screen depends on it.
  const wentToHelp = useRef(false)
  const track = (label: string) => trackAction('application_rating', label)
  const later = () => {
    track('do_it_later')
    // The answer is stored before the screen closes: each change of screen would ask again while the question is due.
    void doubleUsage()
    navigation.goBack()
  }
  // The back handler below is registered only once, so it calls `later` through this ref, which is
  // renewed after each render. Without it, the handler would keep the function of the first
  // render.
  const latest = useRef(later)
  useEffect(() => {
    latest.current = later
  })
  useEffect(
    () =>
      onBack(() => {
        // Leaving this way stores the answer as well, just like the button.
        latest.current()
        return true
      }),
    [],
  )
  // Opening the help centre counts as an answer, but only if it has really covered the app.
  useEffect(() => {
    const subscription = AppState.addEventListener('change', state => {
      // States such as `inactive` are ignored, and so is going to the background without having
      // pressed a help link: the question then stays open.
      if (state !== 'background' || !wentToHelp.current) return
      void dontAskUntilVersion10()
      navigation.goBack()
    })
    return () => subscription.remove()
  }, [navigation])

  const help = (label: string, open: () => void) => () => {
    track(label)
    // Set before `open`, so that the listener finds it true however soon the app goes to the
    // background.
    wentToHelp.current = true
    open()
  }
  return {
    later,
    contact: help('go_to_support', openRvlSupport),
    readFAQ: help('go_to_faq', openRvlFAQ),
    // Closes without waiting for `nativeStoreRate` to finish, unlike the help links, which leave
    // the screen open until the app is covered.
    rateOnStore: () => {
      track('go_to_store_rating')
      void nativeStoreRate()
      navigation.goBack()
    },
  }
}

const styles = StyleSheet.create({
  picture: { marginVertical: 30 },
  heading: { textAlign: 'center', lineHeight: 20 },
  centred: { textAlign: 'center' },
  // The category's own family has one weight only.
  question: { marginVertical: 7.5, fontFamily: 'Inter', fontWeight: '200' },
  button: { marginBottom: 10 },
})
