/*
 * Turns each requested address into a picture source or a file: the routes look up the record in
 * the world's data first, then choose between a file on disk and a drawing made on demand. Project
 * files from both services go through projectFile, which tries an upload before a drawn cover or a
 * media's seed picture. Sources carry a name with a draw or compose function, or a file path, and
 * pictureAnswer receives them with the wanted format and size. Videos and models bypass it and go
 * out through fileAnswer.
 */
import { existsSync } from 'node:fs'
import { normalize } from 'node:path'

import type { World } from './World'
import { found, refuse } from './answers'
import { catalogOf } from './catalog/catalogRecords'
import { proposalAuthor } from './diskShare'
import { fileAnswer } from './files'
import type { Source } from './pictures'
import { brandCover, pictureAnswer, readName, seedFile } from './pictures'
import { coverPath, maySeeCover } from './projects/covers'
import { projectOf, published } from './projects/mediaRecords'
import { loadPlan } from './projects/projectRecords'
import type { StoredMedia } from './records'
import { createService } from './service'
import { likenessOf } from './userProducts/likeness'
import type { StoredUserProduct } from './userProducts/userProductRecords'
import { mayLoad } from './userProducts/userProductRecords'
import { levelWith } from '../../engine/plan/rooms'
import { groundOf } from '../../engine/plan/session'
import { brands } from '../data/brands'
import { drawBrand, drawPerson } from '../data/drawings/people'
import { drawPlan } from '../data/drawings/plan'
import { familyFiles } from '../data/families'
import { seedPlan } from '../data/plans'
import { thumbnailOf } from '../data/thumbnails'

/**
 * Data of the catalog, and the pictures of products, brands, people and projects. Requests for them carry no token: the
 * addresses of covers and own products say for whom they are.
 */
export const storage = (world: World) =>
  createService('storage', world)
    .get('/data/appConfig/40/prod/:file{[A-Za-z]+\\.json}', c =>
      c.json(found(new Map(Object.entries(familyFiles)).get(c.req.param('file').replace('.json', '')))),
    )
    .get('/data/rovelleProjects/:uuid/:path{.+}', c =>
      projectFile(world, c.req.param(), c.req.query('for'), c.req.header('range')),
    )
    .get('/data/brands/logos/:id/default.png', c => {
      // Ids are compared as text, so "7" matches brand 7 but "07" doesn't.
      const brand = found(brands.find(({ id }) => String(id) === c.req.param('id')))
      return pictureAnswer(
        world,
        { name: `logo ${brand.id}`, draw: () => drawBrand(brand.name, brand.id) },
        { format: 'png' },
      )
    })
    .get('/data/brands/covers/:id/cover_1600.webp', async c => {
      const brand = found(brands.find(({ id }) => String(id) === c.req.param('id')))
      // The showpieces are picked inside the function, so the catalog is searched only when the
      // cover is composed.
      return pictureAnswer(
        world,
        { name: `brand ${brand.id}, below its name`, compose: () => brandCover(brand.id, showpieces(world, brand.id)) },
        { format: 'webp' },
      )
    })
    .get('/data/pages/welcome_1920.jpg', () =>
      pictureAnswer(
        world,
        mediaSource(world, found(published(world).find(({ picture, staffPick }) => picture && staffPick))),
        { format: 'jpg', width: 1920 },
      ),
    )
    .get('/data/:kind{geometries|materials}/:uuid{[\\w-]+}/:file{model\\.glb|picture\\.jpg}', c => {
      const { uuid, file: name } = c.req.param()
      // The route's pattern admits just two file names, so the name can be joined to the product's
      // folder as it is.
      const file = fileOf(world, found(ownProduct(world, uuid, c.req.query('for'))), name)
      return fileAnswer(file, name === 'model.glb' ? 'model/gltf-binary' : 'image/jpeg')
    })
    .get('/data/:kind{geometries|materials}/:uuid{[\\w-]+}/Thumbnails/:size{(64|256|512|1024|Origin)\\.jpg}', c => {
      const { uuid } = c.req.param()
      // "256.jpg" parses to 256. "Origin.jpg" parses to NaN, which falls back to 1024.
      const size = parseInt(c.req.param('size'), 10) || 1024
      // Stays undefined for a UUID that no user product has; productSource can still answer from a
      // thumbnail file.
      const made = ownProduct(world, uuid, c.req.query('for'))
      const picture = pictureAnswer(world, productSource(world, uuid, made), {
        format: 'jpg',
        width: size,
        height: size,
      })
      // Only a picture with a file at its thumbnail path may be kept for a day. One taken from a
      // user's own upload or from a likeness goes out without that header.
      return existsSync(thumbnailOf(uuid)) ? lasting(picture) : picture
    })
    .get('/avatars/:id{\\d+\\.jpg}', c => {
      const id = parseInt(c.req.param('id'), 10)
      // The result isn't used: the lookup keeps numbers without a user from getting a portrait.
      found(world.data.users.find(user => user.id === id))
      return pictureAnswer(world, { name: `person ${id}`, draw: () => drawPerson(id) }, { format: 'jpg', width: 256 })
    })

/** The same project files under a second address, which answers faster in other countries. */
export const projectCdn = (world: World) =>
  createService('projectCdn', world).get('/:uuid/:path{.+}', c =>
    projectFile(world, c.req.param(), c.req.query('for'), c.req.header('range')),
  )

/**
 * Answers from the first source that fits: an upload, then a drawn cover, then the media's own
 * source. The right to see a cover is checked before the disk is touched, so a refusal doesn't
 * depend on whether the cover was uploaded.
 */
function projectFile(world: World, { uuid, path }: { uuid: string; path: string }, addressee?: string, range?: string) {
  const project = found(world.data.projects.find(({ projectUUID }) => projectUUID === uuid))
  // A path that readName can't take apart counts as the original itself. It leaves `wanted`
  // undefined, which leads to the video branch below.
  const { original, wanted } = readName(path) ?? { original: path }
  const isCover = original === coverPath
  if (isCover && !maySeeCover(world, project, addressee)) refuse(403)
  // The path is normalized before it is joined and tested: "images/renders/../../a" becomes "a"
  // and fails the folder test, while "../a" is refused with 400.
  const file = world.path('uploads', uuid, safe(original))
  // Only these folders: the disk may know the cover by other spellings of its path, too.
  const upload = (isCover || /^images\/(renders|proposals)\//.test(safe(original))) && existsSync(file) && file
  if (!wanted)
    return upload && original.endsWith('.mp4')
      ? fileAnswer(upload, 'video/mp4', range)
      : seededVideo(world, uuid, path, range)
  // May be undefined. An upload can do without a media, but the last source below can't.
  const media = world.data.medias.find(
    other => other.projectID === project.projectID && picturesOf(other).includes(original),
  )
  if (upload) {
    // The most specific maker wins: the proposal's author, then the guest who made the media, then
    // the project's owner.
    const author = proposalAuthor(original) ?? media?.guestId ?? project.ownerId
    return pictureAnswer(world, { file: upload, maker: author }, wanted)
  }
  if (isCover) {
    // Without an uploaded cover, the ground level of the current plan is drawn. The revision in
    // the name below gives revisions 5 and 6 of a project different names.
    const level = groundOf(found(loadPlan(world, project)))
    return pictureAnswer(
      world,
      {
        name: `cover ${uuid} ${project.revision}`,
        maker: project.ownerId,
        draw: () => drawPlan(level, { width: 1200, height: 800 }, find(world)),
      },
      wanted,
    )
  }
  const source = mediaSource(world, found(media))
  const picture = pictureAnswer(world, source, wanted)
  // Drawn pictures go out without the long cache header; only those from seed files get it.
  return 'file' in source ? lasting(picture) : picture
}

/** Lets browsers keep a picture for a day, because collections can be looked at without a connection. */
async function lasting(picture: Promise<Response>) {
  const answer = await picture
  // 86400 seconds are 24 hours.
  answer.headers.set('cache-control', 'public, max-age=86400')
  return answer
}

/** A media's own picture, and those that its metadata names. */
const picturesOf = ({ path, metadata }: StoredMedia) => [
  path,
  metadata?.preview,
  metadata?.gallery,
  metadata?.photosphere,
  metadata?.krpanoTour,
  metadata?.stereo360Left,
  metadata?.stereo360Right,
]

const find = (world: World) => (id: string) => catalogOf(world).byId.get(id)

/**
 * Prefers the seed file, if it exists on disk. Otherwise it draws a seed plan, the media's own
 * before the project's. The level is that of the media's room, else the one at levelIndex, else
 * the first; index 2 in a plan of two levels ends in 404.
 */
function mediaSource(world: World, media: StoredMedia): Source {
  const file = media.picture && seedFile(media.picture)
  if (file && existsSync(file)) return { file }
  const project = projectOf(world, media)
  const plan = seedPlan(found(media.drawnFrom ?? project.seedPlan ?? undefined))
  const level = levelWith(media.roomId, plan) ?? plan.levels[media.metadata?.levelIndex ?? 0] ?? refuse(404)
  const [width, height] = media.metadata?.resolution ?? [1600, 1067]
  return {
    name: `media ${media.id}`,
    maker: project.ownerId,
    draw: () => drawPlan(level, { width, height }, find(world)),
  }
}

/** The user's product with this UUID. The files of those that their makers keep to themselves are refused to others. */
function ownProduct(world: World, uuid: string, seal?: string): StoredUserProduct | undefined {
  const made = world.data.userProducts.find(({ nk3UUID }) => nk3UUID === uuid)
  return made && !mayLoad(world, made, seal) ? refuse(403) : made
}

const fileOf = (world: World, { nk3UUID }: StoredUserProduct, name: string) =>
  world.path('uploads', 'products', nk3UUID, name)

function productSource(world: World, uuid: string, made?: StoredUserProduct): Source {
  // The order matters: a thumbnail file wins over the picture that the user uploaded.
  const file = [thumbnailOf(uuid), ...(made ? [fileOf(world, made, 'picture.jpg')] : [])].find(existsSync)
  // With neither file, a user product borrows the thumbnail of the product it resembles. A UUID
  // without a user product has nothing to borrow from.
  return file ? { file, maker: made?.userId } : { file: thumbnailOf(likenessOf(world, found(made)).nk3UUID) }
}

/**
 * Types of products that hang or lie: ceiling lights, pendants, rugs, paintings, posters, headboards and wall shelves.
 */
const notStanding = [79, 325, 190, 278, 291, 142, 222]

/** Three products of a brand that stand on the floor, for its cover. */
const showpieces = (world: World, brandID: number) =>
  catalogOf(world)
    .products.filter(
      ({ definition: { brandID: own, typeID }, categoryID }) =>
        own === brandID && categoryID === 1 && typeID && !notStanding.includes(typeID),
    )
    .filter(
      (product, i, all) => all.findIndex(({ definition }) => definition.typeID === product.definition.typeID) === i,
    )
    .slice(0, 3)
    .map(({ nk3UUID }) => thumbnailOf(nk3UUID))

function seededVideo(world: World, uuid: string, path: string, range?: string) {
  const project = world.data.projects.find(({ projectUUID }) => projectUUID === uuid)
  // Serves as a gate only. The path must equal that of a media of type 7 in this project, so
  // seedFile never gets an arbitrary path from a request.
  found(
    world.data.medias.find(
      media => media.projectID === project?.projectID && media.path === path && media.typeMediaID === 7,
    ),
  )
  return fileAnswer(seedFile(path), 'video/mp4', range)
}

/** Refuses a path from a request that would lead out of its folder. */
const safe = (path: string) => (normalize(path).startsWith('..') || path.includes('\0') ? refuse(400) : normalize(path))
