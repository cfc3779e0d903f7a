import { createContext, useContext } from 'react'

import type { UserStore } from '@/models/user/UserStore'

import type { RootStore } from './RootStore'

// The empty record is never used: nothing is drawn before the root store exists.
const StoresContext = createContext({} as RootStore)

export const RootStoreProvider = StoresContext.Provider
export const useStores = (): RootStore => useContext(StoresContext)
export const useUserStore = (): UserStore => useStores().userStore
