import Constants from 'expo-constants'

import type { device as phone } from './device'

const IMPERIAL = ['US', 'LR', 'MM']
const region = regionOf(navigator.language)
const hasScreenKeyboard = window.matchMedia('(pointer: coarse)').matches
/** The least length in points of a tablet's shorter side. */
const TABLET = 600

export const device: typeof phone = {
  platform: 'web',
  // Decided once, by the shorter side, as a turned phone is still a phone.
  isTablet: Math.min(window.innerWidth, window.innerHeight) >= TABLET,
  // A tablet whose page is zoomed in has a window as small as a phone's, but not its screen.
  isPhone: hasScreenKeyboard && Math.min(screen.width, screen.height) < TABLET,
  hasScreenKeyboard,
  model: 'Browser',
  systemVersion: '',
  appVersion: Constants.expoConfig?.version ?? '',
  build: Constants.expoConfig?.version ?? '',
  usesMetric: !IMPERIAL.includes(region),
}

/** Linux without a language calls it "C". */
function regionOf(language: string): string {
  try {
    return new Intl.Locale(language).maximize().region ?? ''
  } catch {
    return ''
  }
}
