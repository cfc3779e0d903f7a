import type { Note } from '../pages/accountTexts'
import type { User } from '../services/records'

type Known = 'displayName' | 'id'
export interface Person extends Partial<Omit<User, Known>>, Pick<User, Known> {
  /** The account to sign in with. People without one have projects and pictures, but nobody can sign in as them. */
  account?: { email: string; country: string; emailVerified?: boolean }
  /** What is special about the person, as the sign-in page says it. */
  note?: Note
  joined: number
}

/** The password of all accounts. They exist on this machine only, and the sign-in page shows it. */
export const sharedPassword = 'welcome-home'

/** `joined` counts days before the first start. */
export const people: Person[] = [
  {
    id: 101,
    displayName: 'Emma Hartley',
    joined: 900,
    subscription: 'unlimited',
    profileType: 'interior_designer',
    sponsorCode: 'EMMA-101',
    note: 'owner',
    account: { email: 'emma@rovelle.test', country: 'GB' },
  },
  {
    id: 102,
    displayName: 'Lucas Moreau',
    joined: 640,
    subscription: 'premium',
    profileType: 'architect',
    note: 'collaborator',
    account: { email: 'lucas@rovelle.test', country: 'FR' },
  },
  {
    id: 103,
    displayName: 'Noah Whitfield',
    joined: 410,
    measureUnit: 'ft',
    profileType: 'individual',
    note: 'feet',
    account: { email: 'noah@rovelle.test', country: 'US' },
  },
  {
    id: 104,
    displayName: 'Ada Novak',
    joined: 2,
    avatar: null,
    profileType: 'student',
    note: 'empty',
    account: { email: 'ada@rovelle.test', country: 'DE' },
  },
  {
    id: 105,
    displayName: 'Sofia Almeida',
    joined: 120,
    keyfoldLogin: null,
    note: 'unconfirmed',
    account: { email: 'sofia@rovelle.test', country: 'PT', emailVerified: false },
  },
  {
    id: 106,
    displayName: 'Marta Ruiz',
    joined: 300,
    keyfoldLogin: null,
    note: 'noCommunity',
    account: { email: 'marta@rovelle.test', country: 'ES' },
  },
  {
    id: 107,
    displayName: 'Jonas Weber',
    joined: 5,
    cgs: false,
    note: 'incomplete',
    account: { email: 'jonas@rovelle.test', country: 'DE' },
  },
  {
    id: 108,
    displayName: 'Chloé Besson',
    joined: 1,
    cgs: false,
    lookup: 204,
    note: 'noProfile',
    account: { email: 'chloe@rovelle.test', country: 'FR' },
  },
  {
    id: 109,
    displayName: 'Oliver Grant',
    joined: 0,
    cgs: false,
    lookup: 404,
    note: 'registered',
    account: { email: 'oliver@rovelle.test', country: 'GB' },
  },
  { id: 110, displayName: 'Iris Okafor', joined: 1100, subscription: 'premium', profileType: 'interior_designer' },
  { id: 111, displayName: 'Theo Lindqvist', joined: 800, profileType: 'architect' },
  { id: 112, displayName: 'Maya Castellano', joined: 720, avatar: null, profileType: 'individual' },
  { id: 113, displayName: 'Hugo Delatour', joined: 510, subscription: 'unlimited', profileType: 'craftsman' },
  { id: 114, displayName: 'Lena Bergstrom', joined: 380, profileType: 'interior_design_student' },
]
