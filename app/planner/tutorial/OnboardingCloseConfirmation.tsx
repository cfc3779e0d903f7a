/*
 * Puts a question between the tutorial's close button and its end. OnboardingLayer opens it, and
 * the tutorial's state stays untouched while it is open. Either answer goes back to the planner,
 * but only the first also calls stopOnboarding.
 */
import type { NavigationProp } from '@react-navigation/core'
import { StyleSheet } from 'react-native'

import { IImage, PopinContainer, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { MainColor, Style } from '@/theme'
import { plannerPictures } from '@/theme/icons/plannerPictures'

import { Prompt } from './Prompt'
import { useOnboarding } from './useOnboarding'

/** Asks whether the user really wants to leave the tutorial. */
export function OnboardingCloseConfirmation({ navigation }: { navigation: NavigationProp<PlannerRoutes> }) {
  const { stopOnboarding } = useOnboarding()
  // The present step is still in the planner's state, so going back is enough to continue where
  // the user was.
  const goOn = () => navigation.goBack()
  // Called without an argument, stopOnboarding takes its default of true, which tells the reminder
  // banner that the user left early.
  const stop = () => {
    goOn()
    stopOnboarding()
  }
  // Here "yes" means leaving. Escape is tied to goOn, so dismissing the question keeps the
  // tutorial running.
  return (
    <PopinContainer {...testProp('askToCloseOnboarding')} onEscape={goOn} style={styles.card}>
      <Prompt
        picture={<IImage source={plannerPictures.leave} size={48} tintColor={MainColor} />}
        title={translate('planner.onboarding.askToCloseModal.title')}
        description={translate('planner.onboarding.askToCloseModal.description')}
        yes={{
          testID: 'stopTutorialBT',
          title: translate('planner.onboarding.askToCloseModal.yes'),
          onPress: stop,
        }}
        no={{
          testID: 'goOnWithTutorialBT',
          title: translate('planner.onboarding.askToCloseModal.no'),
          onPress: goOn,
        }}
      />
    </PopinContainer>
  )
}

const styles = StyleSheet.create({ card: { paddingVertical: Style.spacing.medium.x12 } })
