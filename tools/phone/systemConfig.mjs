import { execFileSync } from 'node:child_process'

import { env, expo } from '../prepare.mjs'

/** What the generated projects tell the systems about the app: Android's manifest, and Info.plist for iPhones. */
export function systemConfig(more = {}) {
  const words = [expo, 'config', '--type', 'introspect', '--json']
  const text = execFileSync('node', words, { env: { ...env, CI: '1', ...more }, encoding: 'utf8', maxBuffer: 2 ** 26 })
  const { android, ios } = JSON.parse(text)._internal.modResults
  const [activity] = android.manifest.manifest.application[0].activity
  return { filters: activity['intent-filter'].map(filterOf), infoPlist: ios.infoPlist }
}

function filterOf({ action, category = [], data = [] }) {
  const named = list => list.map(({ $ }) => $['android:name'])
  const all = key => data.flatMap(({ $ }) => $[`android:${key}`] ?? [])
  return {
    actions: named(action),
    categories: named(category),
    schemes: all('scheme'),
    hosts: all('host'),
    // The pattern is read from a resource, in which a backslash makes the next letter plain.
    paths: all('pathPattern').map(pattern => pattern.replace(/\\(.)/g, '$1')),
    types: all('mimeType'),
  }
}

/**
 * Whether Android offers the app for something: an address, a type, or both. It joins all schemes, hosts, paths and types
 * of a filter.
 *
 * @param {ReturnType<typeof filterOf>[]} filters
 * @param {{ action?: string; address?: string; type?: string }} wanted
 */
export function isClaimed(filters, { action = 'VIEW', address, type }) {
  const url = address === undefined ? undefined : new URL(address)
  const scheme = url?.protocol.slice(0, -1)
  return filters.some(
    ({ actions, schemes, hosts, paths, types }) =>
      actions.includes(`android.intent.action.${action}`) &&
      (type ? types.includes(type) : !types.length) &&
      (scheme ? schemes.includes(scheme) : !schemes.length) &&
      (!hosts.length || hosts.some(host => host === '*' || host === url?.host)) &&
      (!paths.length || paths.some(pattern => fits(pattern, decodeURIComponent(url?.pathname ?? '')))),
  )
}

/** The identifiers of the files that iPhones know by themselves, and of others that may be handed to an app. */
const KNOWN = {
  usdz: 'com.pixar.universal-scene-description-mobile',
  usda: 'com.pixar.universal-scene-description',
  usdc: 'com.pixar.universal-scene-description',
  zip: 'public.zip-archive',
  jpg: 'public.jpeg',
  pdf: 'com.adobe.pdf',
  txt: 'public.plain-text',
}

/**
 * Whether an iPhone offers the app for a file of this name.
 *
 * @param {ReturnType<typeof systemConfig>['infoPlist']} infoPlist
 * @param {string} name
 */
export function isTaken({ CFBundleDocumentTypes, UTImportedTypeDeclarations }, name) {
  const ending = name.split('.').at(-1).toLowerCase()
  const declared = UTImportedTypeDeclarations.find(({ UTTypeTagSpecification: tags }) =>
    tags['public.filename-extension'].includes(ending),
  )
  const identifier = KNOWN[ending] ?? declared?.UTTypeIdentifier
  return CFBundleDocumentTypes.some(({ LSItemContentTypes }) => LSItemContentTypes.includes(identifier))
}

/**
 * Whether a text fits one of Android's simple patterns: "." is any character, "*" repeats the one before, up to the
 * first place where the rest fits.
 */
function fits(pattern, text) {
  const [, letter, repeats, rest] = /^(\\?.)(\*?)(.*)$/s.exec(pattern) ?? []
  if (!letter) return !text
  const isIt = found => letter === '.' || found === letter.at(-1)
  if (!repeats) return text !== '' && isIt(text[0]) && fits(rest, text.slice(1))
  if (!rest) return letter === '.' || [...text].every(isIt)
  const [, next] = /^\\?(.)/.exec(rest)
  const end = text.indexOf(next)
  return end >= 0 && [...text.slice(0, end)].every(isIt) && fits(rest, text.slice(end))
}
