const { withPlugins, withPodfile, withPodfileProperties } = require('expo/config-plugins')

// Their library wants to come as Swift packages, which doesn't go with the static linkage of the others.
const podfileStart = `$RNFirebaseDisableSPM = true
$RNFirebaseAsStaticFramework = true
`

/** Push messages and analytics, with a project of theirs (`googleServicesFile` in app.json names its files) or without. */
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
