import { createContext, useContext } from 'react'

import type { UserStore } from '@/models/user/UserStore'

import type { RootStore } from './RootStore'

// Nothing is drawn before the root store exists, so no screen ever meets the empty record.
const StoresContext = createContext({} as RootStore)

export const RootStoreProvider = StoresContext.Provider
export const useStores = (): RootStore => useContext(StoresContext)
export const useUserStore = (): UserStore => useStores().userStore
