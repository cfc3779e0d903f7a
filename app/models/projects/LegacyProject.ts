import { makeObservable, observable, runInAction } from 'mobx'

import { localDate } from '@/i18n/dates'
import type { UserStore } from '@/models/user/UserStore'
import { files } from '@/platform/files'
import { Logger } from '@/services/Logger'
import { defaultStoragePath, listDirNames } from '@/services/storage'

const FOLDER = `${defaultStoragePath}/projectsLocal`
const UUID_LENGTH = 36

/** A room of a project that was made before there was an account. Its plan lies in a file of its own. */
export interface LegacyRoom {
  id: string
  typeID: string
  name: string
  areaFloor: number
  furnitures?: { id: string; count: number; isUserProduct?: boolean }[]
  levelUUID?: string
  designIntentUUID?: string
  /** Path of its plan below the storage folder, "/" first. */
  layout?: string
  offlineScanPath?: string
  roomJoined?: boolean
}
interface LegacyLevel {
  id: string
  name?: string
  rooms: LegacyRoom[]
}
interface LegacyRecord {
  id: string
  UUID: string
  name?: string
  description: string
  updateDate: string
  nkProjURL: string
  metadata: { levels: LegacyLevel[] } | null
}

/** A project that somebody made before they had an account, when projects still lived on the device. */
export class LegacyProject {
  constructor(private readonly record: LegacyRecord) {}

  get id() {
    return this.record.id
  }
  get UUID() {
    return this.record.UUID
  }
  get name() {
    return this.record.name
  }
  get description() {
    return this.record.description
  }
  get levels(): LegacyLevel[] {
    return this.record.metadata?.levels ?? []
  }
  get displayUpdateDate(): string {
    return localDate(this.record.updateDate, 'weekday')
  }
  getRoomListForLevel(index: number): LegacyRoom[] {
    return [...(this.levels[index]?.rooms ?? [])]
  }
  /** The rooms of a level: scanned rooms first, then the largest. */
  getLevelRoomsFromIndex(index: number): LegacyRoom[] {
    return this.getRoomListForLevel(index).sort((a, b) =>
      a.offlineScanPath || b.offlineScanPath
        ? Number(Boolean(b.offlineScanPath)) - Number(Boolean(a.offlineScanPath))
        : b.areaFloor - a.areaFloor,
    )
  }
}

/** Projects from before the account. They are offered one after the other, until each was uploaded or given up. */
export class LegacyProjects {
  current: LegacyProject | null = null

  constructor(private readonly user: UserStore) {
    makeObservable(this, { current: observable.ref })
  }

  /** Also for users who have signed in since: an upload that was cut off is offered again. */
  reload = async (): Promise<void> => {
    try {
      const names = (await listDirNames(FOLDER)).filter(name => name.length === UUID_LENGTH)
      if (names.length !== this.user.projectsOfflineUUIDs.length) this.user.setProjectsOfflineUUIDs(names)
      const found = await firstReadable(names)
      runInAction(() => {
        this.current = found
      })
    } catch (error) {
      Logger.captureException(`project-storeV2.reload : ${error instanceof Error ? error.message : ''}`, error)
    }
  }

  /** Leaves the way to the lists free until the app starts anew, when all are offered again. */
  postpone = (): void => {
    runInAction(() => {
      this.current = null
    })
  }

  /** Gives up the current project; the others stay. */
  ignore = async (): Promise<void> => {
    if (!this.current) return
    await files.remove(`${FOLDER}/${this.current.UUID}`)
    await files.remove(`${defaultStoragePath}/backupProjects/${this.current.UUID}`)
    await this.reload()
    if (!(await files.list(FOLDER)).length) await files.remove(FOLDER)
  }
}

async function firstReadable(names: string[]): Promise<LegacyProject | null> {
  for (const name of names) {
    const text = await files.read(`${FOLDER}/${name}/${name}`)
    const record = text ? readRecord(text) : undefined
    // The folder is deleted by this name later on, so the record must bear it.
    if (record?.UUID === name) return new LegacyProject(record)
  }
  return null
}

function readRecord(text: string): LegacyRecord | undefined {
  try {
    const record = JSON.parse(text) as LegacyRecord
    const texts = [record.id, record.UUID, record.description, record.updateDate, record.nkProjURL]
    const levels = record.metadata?.levels ?? []
    if (texts.every(value => typeof value === 'string') && levels.every(({ rooms }) => Array.isArray(rooms)))
      return record
  } catch (error) {
    Logger.captureException('project-storeV2.reload : ', error)
  }
  return undefined
}
