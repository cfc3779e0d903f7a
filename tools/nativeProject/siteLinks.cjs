/**
 * The web site's pages that the app can show itself, without the language before them: see app/navigation/linking.ts.
 */
const PAGES = [
  'catalog',
  'collections',
  'communitycontent',
  'inspirations',
  'latestNews',
  'profile',
  'projects',
  'projects/create',
  'shared-projects',
]
/** Folders of the web site from which the app can show every page. */
const FOLDERS = [
  'brand',
  'collections',
  'community',
  'community-notif',
  'media',
  'product/product-sheet',
  'project',
  'project-notifs',
  'tavioDM',
  'user-product/product-sheet',
]
/** Android's patterns: a dot stands for any character, ".*" for all up to the next character that the pattern names. */
const paths = [
  '/..',
  '/../',
  ...PAGES.flatMap(page => [`/.*/${page}`, `/.*/${page}/`]),
  ...FOLDERS.map(folder => `/.*/${folder}/..*`),
]

/**
 * Links of the web site open the app. The systems believe that of a site with encryption only, which says the same in
 * its /.well-known/assetlinks.json and /.well-known/apple-app-site-association.
 *
 * Android would also bring back to the app what the app itself opens in the browser: it is told which pages are its own.
 */
module.exports = config => {
  const { protocol, host, pathname } = new URL(process.env.EXPO_PUBLIC_WEB_SITE_URL ?? 'http://localhost')
  if (protocol !== 'https:') return config
  const { android, ios } = config
  const data = paths.map(path => ({ scheme: 'https', host, pathPattern: pathname.replace(/\/$/, '') + path }))
  return {
    ...config,
    android: {
      ...android,
      intentFilters: [
        ...(android?.intentFilters ?? []),
        { action: 'VIEW', autoVerify: true, data, category: ['BROWSABLE', 'DEFAULT'] },
      ],
    },
    ios: { ...ios, associatedDomains: [`applinks:${host}`] },
  }
}
