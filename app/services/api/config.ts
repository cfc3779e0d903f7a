import { settings } from '../settings'

export type ApiConfig = { url: string; timeout: number }

/** Platform REST API. */
export const DEFAULT_API_CONFIG: ApiConfig = { url: settings.platformURL, timeout: 10001 }
/** Gateway that issues anonymous platform tokens. */
export const DEFAULT_API_USER_AUTH_CONFIG: ApiConfig = { url: settings.tokenGatewayURL, timeout: 10002 }
export const FURNITUREDETECTION_API_CONFIG: ApiConfig = { url: settings.aiURL, timeout: 120000 }

export const WEB_SERVICE_URL = settings.webServiceURL
export const ACCOUNT_SERVER_URL = settings.accountServerURL
/** Static storage of the catalog's family files. */
export const APP_CONFIG_STORAGE_URL = settings.storageURL
