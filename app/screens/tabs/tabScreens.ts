import type { ComponentType } from 'react'

import { laterScreen } from '@/later'
import type { TabName } from '@/navigation/routes'

import { DiscoverContainer } from '../inspiration/DiscoverContainer'

/** The first tab comes with the start of the app; the others follow. */
export const tabScreens: Record<TabName, ComponentType<object>> = {
  Inspiration: DiscoverContainer as ComponentType<object>,
  Products: laterScreen('Products'),
  Projects: laterScreen('Projects'),
  Collections: laterScreen('Collections'),
  Profile: laterScreen('Profile'),
}
