import { action, makeObservable, observable, runInAction } from 'mobx'

import type { ProjectPage } from '@/services/api/projects'
import type * as Wire from '@/services/api/types'

import { readEach } from '../readEach'
import type { ProjectV2 } from './ProjectModelV2'

export interface ListSource {
  isAuthenticated: () => boolean
  /** Changes when somebody signs in or out. */
  session: () => number
  requestCount: () => Promise<number>
  requestPage: (page: number, limit: number) => Promise<ProjectPage>
  create: (row: Wire.Project) => ProjectV2
}

/** The loaded beginning of a list that lives on the server, and how long that list is. */
export class ProjectList {
  /** The number of projects on the server; null until it has answered. */
  count: number | null = null
  /** Projects in the server's order, after those that were added here. */
  projects: readonly ProjectV2[] = []
  /** Counts additions and removals here: a page that was asked for before one of them no longer fits into the list. */
  private changes = 0

  constructor(private readonly source: ListSource) {
    makeObservable(this, {
      count: observable,
      projects: observable.ref,
      add: action,
      putFirst: action,
      remove: action,
      reset: action,
    })
  }

  /**
   * Fetches a page; pages count from 1, and the first one replaces the list. Answers how many projects are missing up
   * to the end of the page, because they can't be read or have moved: asking again would not bring them.
   */
  async fetch(page: number, limit: number): Promise<number> {
    let asked = 0
    const answer = await this.ask(() => {
      // After a removal, what follows the list may be on an earlier page.
      asked = asked ? Math.min(asked, this.pageAfter(limit)) : page
      return this.source.requestPage(asked, limit)
    })
    if (!answer) return 0
    runInAction(() => {
      this.count = answer.count
      this.add(answer.rows, asked === 1)
    })
    return Math.max(0, Math.min(asked * limit, answer.count) - this.projects.length)
  }
  private pageAfter(limit: number): number {
    return Math.trunc(this.projects.length / limit) + 1
  }

  async refreshCount(): Promise<void> {
    const count = await this.ask(this.source.requestCount)
    if (count !== undefined)
      runInAction(() => {
        this.count = count
      })
  }

  /** Answers undefined when nobody is signed in, or somebody else by now. */
  private async ask<Answer>(request: () => Promise<Answer>): Promise<Answer | undefined> {
    const { isAuthenticated, session } = this.source
    if (!isAuthenticated()) {
      if (this.count === null) runInAction(() => this.reset(0))
      return undefined
    }
    const asked = session()
    let answer: Answer
    let changes: number
    do {
      changes = this.changes
      answer = await request()
      if (session() !== asked) return undefined
    } while (changes !== this.changes)
    return answer
  }

  /** Adds projects. One that is listed already is updated in place, so that screens that show it follow. */
  add(rows: readonly Wire.Project[], replace = false): void {
    const known = new Map(this.projects.map(project => [project.projectID, project]))
    const read = readEach('ProjectsStoreV2.rows', rows, row => {
      const project = known.get(row.projectID)
      project?.update(row)
      const listed = project ?? this.source.create(row)
      known.set(row.projectID, listed)
      return listed
    })
    this.projects = [...new Set(replace ? read : [...this.projects, ...read])]
  }

  /** Raises the count unless the project was in the list. */
  putFirst(project: ProjectV2): void {
    const others = this.projects.filter(({ projectID }) => projectID !== project.projectID)
    if (this.count !== null && others.length === this.projects.length) this.count++
    this.projects = [project, ...others]
    this.changes++
  }

  /** Removes a project and answers with it. */
  remove(projectID: number): ProjectV2 | undefined {
    const gone = this.projects.find(project => project.projectID === projectID)
    if (!gone) return undefined
    this.projects = this.projects.filter(project => project !== gone)
    if (this.count !== null) this.count--
    this.changes++
    return gone
  }

  reset(count: number | null = null): void {
    this.count = count
    this.projects = []
  }
}
