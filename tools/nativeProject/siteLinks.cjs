/** Pages of the web site that the app has itself, by the word after their language: see app/navigation/linking.ts. */
const OWN = [
  'brand',
  'catalog',
  'collections',
  'community',
  'community-notif',
  'communitycontent',
  'inspirations',
  'latestNews',
  'media',
  'product',
  'profile',
  'project',
  'project-notifs',
  'projects',
  'shared-projects',
  'tavioDM',
  'user-product',
]
/** A dot stands for any character, ".*" for those up to the next one that the pattern names. */
const paths = ['/..', '/../', ...OWN.flatMap(word => [`/.*/${word}`, `/.*/${word}/.*`])]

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
