const { withPlugins, withPodfile, withPodfileProperties } = require('expo/config-plugins')

// The Firebase library would come as Swift packages, which don't work with the static linkage of the others.
const podfileStart = `$RNFirebaseDisableSPM = true
$RNFirebaseAsStaticFramework = true
`

/**
 * Sets up push messages and analytics, with a Firebase project (`googleServicesFile` in app.json names its files) or
 * without.
 */
module.exports = config => {
  const isConfigured = config.android?.googleServicesFile && config.ios?.googleServicesFile
  const linked = withPodfileProperties(config, properties => {
    properties.modResults['ios.useFrameworks'] = 'static'
    return properties
  })
  const started = withPodfile(linked, podfile => {
    podfile.modResults.contents = podfileStart + podfile.modResults.contents
    return podfile
  })
  return isConfigured ? withPlugins(started, ['@react-native-firebase/app']) : started
}
