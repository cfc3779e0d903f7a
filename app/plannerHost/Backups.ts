import { formatDate } from '@/i18n/dates'
import { translate } from '@/i18n/translate'
import type { LifecycleEvent, MessageBridge } from '@/plannerHost/page/MessageBridge'
import { alert } from '@/platform/alert'
import { onAttention } from '@/platform/attention'
import { Logger } from '@/services/Logger'
import type { BackupFound } from '@/services/planner/records'

import type { PlannerInputs } from './plannerInputs'

/**
 * Decides when the page keeps a backup of unsaved work on the device, and asks the user about backups that it finds.
 */
export class Backups {
  private lifecycle: LifecycleEvent = 'init'
  private running: Promise<boolean> | undefined
  /** The plan has changed while a backup was being made. */
  private isStale = false
  private isStorageFull = false

  constructor(
    private readonly inputs: PlannerInputs,
    private readonly bridge: MessageBridge,
    private readonly userId: () => string | number | null,
  ) {}

  /** Starts to listen, and returns what ends it. */
  follow(): () => void {
    const ends = [
      this.bridge.addLifecycleListener(event => {
        this.lifecycle = event
      }),
      this.bridge.addMessageListener('ShouldOpenBackup', (found, answer) =>
        this.ask(found, shouldOpenBackup => answer?.(true, { shouldOpenBackup })),
      ),
      this.bridge.addMessageListener('ShouldRevertBackup', (found, answer) =>
        this.ask(found, shouldRevertBackup => answer?.(true, { shouldRevertBackup })),
      ),
      onAttention(attention => {
        if (attention !== 'background' || this.inputs.readonly) return
        void this.forceBackup()
        Logger.devLog('[Planner::Backup] Force backup on app going to background')
      }),
    ]
    return () => ends.forEach(end => end())
  }

  /**
   * Makes a backup now. Never throws: it answers whether unsaved work can be recovered. A plan that is still loading is
   * left alone, as its backup would hide the whole.
   */
  forceBackup = (): Promise<boolean> => {
    if (this.lifecycle !== 'loadingCompleted') return Promise.resolve(false)
    this.running ??= this.copy().finally(() => {
      this.running = undefined
    })
    return this.running
  }

  private async copy(): Promise<boolean> {
    let isSafe: boolean
    do {
      this.isStale = false
      try {
        // The page answers false when nothing is unsaved.
        if ((await this.bridge.runAndWait('backup', this.userId())) === true)
          Logger.addBreadcrumb({ level: 'info', message: '[ForceBackup] Success' })
        isSafe = true
        this.isStorageFull = false
      } catch (error) {
        isSafe = false
        Logger.captureException('forceBackup::', error)
        if (error === 'storage_full') this.tellStorageFull()
      }
    } while (this.isStale && this.lifecycle === 'loadingCompleted')
    return isSafe
  }

  /** Tells the user once that the device is full, not after each step. */
  private tellStorageFull() {
    if (!this.isStorageFull)
      alert(
        translate('errors.storageFull.title'),
        translate('planner.storageFull'),
        [{ text: translate('common.ok') }],
        { cancelable: true },
      )
    this.isStorageFull = true
  }

  /**
   * Makes a backup after each step of the user, so that the plan can be recovered whatever ends the page or the app.
   */
  followChanges(hasChanges: boolean): void {
    if (this.lifecycle !== 'loadingCompleted') return
    if (!hasChanges) return void this.clean()
    if (this.running) this.isStale = true
    else void this.forceBackup()
  }

  /** Deletes the backup: everything is saved, or the user has chosen to drop it. */
  clean = async (): Promise<void> => {
    this.isStale = false
    try {
      if ((await this.bridge.runAndWait('cleanBackupProject')) === true)
        Logger.addBreadcrumb({ level: 'info', message: '[CleanBackup] Success' })
    } catch (error) {
      Logger.captureException('cleanBackupProject::', error)
    }
  }

  /** Asks the user about a backup. The page waits for the answer. */
  private ask({ cacheDate, isLevelMode, isOutdated }: BackupFound, answer: (isWanted: boolean) => void): Promise<void> {
    const question = translate(isLevelMode ? 'planner.recover.questionLevel' : 'planner.recover.questionRoom')
    const dated = cacheDate ? `${question} (${formatDate(cacheDate)})` : question
    return new Promise(resolve => {
      const choose = (isWanted: boolean) => () => {
        answer(isWanted)
        resolve()
      }
      // The alert can't be closed without an answer, as the page would wait for ever or delete the backup.
      alert(
        translate('planner.recover.versionAvailable'),
        isOutdated ? `${dated}\n\n${translate('planner.recover.outdated')}` : dated,
        [
          { text: translate('common.no'), onPress: choose(false) },
          { text: translate('common.yes'), onPress: choose(true) },
        ],
        { cancelable: false },
      )
    })
  }
}
