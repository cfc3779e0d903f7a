import type { ComponentType } from 'react'

import { images } from '@/assets/images'
import { later } from '@/later'
import type { TabName } from '@/navigation/routes'

import { Welcome } from './Welcome'

const Inspiration = () => (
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

export const tabScreens: Record<TabName, ComponentType<object>> = {
  Inspiration,
  Products,
  Projects: later('ProjectsListScreen'),
  Collections: Inspiration,
  Profile: later('ProfileStack'),
}
