/*
 * Follows a room scan as a MobX state machine: onReady starts it, onCaptureUpdate moves between
 * 'scanning' and 'ready', validate stops the scanner, and onRoomComputed stores the result. Both
 * onReady and restart go through start, which clears the former result before scanning again. The
 * views observe the state and pass the methods on as bare callbacks.
 */
import { makeAutoObservable, observable, runInAction } from 'mobx'

import { files } from '@/platform/files'
import type { ComputedRoom, ScanFailure, ScanRoomHandle } from '@/platform/roomScanner'
import { Logger } from '@/services/Logger'
import { checkInternetConnection } from '@/services/reachability'

import { trackScan } from './trackScan'

/**
 * Labels that are missing here give -1: 'kitchen' becomes 12, but 'cave' becomes -1.
 */
const roomTypeOf: Partial<Record<string, number>> = {
  bathroom: 3,
  bedroom: 4,
  diningRoom: 7,
  kitchen: 12,
  livingRoom: 15,
}

/** The course of a room scan, from its start to the result. */
export class RoomCapture {
  /** "ready": the scan can be ended. "uncompleted": it has found no walls. */
  state: 'idle' | 'scanning' | 'ready' | 'computing' | 'completed' | 'uncompleted' = 'idle'
  /** The room that the last scan has found. */
  room: ComputedRoom | undefined = undefined
  error: ScanFailure | undefined = undefined
  /**
   * Kept across a restart, so a choice against furniture holds for the next scan too.
   */
  shallFurnish = true
  /** Without a connection, products can't be loaded. */
  isOnline = true

  constructor(
    private readonly scanner: () => ScanRoomHandle | null,
    private readonly sessionID: string,
    private readonly setRoomType: (type: number) => void,
  ) {
    // observable.ref tracks only the replacement of room and error, not changes inside them.
    // autoBind keeps `this` right when a view destructures restart or toggleFurnish.
    makeAutoObservable<this, 'scanner' | 'sessionID' | 'setRoomType'>(
      this,
      { scanner: false, sessionID: false, setRoomType: false, room: observable.ref, error: observable.ref },
      { autoBind: true },
    )
  }

  get canFurnish(): boolean {
    return this.room?.hasFurniture === true
  }
  get willFurnish(): boolean {
    return this.canFurnish && this.shallFurnish
  }

  onReady(): void {
    this.start('start_scan_room')
  }
  restart(): void {
    this.start('retry')
  }
  onCaptureUpdate(isComplete: boolean): void {
    // The scanner may report something after it was stopped.
    if (this.state === 'scanning' && isComplete) this.state = 'ready'
    else if (this.state === 'ready' && !isComplete) this.scan()
  }
  validate(): void {
    if (this.state !== 'ready') return
    this.state = 'computing'
    this.scanner()?.stopSession()
    trackScan('finish_scan')
  }
  onRoomComputed(room: ComputedRoom): void {
    const { withError: failure, wallsCount, roomLabel } = room
    this.setRoomType(roomTypeOf[roomLabel] ?? -1)
    this.state = wallsCount > 0 ? 'completed' : 'uncompleted'
    // A code above 0 or a description alone is enough for an error. It is kept beside the state,
    // so a room with walls can be 'completed' and still have one.
    if (failure.code > 0 || failure.localizedDescription) this.error = failure
    this.room = room
    // The answer comes after this action has ended, so the change needs an action of its own.
    void checkInternetConnection().then(isOnline => runInAction(() => (this.isOnline = isOnline === true)))
  }
  toggleFurnish(): void {
    this.shallFurnish = !this.shallFurnish
  }

  /** Deletes the result, which isn't needed. */
  discard(): void {
    // The path is read before room is cleared, and a failed removal is only logged.
    const path = this.room?.scanOutput
    this.room = undefined
    if (path) void files.remove(path).catch(error => Logger.devLog('scan', error))
  }

  private start(label: string): void {
    this.discard()
    this.error = undefined
    this.scan()
    trackScan(label)
  }
  private scan(): void {
    this.state = 'scanning'
    this.scanner()?.startSession(this.sessionID)
  }
}
