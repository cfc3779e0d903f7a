/*
 * Answers HTTP requests about stored projects: the platform's routes count, create, change and
 * delete them, and the web service's routes list, read and duplicate them. Both work on the same
 * array, world.data.projects, whose records are changed in place. Where a request has a body, it
 * is parsed by a zod schema before a record is looked up, and the caller's right to that record is
 * checked before it is changed. Answers that carry whole projects are built by projectRecord,
 * which is told who is asking.
 */
import type { Context } from 'hono'
import { Hono } from 'hono'
import { existsSync } from 'node:fs'
import { z } from 'zod'

import type { World } from '../World'
import { bodyOf, byField, found, Name, refuse, Text, told, wholeNumber } from '../answers'
import type { Feature } from '../feature'
import { checkAllowance } from './allowance'
import { sentPlan } from './planCheck'
import {
  createProject,
  deleteProject,
  dropPicture,
  duplicateProject,
  loadPlan,
  findProject,
  ownProject,
  pictureFrom,
  projectRecord,
} from './projectRecords'
import { isClosedToGuests, isInvited, mayRead } from './rights'
import { invitationOver, keyIn } from './sharing'
import { uuidOf } from '../../data/ids'
import type { StoredProject } from '../records'
import type { Environment } from '../service'
import { userIdOf, userOf } from '../tokens'
import { withoutHidden } from '../userProducts/naming'

const Kind = z.literal([0, 1, 2, 3, 4])
const Housing = z.literal([0, 1, 2, 3])
/**
 * An explicit null becomes 0, the value a new project gets when the field is missing. With
 * optional() around it, a field that wasn't sent stays out of the result, so an unrelated change
 * doesn't reset the type to 0.
 */
const orNone = <Id extends z.ZodType<number>>(id: Id) => id.nullable().transform(sent => sent ?? 0)
const Changes = z.object({
  projectName: Name.optional(),
  description: Text.nullish(),
  image: z.string().nullish(),
  projectTypeID: orNone(Kind).optional(),
  projectBuildingTypeID: orNone(Housing).optional(),
  private: z.boolean().optional(),
})
const NewProject = z.object({
  /** Chosen once by whoever makes the project: it can be sent again when no answer comes. */
  projectUUID: z.guid().toLowerCase().optional(),
  projectName: Name,
  description: Text.nullish(),
  projectTypeID: Kind.nullish(),
  projectBuildingTypeID: Housing.nullish(),
  plan: z.unknown(),
})

/** Lists, reads and changes projects, for their owners and for everybody else. */
export const projects: Feature = {
  // Takes a user out of all projects. The filter makes an array of its own, so the loop doesn't
  // depend on what deleteProject does to world.data.projects meanwhile.
  forget(world, { id }) {
    for (const project of world.data.projects.filter(({ ownerId }) => ownerId === id)) deleteProject(world, project)
    for (const project of world.data.projects)
      project.collaborators = project.collaborators.filter(({ userId }) => userId !== id)
  },

  platform: world =>
    new Hono<Environment>()
      .get('/api/3/projects/user', c => {
        const { id } = userOf(c)
        return c.json({ count: world.data.projects.filter(({ ownerId }) => ownerId === id).length })
      })
      .get('/api/3/users/projects/shareWith', c => {
        const { id } = userOf(c)
        // The same test picks the rows of /service/shared-projects, so this total and that list
        // agree.
        const shared = world.data.projects.filter(project => isSharedWith(project, id))
        return c.json({ pageInfo: { totalResults: shared.length } })
      })
      .post('/api/3/projects', async c => {
        const { plan, projectUUID, ...sent } = await bodyOf(c.req, NewProject)
        const user = userOf(c)
        // What lay on a device before there was an account may have come into somebody else's already. The folder of a home
        // that is being deleted is still there, and takes with it what lies in it. The home then gets another UUID, always
        // the same one, by which it is found when it is sent again.
        const uuids = projectUUID ? [projectUUID, uuidOf(`${projectUUID} ${user.id}`)] : []
        // Projects of any owner that hold one of the two UUIDs. Without a sent UUID the list is
        // empty, so nothing is found here and `free` stays undefined.
        const made = world.data.projects.filter(project => uuids.includes(project.projectUUID))
        const own = made.find(({ ownerId }) => ownerId === user.id)
        // The project was made by an earlier try. The 409 carries its number, so the sender can go
        // on with it and no second copy is made.
        if (own) return c.json({ projectID: own.projectID }, 409)
        // The sent UUID comes first, the derived one second. If somebody else's project holds P,
        // user 7 gets uuidOf('P 7'), and the next try finds that one among `uuids`. The folder is
        // checked as well as the records, because it can outlive its project.
        const free = uuids.find(
          uuid => made.every(other => other.projectUUID !== uuid) && !existsSync(world.path('uploads', uuid)),
        )
        const fields = {
          projectName: sent.projectName,
          description: sent.description ?? null,
          projectTypeID: sent.projectTypeID ?? 0,
          projectBuildingTypeID: sent.projectBuildingTypeID ?? 0,
        }
        return c.json(
          projectRecord(
            world,
            createProject(world, user, fields, withoutHidden(world, sentPlan(plan), user.id), free),
            user.id,
          ),
        )
      })
      .put('/api/3/projects/:id/', async c => {
        const { image, ...sent } = await bodyOf(c.req, Changes)
        // Looked up only after the body has been awaited. From here to the answer nothing is
        // awaited, so no other request can change the project in between.
        const project = ownProject(world, c.req.param('id'), userOf(c))
        const { image: former } = project
        // A missing image keeps the former picture, while null is passed on to pictureFrom like
        // any other value that was sent.
        const changes = { ...sent, image: image === undefined ? former : pictureFrom(world, image) }
        // Compares the project as it would become with the project as it is. This has to come
        // before the assignment, so that a refusal leaves the record as it was.
        checkAllowance(world, project.ownerId, { ...project, ...changes }, project)
        Object.assign(project, changes, { dateUpdate: new Date().toISOString() })
        // Called once the project carries its new picture, and also when the picture is the same
        // as before, so dropPicture must keep one that is still in use.
        dropPicture(world, former)
        return c.json(projectRecord(world, project, project.ownerId))
      })
      .delete('/api/3/projects/:id/user/:userId', c => {
        const user = userOf(c)
        const project = ownProject(world, c.req.param('id'), user)
        // The path names a user as well. Even the owner gets 403 when that isn't their own id.
        if (c.req.param('userId') !== String(user.id)) return c.body(null, 403)
        deleteProject(world, project)
        return c.body(null, 200)
      }),

  webService: world =>
    new Hono<Environment>()
      .get('/service/my-projects', c => c.json(projectPage(world, c, ({ ownerId }, userId) => ownerId === userId)))
      .get('/service/shared-projects', c => c.json(projectPage(world, c, isSharedWith)))
      .get('/service/project/:id', c => c.json(read(world, findProject(world, c.req.param('id')), c)))
      .get('/service/project/:owner/:name', (c, next) => {
        const owner = world.data.users.find(({ slug }) => slug === c.req.param('owner'))
        // What another feature answers below a project's id looks the same.
        if (!owner) return next()
        return c.json(
          read(
            world,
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
        const { name } = await bodyOf(c.req, z.object({ name: Name }))
        const user = userOf(c)
        const project = findProject(world, c.req.param('id'))
        // Everybody who is signed in may copy a public project. A private one is only for its
        // owner, so being a collaborator isn't enough.
        if (project.private && project.ownerId !== user.id) return c.body(null, 403)
        // In a home of their own, users would see what its maker shows them nowhere.
        const own = user.id === project.ownerId ? project : undefined
        const plan = withoutHidden(world, loadPlan(world, project) ?? { levels: [] }, user.id, own)
        return c.json(projectRecord(world, duplicateProject(world, project, user, name, plan), user.id))
      })
      .get('/ajax/project/:id', c => c.json({ is_private: findProject(world, c.req.param('id')).private })),
}

/**
 * Filters, sorts and then cuts out one page. `count` is the total before the cut, and sorting
 * works on the filtered copy, so the stored order stays.
 */
function projectPage(
  world: World,
  c: Context<Environment>,
  isWanted: (project: StoredProject, userId: number) => boolean,
) {
  const { id } = userOf(c)
  const { page, limit, sort = 'dateUpdate', sortOrder } = c.req.query()
  // `sort` comes from the query and is used as a field name, so only these three fields are let
  // through.
  if (sort !== 'dateUpdate' && sort !== 'dateCreation' && sort !== 'projectName') refuse(400)
  const projects = world.data.projects
    .filter(project => isWanted(project, id))
    .sort(byField(sort, 'projectID', sortOrder))
  const size = wholeNumber(limit, 12)
  // Pages count from 1: page 3 with 12 rows starts at index 24 and ends before 36. Page 0 is
  // raised to 1, which avoids a negative start.
  const first = (Math.max(1, wholeNumber(page, 1)) - 1) * size
  return {
    count: projects.length,
    rows: told(projects.slice(first, first + size), project => projectRecord(world, project, id)),
  }
}

/**
 * An invitation that is still pending counts like an approved one. Any other status doesn't.
 */
const isSharedWith = ({ collaborators }: StoredProject, id: number) =>
  collaborators.some(({ userId, status }) => userId === id && (status === 'Approved' || status === 'Pending'))

function read(world: World, project: StoredProject, c: Context<Environment>) {
  const reader = userIdOf(c)
  const key = keyIn(c)
  if (!key && !mayRead(project, reader, key)) refuse(403)
  if (key && !isInvited(project, reader, key)) {
    // It opens nothing, though everybody may look at the project without one.
    if (reader !== undefined || !isClosedToGuests(project)) refuse(403, invitationOver)
    // Nobody knows whether it is good.
    if (project.private) refuse(429)
  }
  // Counts views by others, guests included, as their id is undefined. The answer doesn't wait for
  // the save.
  if (project.ownerId !== reader) {
    project.nbViews = (project.nbViews ?? 0) + 1
    void world.save()
  }
  return projectRecord(world, project, reader, key)
}
