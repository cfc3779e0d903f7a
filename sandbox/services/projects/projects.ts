import type { Context } from 'hono'
import { Hono } from 'hono'

import type { World } from '../World'
import { byField, found, refuse, wholeNumber } from '../answers'
import type { Feature } from '../feature'
import {
  createProject,
  deleteProject,
  duplicateProject,
  findProject,
  ownProject,
  projectRecord,
} from './projectRecords'
import { mayRead } from './rights'
import type { Doc } from '../../../engine/plan/types'
import { readPlan } from '../../../engine/plan/versions'
import type { StoredProject } from '../records'
import type { Environment } from '../service'
import { userIdOf, userOf } from '../tokens'

/** Projects as their owners and everybody else list, read and change them. */
export const projects: Feature = {
  platform: world =>
    new Hono<Environment>()
      .get('/api/3/projects/user', c => {
        const { id } = userOf(c)
        return c.json({ count: world.data.projects.filter(({ ownerId }) => ownerId === id).length })
      })
      .get('/api/3/users/projects/shareWith', c => {
        const { id } = userOf(c)
        const shared = world.data.projects.filter(project => isSharedWith(project, id))
        return c.json({ pageInfo: { totalResults: shared.length } })
      })
      .post('/api/3/projects', async c => {
        const user = userOf(c)
        const {
          projectName,
          description = null,
          projectTypeID = 0,
          projectBuildingTypeID = 0,
          plan,
        } = await c.req.json<Partial<StoredProject> & { plan?: Doc }>()
        if (projectName === undefined || !plan?.levels) return c.body(null, 400)
        return c.json(
          projectRecord(
            world,
            createProject(
              world,
              user,
              { projectName, description, projectTypeID, projectBuildingTypeID },
              readPlan(plan),
            ),
            user.id,
          ),
        )
      })
      .put('/api/3/projects/:id/', async c => {
        const project = ownProject(world, c.req.param('id'), userOf(c))
        const {
          projectName,
          description,
          image,
          projectBuildingTypeID,
          projectTypeID,
          private: isPrivate,
        } = await c.req.json<Partial<StoredProject>>()
        if (projectName !== undefined) project.projectName = projectName
        if (description !== undefined) project.description = description
        if (image !== undefined) project.image = image?.replace(world.origins.storage, '') ?? null
        if (projectBuildingTypeID !== undefined) project.projectBuildingTypeID = projectBuildingTypeID ?? 0
        if (projectTypeID !== undefined) project.projectTypeID = projectTypeID ?? 0
        if (isPrivate !== undefined) project.private = isPrivate
        project.dateUpdate = new Date().toISOString()
        return c.json(projectRecord(world, project, project.ownerId))
      })
      .delete('/api/3/projects/:id/user/:userId', c => {
        const user = userOf(c)
        const project = ownProject(world, c.req.param('id'), user)
        if (c.req.param('userId') !== String(user.id)) return c.body(null, 403)
        deleteProject(world, project)
        return c.body(null, 200)
      }),

  webService: world =>
    new Hono<Environment>()
      .get('/service/my-projects', c => c.json(projectPage(world, c, ({ ownerId }, userId) => ownerId === userId)))
      .get('/service/shared-projects', c => c.json(projectPage(world, c, isSharedWith)))
      .get('/service/project/:id', c => c.json(read(world, findProject(world, c.req.param('id')), c)))
      .get('/service/project/:owner/:name', c => {
        const owner = found(world.data.users.find(({ slug }) => slug === c.req.param('owner')))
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
        const user = userOf(c)
        const project = findProject(world, c.req.param('id'))
        const { name } = await c.req.json<{ name?: string }>()
        if (name === undefined) return c.body(null, 400)
        if (project.private && project.ownerId !== user.id) return c.body(null, 403)
        return c.json(projectRecord(world, duplicateProject(world, project, user, name), user.id))
      })
      .get('/ajax/project/:id', c => c.json({ is_private: findProject(world, c.req.param('id')).private })),
}

function projectPage(
  world: World,
  c: Context<Environment>,
  isWanted: (project: StoredProject, userId: number) => boolean,
) {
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
    rows: projects.slice(first, first + size).map(project => projectRecord(world, project, id)),
  }
}

const isSharedWith = ({ collaborators }: StoredProject, id: number) =>
  collaborators.some(({ userId, status }) => userId === id && (status === 'Approved' || status === 'Pending'))

function read(world: World, project: StoredProject, c: Context<Environment>) {
  const reader = userIdOf(c)
  if (!mayRead(project, reader)) refuse(403)
  if (project.ownerId !== reader) {
    project.nbViews = (project.nbViews ?? 0) + 1
    void world.save()
  }
  return projectRecord(world, project, reader)
}
