import * as Application from 'expo-application'
import * as Device from 'expo-device'
import { getLocales } from 'expo-localization'

/** The device that the app runs on. It stays the same for the run. */
export const device = {
  platform: 'android' as 'android' | 'ios' | 'web',
  isTablet: Device.deviceType === Device.DeviceType.TABLET,
  /** Whether the device lies in a hand that can turn it at any time. */
  isPhone: Device.deviceType !== Device.DeviceType.TABLET,
  /** Whether a keyboard covers the lower part of the screen while somebody types. */
  hasScreenKeyboard: true,
  model: Device.modelId ?? Device.modelName ?? 'unknown',
  systemVersion: Device.osVersion ?? '',
  appVersion: Application.nativeApplicationVersion ?? '',
  build: Application.nativeBuildVersion ?? '',
  usesMetric: getLocales()[0]?.measurementSystem !== 'us',
}
if (Device.osName === 'iOS' || Device.osName === 'iPadOS') device.platform = 'ios'
