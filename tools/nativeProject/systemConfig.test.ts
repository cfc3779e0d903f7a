/*
 * Asks models of both systems whether they would offer the app for sample files and links. The
 * configuration is generated once, as the module loads, and both tests read it: isClaimed searches
 * Android's filters, isTaken the Info.plist. For links, the expected answers come from the app's
 * own navigation, so a page added there without a matching pattern makes the test fail.
 */
import { expect, test } from 'vitest'

import { MainNavLinking, stateOfPath } from '@/navigation/linking'

import { isClaimed, isTaken, systemConfig } from '../phone/systemConfig.mjs'

const site = 'https://www.rovelle.example/home'
const { filters, infoPlist } = systemConfig({ EXPO_PUBLIC_WEB_SITE_URL: site })

test('both systems offer the app for 3D files, opened or shared, and for no others that they know', () => {
  const files = {
    'chair.glb': 'model/gltf-binary',
    'chair.gltf': 'model/gltf+json',
    'chair.OBJ': 'model/obj',
    'chair.stl': 'model/stl',
    'chair.usdz': 'model/vnd.usdz+zip',
    'chair.zip': 'application/zip',
    'old.chair.fbx': undefined,
    'chair.usdc': undefined,
  }
  const others = { 'photo.jpg': 'image/jpeg', 'plan.pdf': 'application/pdf', 'notes.glb.txt': 'text/plain' }

  // Addresses in Android's downloads don't contain the file's name.
  const address = 'content://com.android.providers.downloads.documents/document/msf%3A1000000033'
  // An opened file has an address and the default action VIEW, a shared one only a type, so
  // different filters have to answer.
  const ways = [{ address }, { action: 'SEND' }]
  const offers = ([, type = 'application/octet-stream']: [string, string?]) =>
    ways.filter(way => isClaimed(filters, { ...way, type })).length
  expect(Object.entries(files).filter(file => offers(file) < ways.length)).toEqual([])
  expect(Object.entries(others).filter(file => offers(file) > 0)).toEqual([])

  const isTakenHere = (name: string) => isTaken(infoPlist, name)
  expect(Object.keys(files).filter(name => !isTakenHere(name))).toEqual([])
  expect(Object.keys(others).filter(isTakenHere)).toEqual([])
  expect(infoPlist.LSSupportsOpeningDocumentsInPlace).toBe(false)
})

type Paths = { screens: Record<string, string | Paths> }
const pathsIn = ({ screens }: Paths): string[] =>
  Object.values(screens).flatMap(inner => (typeof inner === 'string' ? inner : pathsIn(inner)))

test('on Android, links of the web site open the app where it has the page, and the browser elsewhere', () => {
  // An optional parameter is tried absent and present: "a/:b?" gives "/en/a" and "/en/a/b".
  const own = pathsIn(MainNavLinking.config as Paths)
    .filter(path => !path.startsWith('open-file'))
    .flatMap(path => [path.replace(/\/:\w+\?/, ''), path.replace('?', '')])
    .map(path => `/en/${path.replaceAll(':', '')}`)
  const others = [
    '/en/privacy-policy/',
    '/en/catalog/sofas',
    '/en/product/care',
    '/tutorials/walls',
    '/store/apps/details?id=1',
    '/en/openid/complete',
    '/',
  ]
  // The path stands on both sides so that a failure names it. Navigation gets it without the
  // site's address.
  for (const path of ['/fr', '/fr/', ...own, ...others])
    expect([path, isClaimed(filters, { address: site + path })]).toEqual([
      path,
      stateOfPath(path).routes.at(-1)?.name !== 'linkNotFound',
    ])
  // A link to this page can't hand over a file.
  expect(isClaimed(filters, { address: `${site}/en/open-file/content%3A%2F%2Fa` })).toBe(false)
  // The path would fit a pattern, so the host alone decides here.
  expect(isClaimed(filters, { address: 'https://elsewhere.example/home/en/project/1' })).toBe(false)
})
