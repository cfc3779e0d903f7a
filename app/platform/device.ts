import * as Application from 'expo-application'
import * as Device from 'expo-device'
import { getLocales } from 'expo-localization'

/** What the app runs on. Fixed for the life of the process. */
export const device = {
  platform: 'android' as 'android' | 'ios' | 'web',
  isTablet: Device.deviceType === Device.DeviceType.TABLET,
  /** One that covers the lower part of the screen while somebody types. */
  hasScreenKeyboard: true,
  model: Device.modelId ?? Device.modelName ?? 'unknown',
  systemVersion: Device.osVersion ?? '',
  appVersion: Application.nativeApplicationVersion ?? '',
  build: Application.nativeBuildVersion ?? '',
  usesMetric: getLocales()[0]?.measurementSystem !== 'us',
}
if (Device.osName === 'iOS' || Device.osName === 'iPadOS') device.platform = 'ios'
