import { device } from '@/platform/device'
import { Logger } from '@/services/Logger'

import { getFCMToken } from './push'

/** Tokens and permissions for registering this device for push messages. */
export class FCMNotificationService {
  getDeviceId(): string {
    return device.model
  }

  async getFCMToken(): Promise<string> {
    try {
      return await getFCMToken()
    } catch (error) {
      Logger.reportCopy('FCMNotificationService.getFCMToken', error)
      throw error
    }
  }
}
