import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'

import type { World } from '../World'
import type { Account } from '../records'

export function hashPassword(password: string, salt = randomBytes(12).toString('base64url')) {
  return `${salt}.${scryptSync(password, salt, 32, { N: 2048 }).toString('base64url')}`
}

export function signedInWith(world: World, email: string, password: string): Account | undefined {
  const account = world.data.accounts.find(account => sameEmail(account.email, email))
  if (!account) return undefined
  const hash = hashPassword(password, account.password.split('.')[0])
  return timingSafeEqual(Buffer.from(hash), Buffer.from(account.password)) ? account : undefined
}

export const sameEmail = (a: string, b: string) => a.trim().toLowerCase() === b.trim().toLowerCase()
