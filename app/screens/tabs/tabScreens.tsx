import type { ComponentType } from 'react'

import { images } from '@/assets/images'
import { laterScreen } from '@/later'
import { canOpen, type TabName } from '@/navigation/routes'

import { Welcome } from './Welcome'
import { DiscoverContainer } from '../inspiration/DiscoverContainer'

const Collections = () => (
  <Welcome
    picture={images.imageOnBoarding2.src}
    title="onBoardingScreen.slide2.title"
    text="onBoardingScreen.slide2.text"
  />
)
const Products = () => (
  <Welcome
    picture={images.imageOnBoarding1.src}
    title="onBoardingScreen.slide1.title"
    text="onBoardingScreen.slide1.text"
  />
)

/** A tab whose own screens are still to come welcomes its visitors. */
const laterTab = (name: Exclude<TabName, 'Inspiration'>, welcome: ComponentType<object>) =>
  canOpen(name) ? laterScreen(name) : welcome

/** The first tab comes with the start of the app; the others follow. */
export const tabScreens: Record<TabName, ComponentType<object>> = {
  Inspiration: DiscoverContainer as ComponentType<object>,
  Products: laterTab('Products', Products),
  Projects: laterScreen('Projects'),
  Collections: laterTab('Collections', Collections),
  Profile: laterScreen('Profile'),
}
