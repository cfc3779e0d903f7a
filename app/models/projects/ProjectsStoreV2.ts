import { computed, makeObservable, observable, runInAction } from 'mobx'

import { device } from '@/platform/device'
import { Logger } from '@/services/Logger'
import { laterCalls } from '@/services/api/laterCalls'
import type * as Wire from '@/services/api/types'
import { defaultStoragePath } from '@/services/storage'

import { FeatureStore, offerStore } from '../FeatureStore'
import type { RootStore } from '../RootStore'
import { useStores } from '../stores'
import { type LegacyProject, LegacyProjects } from './LegacyProject'
import { PendingScans } from './PendingScans'
import { ProjectList } from './ProjectList'
import { createProject, type ProjectV2 } from './ProjectModelV2'

export const PROJECTS_LIMIT_PER_FETCH = device.isTablet ? 12 : 6
export const BackupsStoragePath = `${defaultStoragePath}/backupProjects`

/** How a project is asked for: by its id or UUID, or by the two aliases of its web address. */
type Key = string | number | null | undefined
interface HeldPage {
  project: ProjectV2
  slug?: string
}

/** The user's projects, those shared with them, and the one of somebody else that is being looked at. */
export class ProjectsStoreV2 extends FeatureStore {
  readonly pendingScans = new PendingScans(() => this.user.id)
  private readonly legacy: LegacyProjects
  private readonly own: ProjectList
  private readonly shared: ProjectList
  /** The project that a page shows, with the aliases by which it was asked for. */
  _projectPage: HeldPage | null = null
  private readonly pageRequests = observable.map<string, Promise<void>>({}, { deep: false })

  constructor(root: RootStore) {
    super(root)
    const { calls } = this
    const source = {
      isAuthenticated: () => this.user.isAuthenticated,
      session: () => this.session,
      create: this.create,
    }
    this.own = new ProjectList({
      ...source,
      requestCount: calls.countUserProjects,
      requestPage: calls.getUserProjectsList,
    })
    this.shared = new ProjectList({
      ...source,
      requestCount: calls.countUserSharedProjects,
      requestPage: calls.getUserSharedProjectsList,
    })
    this.legacy = new LegacyProjects(root.userStore)
    void this.legacy.reload()
    makeObservable(this, { _projectPage: observable.ref, isFetchingProjectPage: computed })
  }

  override onLogin(): void {
    this.own.reset()
    this.shared.reset()
    this.pageRequests.clear()
  }
  override reset(): void {
    this.onLogin()
    // Users who sign in while they look at a project go on looking at it. When they sign out it goes.
    this._projectPage = null
  }

  private readonly create = (project: Wire.Project): ProjectV2 =>
    createProject(project, { api: this.api, leaveShared: this.removeUserSharedProject })
  private get calls() {
    return laterCalls(this.api)
  }

  // ---- The two lists ----

  get userProjectsCount(): number | null {
    return this.own.count
  }
  get userProjects(): readonly ProjectV2[] {
    return this.own.projects
  }
  get userSharedProjectsCount(): number | null {
    return this.shared.count
  }
  get userSharedProjects(): readonly ProjectV2[] {
    return this.shared.projects
  }

  countUserProjects = (): Promise<void> => logged('countUserProjects', this.own.refreshCount())
  countUserSharedProjects = (): Promise<void> => logged('countUserSharedProjects', this.shared.refreshCount())
  fetchUserProjects = (page = 1, limit = PROJECTS_LIMIT_PER_FETCH): Promise<number> =>
    logged('fetchUserProjects', this.own.fetch(page, limit))
  fetchUserSharedProjects = (page = 1, limit = PROJECTS_LIMIT_PER_FETCH): Promise<number> =>
    logged('fetchUserSharedProjects', this.shared.fetch(page, limit))

  /** The list on the server has changed: it is loaded anew when it next shows. */
  forgetUserProjects = (): void => this.own.reset()
  insertUserProject = (project: ProjectV2): void => this.own.putFirst(project)
  removeUserProject = (projectID: number): void => void this.own.remove(projectID)
  insertUserSharedProject = (project: ProjectV2): void => this.shared.putFirst(project)
  /** A page that shows the project goes on showing it, as somebody else's. */
  removeUserSharedProject = (projectID: number): void => {
    const project = this.shared.remove(projectID)
    if (project)
      runInAction(() => {
        this._projectPage = { project }
      })
  }
  /** The project was deleted elsewhere, or is closed to the user. */
  forgetProject = (projectID: number): void => {
    this.own.remove(projectID)
    this.shared.remove(projectID)
    this.pendingScans.leaveProject(projectID)
  }

  duplicateProject = (projectId: number, name: string): Promise<ProjectV2> =>
    logged(
      'duplicateProject',
      (async () => {
        const { session } = this
        const copy = this.create(await this.calls.duplicateRvlProject(projectId, name))
        if (session === this.session) this.own.putFirst(copy)
        return copy
      })(),
    )

  /** Deletes a project and says whether the server did. If not, it stays listed. */
  deleteUserProject = (projectId: number): Promise<boolean> =>
    logged(
      'deleteUserProject',
      (async () => {
        const isDeleted = await this.calls.deletePlatformProject(this.user.id ?? '', projectId)
        if (isDeleted) this.forgetProject(projectId)
        return isDeleted
      })(),
    )

  // ---- One project ----

  get isFetchingProjectPage(): boolean {
    return this.pageRequests.size > 0
  }

  projectPage(key: Key, ownerSlug?: string, nameSlug?: string): ProjectV2 | null {
    const slug = slugOf(ownerSlug, nameSlug)
    const isWanted = (project: ProjectV2) =>
      isNamed(project, key) || (slug !== undefined && project.projectSlug === slug)
    const held = this._projectPage
    if (held && isHeldAs(held, key, slug)) return held.project
    return this.userProjects.find(isWanted) ?? this.userSharedProjects.find(isWanted) ?? null
  }

  /** Callers that come while the same project is on its way wait for it together. */
  fetchProjectPage(key: Key, ownerSlug?: string, nameSlug?: string): Promise<void> {
    const name = requestName(key, ownerSlug, nameSlug)
    const running = this.pageRequests.get(name)
    if (running) return running
    // A page that was closed no longer cares about the answer or the failure.
    const isWanted = () => this.pageRequests.get(name) === request
    const request: Promise<void> = logged('fetchProjectPage', this.askFor(key, ownerSlug, nameSlug))
      .then(answer => {
        if (isWanted()) runInAction(() => this.file(this.create(answer), slugOf(ownerSlug, nameSlug)))
      })
      .catch(error => {
        if (isWanted()) throw error
      })
      .finally(() => {
        if (isWanted()) runInAction(() => this.pageRequests.delete(name))
      })
    runInAction(() => this.pageRequests.set(name, request))
    return request
  }

  private file(project: ProjectV2, slug?: string) {
    const { isAuthenticated, id } = this.user
    const list = project.isOwner(id) ? this.own : project.isCollaborator(id) ? this.shared : undefined
    if (!isAuthenticated || !list) return void (this._projectPage = { project, slug })
    const { count } = list
    list.putFirst(project)
    // It is new, or one that the list hadn't come to yet.
    if (list.count !== count) void list.refreshCount().catch(() => {})
  }

  /** Called when the page was closed: its request is dropped, and those of other pages go on. */
  resetProjectPage = (key: Key, ownerSlug?: string, nameSlug?: string): void =>
    runInAction(() => {
      this.pageRequests.delete(requestName(key, ownerSlug, nameSlug))
      if (this._projectPage && isHeldAs(this._projectPage, key, slugOf(ownerSlug, nameSlug))) this._projectPage = null
    })

  /** Fetches the project's record without changing the store. */
  fetchProjectInfos = (key: Key, ownerSlug?: string, nameSlug?: string): Promise<Wire.Project> =>
    logged('fetchProjectInfos', this.askFor(key, ownerSlug, nameSlug))
  private askFor(key: Key, ownerSlug = '', nameSlug = ''): Promise<Wire.Project> {
    return key ? this.calls.getRvlProject(key) : this.calls.getRvlProjectFromSlug(ownerSlug, nameSlug)
  }

  // ---- What lies on the device ----

  /** A project from before the user had an account, which isn't uploaded yet. */
  get legacyOfflineProject(): LegacyProject | null {
    return this.legacy.current
  }
  reloadLegacyOfflineProject = (): Promise<void> => this.legacy.reload()
  postponeLegacyOfflineProject = (): void => this.legacy.postpone()
  ignoreLegacyOfflineProject = (): Promise<void> => this.legacy.ignore()

  /**
   * Where earlier versions kept unsaved work: by level, or by the name of a room. The planner's page has a storage of its
   * own for it (engine/planner/Backups.ts).
   */
  buildBackupPath(projectId: number, levelIndex: number, name?: string): string | undefined {
    const project = this.listed(projectId)
    const folder = name ?? project?.getLevelFromIndex(levelIndex)?.id
    if (!project || !isFileName(project.projectUUID) || !isFileName(folder)) return undefined
    return `${BackupsStoragePath}/${project.projectUUID}/${name === undefined ? 'level/' : ''}${folder}/${folder}.NKProj`
  }
  getProjectUpdateTime(projectId: number): number | undefined {
    return this.listed(projectId)?.dateUpdate.getTime()
  }
  private listed(projectId: number) {
    return [...this.userProjects, ...this.userSharedProjects].find(({ projectID }) => projectID === projectId)
  }
}

const slugOf = (owner?: string, name?: string): string | undefined => (owner && name ? `${owner}/${name}` : undefined)
const requestName = (key: Key, owner?: string, name?: string): string =>
  key ? String(key) : (slugOf(owner, name) ?? '')
const isHeldAs = ({ project, slug: heldSlug }: HeldPage, key: Key, slug?: string): boolean =>
  isNamed(project, key) || (slug !== undefined && (heldSlug === slug || project.projectSlug === slug))
const isNamed = ({ projectID, projectUUID }: ProjectV2, key: Key): boolean =>
  Boolean(key) && (String(key) === String(projectID) || key === projectUUID)
/** Names come from servers and files, and must not lead out of their folder. */
const isFileName = (name: string | undefined): name is string => Boolean(name) && !/[/\\]|\.\./.test(name ?? '')

async function logged<Result>(operation: string, work: Promise<Result>): Promise<Result> {
  try {
    return await work
  } catch (error) {
    Logger.devLog(`ProjectsStoreV2::${operation}`, error)
    throw error
  }
}

offerStore('projectsStoreV2', ProjectsStoreV2)

export const useProjectsStoreV2 = (): ProjectsStoreV2 => useStores().projectsStoreV2
