import { expect, test } from 'vitest'

import { MainNavLinking, stateOfPath } from '@/navigation/linking'

import { isClaimed, systemConfig } from '../phone/systemConfig.mjs'

const site = 'https://www.rovelle.example/home'
const { filters, infoPlist } = systemConfig({ EXPO_PUBLIC_WEB_SITE_URL: site })

test('both systems offer the app for 3D files, and for no others', () => {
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
  const others = { 'photo.jpg': 'image/jpeg', 'plan.pdf': 'application/pdf', 'notes.glb.txt': undefined }

  const isOffered = ([name, type = 'application/octet-stream']: [string, string?]) =>
    isClaimed(filters, { address: `content://com.example.files/document/raw%3A%2FDownload%2F${name}`, type })
  expect(Object.entries(files).filter(file => !isOffered(file))).toEqual([])
  expect(Object.entries(others).filter(isOffered)).toEqual([])
  const isShared = (type?: string) => isClaimed(filters, { action: 'SEND', type })
  expect(Object.values(files).map(isShared)).toEqual(Object.values(files).map(type => type !== undefined))
  expect(Object.values(others).some(isShared)).toBe(false)

  // iPhones know some endings by themselves.
  const identifiers = new Map([
    ['usdz', 'com.pixar.universal-scene-description-mobile'],
    ['usdc', 'com.pixar.universal-scene-description'],
    ['zip', 'public.zip-archive'],
    ['jpg', 'public.jpeg'],
    ['pdf', 'com.adobe.pdf'],
    ['txt', 'public.plain-text'],
  ])
  for (const { UTTypeIdentifier, UTTypeTagSpecification } of infoPlist.UTImportedTypeDeclarations)
    for (const ending of UTTypeTagSpecification['public.filename-extension']) identifiers.set(ending, UTTypeIdentifier)
  const [{ LSItemContentTypes: taken }] = infoPlist.CFBundleDocumentTypes
  const isTaken = (name: string) => taken.includes(identifiers.get(name.split('.').at(-1)?.toLowerCase() ?? ''))
  expect(Object.keys(files).filter(name => !isTaken(name))).toEqual([])
  expect(Object.keys(others).filter(isTaken)).toEqual([])
  expect(infoPlist.LSSupportsOpeningDocumentsInPlace).toBe(false)
})

type Paths = { screens: Record<string, string | Paths> }
const pathsIn = ({ screens }: Paths): string[] =>
  Object.values(screens).flatMap(inner => (typeof inner === 'string' ? inner : pathsIn(inner)))

test('on Android, links of the web site open the app where it has the page, and the browser elsewhere', () => {
  const own = pathsIn(MainNavLinking.config as Paths)
    .filter(path => !path.startsWith('open-file'))
    .flatMap(path => [path.replace(/\/:\w+\?/, ''), path.replace('?', '')])
    .map(path => `/en/${path.replaceAll(':', '')}`)
  const others = ['/en/privacy-policy/', '/tutorials/walls', '/store/apps/details?id=1', '/en/openid/complete', '/']
  for (const path of ['/fr', '/fr/', ...own, ...others])
    expect([path, isClaimed(filters, { address: site + path })]).toEqual([
      path,
      stateOfPath(path).routes.at(-1)?.name !== 'linkNotFound',
    ])
  // Nobody hands over a file by a link.
  expect(isClaimed(filters, { address: `${site}/en/open-file/content%3A%2F%2Fa` })).toBe(false)
  expect(isClaimed(filters, { address: 'https://elsewhere.example/home/en/project/1' })).toBe(false)
})
