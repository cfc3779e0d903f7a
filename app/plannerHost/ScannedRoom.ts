import { files } from '@/platform/files'
import { Logger } from '@/services/Logger'

import type { Backups } from './Backups'
import type { PlannerCore } from './PlannerCore'

/**
 * A scanned room on its way into the plan. Its scan waits in the user's list until the room stands in a plan that is
 * stored, or of which there is a copy.
 */
export class ScannedRoom {
  private underWay: string | undefined
  /** Scans whose rooms stand in the plan, but neither in the stored one nor in a copy yet. */
  private readonly placed = new Set<string>()
  /** A page that starts again may read these files once more, so they are deleted when the planner closes. */
  private readonly done = new Set<string>()

  constructor(
    private readonly planner: PlannerCore,
    private readonly backups: Backups,
  ) {}

  /** Starts to listen, and returns what ends it. */
  follow(): () => void {
    const { bridge, inputs } = this.planner
    const ends = [
      bridge.addLifecycleListener(event => {
        if (event !== 'loadingCompleted') return
        // A page that starts again doesn't have what only the former one had.
        this.placed.clear()
        this.bring(inputs.roomIMProjPath)
      }),
      bridge.addMessageListener('RoomCreated', () => {
        if (this.underWay) this.placed.add(this.underWay)
        this.underWay = undefined
        void this.copyPlan()
      }),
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

  /** Called when the next new room won't be the scanned one. */
  readonly giveUp = (): void => {
    const { underWay, planner } = this
    if (planner.inputs.roomIMProjPath === underWay) planner.inputs.roomIMProjPath = undefined
    this.underWay = undefined
  }

  /** Called once the plan is stored. A room that was placed meanwhile isn't in it. */
  readonly planStored = (): void => {
    if (!this.planner.state.hasChanges) this.letGo([...this.placed])
  }

  private async copyPlan() {
    const placed = [...this.placed]
    if (placed.length && (await this.backups.forceBackup())) this.letGo(placed)
  }

  private letGo(scans: string[]) {
    for (const path of scans) {
      this.placed.delete(path)
      this.done.add(path)
      this.planner.scanDone(path)
    }
  }
}
