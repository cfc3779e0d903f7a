import { randomUUID } from 'node:crypto'
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs'
import { dirname } from 'node:path'

import type { World } from '../World'
import { found, refuse, told } from '../answers'
import { checkDiskShare, roomFor } from '../diskShare'
import { twinFolder } from '../files'
import { checkAllowance, shareWithHomes } from './allowance'
import { addressFor, addressForAll } from './covers'
import { canonical } from './names'
import { checkPlan, isInside, leavesRoom } from './planCheck'
import { idsIn } from './planSummary'
import { isAccepted, mayChange, mayOpen, mayReadRoom, maySee } from './rights'
import type { Person, Project } from '../../../app/services/api/types'
import type { Doc } from '../../../engine/plan/types'
import { readPlan, storedPlan } from '../../../engine/plan/versions'
import { seedPlan } from '../../data/plans'
import type { StoredIntent, StoredProject, User } from '../records'
import type { StoredUserProduct } from '../userProducts/userProductRecords'

/** The project as it is sent to this reader. */
export function projectRecord(
  world: World,
  project: StoredProject,
  reader: number | undefined,
  /** The key in the reader's invitation. */
  key?: string,
): Project {
  const {
    ownerId,
    seedPlan: _plan,
    revision: _revision,
    held: _held,
    given: _given,
    invitations: _invitations,
    linksEndedAt: _ended,
    collaborators,
    image,
    ...fields
  } = project
  const owner = world.data.users.find(({ id }) => id === ownerId)
  const cover = pictureAt(world, image)
  // A room that was drawn apart is one of the home's own while the plan has it.
  const isApart = ({ metaContent: { SCdata, acceptedIn } }: StoredIntent) => SCdata || acceptedIn === undefined
  const intents = told(
    world.data.intents.filter(
      intent => intent.projectID === project.projectID && isApart(intent) && mayReadRoom(project, intent, reader),
    ),
    intent => intentRecord(world, intent),
  )
  // Who declined or was removed is nobody else's business.
  const people = collaborators.filter(
    ({ userId, status }) => status === 'Approved' || userId === reader || mayChange(project, reader),
  )
  return {
    ...fields,
    userID: String(ownerId),
    owner: { ...personOf(owner), slug: owner?.slug ?? '0' },
    nkProjURL: `${world.origins.storage}/data/rovelleProjects/${project.projectUUID}/`,
    legalEntityID: 1,
    free: owner?.subscription === 'free',
    is_locked: false,
    image: cover && addressFor(world, cover, reader, key ? { to: project, key } : undefined),
    nbMedia: mediasFor(world, project, reader).length,
    // The app shows proposals only if there are collaborators, so otherwise none is reported as waiting.
    editPending:
      collaborators.some(({ status }) => status === 'Approved') &&
      intents.some(({ metaContent }) => metaContent.SCdata?.reviewStatus === 'pending'),
    collaborators: people.map(({ userId, status }) => ({
      userId: String(userId),
      status,
      ...personOf(world.data.users.find(({ id }) => id === userId)),
    })),
    // The geometry is read by the planner only, and would make a list of projects ten times as long.
    intents: intents.map(({ metaContent, ...intent }) => {
      const { plan: _geometry, ...content } = metaContent
      // Its author may call a room new that the home has: the owner couldn't compare it with what it replaces.
      const isUpdate = content.SCdata?.reviewStatus === 'pending' && hasRoom(project, content.currentUUID)
      return { ...intent, metaContent: isUpdate ? { ...content, status: 'updateRoom' } : content }
    }),
  }
}

const hasRoom = ({ metadata }: StoredProject, id = '') =>
  metadata?.levels.some(
    ({ rooms, exteriors }) => rooms.some(room => room.id === id) || Object.keys(exteriors).includes(id),
  )

/** A drawn room as it is sent to the app, with the whole address of its picture. */
export function intentRecord(world: World, intent: StoredIntent): StoredIntent {
  // Only the services need to know from what it was begun, and since when it is in the plan.
  const {
    begun: _begun,
    isBegunElsewhere: _isBegunElsewhere,
    acceptedIn: _acceptedIn,
    ...metaContent
  } = intent.metaContent
  const { SCdata } = metaContent
  if (!SCdata) return { ...intent, metaContent }
  const thumbnail = pictureAt(world, SCdata.thumbnail)
  // Earlier versions stored titles and descriptions without checking them.
  const [title, description] = [SCdata.title, SCdata.description].map(text => (typeof text === 'string' ? text : null))
  return { ...intent, metaContent: { ...metaContent, SCdata: { ...SCdata, title, description, thumbnail } } }
}

const longestAddress = 2000

/**
 * The whole address of a picture that is stored here. Others are left out, because their servers would learn who looks
 * at them.
 */
function pictureAt({ origins: { storage } }: World, path: string | null): string | null {
  if (!path || path.length > longestAddress || !URL.canParse(path, storage)) return null
  const { origin, href } = new URL(path, storage)
  // Written out, a foreign letter takes nine characters.
  return origin === storage && href.length <= longestAddress ? href : null
}

/** The path under which a picture of this storage is kept in the records; other addresses are refused. */
export const pictureFrom = (world: World, address: string | null): string | null =>
  address &&
  addressForAll(pictureAt(world, address) ?? refuse(400, { message: 'The picture has to lie here' })).replace(
    world.origins.storage,
    '',
  )

const personOf = (user?: User): Person => ({ name: user?.displayName ?? null, avatar: user?.avatar ?? null })

/** The pictures and films of a project that this reader may see. */
export const mediasFor = (world: World, project: StoredProject, reader: number | undefined) =>
  world.data.medias.filter(media => media.projectID === project.projectID && maySee(project, media, reader))

export const findProject = (world: World, idOrUUID: string) =>
  found(
    world.data.projects.find(
      ({ projectID, projectUUID }) => String(projectID) === idOrUUID || projectUUID === idOrUUID,
    ),
  )

export const ownProject = (world: World, id: string, user: User) => {
  const project = findProject(world, id)
  return project.ownerId === user.id ? project : refuse(403)
}

export function createProject(
  world: World,
  owner: User,
  fields: Pick<StoredProject, 'projectName' | 'projectTypeID' | 'projectBuildingTypeID'> & Partial<StoredProject>,
  plan: Doc,
  projectUUID: string = randomUUID(),
): StoredProject {
  const now = new Date().toISOString()
  const project: StoredProject = {
    description: null,
    image: null,
    private: false,
    nbLike: 0,
    nbViews: 0,
    ...fields,
    projectID: world.nextId(),
    projectUUID,
    ownerId: owner.id,
    nameCanonical: aliasFor(world, owner, fields.projectName),
    dateCreation: now,
    dateUpdate: now,
    conversationID: null,
    collaborators: [],
    metadata: null,
    seedPlan: null,
    revision: 0,
  }
  savePlan(world, project, plan)
  world.data.projects.push(project)
  return project
}

/** Words that stand for a page in web addresses. */
const pages = ['3d', 'visit', 'open-file']

/** Makes the name of a project in web addresses, which must differ from those of its owner's other projects. */
function aliasFor(world: World, owner: User, name: string): string {
  const own = world.data.projects.filter(({ ownerId }) => ownerId === owner.id)
  const taken = new Set([...pages, ...own.map(({ nameCanonical }) => nameCanonical)])
  const alias = canonical(name)
  if (!taken.has(alias)) return alias
  let number = 2
  while (taken.has(`${alias}-${number}`)) number++
  return `${alias}-${number}`
}

export function duplicateProject(
  world: World,
  project: StoredProject,
  owner: User,
  name: string,
  plan = loadPlan(world, project) ?? { levels: [] },
): StoredProject {
  const medias = mediasFor(world, project, owner.id)
  checkAllowance(world, owner.id, [project, medias])
  if (owner.id !== project.ownerId && !leavesRoom(plan)) refuse(413)
  const copy = createProject(
    world,
    owner,
    // Invitations hold for the original only.
    {
      ...project,
      projectName: name,
      image: null,
      nbLike: 0,
      nbViews: 0,
      invitations: undefined,
      linksEndedAt: undefined,
      held: undefined,
      given: owner.id === project.ownerId ? givenTo(world, project) : undefined,
    },
    // The app keeps camera paths by level. Changing them in the copy must not change those of the original.
    { ...plan, levels: plan.levels.map(level => ({ ...level, id: randomUUID() })) },
  )
  if (!project.metadata) copy.metadata = null
  // Pictures that are still being taken are taken for the copy, too.
  const unfinished = medias.flatMap(({ order }) => (order ? `${dirname(order)}/` : []))
  const isDone = (path: string) => path.endsWith('order.json') || !unfinished.some(folder => path.startsWith(folder))
  // The copy has no proposals, but it may have the picture of one as its own.
  const isNamed = (path: string) => !path.startsWith('images/proposals/') || Boolean(project.image?.endsWith(path))
  try {
    const [from, to] = [project, copy].map(({ projectUUID }) => world.path('uploads', projectUUID, 'images'))
    world.willName(to)
    twinFolder(from, to, path => isDone(`images/${path}`) && isNamed(`images/${path}`))
    for (const media of medias) {
      world.data.medias.push({
        ...structuredClone(media),
        id: world.nextId(),
        projectID: copy.projectID,
        // Whoever made the original has no say over the copy, so it takes none of their room.
        guestId: undefined,
        views: 0,
        // The copy's pictures stay out of the feed: it shows each picture once, and the copy may be private.
        isPublished: false,
        staffPick: false,
      })
    }
    checkDiskShare(world, owner.id, 0)
  } catch (error) {
    deleteProject(world, copy)
    throw error
  }
  if (project.image) copy.image = project.image.replace(project.projectUUID, copy.projectUUID)
  return copy
}

export function deleteProject(world: World, { projectID, projectUUID, image }: StoredProject) {
  const { data } = world
  const proposals = data.intents.filter(intent => intent.projectID === projectID)
  data.projects = data.projects.filter(other => other.projectID !== projectID)
  data.medias = data.medias.filter(media => media.projectID !== projectID)
  data.intents = data.intents.filter(intent => intent.projectID !== projectID)
  data.conversations = data.conversations.filter(conversation => conversation.projectID !== projectID)
  world.discard(world.path('uploads', projectUUID))
  // They may lie in other projects.
  for (const picture of [image, ...proposals.map(({ metaContent }) => metaContent.SCdata?.thumbnail)])
    dropPicture(world, picture)
}

/** Deletes the picture of a proposal when a record no longer names it, unless another one does. */
export function dropPicture(world: World, picture?: string | null) {
  const { intents, projects } = world.data
  // They are named in small letters. In capitals, somebody could reach one that records name: some disks take both for the
  // same.
  const [, uuid, path] =
    /^\/data\/rovelleProjects\/([\da-f-]+)\/(images\/proposals\/(?:\d+\/)?[\da-f-]+\.jpg)$/.exec(picture ?? '') ?? []
  const isNamed =
    intents.some(({ metaContent }) => metaContent.SCdata?.thumbnail === picture) ||
    projects.some(({ image }) => image === picture)
  if (uuid && !isNamed) world.discard(world.path('uploads', uuid, path))
}

/**
 * Gives a user this many projects, for tests: deletes the oldest ones, or adds copies, each older than the one before.
 */
export function setNumberOfProjects(world: World, owner: User, count: number) {
  const own = world.data.projects
    .filter(({ ownerId }) => ownerId === owner.id)
    .sort((a, b) => b.dateUpdate.localeCompare(a.dateUpdate))
  for (const project of own.slice(count)) deleteProject(world, project)
  let age = Date.parse(own.at(-1)?.dateUpdate ?? '')
  for (let i = own.length; own.length && i < count; i++) {
    const model = own[i % own.length]
    const copy = duplicateProject(world, model, owner, `${model.projectName} ${Math.floor(i / own.length) + 1}`)
    copy.dateUpdate = new Date((age -= 3_600_000)).toISOString()
  }
}

// ---- Plans: a file for each revision, as most requests need none of them ----

const planFile = (world: World, { projectUUID }: StoredProject, revision: number) =>
  world.path('uploads', projectUUID, `plan.${revision}.json`)

/** Whether everybody goes on seeing a deleted product in this home, as it was public and stood there. */
const isLeftIn = ({ projectID }: StoredProject, { isDeleted, availability, keptIn }: StoredUserProduct) =>
  isDeleted && availability !== 0 && (!keptIn || keptIn.includes(projectID))

/**
 * Tells which products are shown to this reader: those that their maker uses in a project that the reader may open, in
 * the plan of a project of their own or in a room that they have proposed for another. Whoever works on a home also sees
 * what its owner has made in the rooms that others propose. All homes and rooms stay as they are when somebody deletes a
 * product in them, and the reader's own ones also when somebody hides it. What each maker shows is worked out once, as a
 * list may ask for thousands of products.
 */
export function shownTo(world: World, reader: number | undefined): (product: StoredUserProduct) => boolean {
  const homes = world.data.projects.filter(home => mayOpen(home, reader))
  const shared = homes.filter(home => mayChange(home, reader))
  const open = new Map(homes.map(home => [home.projectID, home]))
  const given = homes.flatMap(home => home.given?.filter(id => productsIn(world, home).has(id)) ?? [])
  const byMaker = new Map<number, Set<string>>()
  const shownBy = (maker: number) => {
    const plans = homes.filter(({ ownerId }) => ownerId === maker || ownerId === reader)
    const rooms = world.data.intents.map(intent => {
      const project = open.get(intent.projectID)
      if (!project || ![intent.userID, project.ownerId].includes(maker)) return []
      const ids = [...idsInRoom(world, intent)]
      if (mayChange(project, reader)) return ids
      // Of a proposal, others see only what the owner took over and still has.
      const home = productsIn(world, project)
      return isAccepted(intent.metaContent.SCdata?.reviewStatus) ? ids.filter(id => home.has(id)) : []
    })
    return new Set([...plans.map(home => [...productsIn(world, home)]), given, ...rooms].flat())
  }
  let holders: Map<string, StoredProject[]> | undefined
  return product => {
    const { id, userId, isDeleted, keptFor } = product
    const ids = byMaker.get(userId) ?? shownBy(userId)
    byMaker.set(userId, ids)
    const isKept = keptFor?.some(user => user === reader)
    if (ids.has(id) || !(isDeleted || isKept)) return ids.has(id)
    holders ??= holdersOf(world, homes, shared)
    return holders.get(id)?.some(home => isKept || isLeftIn(home, product)) ?? false
  }
}

/** The homes that hold each uploaded product: those of `homes` in their plan, those of `withRooms` in rooms drawn for them. */
export function holdersOf(world: World, homes: StoredProject[], withRooms = homes): Map<string, StoredProject[]> {
  const holders = new Map<string, StoredProject[]>()
  const add = (home: StoredProject, ids: Set<string>) => {
    for (const id of ids) {
      const others = holders.get(id)
      if (others) others.push(home)
      else holders.set(id, [home])
    }
  }
  for (const home of homes) add(home, productsIn(world, home))
  const drawnFor = new Map(withRooms.map(home => [home.projectID, home]))
  for (const room of world.data.intents) {
    const home = drawnFor.get(room.projectID)
    if (home) add(home, idsInRoom(world, room))
  }
  return holders
}

/** What others have given to a home with proposals that its owner accepted. Not all of it need stand there now. */
export function givenTo(world: World, project: StoredProject): string[] {
  const accepted = world.data.intents.filter(
    ({ projectID, metaContent }) => projectID === project.projectID && isAccepted(metaContent.SCdata?.reviewStatus),
  )
  const held = productsIn(world, project)
  const isGiven = (product: StoredUserProduct) =>
    project.given?.includes(product.id) ||
    (held.has(product.id) && isLeftIn(project, product)) ||
    accepted.some(room => room.userID === product.userId && idsInRoom(world, room).has(product.id))
  return world.data.userProducts.filter(isGiven).map(({ id }) => id)
}

/**
 * The uploaded products that a plan or room names, given as JSON. Their ids are those of the records: a piece of the text
 * would keep all of it in the memory.
 */
function uploadsIn(world: World, text?: string): Set<string> {
  const named = idsIn(text)
  return new Set(world.data.userProducts.map(({ id }) => id).filter(id => named.has(id)))
}

const inRooms = new WeakMap<object, Set<string>>()

/** The uploaded products in a drawn room, remembered as long as the room stays as it is. */
export function idsInRoom(world: World, { metaContent }: StoredIntent): Set<string> {
  const ids = inRooms.get(metaContent) ?? uploadsIn(world, JSON.stringify(metaContent.plan))
  inRooms.set(metaContent, ids)
  return ids
}

/** The uploaded products in each project's plan, remembered because a large plan takes long to read. */
const inPlans = new Map<string, { state: string; ids: Set<string> }>()

export function productsIn(world: World, project: StoredProject): Set<string> {
  const file = keptPlan(world, project)
  if (!file) return new Set()
  const state = `${file} ${statSync(file).mtimeMs}`
  const known = inPlans.get(project.projectUUID)
  if (known?.state === state) return known.ids
  const ids = uploadsIn(world, readFileSync(file, 'utf8'))
  inPlans.set(project.projectUUID, { state, ids })
  return ids
}

/** Where the project's plan can lie. Older data folders have one without a revision number. */
const planFiles = (world: World, project: StoredProject) => [
  planFile(world, project, project.revision),
  world.path('uploads', project.projectUUID, 'plan.json'),
]
const keptPlan = (world: World, project: StoredProject) => planFiles(world, project).find(existsSync)

export function loadPlan(world: World, project: StoredProject): Doc | undefined {
  const file = keptPlan(world, project)
  const { seedPlan: first, metadata, revision } = project
  if (!file) {
    // An older plan in its place would pass for the saved one, and be saved again.
    if (revision > 1 || (!first && metadata)) refuse(500, damaged)
    return first ? seedPlan(first) : undefined
  }
  try {
    const plan = readPlan(JSON.parse(readFileSync(file, 'utf8')))
    // Earlier versions took foreign pictures. Nobody sees them, and the plan couldn't be saved again with one.
    for (const level of plan.levels) if (level.floorPlan && !isInside(level.floorPlan.url)) delete level.floorPlan
    return plan
  } catch (error) {
    console.error(`${file} can't be read:`, error)
    return refuse(500, damaged)
  }
}
const damaged = { error: { id: 'plan_damaged' } }

/**
 * Finds the plans that were saved after the records were written: somebody has put an older copy of them in the place of
 * damaged ones.
 */
export function findLaterPlans(world: World) {
  for (const project of world.data.projects) {
    const folder = world.path('uploads', project.projectUUID)
    if (!existsSync(folder) || existsSync(planFile(world, project, project.revision))) continue
    const revisions = readdirSync(folder).map(name => Number(/^plan\.(\d+)\.json$/.exec(name)?.[1] ?? 0))
    project.revision = Math.max(project.revision, ...revisions)
  }
}

const mostHeld = 1000

/**
 * Stores a new plan. The file of the old one is deleted only when the records are written, because until then it is
 * still the project's plan.
 */
export function savePlan(world: World, project: StoredProject, plan: Doc) {
  const metadata = checkPlan(plan)
  const others = new Set(world.data.userProducts.filter(({ userId }) => userId !== project.ownerId).map(({ id }) => id))
  const shown = [...productsIn(world, project)].filter(id => others.has(id))
  const held = [...new Set([...shown, ...(project.held ?? [])])].slice(0, mostHeld)
  const most = project.revision ? shareWithHomes : undefined
  checkAllowance(world, project.ownerId, [metadata, held], [project.metadata, project.held ?? []], most)
  const text = JSON.stringify(storedPlan(plan))
  const former = keptPlan(world, project)
  const growth = roomFor(Buffer.byteLength(text)) - (former ? roomFor(statSync(former).size) : 0)
  // The same holds for the disk: a home that is there may stay as large as it is.
  if (growth > 0) checkDiskShare(world, project.ownerId, growth)
  if (held.length) project.held = held
  // No number is given twice, even if this plan is taken back later: a window may have it open already.
  const revision = Math.max(project.revision + 1, Date.now())
  world.writeFile(planFile(world, project, revision), text)
  for (const file of planFiles(world, project)) world.discard(file)
  project.metadata = metadata
  project.dateUpdate = new Date().toISOString()
  project.revision = revision
}
