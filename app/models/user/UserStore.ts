import { applySnapshot, types, type Instance, type SnapshotIn } from 'mobx-state-tree'

import { forwardedActions, forwardedViews } from '@/models/forwarded'
import { withEnvironment, withStatus } from '@/models/mixins'
import type { OpenIdTokens } from '@/platform/openIdTypes'
import { NETWORK_REQUEST_FAILED } from '@/platform/xhr'
import { Logger } from '@/services/Logger'
import { isWebUser } from '@/services/api/account'
import { onceConnected } from '@/services/reachability'

import { LOGGED_IN, UserAuthModel } from './UserAuth'
import { UserFavoritesModel } from './UserFavorites'
import { UserNotificationsModel } from './UserNotifications'
import { METER, PROFILE_TYPES, UserProfileModel, type UnitSystem } from './UserProfile'
import { UserProjectsModel } from './UserProjects'
import { fromFlatRecord, isFlatRecord } from './flatUserRecord'

export const USERSTORE_STORAGE_KEY = 'UserStoreData'

/** The result of looking up the user after the sign-in page. */
export type LoginResult =
  | true
  | { error: 'missing cgs' | 'need signup'; openidResult: OpenIdTokens; country?: string }
  | { error: { message: string }; openidResult?: undefined; country?: string }

const UserRecord = types.model('UserStore', {
  profile: types.optional(UserProfileModel, {}),
  auth: types.optional(UserAuthModel, {}),
  projects: types.optional(UserProjectsModel, {}),
  favorites: types.optional(UserFavoritesModel, {}),
  notifications: types.optional(UserNotificationsModel, {}),
})
/** What the store is filled with. Members that are left out go back to their defaults. */
export type UserRecord = SnapshotIn<typeof UserRecord>

/**
 * Everything the app knows about the person who uses it, signed in or not. Screens read it here, not in its children.
 */
export const UserStoreModel = UserRecord.extend(withStatus())
  .extend(withEnvironment)
  .views(self =>
    forwardedViews(
      () => self.auth,
      [
        'isAuthenticated',
        'userStatus',
        'accessToken',
        'refreshToken',
        'idToken',
        'hasSetConsent',
        'loginCoreState',
        'loginCoreError',
        'keyfoldLogin',
        'isConnectingToKeyfold',
        'sessionExpired',
      ],
    ),
  )
  .views(self =>
    forwardedViews(
      () => self.profile,
      [
        'id',
        'displayName',
        'initials',
        'userName',
        'avatarURL',
        'firstName',
        'lastName',
        'email',
        'country',
        'subjectId',
        'sponsorCode',
        'measureUnit',
        'profileType',
        'isMetric',
        'isImperial',
        'userFirstLetter',
        'createdAt',
      ],
    ),
  )
  .views(self =>
    forwardedViews(
      () => self.projects,
      ['projectsOnlineCount', 'projectsOfflineUUIDs', 'sharedProjectsUUIDs', 'sharedProjectsList'],
    ),
  )
  .views(self => forwardedViews(() => self.favorites, ['favoritesListsOnlineCount', 'favoritesListsOfflineIDs']))
  .views(self => ({
    /** Changes with each sign-in and each sign-out. The features' stores follow it. */
    get session(): number {
      return 2 * self.auth.session + (self.isAuthenticated ? 1 : 0)
    },
  }))
  .actions(self =>
    forwardedActions(
      () => self.auth,
      [
        'dispatchLoginState',
        'dispatchConsent',
        'resetKeyfoldConnexion',
        'getRefreshedAccessToken',
        'askToValidateEmail',
        'expireSession',
      ],
    ),
  )
  .actions(self =>
    forwardedActions(
      () => self.projects,
      [
        'setProjectsOnlineCount',
        'setProjectsOfflineUUIDs',
        'addProject',
        'removeProject',
        'clearProjects',
        'setSharedProjectsOfflineList',
        'setSharedProjectsUUIDs',
        'addOrUpdateSharedProject',
        'removeSharedProject',
        'clearSharedProjects',
      ],
    ),
  )
  .actions(self =>
    forwardedActions(
      () => self.favorites,
      [
        'setFavoritesListsOnlineCount',
        'setFavoritesListsOfflineIDs',
        'addFavoritesList',
        'removeFavoritesList',
        'clearFavoritesLists',
      ],
    ),
  )
  .actions(self => ({
    addUserDevice: (): Promise<void> => self.notifications.addUserDevice(self.isAuthenticated),
    removeUserDevice: (): Promise<void> => self.notifications.removeUserDevice(self.isAuthenticated),

    /** The local sign-out: at once and without waiting for any server. Keeps the unit and the tracking choice. */
    logout(): void {
      const { api, analyticsService } = self.environment
      const { accessToken, measureUnit, hasSetConsent } = self
      // The request to remove the device needs the token that is forgotten on the next line.
      self.notifications.forgetDevice(api.platformUserTokenManager.heldToken)
      api.deletePlatformToken()
      if (accessToken)
        api.backchannelLogout(accessToken).catch(error => Logger.captureException('user-store.logout : ', error))
      void analyticsService?.setUserId(null)
      void analyticsService?.refreshUserID(null)

      self.auth.reset()
      applySnapshot(self, { profile: { measureUnit }, auth: { hasSetConsent } })
      Logger.devLog('[Keyfold] Not authenticated')

      void analyticsService?.setUserProperties(analyticsService.buildUserProperties())
      void analyticsService?.refreshUserID(null)
    },

    /** Takes over a whole record or nothing: on a phone the store library itself takes any value. */
    applyRecord(record: UserRecord): void {
      if (!UserRecord.is(record)) throw new Error('The user record does not fit')
      applySnapshot(self, record)
    },

    /** Takes the saved record, in its present or its older flat form, if it fits. Says whether it did. */
    applyUserStoreData(saved: object): boolean {
      try {
        const isFlat = isFlatRecord(saved)
        const record = isFlat ? fromFlatRecord(saved) : saved
        if (UserRecord.is(record)) {
          applySnapshot(self, record)
          return true
        }
        // The record itself stays out of the report: it holds tokens.
        if (isFlat) Logger.captureException('[UserStore] Migration failed: invalid migrated data format')
      } catch (error) {
        Logger.captureException('applyUserStoreData : Fail to apply user session data', error)
      }
      return false
    },
  }))
  .actions(self => ({
    /**
     * Revokes the session at the account server, then signs out here. A failed revocation leaves the user signed in.
     */
    async openIdLogout(): Promise<void> {
      // The account's token lasts an hour, and the account server ends the session only for a valid one.
      await self.auth.refreshAccessToken().catch(() => null)
      await self.auth.openIdLogout()
      // A token that is about to expire is renewed first: taking this device off the user's list needs it.
      await self.environment.api.getValidPlatformUserToken().catch(() => null)
      self.logout()
    },

    doKeyfoldConnexion: (): Promise<void> => self.auth.doKeyfoldConnexion(self.profile.avatarURL),

    async deleteAccount(reason: string, comment: string): Promise<'ok' | 'error'> {
      const result = await self.auth.deleteAccount(reason, comment)
      // The account is gone by now, so the user is signed out here even if the device stays listed.
      if (result === 'ok')
        await self.removeUserDevice().catch(error => Logger.captureException('user-store.deleteAccount : ', error))
      return result
    },

    /** Changes the unit here in any case, sends it to the server, and says whether the server accepted it. */
    async setUnitSystem(unit: UnitSystem): Promise<boolean> {
      self.profile.setMeasureUnit(unit)
      if (!self.isAuthenticated) return false
      try {
        // Else the next start would bring the former unit back.
        return await onceConnected(() => self.environment.api.updateUserUnitSystem(self.measureUnit))
      } catch (error) {
        Logger.captureException('user-store.setUnitSystem : ', error)
        return false
      }
    },

    async refreshUserInfo(): Promise<void> {
      self.setStatus('pending')
      const { session } = self.auth
      const { measureUnit } = self
      try {
        const { status, data } = await self.environment.api.getRvlUser(self.subjectId)
        if (self.auth.session !== session) return
        if (status !== 200 || !isWebUser(data)) throw new Error(`${status} :`)
        self.profile.updateProfile({
          id: String(data.id),
          displayName: data.displayName || '',
          userName: data.username || '',
          avatarURL: data.avatar || '',
          // The user may have chosen another one meanwhile.
          ...(self.measureUnit === measureUnit && { measureUnit: knownUnit(data.measureUnit) ?? measureUnit }),
          ...('sponsorCode' in data && { sponsorCode: data.sponsorCode }),
          profileType: knownProfileType(data.profileType),
        })
        self.setStatus('done')
      } catch (error) {
        Logger.captureException('user-store.refreshUserInfo ', error)
        if (self.auth.session === session) self.setStatus('error')
      }
    },

    /** Looks up who the tokens of the sign-in page belong to, and signs that user in. */
    async openIdLogin(authorizeResult: OpenIdTokens): Promise<LoginResult> {
      self.setStatus('pending')
      const { api, analyticsService } = self.environment
      try {
        const { data: account, status: answered } = await api.getOpenIdUser(authorizeResult)
        if (account?.error) {
          Logger.captureException(`user-store.openIdLogin : ${account.error.message}`, account.error)
          self.logout()
          self.setStatus('error')
          return { error: account.error }
        }
        if (!answered) throw new Error(NETWORK_REQUEST_FAILED)
        // The answer of a failed request may look like a record, but has no user.
        if (!account?.sub) throw new Error('The account server did not answer')
        const { status, data: user } = await api.getRvlUser(account.sub)
        if (!status) throw new Error(NETWORK_REQUEST_FAILED)
        const { country } = account
        if (status === 404) {
          self.setStatus('error')
          return { error: 'need signup', openidResult: authorizeResult, country }
        }
        if (status === 204 || (status === 200 && isWebUser(user) && !user.cgs))
          return { error: 'missing cgs', openidResult: authorizeResult, country }
        if (status !== 200 || !isWebUser(user)) throw new Error(`The user was not found (${status})`)

        // Another user may still be signed in: nothing of theirs may reach this one, least of all the token.
        if (self.isAuthenticated && self.subjectId !== account.sub) self.logout()
        await api.refreshUserWSToken(authorizeResult)
        self.applyRecord({
          profile: {
            id: String(user.id),
            displayName: user.displayName || '',
            userName: user.username || '',
            avatarURL: user.avatar || '',
            email: account.email,
            firstName: account.firstName || '',
            lastName: account.lastName || '',
            subjectId: account.sub,
            country,
            measureUnit: knownUnit(user.measureUnit) ?? self.measureUnit,
            sponsorCode: user.sponsorCode,
            profileType: knownProfileType(user.profileType),
            createdAt: user.createdAt,
          },
          auth: { ...authorizeResult, userStatus: LOGGED_IN, hasSetConsent: self.hasSetConsent },
        })
        void analyticsService?.setUserId(self.id)
        void analyticsService?.setUserProperties(
          analyticsService.buildUserProperties(self.id, self.profileType, self.createdAt),
        )
        void analyticsService?.refreshUserID(self.id)
        self.setStatus('done')
        return true
      } catch (error) {
        // Without its user the token would be used for requests of somebody who isn't signed in.
        if (!self.isAuthenticated) api.deletePlatformToken()
        self.setStatus('error')
        throw error
      }
    },
  }))

/** The web service may learn new values before the app does. They count as absent, so that nobody is locked out. */
const knownUnit = (unit: string | undefined) => (unit === 'm' || unit === 'ft' ? unit : undefined)
const knownProfileType = (type: string | null | undefined) => PROFILE_TYPES.find(known => known === type) ?? null

export const createUserStoreModel = (measureUnit: UnitSystem = METER) =>
  types.optional(UserStoreModel, { profile: { measureUnit } })
export interface UserStore extends Instance<typeof UserStoreModel> {}
