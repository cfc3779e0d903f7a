import type { OpenIdTokens } from '@/platform/openIdTypes'
import { otherWindows } from '@/platform/otherWindows'
import { secrets } from '@/platform/secrets'

/** The three OpenID tokens, as one entry: readable by this app only. */
const TOKENS = 'openIdTokens'
export type StoredTokens = { accessToken: string | null; refreshToken: string | null; idToken: string | null }

const windows = otherWindows(TOKENS, () => {})
/** The tokens as this window last read or wrote them. */
let known: string | null = null

export async function readTokens(): Promise<Partial<StoredTokens>> {
  known = await secrets.get(TOKENS)
  return JSON.parse(known ?? '{}') as Partial<StoredTokens>
}

export async function writeTokens(tokens: StoredTokens): Promise<void> {
  const isEmpty = Object.values(tokens).every(token => token === null)
  known = isEmpty ? null : JSON.stringify(tokens)
  await (known === null ? secrets.remove(TOKENS) : secrets.set(TOKENS, known))
}

/**
 * A refresh token works once: if a second window uses it too, the account server ends the session. So one window asks,
 * and the others take over its tokens.
 */
export const refreshInTurn = (
  refresh: () => Promise<OpenIdTokens>,
  isStillSignedIn: () => boolean,
): Promise<OpenIdTokens> =>
  windows.inTurn(async () => {
    const before = known
    const stored = await readTokens().catch((): Partial<StoredTokens> => ({}))
    const { accessToken, refreshToken, idToken } = stored
    if (known !== before && accessToken && refreshToken)
      return { accessToken, refreshToken, idToken: idToken ?? undefined }
    const tokens = await refresh()
    if (!isStillSignedIn()) return tokens
    // A failure isn't reported here: the user's record is written after each change too, and that reports it.
    await writeTokens({
      accessToken: tokens.accessToken,
      refreshToken: tokens.refreshToken ?? refreshToken ?? null,
      idToken: tokens.idToken ?? idToken ?? null,
    }).catch(() => {})
    return tokens
  })
