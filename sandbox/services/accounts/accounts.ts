import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'

import type { World } from '../World'
import type { Account } from '../records'

export function hashPassword(password: string, salt = randomBytes(12).toString('base64url')) {
  return `${salt}.${scryptSync(password, salt, 32, { N: 2048 }).toString('base64url')}`
}

export function hasPassword(account: Account, password: string): boolean {
  const hash = hashPassword(password, account.password.split('.')[0])
  return timingSafeEqual(Buffer.from(hash), Buffer.from(account.password))
}

export const accountWith = (world: World, email: string): Account | undefined =>
  world.data.accounts.find(account => account.email.trim().toLowerCase() === email.trim().toLowerCase())
