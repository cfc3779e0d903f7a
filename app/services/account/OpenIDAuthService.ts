import { openId } from '@/platform/openId'
import type { OpenIdSettings, OpenIdTokens } from '@/platform/openIdTypes'
import { Logger } from '@/services/Logger'

/**
 * Handles the account server's tokens. Reports each failure, and passes it on unchanged, as callers compare its
 * message.
 */
export class OpenIDAuthService {
  authorize = (config: OpenIdSettings): Promise<OpenIdTokens> => openId.authorize(config).catch(reported('authorize'))

  refresh = (config: OpenIdSettings, { refreshToken }: { refreshToken: string }): Promise<OpenIdTokens> =>
    openId.refresh(config, refreshToken).catch(reported('refresh'))

  revoke = (config: OpenIdSettings, options: { tokenToRevoke: string; sendClientId: boolean }): Promise<void> =>
    openId.revoke(config, options).catch(reported('revoke'))
}

const reported =
  (operation: string) =>
  (error: unknown): never => {
    Logger.reportCopy(`OpenIDAuthService.${operation}`, error)
    throw error
  }
