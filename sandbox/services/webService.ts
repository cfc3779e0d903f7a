import type { Context } from 'hono'
import { createHash } from 'node:crypto'
import type { Provider } from 'oidc-provider'

import type { World } from './World'
import { accountOf } from './accountServer'
import { byField, found, refuse, wholeNumber } from './answers'
import { feed, pictureInformation } from './medias'
import { deleteProject, duplicateProject, findProject, maySee, nextId, ownProject, projectRecord } from './projects'
import type { StoredProject, User } from './records'
import type { Environment } from './service'
import { createService } from './service'
import { checkToken, issueUserToken, userIdOf, userOf } from './tokens'
import { relatedUserProducts, webUserProduct } from './userProducts'
import type { CollaboratorStatus, WebUser } from '../../app/services/api/types'
import { settings } from '../../app/services/settings'
import { brands } from '../data/brands'

/** The product's own service: people, projects and who shares them, the feed. */
export function webService(world: World, provider: Provider) {
  const service = createService('webService', world)

  // Carries the account server's token, not the platform's.
  service.delete('/service/user', async c => {
    const token = c.req.header('token') ?? ''
    const { reason = '', comment = '' } = c.req.query()
    const account = await accountOf(world, provider, token)
    if (!account) return c.body(null, 401)
    const hash = createHash('sha256')
      .update(reason + comment + settings.accountDeletionText + token)
      .digest('hex')
    if (c.req.header('security-hash') !== hash) return c.body(null, 403)
    const user = world.data.users.find(({ subjectId }) => subjectId === account.subjectId)
    if (user) forget(world, user)
    world.data.accounts = world.data.accounts.filter(other => other !== account)
    return c.body(null, 204)
  })

  return (
    service
      .use(checkToken(world))

      // ---- People ----
      .post('/ajax/user/token', async c => {
        const { userId, subjectId } = await c.req.json<{ userId?: number; subjectId?: string }>()
        const user = found(world.data.users.find(({ id }) => id === userId))
        return user.subjectId === subjectId ? c.json({ token: await issueUserToken(world, user) }) : c.body(null, 403)
      })
      .get('/ajax/user/subject-id/:subjectId', c => {
        const user = found(world.data.users.find(({ subjectId }) => subjectId === c.req.param('subjectId')))
        return user.lookup === 200 ? c.json(userRecord(world, user)) : c.body(null, user.lookup)
      })
      .put('/service/user/measure-unit', async c => {
        const { measureUnit } = await c.req.json<{ measureUnit?: User['measureUnit'] }>()
        if (measureUnit !== 'm' && measureUnit !== 'ft') return c.body(null, 400)
        userOf(c).measureUnit = measureUnit
        return c.body(null, 204)
      })
      .put('/service/user/keyfold', async c => {
        const { keyfoldLogin } = await c.req.json<{ keyfoldLogin?: string }>()
        if (!keyfoldLogin) return c.body(null, 400)
        userOf(c).keyfoldLogin = keyfoldLogin
        return c.body(null, 204)
      })
      .get('/service/user/user-preview', c => {
        userOf(c)
        checkAppUse(c)
        const ids = c.req.queries('users[]') ?? []
        return c.json(
          world.data.users
            .filter(({ id }) => ids.includes(String(id)))
            .map(({ id, displayName, avatar }) => ({ id, displayName, avatar })),
        )
      })
      .post('/service/user/device/:uuid', async c => {
        const user = userOf(c)
        const uuid = c.req.param('uuid')
        const { model = '', token } = await c.req.json<{ model?: string; token?: string }>()
        if (!token) return c.body(null, 400)
        world.data.devices = [
          ...world.data.devices.filter(device => device.uuid !== uuid),
          { uuid, userId: user.id, model, token },
        ]
        return c.body(null, 204)
      })
      .delete('/service/user/device/:uuid', c => {
        const userId = userIdOf(c) ?? refuse(401)
        world.data.devices = world.data.devices.filter(
          device => device.uuid !== c.req.param('uuid') || device.userId !== userId,
        )
        return c.body(null, 204)
      })

      // ---- Projects ----
      .get('/service/my-projects', c => c.json(projectPage(c, ({ ownerId }, userId) => ownerId === userId)))
      .get('/service/shared-projects', c => c.json(projectPage(c, isSharedWith)))
      .get('/service/project/:id', c => c.json(read(findProject(world, c.req.param('id')), c)))
      .get('/service/project/:owner/:name', c => {
        const owner = found(world.data.users.find(({ slug }) => slug === c.req.param('owner')))
        return c.json(
          read(
            found(
              world.data.projects.find(
                project => project.ownerId === owner.id && project.nameCanonical === c.req.param('name'),
              ),
            ),
            c,
          ),
        )
      })
      .post('/service/project/:id/duplicate', async c => {
        const user = userOf(c)
        const project = findProject(world, c.req.param('id'))
        const { name } = await c.req.json<{ name?: string }>()
        if (!name?.trim()) return c.body(null, 400)
        return maySee(project, user.id)
          ? c.json(projectRecord(world, duplicateProject(world, project, user, name)))
          : c.body(null, 403)
      })
      .post('/service/project/:id/share', async c => {
        const user = userOf(c)
        const project = findProject(world, c.req.param('id'))
        const status = await answer(c)
        if (project.ownerId === user.id) return c.body(null, 403)
        const known = project.collaborators.find(({ userId }) => userId === user.id)
        if (known && known.status !== 'Pending') return c.body(null, 409)
        if (known) known.status = status
        else project.collaborators.push({ userId: user.id, status })
        return c.json(project.conversationID ? { convId: project.conversationID } : {})
      })
      .patch('/service/project/:id/share', async c => {
        const user = userOf(c)
        const known = found(
          findProject(world, c.req.param('id')).collaborators.find(({ userId }) => userId === user.id),
        )
        known.status = await answer(c)
        return c.body(null, 204)
      })
      .delete('/service/project/:id/share', async c => {
        const project = ownProject(world, c.req.param('id'), userOf(c))
        const wanted = c.req.query('userId') ?? (await c.req.json<{ userId?: string }>().catch(() => undefined))?.userId
        found(project.collaborators.find(({ userId }) => String(userId) === String(wanted))).status = 'Removed'
        return c.body(null, 204)
      })
      .get('/ajax/project/:id', c => c.json({ is_private: findProject(world, c.req.param('id')).private }))

      // ---- The conversation of a project ----
      .post('/ajax/project/:id/conversation', async c => {
        const user = known(c)
        const project = findProject(world, c.req.param('id'))
        if (project.ownerId !== user.id) refuse(403, { message: 'Only the owner can start the conversation' })
        const { title = project.projectName } = await c.req.json<{ title?: string }>()
        let conversation = world.data.conversations.find(({ id }) => id === project.conversationID)
        if (!conversation) {
          conversation = { id: nextId(world), projectID: project.projectID, title, members: [user.id], messages: [] }
          world.data.conversations.push(conversation)
          project.conversationID = conversation.id
        }
        return c.json({ convId: conversation.id })
      })
      .post('/ajax/project/:id/conversation/members', c => {
        const user = known(c)
        const project = findProject(world, c.req.param('id'))
        const conversation = conversationOf(project)
        if (project.ownerId !== user.id && !isSharedWith(project, user.id))
          refuse(403, { message: 'Not a collaborator' })
        if (!conversation.members.includes(user.id)) conversation.members.push(user.id)
        return c.json({ convId: conversation.id })
      })
      .get('/ajax/project/:id/conversation', c =>
        c.json({ convId: conversationOf(findProject(world, c.req.param('id'))).id }),
      )
      .post('/ajax/project/:id/conversation/title', async c => {
        const { title } = await c.req.json<{ title?: string }>()
        if (!title) refuse(400, { message: 'No title' })
        conversationOf(ownProject(world, c.req.param('id'), userOf(c))).title = title
        return c.body(null, 204)
      })

      // ---- The feed, brands, and what users made ----
      .get('/ajax/inspiration', c => {
        checkAppUse(c)
        const { room, color, style, brand, category, offset } = c.req.query()
        return c.json(feed(world, { room, color, style, brand, staffPicks: category === '1' }, wholeNumber(offset, 0)))
      })
      .get('/ajax/image/:id/inspiration', c =>
        c.json(pictureInformation(world, Number(c.req.param('id')), c.req.query('increment') === 'true')),
      )
      .get('/ajax/brand/utm', c =>
        c.json(
          brands
            .filter(({ partner }) => partner)
            .map(({ id, slug }) => ({
              id,
              utmParams: {
                utm_source: 'rovelle',
                utm_medium: c.req.query('medium') ?? 'app',
                utm_campaign: slug ?? String(id),
              },
            })),
        ),
      )
      .get('/ajax/user-product/:id', c => c.json(webUserProduct(world, c.req.param('id'), userIdOf(c))))
      .get('/ajax/user-product/related/:id', c => {
        const { typeFilter, configurator, offset } = c.req.query()
        return c.json(
          relatedUserProducts(world, c.req.param('id'), { typeFilter, configurator }, wholeNumber(offset, 0)),
        )
      })
  )

  function projectPage(c: Context<Environment>, isWanted: (project: StoredProject, userId: number) => boolean) {
    const { id } = userOf(c)
    const { page, limit, sort = 'dateUpdate', sortOrder } = c.req.query()
    if (sort !== 'dateUpdate' && sort !== 'dateCreation' && sort !== 'projectName') refuse(400)
    const projects = world.data.projects
      .filter(project => isWanted(project, id))
      .sort(byField(sort, 'projectID', sortOrder))
    const size = wholeNumber(limit, 12)
    const first = (Math.max(1, wholeNumber(page, 1)) - 1) * size
    return {
      count: projects.length,
      rows: projects.slice(first, first + size).map(project => projectRecord(world, project)),
    }
  }

  function read(project: StoredProject, c: Context<Environment>) {
    if (project.ownerId !== userIdOf(c)) {
      project.nbViews = (project.nbViews ?? 0) + 1
      world.save()
    }
    return projectRecord(world, project)
  }

  function conversationOf({ conversationID }: StoredProject) {
    return found(
      world.data.conversations.find(({ id }) => id === conversationID),
      404,
      { message: 'No conversation' },
    )
  }
}

const isSharedWith = ({ collaborators }: StoredProject, id: number) =>
  collaborators.some(({ userId, status }) => userId === id && (status === 'Approved' || status === 'Pending'))

export const userRecord = (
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

/** An invited person accepts or declines; nothing else can be set from outside. */
async function answer(c: Context): Promise<CollaboratorStatus> {
  const { status } = await c.req.json<{ status?: string }>()
  return status === 'Approved' || status === 'Refused' ? status : refuse(400)
}

/** Conversations live in the community, which knows people by their login name there. */
function known(c: Context<Environment>): User {
  const user = userOf(c)
  return user.keyfoldLogin ? user : refuse(401, { message: 'Keyfold ID is not defined' })
}

/** The feed needs no sign-in, but the app itself. Clocks may differ around midnight. */
function checkAppUse(c: Context) {
  const digests = [-1, 0, 1].map(days => {
    const day = new Date(Date.now() + days * 86_400_000).toISOString().slice(0, 10).replaceAll('-', '')
    return createHash('md5')
      .update(settings.appUseText + day)
      .digest('hex')
  })
  if (!digests.includes(c.req.header('x-rovelle-app-use') ?? '')) refuse(403)
}

function forget(world: World, user: User) {
  const { data } = world
  for (const project of data.projects.filter(({ ownerId }) => ownerId === user.id)) deleteProject(world, project)
  for (const project of data.projects)
    project.collaborators = project.collaborators.filter(({ userId }) => userId !== user.id)
  data.collections = data.collections.filter(({ userId }) => userId !== user.id)
  data.userProducts = data.userProducts.filter(({ userId }) => userId !== user.id)
  data.users = data.users.filter(other => other !== user)
  for (const [key, { payload }] of Object.entries(data.openid))
    if (payload.accountId === user.subjectId) delete data.openid[key]
}
