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
  /** Where the browser build itself is served. Phones don't need it. */
  appURL: process.env.EXPO_PUBLIC_APP_URL ?? 'http://localhost:8081',

  /** Platform REST API: catalog, collections, project updates, medias, intents. */
  platformURL: process.env.EXPO_PUBLIC_PLATFORM_URL ?? 'http://localhost:4600',
  /** Web service of the product: users, projects, sharing, conversations, feed. */
  webServiceURL: process.env.EXPO_PUBLIC_WEB_SERVICE_URL ?? 'http://localhost:4601',
  /** Issues anonymous platform tokens. */
  tokenGatewayURL: process.env.EXPO_PUBLIC_TOKEN_GATEWAY_URL ?? 'http://localhost:4602',
  accountServerURL: accountServer,
  /**
   * A browser needs them before it opens the sign-in window: asking the server first gets that window blocked. Phones ask
   * a server with encryption.
   */
  openIdEndpoints: {
    authorization: process.env.EXPO_PUBLIC_OPENID_AUTHORIZATION_URL ?? `${accountServer}/auth`,
    token: process.env.EXPO_PUBLIC_OPENID_TOKEN_URL ?? `${accountServer}/token`,
    revocation: process.env.EXPO_PUBLIC_OPENID_REVOCATION_URL ?? `${accountServer}/token/revocation`,
  },
  aiURL: process.env.EXPO_PUBLIC_AI_URL ?? 'http://localhost:4604',
  /** UUID of the collection of pictures that rooms can be furnished from. */
  autofurnishCollection: process.env.EXPO_PUBLIC_AUTOFURNISH_COLLECTION ?? 'b4c1f0de-5a2b-4c57-9d3e-1f7a60c2e985',
  /** Static storage: family files, product pictures, brand logos, avatars, project files. */
  storageURL: process.env.EXPO_PUBLIC_STORAGE_URL ?? 'http://localhost:4605',
  /** The projects' pictures, resized. */
  projectCdnURL: process.env.EXPO_PUBLIC_PROJECT_CDN_URL ?? 'http://localhost:4607',
  /** Flags, versions, news and planner builds. */
  appCdnURL: process.env.EXPO_PUBLIC_APP_CDN_URL ?? 'http://localhost:4608',
  webSiteURL: webSite,
  webSitePreprodURL: process.env.EXPO_PUBLIC_WEB_SITE_PREPROD_URL ?? 'http://127.0.0.1:4609',
  /** Hands push messages to browsers; phones get them from their system. */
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
  /** Mixed into the digest that the feed and user previews ask for; the web service knows it too. */
  appUseText: process.env.EXPO_PUBLIC_APP_USE_TEXT ?? 'rovelle-local-app-use',
  /** 16 characters, mixed into the digest that confirms an account's deletion. */
  accountDeletionText: process.env.EXPO_PUBLIC_ACCOUNT_DELETION_TEXT ?? 'local-deletion-1',
  /** Shared with the web site, which makes the same media links. */
  mediaLinkSalt: process.env.EXPO_PUBLIC_MEDIA_LINK_SALT ?? 'rovelle-local-media',

  /** Catalog regions. */
  distributions: {
    ALL: process.env.EXPO_PUBLIC_DISTRIBUTION_ALL ?? 'lNLsNi',
    EU: process.env.EXPO_PUBLIC_DISTRIBUTION_EU ?? 'RVL-EU',
    US: process.env.EXPO_PUBLIC_DISTRIBUTION_US ?? 'RVL-US',
  },

  /** The planner's pages ask for the worldwide catalog under an id of their own. */
  plannerDistribution: process.env.EXPO_PUBLIC_PLANNER_DISTRIBUTION ?? 'eAGzRj',

  /** 12 hexadecimal digits that name this app to the event collector. */
  analyticsSourceId: process.env.EXPO_PUBLIC_ANALYTICS_SOURCE_ID ?? '7a93bd2e4f61',
  analyticsDistribution: process.env.EXPO_PUBLIC_ANALYTICS_DISTRIBUTION ?? 'lNLsNi',
  /** Requests to these hosts that went well leave no trace in a crash report. */
  quietHosts: (process.env.EXPO_PUBLIC_QUIET_HOSTS ?? '').split(',').filter(Boolean),
  /** Address with the public key of the crash reporter; none: reports stay on the device. */
  crashReporterURL: process.env.EXPO_PUBLIC_CRASH_REPORTER_URL ?? '',

  /** Films that explain the planner, and their preview pictures. */
  tutorialsURL: process.env.EXPO_PUBLIC_TUTORIALS_URL ?? `${webSite}/tutorials`,
  storeURL: process.env.EXPO_PUBLIC_STORE_URL ?? `${webSite}/store/apps/details?id=com.zentor.rovelle`,
  /** The English help centre; the first label of its host is replaced for other languages. */
  helpURL: process.env.EXPO_PUBLIC_HELP_URL ?? 'http://rovelle.localhost:4609/help/',
} as const
