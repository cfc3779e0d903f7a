import type { ApiClient } from './ApiClient'
import { address } from './address'
import { WEB_SERVICE_URL } from './config'
import { bodyOf } from './problem'

const device = (deviceUUID: string) => WEB_SERVICE_URL + address`/service/user/device/${deviceUUID}`

/** Calls for the devices that get the signed-in user's push messages. */
export const deviceCalls = (client: ApiClient) => ({
  async registerUserDeviceForNotifs(deviceUUID: string, model: string, token: string): Promise<true> {
    bodyOf(await client.platformServiceClient.post(device(deviceUUID), { model, token }))
    return true
  },
  /** `userToken` belongs to a user who is signing out, and has no session any more when the request is sent. */
  async deleteUserDeviceFromNotifs(deviceUUID: string, userToken?: string): Promise<true> {
    bodyOf(
      await (userToken
        ? client.userAuthClient.delete(device(deviceUUID), {}, { headers: { token: userToken } })
        : client.platformServiceClient.delete(device(deviceUUID))),
    )
    return true
  },
})
