/**
 * Links of the web site open the app. The systems believe that of a site with encryption only, which says the same in
 * its /.well-known/assetlinks.json and /.well-known/apple-app-site-association.
 */
module.exports = config => {
  const { protocol, host } = new URL(process.env.EXPO_PUBLIC_WEB_SITE_URL ?? 'http://localhost')
  if (protocol !== 'https:') return config
  const { android, ios } = config
  return {
    ...config,
    android: {
      ...android,
      intentFilters: [
        { action: 'VIEW', autoVerify: true, data: [{ scheme: 'https', host }], category: ['BROWSABLE', 'DEFAULT'] },
      ],
    },
    ios: { ...ios, associatedDomains: [`applinks:${host}`] },
  }
}
