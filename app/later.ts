import { type ComponentType, lazy } from 'react'

/** Everything behind the first tab comes in one piece: apart, what the screens share would load at the start. */
const laterScreens = () => import('./laterScreens')

export const later = (name: keyof Awaited<ReturnType<typeof laterScreens>>) =>
  lazy(async () => ({ default: (await laterScreens())[name] as ComponentType<object> }))
