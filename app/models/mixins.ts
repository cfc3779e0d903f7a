import { observable } from 'mobx'
import { getEnv, type IAnyStateTreeNode } from 'mobx-state-tree'

import type { Environment } from '@/services/Environment'

/** The services of the app, from any model of the tree. */
export const withEnvironment = (self: IAnyStateTreeNode) => ({
  views: {
    get environment(): Environment {
      return getEnv<Environment>(self)
    },
  },
})

export type Status = 'idle' | 'pending' | 'done' | 'error'

/** The status of a store's work. It is volatile: never saved, and untouched when a snapshot is applied. */
export const withStatus = () => (_self: IAnyStateTreeNode) => {
  const status = observable.box<Status>('idle')
  return {
    views: {
      get status(): Status {
        return status.get()
      },
      set status(next: Status) {
        status.set(next)
      },
      get isFetching(): boolean {
        return status.get() === 'pending'
      },
      get needReload(): boolean {
        return status.get() === 'idle'
      },
    },
    actions: {
      setStatus(next: Status) {
        status.set(next)
      },
    },
  }
}
