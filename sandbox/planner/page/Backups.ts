import { createStore, del, get, set, type UseStore } from 'idb-keyval'

import type { Doc } from '../model/types'

export interface Backup {
  date: string
  doc: Doc
  currentLevel: string
  /** Of the stored plan that it was made from. */
  revision?: number
}

export interface BackupKey {
  projectID?: number
  intentUUID?: string
  room?: string
}

/** Unsaved plans, kept in the page's own storage per project and room. Other pages of this origin have stores of their own. */
export class Backups {
  private readonly store: UseStore = createStore('planner-backups', 'plans')

  keep(key: BackupKey, backup: Backup) {
    return set(textOf(key), backup, this.store)
  }
  find(key: BackupKey) {
    return get<Backup>(textOf(key), this.store)
  }
  drop(key: BackupKey) {
    return del(textOf(key), this.store)
  }
}

const textOf = ({ projectID, intentUUID, room }: BackupKey) => [projectID ?? intentUUID ?? 'new', room ?? 'level'].join(' ')
