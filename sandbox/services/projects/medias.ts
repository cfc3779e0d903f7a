import { Hono } from 'hono'

import { found, wholeNumber } from '../answers'
import type { Feature } from '../feature'
import { addMedia, findMedia, mediaRecord } from './mediaRecords'
import { findProject, loadPlan, mayChange } from './projectRecords'
import { cutOut } from '../../planner/model/cut'
import type { Environment } from '../service'
import { userOf } from '../tokens'

/** The pictures and films of a project. */
export const medias: Feature = {
  platform: world =>
    new Hono<Environment>()
      .get('/api/3/projects/:id/media', c => {
        const { projectID } = findProject(world, c.req.param('id'))
        const { order } = c.req.query()
        const all = world.data.medias
          .filter(media => media.projectID === projectID)
          .sort((a, b) => (b.creationDate.localeCompare(a.creationDate) || b.id - a.id) * (order === 'asc' ? -1 : 1))
        const first = wholeNumber(c.req.query('offset'), 0)
        return c.json({
          count: all.length,
          rows: all
            .slice(first, first + wholeNumber(c.req.query('limit'), 200))
            .map(media => mediaRecord(world, media)),
        })
      })
      .get('/api/3/projects/:id/media/:mediaId', c => {
        const { projectID } = findProject(world, c.req.param('id'))
        return c.json(
          mediaRecord(
            world,
            found(
              world.data.medias.find(
                media => media.projectID === projectID && String(media.id) === c.req.param('mediaId'),
              ),
            ),
          ),
        )
      })
      .post('/api/3/projects/:id/media', async c => {
        const project = findProject(world, c.req.param('id'))
        return mayChange(project, userOf(c).id)
          ? c.json(mediaRecord(world, await addMedia(world, project, await c.req.formData())))
          : c.body(null, 403)
      })

      // The room in which a picture was taken, with all its contents: others furnish theirs like it.
      .get('/api/3/media/:id/room', c => {
        const media = findMedia(world, c.req.param('id'))
        const plan = loadPlan(world, findProject(world, String(media.projectID)))
        const cut = plan?.levels.map(level => cutOut(level, media.roomId ?? '')).find(Boolean)
        return c.json(found(cut))
      }),
}
