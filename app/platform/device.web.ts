import Constants from 'expo-constants'

import type { device as phone } from './device'

const IMPERIAL = ['US', 'LR', 'MM']
const region = new Intl.Locale(navigator.language).maximize().region ?? ''

export const device: typeof phone = {
  platform: 'web',
  // Decided once, by the shorter side, as a turned phone is still a phone.
  isTablet: Math.min(window.innerWidth, window.innerHeight) >= 600,
  hasScreenKeyboard: window.matchMedia('(pointer: coarse)').matches,
  model: 'Browser',
  systemVersion: '',
  appVersion: Constants.expoConfig?.version ?? '',
  build: Constants.expoConfig?.version ?? '',
  usesMetric: !IMPERIAL.includes(region),
}
