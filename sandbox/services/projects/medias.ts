/*
 * Serves the pictures and films of a project over HTTP: a page of the list, one by its id, an
 * upload, and the room in which a picture was taken. Each handler looks up its records, then
 * checks the reader's rights, and answers a refusal with an empty 403. Only after that are plans
 * loaded, forms read or records sent.
 */
import { Hono } from 'hono'

import { formOf, found, told, wholeNumber } from '../answers'
import type { Feature } from '../feature'
import { addMedia, findMedia, mediaRecord } from './mediaRecords'
import { fitsOthers } from './planCheck'
import { findProject, loadPlan, mediasFor } from './projectRecords'
import { mayChange, mayOpen, maySee } from './rights'
import { roomIn } from '../../../engine/plan/cut'
import type { StoredMedia } from '../records'
import type { Environment } from '../service'
import { userIdOf, userOf } from '../tokens'

/** The pictures and films of a project. */
export const medias: Feature = {
  platform: world =>
    new Hono<Environment>()
      .get('/api/3/projects/:id/media', c => {
        const project = findProject(world, c.req.param('id'))
        if (!mayOpen(project, userIdOf(c))) return c.body(null, 403)
        const { order } = c.req.query()
        // Newest first unless order is 'asc'. Equal dates are settled by id, so that pages don't
        // shift between requests.
        const inOrder = (a: StoredMedia, b: StoredMedia) =>
          (b.creationDate.localeCompare(a.creationDate) || b.id - a.id) * (order === 'asc' ? -1 : 1)
        const all = mediasFor(world, project, userIdOf(c)).sort(inOrder)
        const first = wholeNumber(c.req.query('offset'), 0)
        const limit = wholeNumber(c.req.query('limit'), 200)
        // Collaborators must not push the owner's own pictures off the first page.
        if (all.length > limit) all.sort((a, b) => Number(Boolean(a.guestId)) - Number(Boolean(b.guestId)))
        // The page is cut from the regrouped list, then put back in order of date. With limit 2,
        // the owner's pictures of January and February and a guest's of March give February and
        // January first, and March at offset 2.
        return c.json({
          count: all.length,
          rows: told(all.slice(first, first + limit).sort(inOrder), media => mediaRecord(world, media, userIdOf(c))),
        })
      })
      .get('/api/3/projects/:id/media/:mediaId', c => {
        const project = findProject(world, c.req.param('id'))
        const media = findMedia(world, c.req.param('mediaId'))
        // maySee is asked about this project, so a picture of another one must not get that far.
        if (media.projectID !== project.projectID) return c.body(null, 404)
        if (!maySee(project, media, userIdOf(c))) return c.body(null, 403)
        return c.json(mediaRecord(world, media, userIdOf(c)))
      })
      .post('/api/3/projects/:id/media', async c => {
        const project = findProject(world, c.req.param('id'))
        const user = userOf(c)
        return mayChange(project, user.id)
          ? c.json(mediaRecord(world, await addMedia(world, project, user, await formOf(c.req)), user.id))
          : c.body(null, 403)
      })

      // The plan of the room in which a picture was taken, with its furniture, so that others can furnish theirs like
      // it.
      .get('/api/3/media/:id/room', c => {
        const media = findMedia(world, c.req.param('id'))
        const project = findProject(world, String(media.projectID))
        if (!mayOpen(project, userIdOf(c))) return c.body(null, 403)
        const plan = loadPlan(world, project)
        const cut = plan && roomIn(plan, media.roomId ?? '')
        // A missing plan, no matching room and a room that others couldn't take over all end as
        // undefined.
        return c.json(found(cut && fitsOthers(cut) ? cut : undefined))
      }),
}
