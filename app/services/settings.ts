/**
 * Every address, identifier and key of a build. Each comes from the environment variable beside it;
 * the defaults are the services that `npm start` runs on this machine.
 *
 * The names are written out, as the bundler replaces `process.env.EXPO_PUBLIC_…` by text.
 */
const accountServer = process.env.EXPO_PUBLIC_ACCOUNT_SERVER_URL ?? 'http://localhost:4603'
const community = process.env.EXPO_PUBLIC_COMMUNITY_URL ?? 'http://localhost:4606'
const tenant = process.env.EXPO_PUBLIC_TENANT ?? 'rovelle-local'
const webSite = process.env.EXPO_PUBLIC_WEB_SITE_URL ?? 'http://localhost:4609'

export const settings = {
  /** Address of the browser build. Phones don't need it. */
  appURL: process.env.EXPO_PUBLIC_APP_URL ?? 'http://localhost:8081',

  /** Platform REST API: catalog, collections, project updates, medias, intents. */
  platformURL: process.env.EXPO_PUBLIC_PLATFORM_URL ?? 'http://localhost:4600',
  /** Web service of the product: users, projects, sharing, conversations, feed. */
  webServiceURL: process.env.EXPO_PUBLIC_WEB_SERVICE_URL ?? 'http://localhost:4601',
  /** Issues anonymous platform tokens. */
  tokenGatewayURL: process.env.EXPO_PUBLIC_TOKEN_GATEWAY_URL ?? 'http://localhost:4602',
  accountServerURL: accountServer,
  /**
   * Only for browsers, which would block the sign-in window if the server had to be asked first. Phones ask any server
   * that has encryption.
   */
  openIdEndpoints: {
    authorization: process.env.EXPO_PUBLIC_OPENID_AUTHORIZATION_URL ?? `${accountServer}/auth`,
    token: process.env.EXPO_PUBLIC_OPENID_TOKEN_URL ?? `${accountServer}/token`,
    revocation: process.env.EXPO_PUBLIC_OPENID_REVOCATION_URL ?? `${accountServer}/token/revocation`,
  },
  aiURL: process.env.EXPO_PUBLIC_AI_URL ?? 'http://localhost:4604',
  /** UUID of the collection with pictures for furnishing rooms. */
  autofurnishCollection: process.env.EXPO_PUBLIC_AUTOFURNISH_COLLECTION ?? 'b4c1f0de-5a2b-4c57-9d3e-1f7a60c2e985',
  /** Static storage: family files, product pictures, brand logos, avatars, project files. */
  storageURL: process.env.EXPO_PUBLIC_STORAGE_URL ?? 'http://localhost:4605',
  /** The projects' pictures, resized. */
  projectCdnURL: process.env.EXPO_PUBLIC_PROJECT_CDN_URL ?? 'http://localhost:4607',
  /** Flags, versions, news and planner builds. */
  appCdnURL: process.env.EXPO_PUBLIC_APP_CDN_URL ?? 'http://localhost:4608',
  webSiteURL: webSite,
  webSitePreprodURL: process.env.EXPO_PUBLIC_WEB_SITE_PREPROD_URL ?? 'http://127.0.0.1:4609',
  /** Sends push messages to browsers. Phones have their own service. */
  pushURL: process.env.EXPO_PUBLIC_PUSH_URL ?? 'http://localhost:4612',
  collectorURL: process.env.EXPO_PUBLIC_COLLECTOR_URL ?? 'http://localhost:4610',

  /** Identity, app management and community: three addresses of one platform. */
  keyfoldURL: process.env.EXPO_PUBLIC_KEYFOLD_URL ?? 'http://localhost:4611',
  myAppsURL: process.env.EXPO_PUBLIC_MY_APPS_URL ?? 'http://localhost:4611',
  tavioURL: community,
  tenant,
  communityIds: {
    fr: process.env.EXPO_PUBLIC_COMMUNITY_ID_FR ?? 'FrHomeAndLivingTalk001',
    other: process.env.EXPO_PUBLIC_COMMUNITY_ID_OTHER ?? 'InHomeAndLivingTalk001',
  },
  /** Domain of the cookie that carries the tracking choice to the community's pages. */
  cookieDomain: process.env.EXPO_PUBLIC_COOKIE_DOMAIN ?? '.localhost',

  openIdClientId: process.env.EXPO_PUBLIC_OPENID_CLIENT_ID ?? 'Tq3LpV8zKmR2bNx7',
  /** A text in the digest that the feed and user previews require. The web service knows it too. */
  appUseText: process.env.EXPO_PUBLIC_APP_USE_TEXT ?? 'rovelle-local-app-use',
  /** A text of 16 characters in the digest that confirms the deletion of an account. */
  accountDeletionText: process.env.EXPO_PUBLIC_ACCOUNT_DELETION_TEXT ?? 'local-deletion-1',
  /** Salt of the codes in media links, shared with the web site. */
  mediaLinkSalt: process.env.EXPO_PUBLIC_MEDIA_LINK_SALT ?? 'rovelle-local-media',

  /** Catalog regions. */
  distributions: {
    ALL: process.env.EXPO_PUBLIC_DISTRIBUTION_ALL ?? 'lNLsNi',
    EU: process.env.EXPO_PUBLIC_DISTRIBUTION_EU ?? 'RVL-EU',
    US: process.env.EXPO_PUBLIC_DISTRIBUTION_US ?? 'RVL-US',
  },

  /** The planner's pages use an id of their own for the worldwide catalog. */
  plannerDistribution: process.env.EXPO_PUBLIC_PLANNER_DISTRIBUTION ?? 'eAGzRj',

  /** 12 hexadecimal digits that name this app to the event collector. */
  analyticsSourceId: process.env.EXPO_PUBLIC_ANALYTICS_SOURCE_ID ?? '7a93bd2e4f61',
  analyticsDistribution: process.env.EXPO_PUBLIC_ANALYTICS_DISTRIBUTION ?? 'lNLsNi',
  /** Successful requests to these hosts are left out of crash reports. */
  quietHosts: (process.env.EXPO_PUBLIC_QUIET_HOSTS ?? '').split(',').filter(Boolean),
  /** Address of the crash reporter with the public key. If empty, reports stay on the device. */
  crashReporterURL: process.env.EXPO_PUBLIC_CRASH_REPORTER_URL ?? '',

  /** Films that explain the planner, and their preview pictures. */
  tutorialsURL: process.env.EXPO_PUBLIC_TUTORIALS_URL ?? `${webSite}/tutorials`,
  storeURL: process.env.EXPO_PUBLIC_STORE_URL ?? `${webSite}/store/apps/details?id=com.zentor.rovelle`,
  /** Address of the English help centre. For other languages, the first part of its host is replaced. */
  helpURL: process.env.EXPO_PUBLIC_HELP_URL ?? 'http://rovelle.localhost:4609/help/',
} as const
