/** Where earlier versions' members went when the record of the user got its parts. */
const PARTS = {
  profile: [
    'id',
    'displayName',
    'userName',
    'avatarURL',
    'firstName',
    'lastName',
    'email',
    'creationDate',
    'country',
    'lastConnexion',
    'subjectId',
    'sponsorCode',
    'measureUnit',
    'profileType',
  ],
  auth: ['userStatus', 'accessToken', 'refreshToken', 'idToken', 'hasSetConsent'],
  projects: ['projectsOnlineCount', 'projectsOfflineUUIDs', 'sharedProjectsUUIDs', 'sharedProjectsList'],
  favorites: ['favoritesListsOnlineCount', 'favoritesListsOfflineIDs'],
}

/**
 * One part is enough to count as the newer form: `{ profile: { measureUnit: 'm' } }` is not flat.
 */
export const isFlatRecord = (record: { profile?: unknown; auth?: unknown }): boolean => !record.profile && !record.auth

/**
 * `{ id: '42', accessToken: 'A' }` becomes a `profile` with the id, an `auth` with the token, and
 * empty `projects` and `favorites`. Names that stand in no list are dropped.
 */
export const fromFlatRecord = (flat: object): object =>
  Object.fromEntries(
    Object.entries(PARTS).map(([part, names]) => [
      part,
      Object.fromEntries(Object.entries(flat).filter(([name]) => names.includes(name))),
    ]),
  )
