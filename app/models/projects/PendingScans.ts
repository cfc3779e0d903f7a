import { action, computed, makeObservable, observable, reaction, runInAction } from 'mobx'

import { files } from '@/platform/files'
import { whenIdle } from '@/platform/idle'
import { Logger } from '@/services/Logger'
import { trackAction } from '@/services/analytics/Analytics'
import type { PlannerEntry } from '@/services/planner/plannerEntry'
import { load, save } from '@/services/storage'

export const PENDING_SCANS_STORAGE_KEY = 'pendingScans'

/** A room that was scanned and doesn't stand in a plan yet. */
export interface PendingScan {
  id: string
  scanFilePath: string
  /** Number of the room type, see `roomTypes`. */
  roomType: number
  /** Square metres; null when the scan gave none. */
  roomSurface: number | null
  hasFurniture: boolean
  insertFurniture: boolean
  /** Time of the scan, in milliseconds. */
  createdAt: number
  /** What the planner had open when the room was scanned. */
  projectContext: PlannerEntry
  hasError?: boolean
  errorMessage?: string
  /** Who scanned the room. Without one, anybody at this device may go on with it. */
  userId?: string | null
}
type Stored = Record<string, PendingScan>
type Home = { levels: readonly { id: string }[]; groundIndex: number }

export const roomNameKeyOf = ({ roomType }: PendingScan): string => `taxonomy.room.${roomType}`

/**
 * Scans whose rooms wait to be put into a plan. They are kept across runs, but only written once the stored ones have
 * been read.
 */
export class PendingScans {
  readonly scans = observable.map<string, PendingScan>({}, { deep: false })
  _scansLoaded = false
  private loading?: Promise<void>
  private readonly removed = new Set<string>()

  constructor(private readonly userId: () => string | null | undefined) {
    makeObservable(this, {
      _scansLoaded: observable,
      projectScans: computed,
      projectScansCount: computed,
      hasPendingProjectScans: computed,
      addPendingScan: action,
      removePendingScan: action,
      leaveProject: action,
      setError: action,
      clearAllScans: action,
    })
    // A change before the stored scans were read would overwrite them.
    reaction(
      () => (this._scansLoaded ? Object.fromEntries(this.scans) : undefined),
      scans => {
        if (scans)
          whenIdle(
            () =>
              void save(PENDING_SCANS_STORAGE_KEY, scans).catch(error =>
                Logger.captureException('ProjectsStoreV2.savePendingScans: ', error),
              ),
          )
      },
    )
  }

  addPendingScan(scan: PendingScan): void {
    this.scans.set(scan.id, { userId: this.userId(), ...scan })
  }
  removePendingScan(id: string): void {
    this.removed.add(id)
    this.scans.delete(id)
  }
  /** Called when a project is gone: the user can still begin a new one with a room that was scanned for it. */
  leaveProject(projectId: number): void {
    for (const scan of this.scans.values())
      if (String(scan.projectContext.projectID) === String(projectId))
        this.scans.set(scan.id, { ...scan, projectContext: { mode: 'edit', isMine: true } })
  }
  /** Remembers why a scan failed; without a message the error is cleared. */
  setError(id: string, errorMessage = ''): void {
    const scan = this.scans.get(id)
    if (scan) this.scans.set(id, { ...scan, hasError: Boolean(errorMessage), errorMessage })
  }
  clearAllScans(): void {
    for (const id of this.scans.keys()) this.removePendingScan(id)
  }

  /** Those of others who use this device stay for them. */
  private get own(): PendingScan[] {
    const user = this.userId()
    return [...this.scans.values()].filter(({ userId }) => !userId || userId === user)
  }
  getScan(id: string): PendingScan | undefined {
    return this.scans.get(id)
  }
  /** The first scan of a project, or of one of its levels as they are now. Pages know the project's id as text. */
  getScansForProjectId(projectId: number | string, levelIndex?: number | string, home?: Home): PendingScan | undefined {
    const isSame = (a: unknown, b: unknown) => a !== undefined && a !== null && String(a) === String(b)
    return this.own.find(
      ({ projectContext }) =>
        isSame(projectContext.projectID, projectId) &&
        (levelIndex === undefined ||
          isSame(home ? placeIn(home, projectContext) : projectContext.levelIndex, levelIndex)),
    )
  }
  /** Scans that belong to no project, the newest first. */
  get projectScans(): PendingScan[] {
    return this.own
      .filter(({ projectContext: { projectID } }) => projectID === undefined || projectID === null)
      .sort((a, b) => b.createdAt - a.createdAt)
  }
  get projectScansCount(): number {
    return this.projectScans.length
  }
  get hasPendingProjectScans(): boolean {
    return this.projectScansCount > 0
  }

  /** Runs once; after a failure the next screen tries again. */
  loadScansFromStorage = (): Promise<void> =>
    (this.loading ??= this.load().catch(error => {
      this.loading = undefined
      Logger.captureException(
        `ProjectsStoreV2.loadScansFromStorage: ${error instanceof Error ? error.message : ''}`,
        error,
      )
    }))

  private async load() {
    const { validScans, orphanedCount } = await validatePendingScans(await load<Stored>(PENDING_SCANS_STORAGE_KEY))
    runInAction(() => {
      const queuedMeanwhile = [...this.scans.values()]
      this.scans.replace(
        [...validScans.filter(({ id }) => !this.removed.has(id)), ...queuedMeanwhile].map(scan => [scan.id, scan]),
      )
      this._scansLoaded = true
    })
    if (orphanedCount)
      Logger.captureException(
        `ProjectsStoreV2.loadScansFromStorage: Found ${orphanedCount} orphaned scan(s)`,
        new Error('Orphaned scan files'),
      )
    trackAction('pending_scans_loaded', `${validScans.length}_scans_loaded`, { category: 'offline' })
  }
}

/** A scan whose level is gone goes to the ground floor. Older scans know only the place that their level had. */
function placeIn({ levels, groundIndex }: Home, { levelUUID, levelIndex }: PlannerEntry): number {
  const place = levels.findIndex(({ id }, i) => (levelUUID ? id === levelUUID : i === Number(levelIndex)))
  return place < 0 ? groundIndex : place
}

/** Sorts out the scans whose file is gone. */
export async function validatePendingScans(stored: Stored | null) {
  const scans = stored && typeof stored === 'object' ? Object.values(stored) : []
  const exists = await Promise.all(
    scans.map(async ({ scanFilePath }) => {
      try {
        return (await files.kind(scanFilePath)) === 'file'
      } catch {
        // An unreadable folder doesn't prove that the scan's file is gone.
        return true
      }
    }),
  )
  const orphanedScans = scans.filter((_, i) => !exists[i])
  return { validScans: scans.filter((_, i) => exists[i]), orphanedCount: orphanedScans.length, orphanedScans }
}
