import type { ComponentType } from 'react'

import { laterScreen } from '@/later'
import type { TabName } from '@/navigation/routes'

import { DiscoverContainer } from '../inspiration/DiscoverContainer'

/** The screens of the tabs. The first one is part of the app's start; the others are loaded later. */
export const tabScreens: Record<TabName, ComponentType<object>> = {
  Inspiration: DiscoverContainer as ComponentType<object>,
  Products: laterScreen('Products'),
  Projects: laterScreen('Projects'),
  Collections: laterScreen('Collections'),
  Profile: laterScreen('Profile'),
}
