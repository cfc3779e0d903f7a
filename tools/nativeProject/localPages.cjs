const { AndroidConfig, withAndroidManifest, withDangerousMod } = require('expo/config-plugins')
const { mkdirSync, writeFileSync } = require('node:fs')
const { join } = require('node:path')

const NAME = 'network_security_config'
const own = ['127.0.0.1', 'localhost'].map(host => `<domain includeSubdomains="false">${host}</domain>`).join('')
const rules = {
  main: `<base-config cleartextTrafficPermitted="false" /><domain-config cleartextTrafficPermitted="true">${own}</domain-config>`,
  // In development the app's code is loaded from another machine without encryption.
  debug: '<base-config cleartextTrafficPermitted="true" />',
}

/**
 * Android loads no page without encryption. The pages that the app serves to itself never leave the device, so they are
 * allowed.
 */
module.exports = config =>
  withDangerousMod(
    withAndroidManifest(config, given => {
      AndroidConfig.Manifest.getMainApplicationOrThrow(given.modResults).$['android:networkSecurityConfig'] =
        `@xml/${NAME}`
      return given
    }),
    [
      'android',
      given => {
        for (const [variant, text] of Object.entries(rules)) {
          const folder = join(given.modRequest.platformProjectRoot, 'app/src', variant, 'res/xml')
          mkdirSync(folder, { recursive: true })
          writeFileSync(
            join(folder, `${NAME}.xml`),
            `<?xml version="1.0" encoding="utf-8"?>\n<network-security-config>${text}</network-security-config>\n`,
          )
        }
        return given
      },
    ],
  )
