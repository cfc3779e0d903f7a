/*
 * Introduces furnishing by pictures in two slides and leads on to the choice of pictures. Closing
 * it instead leaves the flow and puts the planner back to editing. That it shows once is decided
 * in firstScreen, not here.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { StyleSheet } from 'react-native'

import { images } from '@/assets/images'
import { ContentTopBar, NimoAppIconButton, NimoButton, SafeContainer, testProp } from '@/components'
import { SlidePager } from '@/components/tabs/SlidePager'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { Style, useThemedColors } from '@/theme'

import { furnishingOf } from '../FurnishingRun'
import { trackFurnishing } from '../trackFurnishing'
import type { FlowRoutes } from './flowRoutes'

/** Explains the feature once on each device: pictures furnish a room, and each picture makes a proposal. */
export function OnBoardingAutoFurnish() {
  const colors = useThemedColors()
  const navigation = useNavigation<NavigationProp<FlowRoutes>>()
  // Taking the method off its object works because FurnishingRun binds its methods.
  const { giveUp } = furnishingOf(usePlannerServices())
  const title = translate('autoFurnish.command')
  // Both slides share the title; the intro and the image tell them apart, and each has a key of
  // its own for the pager.
  const slides = [
    {
      key: 'onBoarding-slide1',
      title,
      intro: translate('autoFurnish.onBoarding.slide1.intro'),
      image: images.imageOnBoardingAF1,
      text: '',
    },
    {
      key: 'onBoarding-slide2',
      title,
      intro: translate('autoFurnish.onBoarding.slide2.intro'),
      image: images.imageOnBoardingAF2,
      text: '',
    },
  ]
  // No run has been launched at this point, so giveUp sends nothing to the page and only changes
  // the mode from 'prepareAutofurnish' to 'edit'. Without that the plan would stay in a furnishing
  // mode, with its own controls hidden.
  const close = () => {
    // As the first screen of its stack this one has nothing to go back to, so the navigator above
    // handles the step and closes the whole flow.
    navigation.goBack()
    giveUp()
    trackFurnishing('cta', 'close_onboarding')
  }
  return (
    <SafeContainer
      {...testProp('onBoardingScreen')}
      edges={['bottom']}
      style={[styles.screen, { backgroundColor: colors.backgroundPaperPanel }]}
    >
      <ContentTopBar
        rightComponent={
          <NimoAppIconButton
            {...testProp('closeBT', translate('common.close'))}
            icon="close"
            colors={colors}
            onPress={close}
          />
        }
      />
      <SlidePager slides={slides} />
      <NimoButton
        {...testProp('discoverBT', translate('button.discover'))}
        title={translate('button.discover')}
        colors={colors}
        onPress={() => navigation.navigate('mediasSelector')}
        style={styles.button}
      />
    </SafeContainer>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center' },
  button: { marginVertical: Style.spacing.medium.x8 },
})
