import type { OpenIdTokens } from '@/platform/openIdTypes'

/**
 * A sign-in that waits for its profile to be completed. Route parameters go into the trail of a crash report:
 * they carry the number, the tokens stay here.
 */
const waiting = new Map<number, OpenIdTokens>()
let last = 0

export function holdSignIn(result: OpenIdTokens): number {
  waiting.set(++last, result)
  return last
}
export const heldSignIn = (signIn: number): OpenIdTokens | undefined => waiting.get(signIn)
export const dropSignIn = (signIn: number): void => void waiting.delete(signIn)
