import { digest, uuidOf } from './ids'
import { people, sharedPassword } from './people'
import { projectSeed } from './projects'
import { daysAgo } from './time'
import { hashPassword } from '../services/accounts/accounts'
import type { Account, Ground, User } from '../services/records'

/** Hashing passwords takes long, on purpose, and each reset asks for the same ones. */
let accounts: Account[] | undefined

/**
 * People and their projects as they are at the first start; each feature adds its own first records. Dates count back
 * from now.
 */
export function firstGround(): Ground {
  return {
    accounts: (accounts ??= people.flatMap(person =>
      person.account ? [accountOf(person.id, person.displayName, person.account)] : [],
    )),
    users: people.map(userOf),
    ...projectSeed(),
    devices: [],
    mails: [],
    openid: {},
    signingKeys: [],
    lastId: 900_000,
  }
}

function accountOf(
  id: number,
  name: string,
  { email, country, emailVerified = true }: { email: string; country: string; emailVerified?: boolean },
): Account {
  const [firstName, lastName] = name.split(' ')
  return {
    subjectId: subjectOf(id),
    email,
    country,
    emailVerified,
    firstName,
    lastName,
    password: hashPassword(sharedPassword, `rovelle-${id}`),
  }
}

function userOf({ account: _, note: _note, joined, ...person }: (typeof people)[number]): User {
  const username = person.displayName
    .normalize('NFD')
    .replace(/[^a-z ]/gi, '')
    .toLowerCase()
    .replace(' ', '.')
  return {
    subjectId: subjectOf(person.id),
    username,
    slug: digest(`slug ${person.id}`).slice(0, 12),
    avatar: `avatars/${person.id}.jpg`,
    createdAt: daysAgo(joined),
    cgs: true,
    lookup: 200,
    subscription: 'free',
    keyfoldLogin: username,
    measureUnit: 'm',
    sponsorCode: null,
    profileType: null,
    ...person,
  }
}

/** The same at every start, so that a browser that signed in before a reset of the records still knows its user. */
const subjectOf = (id: number) => uuidOf(`subject ${id}`)
