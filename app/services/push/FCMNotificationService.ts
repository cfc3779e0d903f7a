import { device } from '@/platform/device'
import { Logger } from '@/services/Logger'

import { getFCMToken } from './push'

/** What the registration of this device for push messages needs to know. */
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
