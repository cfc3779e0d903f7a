import { getRoot, type IAnyStateTreeNode } from 'mobx-state-tree'

import type { RootStore } from '@/models/RootStore'

import type { UserStore } from './UserStore'

/** The signed-in user, from any store below the root. */
export const withUserStore = (self: IAnyStateTreeNode) => ({
  views: {
    get user(): UserStore {
      return getRoot<RootStore>(self).userStore
    },
  },
})
