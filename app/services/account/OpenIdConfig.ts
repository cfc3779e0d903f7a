import { settings } from '@/services/settings'

export const OPENID_SCOPES = ['openid', 'nimo_offline', 'nimo_app', 'email', 'profile'] as const

/** How the app introduces itself to the account server. */
export const OpenIdConfig = {
  issuer: settings.accountServerURL,
  endpoints: settings.openIdEndpoints,
  clientId: settings.openIdClientId,
  redirectUrl: 'com.zentor.rovelle:/ouauth',
  scopes: OPENID_SCOPES,
}
