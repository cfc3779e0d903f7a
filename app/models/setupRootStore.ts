import { reaction } from 'mobx'

import { currentRVLLanguage } from '@/i18n/language'
import { offlineCopies } from '@/models/collections/offlineCopies'
import { IMPERIAL, METER } from '@/models/user/UserProfile'
import { UserStoreRecord } from '@/models/user/userStoreRecord'
import { device } from '@/platform/device'
import { Environment } from '@/services/Environment'
import { FileOperationsService } from '@/services/FileOperationsService'
import { KeyValueStorageService } from '@/services/KeyValueStorageService'
import { Logger } from '@/services/Logger'
import { CookieManagerService } from '@/services/account/CookieManagerService'
import { KeyfoldService } from '@/services/account/KeyfoldService'
import { OpenIDAuthService } from '@/services/account/OpenIDAuthService'
import { FirebaseAnalyticsService } from '@/services/analytics/FirebaseAnalyticsService'
import { identityOf } from '@/services/api/userToken'
import { invitations } from '@/services/invitations'
import { FCMNotificationService } from '@/services/push/FCMNotificationService'
import { settings } from '@/services/settings'
import { remove } from '@/services/storage'

import { RootStore } from './RootStore'
import { SEARCH_STORE_STORAGE_KEY } from './storageKeys'

export { CURRENT_MODEL_VERSION, MODEL_VERSION_KEY, ROOT_FIRST_TIME_LAUNCH_KEY } from './storageKeys'

/** The services; the stored token goes on loading while the app starts. */
export function createEnvironment(): Environment {
  const { keyfoldURL, tavioURL, myAppsURL, tenant, communityIds } = settings
  const storage = new KeyValueStorageService()
  const communityURI = `tavio:prd:${tenant}:community:${currentRVLLanguage() === 'fr' ? communityIds.fr : communityIds.other}`
  const keyfold = new KeyfoldService(new CookieManagerService(), new FileOperationsService(), storage, {
    keyfoldURL,
    tavioURL,
    myAppsURL,
    communityURI,
    tenant,
  })
  const environment = new Environment(
    new FirebaseAnalyticsService(),
    new OpenIDAuthService(),
    new FCMNotificationService(),
    storage,
    keyfold,
  )
  void environment.setup()
  return environment
}

/**
 * The root store with the saved user in it; from then on each change of the user is saved. Never fails: what can't be
 * restored starts afresh. What is stored is read once it is `migrated`; the store is made in the meantime.
 */
export async function setupRootStore(migrated?: Promise<void>): Promise<RootStore> {
  const environment = createEnvironment()
  const root = new RootStore(environment)
  const { userStore } = root
  userStore.profile.setMeasureUnit(device.usesMetric ? METER : IMPERIAL)
  const record = new UserStoreRecord(userStore)
  await migrated
  await record.restore().then(() => userStore.setStatus('done'), reported('setupRootStore : '))

  // From here on the identity is read from the store, as the saved record lags behind it.
  environment.api.readIdentity = async () =>
    userStore.isAuthenticated && !userStore.auth.isDeleted ? identityOf(userStore.profile) : null
  environment.api.readAccessToken = async wasRefused =>
    wasRefused ? userStore.auth.refreshAccessToken() : userStore.accessToken
  environment.api.onSessionExpired = () => userStore.expireSession()

  record.keep()
  reaction(
    () => userStore.isAuthenticated,
    isAuthenticated => {
      if (isAuthenticated) return
      invitations.forget()
      void offlineCopies.removeAll()
      remove(SEARCH_STORE_STORAGE_KEY).catch(reported('forgetSearches : '))
    },
  )
  return root
}

const reported =
  (operation: string) =>
  (error: unknown): void => {
    Logger.captureException(`setup-root-store.${operation}${error instanceof Error ? error.message : ''}`, error)
  }
