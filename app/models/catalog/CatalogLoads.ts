import { Logger } from '@/services/Logger'

import type { Status } from '../mixins'

/** Runs the loads of the catalog. A load that is under way isn't started again: callers wait for the same answer. */
export class CatalogLoads {
  private readonly running = new Map<string, Promise<boolean>>()
  /** Loads under way that keep the store busy. */
  private nbLoads = 0
  private restoring: Promise<void> | undefined

  /** `restore` reads what the device kept. */
  constructor(
    private readonly setStatus: (status: Status) => void,
    private readonly restore: () => Promise<void>,
  ) {}

  /** Once in a run; all loads wait for it. */
  reload(): Promise<void> {
    return (this.restoring ??= this.restoreOnce())
  }
  private async restoreOnce(): Promise<void> {
    this.setStatus('pending')
    await this.restore().catch((error: unknown) => this.report('reload', error))
    this.setStatus(this.nbLoads ? 'pending' : 'done')
  }

  /** The store is busy until the last load has ended. Says whether the server answered. */
  load(name: string, work: () => Promise<boolean>): Promise<boolean> {
    return this.once(name, async () => {
      this.nbLoads++
      this.setStatus('pending')
      await this.reload()
      const isAnswered = await work().catch((error: unknown) => this.report(name, error))
      this.nbLoads--
      this.setStatus(this.nbLoads ? 'pending' : isAnswered ? 'done' : 'error')
      return isAnswered
    })
  }
  /** The same for loads that no screen waits for. */
  once(name: string, work: () => Promise<boolean>): Promise<boolean> {
    const running = this.running.get(name)
    if (running) return running
    const started = work()
      .catch((error: unknown) => this.report(name, error))
      .finally(() => this.running.delete(name))
    this.running.set(name, started)
    return started
  }

  refused(what: string, answer: object): false {
    Logger.devLog(`Failed to get ${what} with error: `, answer)
    return false
  }
  report(operation: string, error: unknown): false {
    Logger.captureException(`catalog-store.${operation} : ${error instanceof Error ? error.message : ''}`, error)
    return false
  }
}
