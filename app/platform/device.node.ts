/*
 * Describes one fixed Android phone with metric units, whatever machine runs it.
 */
import type { device as phone } from './device'

export const device: typeof phone = {
  platform: 'android',
  isTablet: false,
  isPhone: true,
  hasScreenKeyboard: true,
  model: 'test',
  systemVersion: '14',
  appVersion: '1.0.0',
  build: '1',
  usesMetric: true,
}
