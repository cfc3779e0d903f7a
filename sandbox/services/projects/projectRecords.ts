import { randomUUID } from 'node:crypto'
import { cpSync, existsSync, mkdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'

import type { World } from '../World'
import { found, refuse } from '../answers'
import { canonical } from './names'
import { summaryOf } from './planSummary'
import type { Person, Project } from '../../../app/services/api/types'
import { seedPlan } from '../../data/plans'
import type { Doc } from '../../planner/model/types'
import type { StoredProject, User } from '../records'

/** The project as it travels. */
export function projectRecord(world: World, project: StoredProject): Project {
  const { ownerId, seedPlan: _plan, revision: _revision, collaborators, image, ...fields } = project
  const owner = world.data.users.find(({ id }) => id === ownerId)
  const intents = world.data.intents.filter(({ projectID }) => projectID === project.projectID)
  return {
    ...fields,
    userID: String(ownerId),
    owner: { ...personOf(owner), slug: owner?.slug ?? '0' },
    nkProjURL: `${world.origins.storage}/data/rovelleProjects/${project.projectUUID}/`,
    legalEntityID: 1,
    free: owner?.subscription === 'free',
    is_locked: false,
    image: image && new URL(image, world.origins.storage).href,
    nbMedia: world.data.medias.filter(({ projectID }) => projectID === project.projectID).length,
    editPending: intents.some(({ metaContent }) => metaContent.SCdata?.reviewStatus === 'pending'),
    collaborators: collaborators.map(({ userId, status }) => ({
      userId: String(userId),
      status,
      ...personOf(world.data.users.find(({ id }) => id === userId)),
    })),
    // The geometry is read by the planner only, and would make a list of projects ten times as long.
    intents: intents.map(({ metaContent: { plan: _geometry, ...metaContent }, ...intent }) => ({
      ...intent,
      metaContent,
    })),
  }
}

const personOf = (user?: User): Person => ({ name: user?.displayName ?? null, avatar: user?.avatar ?? null })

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

export const isCollaborator = ({ collaborators }: StoredProject, userId: number | undefined) =>
  collaborators.some(other => other.userId === userId && other.status === 'Approved')

/** Who may change what a project holds. */
export const mayChange = (project: StoredProject, userId: number) =>
  project.ownerId === userId || isCollaborator(project, userId)

export const isSharedWith = ({ collaborators }: StoredProject, id: number) =>
  collaborators.some(({ userId, status }) => userId === id && (status === 'Approved' || status === 'Pending'))

/** Who may look inside: everybody, unless the project is private. */
export const maySee = (project: StoredProject, userId: number | undefined) =>
  !project.private ||
  project.ownerId === userId ||
  project.collaborators.some(
    other => other.userId === userId && (other.status === 'Approved' || other.status === 'Pending'),
  )

export function createProject(
  world: World,
  owner: User,
  fields: Pick<StoredProject, 'projectName' | 'projectTypeID' | 'projectBuildingTypeID'> & Partial<StoredProject>,
  plan: Doc,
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
    projectUUID: randomUUID(),
    ownerId: owner.id,
    nameCanonical: canonical(fields.projectName),
    dateCreation: now,
    dateUpdate: now,
    conversationID: null,
    collaborators: [],
    metadata: null,
    seedPlan: null,
    revision: 0,
  }
  world.data.projects.push(project)
  savePlan(world, project, plan)
  return project
}

export function duplicateProject(world: World, project: StoredProject, owner: User, name: string): StoredProject {
  const copy = createProject(
    world,
    owner,
    { ...project, projectName: name, image: null, nbLike: 0, nbViews: 0 },
    loadPlan(world, project) ?? { levels: [] },
  )
  if (!project.metadata) copy.metadata = null
  const files = world.path('uploads', project.projectUUID)
  if (existsSync(files)) cpSync(files, world.path('uploads', copy.projectUUID), { recursive: true })
  for (const media of world.data.medias.filter(({ projectID }) => projectID === project.projectID)) {
    world.data.medias.push({
      ...structuredClone(media),
      id: world.nextId(),
      projectID: copy.projectID,
      views: 0,
      staffPick: false,
    })
  }
  if (project.image) copy.image = project.image.replace(project.projectUUID, copy.projectUUID)
  return copy
}

export function deleteProject(world: World, { projectID, projectUUID }: StoredProject) {
  const { data } = world
  data.projects = data.projects.filter(other => other.projectID !== projectID)
  data.medias = data.medias.filter(media => media.projectID !== projectID)
  data.intents = data.intents.filter(intent => intent.projectID !== projectID)
  data.conversations = data.conversations.filter(conversation => conversation.projectID !== projectID)
  rmSync(world.path('uploads', projectUUID), { recursive: true, force: true })
}

/** The oldest of a user's projects go, or the latest come again as copies, each older than the one before. */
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

// ---- Plans: one file each, as most requests need none of them ----

const planFile = (world: World, { projectUUID }: StoredProject) => world.path('uploads', projectUUID, 'plan.json')

export function loadPlan(world: World, project: StoredProject): Doc | undefined {
  const file = planFile(world, project)
  if (existsSync(file)) return JSON.parse(readFileSync(file, 'utf8')) as Doc
  return project.seedPlan ? seedPlan(project.seedPlan) : undefined
}

/** When the plan was last stored. A new name or cover doesn't count. */
export function planDate(world: World, project: StoredProject): string {
  const file = planFile(world, project)
  return existsSync(file) ? statSync(file).mtime.toISOString() : project.dateCreation
}

export function savePlan(world: World, project: StoredProject, plan: Doc) {
  const file = planFile(world, project)
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(file, JSON.stringify(plan))
  project.metadata = summaryOf(plan)
  project.dateUpdate = new Date().toISOString()
  project.revision++
}
