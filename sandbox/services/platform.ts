import { Hono } from 'hono'
import type { Provider } from 'oidc-provider'

import type { World } from './World'
import { accountOf } from './accountServer'
import { found, wholeNumber } from './answers'
import { brandsOf, catalogOf, productRecord, tagsIn } from './catalog'
import { collections } from './collections'
import { intents } from './intents'
import { addMedia, findMedia, mediaRecord, published } from './medias'
import {
  createProject,
  deleteProject,
  findProject,
  isCollaborator,
  loadPlan,
  maySee,
  ownProject,
  planDate,
  projectRecord,
  savePlan,
} from './projects'
import type { StoredProject } from './records'
import { settleProposals } from './rooms'
import { searchCatalog } from './search/searchCatalog'
import type { Environment } from './service'
import { createService } from './service'
import { checkToken, issueUserToken, userIdOf, userOf } from './tokens'
import { addUserProduct, ownUserProduct, userProductRecord } from './userProducts'
import type { Info } from '../../app/services/api/types'
import { brands } from '../data/brands'
import { cutOut } from '../planner/model/cut'
import type { Doc } from '../planner/model/types'

/** The platform's REST API: catalog, collections, plans, pictures. */
export const platform = (world: World, provider: Provider) =>
  createService('platform', world)
    .get('/ping/', c => c.body(null, world.conditions.blocked ? 403 : world.conditions.maintenance ? 503 : 200))
    .use(checkToken(world))
    .post('/bare/3/connect/openid', async c => {
      const { access_token: token = '' } = await c.req.json<{ access_token?: string }>()
      const account = await accountOf(world, provider, token)
      if (!account) return c.body(null, 401)
      return c.json({
        token: await issueUserToken(
          world,
          found(world.data.users.find(({ subjectId }) => subjectId === account.subjectId)),
        ),
      })
    })
    .route('/', catalog(world))
    .route('/api/3/userProducts', userProducts(world))
    .route('/api/3/favorites', collections(world))
    .route('/api/3/intents', intents(world))
    .route('/api/3', projects(world))

function catalog(world: World) {
  return new Hono<Environment>()
    .post('/3/search', async c => {
      const language = wholeNumber(c.req.query('languageID'), 2)
      return c.json(searchCatalog(world, await c.req.json(), language, c.req.query('typeProductOwner[]') === 'user'))
    })
    .post('/3/search/medias', async c => {
      const { from = 0, size = 12 } = await c.req.json<{ from?: number; size?: number }>()
      const all = published(world)
      return c.json({
        total: all.length,
        medias: all.slice(from, from + size).map(({ id, creationDate, path, typeMediaID: typeID, projectID }) => {
          const { projectUUID: uuid, projectName: name } = findProject(world, String(projectID))
          return { id, creationDate, path, typeID, project: { id: projectID, uuid, name } }
        }),
      })
    })
    .get('/3/products/', c => {
      const { byId } = catalogOf(world)
      return c.json(
        (c.req.queries('ids[]') ?? []).flatMap(id => {
          const product = byId.get(id)
          return product ? [productRecord(product)] : []
        }),
      )
    })
    .get('/3/publication_materials/', c => {
      const tags = new Set(c.req.queries('tagIDs[]'))
      const ids = new Set(c.req.queries('publicationMaterialIDs[]'))
      const materials = catalogOf(world).products.filter(
        product =>
          product.categoryID === 3 &&
          !product.isDeleted &&
          String(product.definition.brandID) === c.req.query('brandID') &&
          (tags.has(String(product.definition.typeID)) || ids.has(product.productID)),
      )
      const from = wholeNumber(c.req.query('from'), 0)
      return c.json(materials.slice(from, from + 50).map(product => withPictures(world, productRecord(product))))
    })
    .get('/3/brands/:id', c => {
      const { id: brandID, name: brandName } = found(brands.find(({ id }) => String(id) === c.req.param('id')))
      return c.json({ brandID, brandName })
    })
    .get('/3/applicationdistributions/:id/brands/', c => {
      const onlyPartners = c.req.queries('offerIds[]')?.includes('7')
      return c.json(
        brandsOf(world, c.req.param('id'))
          .filter(({ partner }) => partner || !onlyPartners)
          .map(({ id, name }) => ({ id, name })),
      )
    })
    .get('/3/brands/_slug/:slug', c => {
      const { hasShop, geoCodes } = found(brands.find(({ slug }) => slug === c.req.param('slug')))
      const offers = c.req.queries('offers[]') ?? []
      return c.json({
        geoCodes,
        legal: {
          offers: Object.fromEntries(offers.filter(offer => offer === '15' && hasShop).map(offer => [offer, true])),
        },
      })
    })
    .get('/api/3/brands/', c =>
      c.json(
        brands.map(({ id: brandID, hasPicture }) => ({
          brandID,
          ...(hasPicture && {
            thumbnailCatalogPushResource: {
              baseURL: `${world.origins.storage}/data/brands/covers/${brandID}/`,
              metadata: { lods: [{ key: 'cover_600.webp' }] },
            },
          }),
        })),
      ),
    )
    .get('/api/3/tags', c => c.json(tagsIn(wholeNumber(c.req.query('languageID'), 2), c.req.queries('types[]') ?? [])))
}

/** The page fetches these pictures by the addresses in the record. */
function withPictures(world: World, product: ReturnType<typeof productRecord>) {
  const folder = `${world.origins.storage}/data/${product.categoryID === 3 ? 'materials' : 'geometries'}/${product.nk3UUID}/Thumbnails`
  return {
    ...product,
    id: product.productID,
    presentation: {
      ...product.presentation,
      thumbnail: {
        largeResolutionURL: `${folder}/512.jpg`,
        mediumResolutionURL: `${folder}/256.jpg`,
        smallResolutionURL: `${folder}/64.jpg`,
      },
    },
  }
}

function userProducts(world: World) {
  return new Hono<Environment>()
    .get('/', c => {
      const ids = c.req.queries('ids[]') ?? []
      return c.json(
        ids.flatMap(id =>
          world.data.userProducts
            .filter(product => product.id === id)
            .map(product => userProductRecord(world, product)),
        ),
      )
    })
    .get('/_filter', c => {
      const user = userOf(c)
      const categories = c.req.query('filter[categoryID][$eq]')?.split(',') ?? ['1', '3']
      const size = wholeNumber(c.req.query('page[size]'), 20)
      const first = wholeNumber(c.req.query('page[number]'), 0) * size
      const own = world.data.userProducts
        .filter(
          product =>
            product.userId === user.id &&
            !product.isDeleted &&
            categories.includes(String(product.definition.categoryID)),
        )
        .sort((a, b) => b.dateUpdate.localeCompare(a.dateUpdate) || a.id.localeCompare(b.id))
      return c.json({
        count: own.length,
        userProducts: own.slice(first, first + size).map(product => userProductRecord(world, product)),
      })
    })
    .post('/', async c =>
      c.json(userProductRecord(world, await addUserProduct(world, userOf(c), await c.req.formData()))),
    )
    .put('/:id', async c => {
      const product = ownUserProduct(world, c.req.param('id'), userOf(c))
      const { classification, definition, availability } = await c.req.json<{
        classification?: { categoryTagID?: number | null }
        definition?: { commercialInfos?: Info[] }
        availability?: 0 | 1 | boolean
      }>()
      if (classification?.categoryTagID) product.classification.categoryTagID = Number(classification.categoryTagID)
      if (definition?.commercialInfos?.length) product.definition.commercialInfos = definition.commercialInfos
      if (availability !== undefined) product.availability = availability ? 1 : 0
      product.dateUpdate = new Date().toISOString()
      return c.body(null, 204)
    })
    .delete('/:id', c => {
      ownUserProduct(world, c.req.param('id'), userOf(c)).isDeleted = true
      return c.body(null, 204)
    })
}

function projects(world: World) {
  /** Who may change what a project holds. */
  const editable = (id: string, userId: number) => {
    const project = findProject(world, id)
    return project.ownerId === userId || isCollaborator(project, userId) ? project : undefined
  }
  return (
    new Hono<Environment>()
      .get('/projects/user', c => {
        const { id } = userOf(c)
        return c.json({ count: world.data.projects.filter(({ ownerId }) => ownerId === id).length })
      })
      .get('/users/projects/shareWith', c => {
        const { id } = userOf(c)
        const shared = world.data.projects.filter(({ collaborators }) =>
          collaborators.some(({ userId, status }) => userId === id && (status === 'Approved' || status === 'Pending')),
        )
        return c.json({ pageInfo: { totalResults: shared.length } })
      })
      .post('/projects', async c => {
        const user = userOf(c)
        const { plan, ...fields } = await c.req.json<
          Pick<StoredProject, 'projectName' | 'projectTypeID' | 'projectBuildingTypeID'> & { plan: Doc }
        >()
        if (!fields.projectName?.trim() || !plan?.levels) return c.body(null, 400)
        const { projectName, projectTypeID = 0, projectBuildingTypeID = 0 } = fields
        return c.json(
          projectRecord(world, createProject(world, user, { projectName, projectTypeID, projectBuildingTypeID }, plan)),
        )
      })
      .put('/projects/:id/', async c => {
        const project = ownProject(world, c.req.param('id'), userOf(c))
        const {
          projectName,
          description,
          image,
          projectBuildingTypeID,
          projectTypeID,
          private: isPrivate,
        } = await c.req.json<Partial<StoredProject>>()
        if (projectName !== undefined && !projectName.trim()) return c.body(null, 400)
        if (projectName) project.projectName = projectName
        if (description !== undefined) project.description = description
        if (image !== undefined) project.image = image?.replace(world.origins.storage, '') ?? null
        if (projectBuildingTypeID !== undefined) project.projectBuildingTypeID = projectBuildingTypeID ?? 0
        if (projectTypeID !== undefined) project.projectTypeID = projectTypeID ?? 0
        if (isPrivate !== undefined) project.private = isPrivate
        project.dateUpdate = new Date().toISOString()
        return c.json(projectRecord(world, project))
      })
      .delete('/projects/:id/user/:userId', c => {
        const user = userOf(c)
        const project = ownProject(world, c.req.param('id'), user)
        if (c.req.param('userId') !== String(user.id)) return c.body(null, 403)
        deleteProject(world, project)
        return c.body(null, 200)
      })

      .get('/projects/:id/plan', c => {
        const project = findProject(world, c.req.param('id'))
        if (!maySee(project, userIdOf(c))) return c.body(null, 403)
        return c.json({
          revision: project.revision,
          date: planDate(world, project),
          doc: loadPlan(world, project) ?? null,
        })
      })
      .put('/projects/:id/plan', async c => {
        const project = editable(c.req.param('id'), userOf(c).id)
        if (!project) return c.body(null, 403)
        const { revision, doc } = await c.req.json<{ revision?: number; doc?: Doc }>()
        if (!doc?.levels) return c.body(null, 400)
        if (revision !== project.revision) return c.json({ revision: project.revision }, 409)
        savePlan(world, project, doc)
        settleProposals(world, project, doc)
        return c.json({ revision: project.revision })
      })

      .get('/projects/:id/media', c => {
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
      .get('/projects/:id/media/:mediaId', c => {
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
      .post('/projects/:id/media', async c => {
        const project = editable(c.req.param('id'), userOf(c).id)
        return project
          ? c.json(mediaRecord(world, await addMedia(world, project, await c.req.formData())))
          : c.body(null, 403)
      })

      // The room in which a picture was taken, with all its contents: others furnish theirs like it.
      .get('/media/:id/room', c => {
        const media = findMedia(world, c.req.param('id'))
        const plan = loadPlan(world, findProject(world, String(media.projectID)))
        const cut = plan?.levels.map(level => cutOut(level, media.roomId ?? '')).find(Boolean)
        return c.json(found(cut))
      })
  )
}
