/*
 * Serves pictures of rooms through two services: webService answers with pages of the feed and
 * with the details of one picture, platform with the results of a search. Stored records are
 * turned into the shape that each answer needs, and project names go through titleOf, which
 * decides whether the reader may see them. The one thing that changes here is a picture's count of
 * views.
 */
import { Hono } from 'hono'
import { posix } from 'node:path'

import type { FeedImage } from '../../../app/services/api/types'
import type { World } from '../World'
import { refuse, told, wholeNumber } from '../answers'
import { checkAppUse } from '../appUse'
import type { Feature } from '../feature'
import { tagsOf } from './pictureTags'
import { searchPictures } from './searchPictures'
import { searchIn } from '../catalog/searchCatalog'
import { findMedia, projectOf, published } from '../projects/mediaRecords'
import { mayOpen, maySee } from '../projects/rights'
import type { StoredMedia, StoredProject } from '../records'
import type { Environment } from '../service'
import { userIdOf } from '../tokens'

/** The feed: pictures of rooms for everybody. */
export const feed: Feature = {
  webService: world =>
    new Hono<Environment>()
      .get('/ajax/inspiration', c => {
        checkAppUse(c)
        const { room, color, style, brand, category, offset } = c.req.query()
        return c.json(page(world, { room, color, style, brand, staffPicks: category === '1' }, wholeNumber(offset, 0)))
      })
      .get('/ajax/image/:id/inspiration', c =>
        c.json(pictureInformation(world, Number(c.req.param('id')), userIdOf(c), c.req.query('increment') === 'true')),
      ),

  platform: world =>
    new Hono<Environment>().post('/3/search/medias', async c => {
      const { total, medias } = searchPictures(world, await searchIn(c.req))
      return c.json({
        total,
        medias: told(medias, media => {
          const { id, creationDate, path, typeMediaID: typeID, projectID } = media
          // titleOf gets no reader below, so even the owner of a private project finds the name of
          // the picture here.
          const project = projectOf(world, media)
          return {
            id,
            creationDate,
            path,
            typeID,
            project: { id: projectID, uuid: project.projectUUID, name: titleOf(project, media) },
          }
        }),
      })
    }),
}

interface FeedFilters {
  room?: string
  color?: string
  style?: string
  brand?: string
  staffPicks?: boolean
}
const feedPage = 12

function page(
  world: World,
  { room, color, style, brand, staffPicks }: FeedFilters,
  offset: number,
): { images: FeedImage[]; total: number } {
  // A filter that is missing or empty lets every picture pass, and those that are given must all
  // hold. The query brings text while tags are numbers, hence the conversion; text that is no
  // number becomes NaN, which equals no room, color or style.
  const medias = published(world).filter(media => {
    const tags = tagsOf(media)
    return (
      (!room || tags.room === Number(room)) &&
      (!color || tags.color === Number(color)) &&
      (!style || tags.style === Number(style)) &&
      (!brand || tags.brands.has(Number(brand))) &&
      (!staffPicks || media.staffPick)
    )
  })
  // The total is taken before the page is cut out, so it stays the same from page to page: of 30
  // matches, offset 24 leaves the last 6 and offset 30 none.
  return {
    total: medias.length,
    images: told(medias.slice(offset, offset + feedPage), media => feedImage(world, media)),
  }
}

function feedImage(world: World, media: StoredMedia): FeedImage {
  const project = projectOf(world, media)
  // The owner may not be found; the picture is still shown then, with an empty name and no avatar.
  const owner = world.data.users.find(({ id }) => id === project.ownerId)
  // The picture's own extension is dropped, as the address names a jpg of another size:
  // images/a.png leads to images/a_1920.jpg.
  const { dir, name } = posix.parse(media.path)
  return {
    id: media.id,
    creationDate: media.creationDate,
    typeID: media.typeMediaID,
    views: media.views,
    src: `${world.origins.storage}/data/rovelleProjects/${project.projectUUID}/${dir}/${name}_1920.jpg`,
    project: { id: project.projectID, name: titleOf(project, media) },
    user: {
      displayName: owner?.displayName ?? '',
      isPremium: owner && owner.subscription !== 'free',
      avatar: owner?.avatar ? `${world.origins.storage}/${owner.avatar}` : null,
    },
  }
}

/** A private project doesn't tell others its name: its pictures are called after their rooms. */
const titleOf = (project: StoredProject, { name }: StoredMedia, reader?: number) =>
  mayOpen(project, reader) ? project.projectName : (name ?? '')

function pictureInformation(world: World, id: number, reader: number | undefined, increment: boolean) {
  const media = findMedia(world, id)
  const project = projectOf(world, media)
  // Comes before the counting, so that a refused request doesn't raise the views.
  if (!maySee(project, media, reader)) refuse(403)
  if (increment) {
    // Counted before the answer is built, so the reader's own view is in it: 7 stored views are
    // answered as 8.
    media.views++
    // The answer doesn't wait for the save.
    void world.save()
  }
  // The empty object stands in for an owner who isn't found, so that the defaults apply instead of
  // the destructuring failing.
  const {
    displayName: username = '',
    avatar,
    subscription = 'free',
  } = world.data.users.find(({ id }) => id === project.ownerId) ?? {}
  return {
    name: titleOf(project, media, reader),
    views: media.views,
    user: { username, avatar: avatar ? `/${avatar}` : null, subscription },
  }
}
