import { createStore, delMany, get, set, type UseStore } from 'idb-keyval'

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
  /** Nobody for work that was done signed out: whoever signs in afterwards finds it. */
  userId?: number | string | null
}

/**
 * Unsaved plans, kept in the page's own storage per user, project and room. Other pages of this origin have stores of
 * their own.
 */
export class Backups {
  private readonly store: UseStore = createStore('planner-backups', 'plans')

  keep(key: BackupKey, backup: Backup) {
    return set(textOf(key), backup, this.store)
  }
  async find(key: BackupKey) {
    return (await get<Backup>(textOf(key), this.store)) ?? get<Backup>(textOf({ ...key, userId: null }), this.store)
  }
  drop(key: BackupKey) {
    return delMany([textOf(key), textOf({ ...key, userId: null })], this.store)
  }
}

const textOf = ({ projectID, intentUUID, room, userId }: BackupKey) =>
  [projectID ?? intentUUID ?? 'new', room ?? 'level', ...(userId ? [userId] : [])].join(' ')
