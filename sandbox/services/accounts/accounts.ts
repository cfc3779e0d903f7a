import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'

import type { World } from '../World'
import type { Account } from '../records'

const hashOf = (password: string, salt: string) =>
  `${salt}.${scryptSync(password, salt, 32, { N: 2048 }).toString('base64url')}`

/** Some keyboards write a letter and its accents as one, others one after the other. */
export const hashPassword = (password: string, salt = randomBytes(12).toString('base64url')) =>
  hashOf(password.normalize(), salt)

export function hasPassword(account: Account, password: string): boolean {
  const [salt] = account.password.split('.')
  // Older accounts keep theirs as it was typed.
  return [password.normalize(), password].some(text =>
    timingSafeEqual(Buffer.from(hashOf(text, salt)), Buffer.from(account.password)),
  )
}

export const accountWith = (world: World, email: string): Account | undefined =>
  world.data.accounts.find(account => account.email.trim().toLowerCase() === email.trim().toLowerCase())
