/*
 * Answers for the community's users, and changes them and their devices directly in world.data.
 * The token route turns an account's access token into a user token, and the routes under /service
 * find the caller with userOf or userIdOf. Forgetting a user also ends what the OpenID provider
 * has stored for the same account, matched by subjectId.
 */
import { Hono } from 'hono'
import { z } from 'zod'

import type { WebUser } from '../../../app/services/api/types'
import type { World } from '../World'
import { accountOf, bearer } from './accountServer'
import { bodyOf, checked, found, Name, refuse } from '../answers'
import { checkAppUse } from '../appUse'
import type { Feature } from '../feature'
import type { User } from '../records'
import type { Environment } from '../service'
import { issueUserToken, userIdOf, userOf } from '../tokens'

const PushToken = z.string().min(1).max(5000)
/** The devices of one user that get push messages: the latest. */
const mostDevices = 20

/** Users, their settings and their devices. */
export const people: Feature = {
  forget({ data }, { id, subjectId }) {
    data.users = data.users.filter(other => other.id !== id)
    // Object.entries makes its list before the loop starts, so deleting keys on the way skips
    // none.
    for (const [key, { payload }] of Object.entries(data.openid))
      if (payload.accountId === subjectId) delete data.openid[key]
  },

  webService: (world, provider) =>
    new Hono<Environment>()
      .post('/ajax/user/token', async c => {
        const { userId, subjectId } = await bodyOf(c.req, z.object({ userId: z.number(), subjectId: z.string() }))
        const account = await accountOf(world, provider, bearer(c))
        if (!account) return c.body(null, 401)
        const user = found(world.data.users.find(({ id }) => id === userId))
        // The user with this id and the account behind the access token must both have the
        // subjectId from the body. A valid token sent with another user's id therefore gets 403.
        return user.subjectId === subjectId && account.subjectId === subjectId
          ? c.json({ token: await issueUserToken(world, user) })
          : c.body(null, 403)
      })
      .get('/ajax/user/subject-id/:subjectId', c => {
        const user = found(world.data.users.find(({ subjectId }) => subjectId === c.req.param('subjectId')))
        // The stored lookup value is itself the status: 200 sends the record, and another number
        // is sent with an empty body.
        return user.lookup === 200 ? c.json(userRecord(world, user)) : c.body(null, user.lookup)
      })
      .put('/service/user/measure-unit', async c => {
        const { measureUnit } = await bodyOf(c.req, z.object({ measureUnit: z.enum(['m', 'ft']) }))
        userOf(c).measureUnit = measureUnit
        return c.body(null, 204)
      })
      .put('/service/user/keyfold', async c => {
        const { keyfoldLogin } = await bodyOf(c.req, z.object({ keyfoldLogin: Name.min(1) }))
        userOf(c).keyfoldLogin = keyfoldLogin
        return c.body(null, 204)
      })
      .get('/service/user/user-preview', c => {
        userOf(c)
        checkAppUse(c)
        // Query values are text, so ids are compared as text. Unknown ids are left out, and the
        // answer follows the order of the stored users, not of the request.
        const ids = c.req.queries('users[]') ?? []
        return c.json(
          world.data.users
            .filter(({ id }) => ids.includes(String(id)))
            .map(({ id, displayName, avatar }) => ({ id, displayName, avatar })),
        )
      })
      .post('/service/user/device/:uuid', async c => {
        const { model, token } = await bodyOf(c.req, z.object({ model: Name.nullish(), token: PushToken }))
        const user = userOf(c)
        const uuid = checked(Name, c.req.param('uuid'))
        // Drops the uuid whoever had it, so a device that changes hands belongs to its latest user
        // only, and a renewed one moves to the end of the list.
        const others = world.data.devices.filter(device => device.uuid !== uuid)
        const own = others.filter(({ userId }) => userId === user.id)
        // The list runs from oldest to newest. With 20 other devices, slice(0, -19) holds just the
        // first, which goes, and 19 remain beside the new one. With 19 or fewer it is empty and
        // nothing goes.
        world.data.devices = [
          ...others.filter(device => !own.slice(0, 1 - mostDevices).includes(device)),
          { uuid, userId: user.id, model: model ?? '', token },
        ]
        return c.body(null, 204)
      })
      .delete('/service/user/device/:uuid', c => {
        const userId = userIdOf(c) ?? refuse(401)
        // Both uuid and user must match for a device to go. Another user's device stays, and the
        // answer is 204 all the same.
        world.data.devices = world.data.devices.filter(
          device => device.uuid !== c.req.param('uuid') || device.userId !== userId,
        )
        return c.body(null, 204)
      }),
}

/**
 * Picks the fields one by one, so that others, such as subjectId, stay out of the answer.
 */
const userRecord = (
  world: World,
  { id, displayName, username, avatar, measureUnit, sponsorCode, createdAt, cgs, profileType }: User,
): WebUser => ({
  id,
  displayName,
  username,
  avatar: avatar ? `${world.origins.storage}/${avatar}` : undefined,
  measureUnit,
  sponsorCode,
  createdAt,
  cgs,
  profileType,
})
