import { makeObservable, observable, runInAction } from 'mobx'

import { Logger } from '@/services/Logger'
import { laterCalls } from '@/services/api/laterCalls'
import { ALLDistributionId, EUDistributionId, USDistributionId } from '@/services/catalog/searchBodies'

import { FeatureStore } from '../FeatureStore'
import type { RootStore } from '../RootStore'
import type { CatalogEnvironment, CatalogKey } from './catalogRecords'

const distributions: Record<CatalogKey, string> = {
  ALL: ALLDistributionId,
  EU: EUDistributionId,
  US: USDistributionId,
}

/**
 * The region whose products are browsed, and how the catalog loads: what is on its way already isn't asked for again,
 * and whoever asks meanwhile waits for the same answer.
 */
export abstract class RegionStore extends FeatureStore {
  selectedCatalog: CatalogKey = 'ALL'
  private readonly running = new Map<string, Promise<boolean>>()
  /** Loads under way that keep the store busy. */
  private nbLoads = 0
  private restoring: Promise<void> | undefined

  constructor(root: RootStore) {
    super(root)
    makeObservable(this, { selectedCatalog: observable })
  }
  /** Reads what the device kept. */
  protected abstract restore(): Promise<void>
  /** Keeps the catalog on the device. */
  abstract save(): void
  /** Forgets what belongs to the region. */
  protected abstract clearRegion(): void

  protected get calls() {
    return laterCalls(this.api)
  }
  protected readonly environment: CatalogEnvironment = {
    api: this.api,
    getCatalogDistributionID: () => this.getCatalogDistributionID(),
    save: () => this.save(),
  }

  /** How searches name the selected region. */
  getCatalogDistributionID(): string {
    return distributions[this.selectedCatalog]
  }
  /** Screens load the lists of the new region when they next show them. */
  setSelectedCatalog(region: CatalogKey): void {
    runInAction(() => {
      this.selectedCatalog = region
      this.clearRegion()
    })
    this.save()
  }
  /** Asks again when the region was changed before the answer came. */
  protected async inRegion<Result>(request: (distributionID: string) => Promise<Result>): Promise<Result> {
    for (;;) {
      const { selectedCatalog } = this
      const answer = await request(this.getCatalogDistributionID())
      if (selectedCatalog === this.selectedCatalog) return answer
    }
  }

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
  protected load(name: string, work: () => Promise<boolean>): Promise<boolean> {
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
  /** For what no screen waits for. */
  protected once(name: string, work: () => Promise<boolean>): Promise<boolean> {
    const running = this.running.get(name)
    if (running) return running
    const started = work()
      .catch((error: unknown) => this.report(name, error))
      .finally(() => this.running.delete(name))
    this.running.set(name, started)
    return started
  }

  protected refused(what: string, answer: object): false {
    Logger.devLog(`Failed to get ${what} with error: `, answer)
    return false
  }
  protected report(operation: string, error: unknown): false {
    Logger.captureException(`catalog-store.${operation} : ${error instanceof Error ? error.message : ''}`, error)
    return false
  }
}
