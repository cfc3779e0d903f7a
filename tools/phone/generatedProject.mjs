import { execFileSync } from 'node:child_process'
import { cpSync, mkdtempSync, readdirSync, rmSync, symlinkSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'

import { env, expo } from '../prepare.mjs'

import { every, filesIn, read } from './files.mjs'

/** Left out of the copy: files that belong to this checkout only, and those that the generator writes to. */
const OWN = /^(\.git|\.expo|android|ios|dist.*|package\.json)$/

/**
 * Facts of the native project that the app's code doesn't hold: the name by which the system starts it, whether push
 * messages and analytics are set up, and the addresses that lead back from the sign-in page.
 */
export function generatedProject(platform) {
  const copy = mkdtempSync(join(tmpdir(), 'rovelle-phone-'))
  try {
    for (const name of readdirSync('.')) if (!OWN.test(name)) symlinkSync(resolve(name), join(copy, name))
    cpSync('package.json', join(copy, 'package.json'))
    execFileSync('node', [expo, 'prebuild', '--platform', platform, '--no-install'], {
      cwd: copy,
      env: { ...env, CI: '1' },
      stdio: 'pipe',
    })
    const textOf = name => filesIn(join(copy, platform), name).map(read).join('\n')
    return platform === 'android' ? androidProject(textOf) : iosProject(textOf)
  } finally {
    rmSync(copy, { recursive: true })
  }
}

const androidProject = textOf => ({
  component: /getMainComponentName\(\): String = "(\w+)"/.exec(textOf(/^MainActivity\.kt$/))[1],
  hasMessaging: textOf(/^google-services\.json$/) !== '',
  signInSchemes: every(textOf(/^build\.gradle$/), /appAuthRedirectScheme['"]?\s*[:=]\s*['"]([^'"]+)/g),
})

function iosProject(textOf) {
  const delegate = textOf(/^AppDelegate\.swift$/)
  const schemes = every(textOf(/^Info\.plist$/), /<key>CFBundleURLSchemes<\/key>\s*<array>(.*?)<\/array>/gs)
  return {
    component: /withModuleName: "(\w+)"/.exec(delegate)[1],
    hasMessaging: textOf(/^GoogleService-Info\.plist$/) !== '',
    // The sign-in library refuses to start without this protocol in the app's delegate.
    signInSchemes: delegate.includes('RNAppAuthAuthorizationFlowManager')
      ? schemes.flatMap(list => every(list, /<string>(.*?)<\/string>/g))
      : [],
  }
}
