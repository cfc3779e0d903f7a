import type { ApiClient } from './ApiClient'
import { address } from './address'
import { WEB_SERVICE_URL } from './config'
import { bodyOf } from './problem'

const device = (deviceUUID: string) => WEB_SERVICE_URL + address`/service/user/device/${deviceUUID}`

/** The devices to which the signed-in user's push messages go. */
export const deviceCalls = (client: ApiClient) => ({
  async registerUserDeviceForNotifs(deviceUUID: string, model: string, token: string): Promise<true> {
    bodyOf(await client.platformServiceClient.post(device(deviceUUID), { model, token }))
    return true
  },
  /** `userToken`: of a user who is signing out and no longer has a session when the request leaves. */
  async deleteUserDeviceFromNotifs(deviceUUID: string, userToken?: string): Promise<true> {
    bodyOf(
      await (userToken
        ? client.userAuthClient.delete(device(deviceUUID), {}, { headers: { token: userToken } })
        : client.platformServiceClient.delete(device(deviceUUID))),
    )
    return true
  },
})
