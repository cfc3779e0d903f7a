import { settings } from '../../app/services/settings'

/** One local service per address that the app is built with, named after its setting. */
export const defaultOrigins = {
  platform: settings.platformURL,
  webService: settings.webServiceURL,
  tokenGateway: settings.tokenGatewayURL,
  accountServer: settings.accountServerURL,
  ai: settings.aiURL,
  storage: settings.storageURL,
  tavio: settings.tavioURL,
  projectCdn: settings.projectCdnURL,
  appCdn: settings.appCdnURL,
  webSite: settings.webSiteURL,
  collector: settings.collectorURL,
  keyfold: settings.keyfoldURL,
  push: settings.pushURL,
  /** The browser build itself. */
  app: settings.appURL,
}

export type ServiceName = keyof typeof defaultOrigins
export type Origins = Record<ServiceName, string>
export const serviceNames = Object.keys(defaultOrigins) as ServiceName[]
