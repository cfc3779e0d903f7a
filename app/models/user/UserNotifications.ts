import { types } from 'mobx-state-tree'

import { withEnvironment } from '@/models/mixins'
import { Logger } from '@/services/Logger'
import { uuid } from '@/services/uuid'

const DEVICE_UUID = '@NOTIF_DEVICE_UUID'
/** Storage key of the push token that the web service last received. */
const REGISTERED_TOKEN = '@NOTIF_TOKEN'

/** Registers this device for the push messages of the signed-in user. */
export const UserNotificationsModel = types
  .model('UserNotifications', {})
  .extend(withEnvironment)
  .actions(self => {
    /**
     * Registrations run one after the other. Otherwise one that is under way at a sign-out could end after the removal,
     * and the device would go on receiving that user's messages.
     */
    let last: Promise<void> = Promise.resolve()
    const inTurn = (task: () => Promise<void>): Promise<void> => {
      const result = last.then(task)
      last = result.catch(() => {})
      return result
    }

    return {
      async addUserDevice(isAuthenticated: boolean): Promise<void> {
        if (!isAuthenticated) return
        const { api, notificationService, storageService } = self.environment
        if (!notificationService || !storageService) return Logger.devLog('[Notif] Services not available')
        await inTurn(async () => {
          try {
            const pushToken = await notificationService.getFCMToken()
            if (!pushToken || pushToken === (await storageService.loadString(REGISTERED_TOKEN))) return
            let deviceUUID = await storageService.loadString(DEVICE_UUID)
            if (!deviceUUID) {
              deviceUUID = uuid()
              await storageService.saveString(DEVICE_UUID, deviceUUID)
            }
            await api.registerUserDeviceForNotifs(deviceUUID, notificationService.getDeviceId(), pushToken)
            Logger.devLog('[Notif] Refreshed user device & token')
            await storageService.saveString(REGISTERED_TOKEN, pushToken)
          } catch (error) {
            Logger.captureException('UserNotifications.addUserDevice: ', error)
          }
        })
      },

      async removeUserDevice(isAuthenticated: boolean): Promise<void> {
        if (!isAuthenticated) return
        const { api, storageService } = self.environment
        if (!storageService) return Logger.devLog('[Notif] Storage service not available')
        await inTurn(async () => {
          const deviceUUID = await storageService.loadString(DEVICE_UUID)
          if (!deviceUUID) return
          try {
            await api.deleteUserDeviceFromNotifs(deviceUUID)
            Logger.devLog('[Notif] Removed user device')
            await storageService.saveString(REGISTERED_TOKEN, '')
          } catch (error) {
            Logger.captureException('UserNotifications.removeUserDevice: ', error)
          }
        })
      },

      /**
       * Removes the device at a sign-out, with the token of the user who leaves. The next user registers it anew,
       * whatever the server answers.
       */
      forgetDevice(userToken: string | null): void {
        const { api, storageService } = self.environment
        if (!storageService) return
        void inTurn(async () => {
          try {
            const deviceUUID = await storageService.loadString(DEVICE_UUID)
            await storageService.saveString(REGISTERED_TOKEN, '')
            if (deviceUUID && userToken) await api.deleteUserDeviceFromNotifs(deviceUUID, userToken)
          } catch (error) {
            Logger.captureException('UserNotifications.removeUserDevice: ', error)
          }
        })
      },
    }
  })
