import { reaction } from 'mobx'

import { files } from '@/platform/files'
import { Logger } from '@/services/Logger'

import type { Backups } from './Backups'
import type { PlannerCore } from './PlannerCore'

/**
 * A scanned room on its way into the plan. Its scan waits in the user's list until the room stands in a plan of which
 * there is a copy, or the user gives it up.
 */
export class ScannedRoom {
  private underWay: string | undefined
  /** Scans whose rooms stand in the plan, of which there is no copy yet. */
  private readonly placed = new Set<string>()
  /** A page that starts again may read these files once more, so they are deleted when the planner closes. */
  private readonly done = new Set<string>()

  constructor(
    private readonly planner: PlannerCore,
    private readonly backups: Backups,
  ) {}

  /** Starts to listen, and returns what ends it. */
  follow(): () => void {
    const { bridge, inputs, state } = this.planner
    const ends = [
      bridge.addLifecycleListener(event => {
        if (event === 'loadingCompleted') this.bring(inputs.roomIMProjPath)
      }),
      bridge.addMessageListener('RoomCreated', () => {
        if (this.underWay) this.placed.add(this.underWay)
        this.underWay = undefined
        void this.letGo()
      }),
      // On a full device there is no copy before the plan is saved.
      reaction(
        () => state.savePending,
        isPending => {
          if (!isPending) void this.letGo()
        },
      ),
    ]
    return () => {
      ends.forEach(end => end())
      this.done.forEach(path => void files.remove(path).catch(error => Logger.devLog('scan', error)))
    }
  }

  /** Called when the page is told to add a room: with the scan's file, if it has one. */
  readonly bring = (path: string | undefined): void => {
    this.underWay = path
    // For somebody else's project no scan is kept.
    if (path && this.planner.inputs.SCMode) this.done.add(path)
  }

  /** Called when the user doesn't want the room in the plan after all. */
  readonly giveUp = (): void => {
    const { underWay, planner } = this
    if (!underWay) return
    if (planner.inputs.roomIMProjPath === underWay) planner.inputs.roomIMProjPath = undefined
    this.underWay = undefined
    this.finish(underWay)
  }

  private async letGo() {
    const placed = [...this.placed]
    if (!placed.length || !(await this.backups.forceBackup())) return
    for (const path of placed) {
      this.placed.delete(path)
      this.finish(path)
    }
  }

  private finish(path: string) {
    this.done.add(path)
    this.planner.scanDone(path)
  }
}
