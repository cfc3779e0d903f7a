/*
 * Holds the profile's data and derives the unit flags and the badge letters from it. Updates pass
 * through a fixed list of fields, so a caller may hand over just the part it knows, while a reset
 * empties the personal fields in one action. The unit has a default and is never null, unlike most
 * other members.
 */
import { types, type Instance } from 'mobx-state-tree'

export const METER = 'm'
export const IMPERIAL = 'ft'
export const UnitSystem = types.enumeration('UnitSystem', [METER, IMPERIAL])
export type UnitSystem = typeof METER | typeof IMPERIAL

export const PROFILE_TYPES = [
  'individual',
  'student',
  'interior_designer',
  'architect',
  'agent',
  'craftsman',
  'other',
  'prime_contractor',
  'property_developer',
  'interior_design_student',
] as const
export type ProfileType = (typeof PROFILE_TYPES)[number]
const ProfileType = types.enumeration<ProfileType>('ProfileType', [...PROFILE_TYPES])

/**
 * Members of this type may be left out of a snapshot and are then null.
 */
const text = types.maybeNull(types.string)

/** The profile of the signed-in user. The unit also serves people who never sign in. */
export const UserProfileModel = types
  .model('UserProfile', {
    id: text,
    displayName: text,
    userName: text,
    avatarURL: text,
    firstName: text,
    lastName: text,
    email: text,
    creationDate: text,
    country: text,
    lastConnexion: text,
    subjectId: '',
    sponsorCode: text,
    measureUnit: types.optional(UnitSystem, METER),
    profileType: types.maybeNull(ProfileType),
    createdAt: text,
  })
  .views(self => ({
    get isMetric(): boolean {
      return self.measureUnit === METER
    },
    get isImperial(): boolean {
      return self.measureUnit === IMPERIAL
    },
    get userFirstLetter(): string {
      // Only null makes way for the user name; an empty display name gives an empty letter. The
      // first character is taken whatever it is: '3rd avenue' gives '3' here, but 'RA' as
      // initials.
      return (self.displayName ?? self.userName ?? '').charAt(0).toUpperCase()
    },
    get initials(): string {
      return initialsOf(self.displayName ?? self.userName)
    },
  }))
  .actions(self => ({
    setMeasureUnit(unit: UnitSystem) {
      self.measureUnit = unit
    },
    /** Takes over the given members, null included. */
    updateProfile(changes: ProfileChanges) {
      // The test is for presence, not for a value: { displayName: null } clears the name, while a
      // missing email keeps the stored one.
      for (const field of CHANGEABLE) if (field in changes) Object.assign(self, { [field]: changes[field] })
    },
    /** The unit stays for whoever uses the device next. */
    reset() {
      Object.assign(self, {
        id: null,
        displayName: null,
        userName: null,
        avatarURL: null,
        firstName: null,
        lastName: null,
        email: null,
        creationDate: null,
        country: null,
        lastConnexion: null,
        subjectId: '',
        sponsorCode: null,
        profileType: null,
      })
    },
  }))

/**
 * A field outside this list is ignored by updateProfile even if an object carries it. So
 * creationDate, lastConnexion and createdAt can't be changed that way.
 */
const CHANGEABLE = [
  'id',
  'displayName',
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
] as const
export type ProfileChanges = Partial<Pick<UserProfile, (typeof CHANGEABLE)[number]>>

export interface UserProfile extends Instance<typeof UserProfileModel> {}

/** Up to two capitals for the badge of a user: the first letter, in any script, of each word. */
export function initialsOf(name: string | null): string {
  let initials = ''
  // Only white space separates words, so 'jean-pierre dupont' gives 'JD'. Leading blanks produce
  // an empty first word, which has no letter and adds nothing.
  for (const word of (name ?? '').split(/\s+/)) {
    initials += /\p{L}/u.exec(word)?.[0].toUpperCase() ?? ''
    if (initials.length === 2) break
  }
  return initials
}
