/*
 * Builds the content of the onboarding slides, in the order in which the pager shows them.
 */
import { images } from '@/assets/images'
import { translate } from '@/i18n/translate'

/**
 * The key must be unique, as it serves both as React key and as test id.
 */
export type Slide = { key: string; title: string; text: string; image: { src: number } }

/**
 * A function, so that the texts are translated when it is called and not when the module loads.
 */
export const getSlides = (): Slide[] => [
  {
    key: 'onBoarding-slide1',
    title: translate('onBoardingScreen.slide1.title'),
    text: translate('onBoardingScreen.slide1.text'),
    image: images.imageOnBoarding1,
  },
  {
    key: 'onBoarding-slide2',
    title: translate('onBoardingScreen.slide2.title'),
    text: translate('onBoardingScreen.slide2.text'),
    image: images.imageOnBoarding2,
  },
  {
    key: 'onBoarding-slide3',
    title: translate('onBoardingScreen.slide3.title'),
    text: translate('onBoardingScreen.slide3.text'),
    image: images.imageOnBoarding3,
  },
]
