import { expect, it, vi } from 'vitest'

import { defaultOrigins } from '../../../../sandbox/services/addresses'
import { runServices } from '../../../../sandbox/services/runServices'
import { platformToken } from '../../../../sandbox/services/testing'
import {
  brandProductsCount,
  EUDistributionId as region,
  latestProductsSlice,
  type SearchType,
  searchProductsCount,
} from '../../catalog/searchBodies'
import { searchMedias } from '../../catalog/searchMedias'
import { settings } from '../../settings'
import { Api } from '../Api'
import type { ApiClient } from '../ApiClient'
import { type LaterCalls, laterCalls } from '../laterCalls'

/** What the app makes of the services' answers: in answers.txt stands what each call gives it when Emma is signed in. */

// The first data is some days old on every day.
vi.setSystemTime('2027-01-15T12:00:00Z')
runServices()

// ---- What is asked ----

type Calls = Omit<Api, keyof ApiClient> & LaterCalls
type Beginning<Verb extends string> = `${Verb}${Capitalize<string>}`
/** What these change is in the record of the services' rights, and they read answers as the others do. */
type Changing = Beginning<'add' | 'change' | 'create' | 'delete' | 'duplicate' | 'remove' | 'set' | 'update'>
/** They hear no more than that all went well. */
type Telling = Beginning<'backchannel' | 'open' | 'rate' | 'refresh' | 'register' | 'upload' | 'validate'>
/** They hand on the response as it came. */
type Raw = 'getOpenIdUser' | 'getRvlUser'
type Asked = { [Name in Exclude<keyof Calls, Changing | Telling | Raw>]: Parameters<Calls[Name]>[] }

const [flat, hiddenHome, photograph, plan] = [500001, 500003, 50000100, 50000108]
const [sofa, ownSofa] = ['1278751', '810100']
const ofBrand = brandProductsCount('Haldremoor', region)
const filtersOf = (searchType: SearchType) => searchProductsCount({ searchKind: 'fulltext', text: 'sofa', searchType })

/** Looking at a photograph takes long: these answers are given in its place. */
const inPhotograph = {
  detection: { boxes: [[10, 20, 50, 80]], labels: ['chair'], scores: [0.9] },
  retrieval: { objects: [sofa], scores: [0.8] },
}

it('makes of the answers what is written down', async () => {
  const api = new Api()
  await api.platformUserTokenManager.store(await platformToken(defaultOrigins, 'emma@rovelle.test'))
  for (const [path, body] of Object.entries(inPhotograph))
    await fetch(`${settings.platformURL}/_test/faults`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ service: 'ai', path: `/furnituredetection/${path}`, status: 200, body, times: 1 }),
    })
  const calls: Calls = { ...api, ...laterCalls(api) }
  const { owner, nameCanonical, intents } = await calls.getRvlProject(flat)
  const asked: Asked = {
    getUsersInformation: [[[102, 103]]],
    getHQRInspirationNext: [[{}]],
    getHQRInspirationForAutoFurnish: [['homes/', '/3/search/medias', searchMedias(0, 9, {})]],
    getMediaInfo: [[photograph]],
    searchHqrByPrompt: [['bedroom', { outputFields: ['roomVector', 'autoFurnishCapability'] }]],

    countUserProjects: [[]],
    countUserSharedProjects: [[]],
    getRvlProject: [[flat]],
    getRvlProjectFromSlug: [[owner.slug, nameCanonical ?? '']],
    getUserProjectsList: [[1, 9]],
    getUserSharedProjectsList: [[1, 9]],
    getProjectPrivacy: [[hiddenHome]],
    getDesignIntent: [[intents?.[0].id ?? '']],
    getProjectMediasV2: [[flat]],
    getProjectMediaV2: [[flat, plan]],
    getProjectMedias: [[flat]],
    getProjectMedia: [[flat, plan]],

    getProductsDetails: [[[sofa], '2']],
    getProductSlice: [[latestProductsSlice(0, 9), 2]],
    getFamilyVariations: [[sofa, 2]],
    getUserProducts: [[undefined, 0, 9]],
    getUserProductsDetails: [[ownSofa]],
    getUserProductsRelated: [[ownSofa, 204, undefined, 0]],
    fetchPublicationMaterials: [[[361], []]],
    searchProductsByPrompt: [['green sofa']],
    fetchFavorites: [[true, true]],
    fetchCollectionById: [['600001']],

    requestFamilies: [['furniture'], ['building'], ['decoration']],
    requestOneBrand: [[170]],
    requestAllBrands: [[region]],
    requestAllBrandsThumbnail: [[]],
    getBrandOffers: [['haldremoor', ['15']]],
    getBrandsUtmParams: [['app']],
    autoCompleteSuggestions: [['b', region]],
    getCountNbHits: [[ofBrand, 2]],
    getCountNbHitsAndTags: [[ofBrand, 2]],
    getCountNbHitsAndFilters: [
      [filtersOf('all'), 2],
      [filtersOf('community_content'), 2, true],
    ],
    getClosedTags: [[]],
    getMaterialAndColorClosedTags: [[]],
    getAllClosedTags: [[]],

    makePresignedUrls: [['room', ['whole']]],
    imageFurnitureDetection: [['room']],
    imageMatchesRetrieval: [['room', 'whole', 'chair', 1]],
  }
  const lines = []
  for (const [name, ways] of Object.entries(asked))
    for (const args of ways) {
      const answer = await (calls[name as keyof Asked] as (...args: unknown[]) => Promise<unknown>)(...args)
      const title = [name, ...args.flat().filter(arg => typeof arg !== 'object')].map(said).filter(Boolean).join(' ')
      lines.push(...linesOf(title, answer, title))
    }
  await expect(`${lines.join('\n')}\n`).toMatchFileSnapshot('answers.txt')
})

// ---- What is written down ----

/** In which call something long was said first. */
const told = new Map<string, string>()
const isLong = (value: unknown) => said(value).length > 100
const countOf = (list: unknown) => (Array.isArray(list) && list.length > 1 ? `${list.length} × ` : '')

/** In one line, or with one for each part of which there is much to say. What was said before isn't repeated. */
function linesOf(name: string, value: unknown, call: string, indent = ''): string[] {
  const text = said(value)
  if (!isLong(value)) return [`${indent}${name}: ${text || 'nothing'}`]
  if (told.has(text)) return [`${indent}${name}: as in ${told.get(text)}`]
  told.set(text, call)
  const parts = fieldsOf(Array.isArray(value) ? value[0] : value)
  if (parts.length === 1) return linesOf(`${name}, ${parts[0][0]}`, parts[0][1], call, indent)
  return [
    `${indent}${name}: ${countOf(value)}${said(Object.fromEntries(parts.filter(([, part]) => !isLong(part))))}`,
    ...parts.flatMap(([field, part]) => (isLong(part) ? linesOf(field, part, call, `${indent}   `) : [])),
  ]
}

/** What isn't there is left out, and so is what only the planner reads. */
const fieldsOf = (value: unknown) =>
  Object.entries(value as Record<string, unknown>).filter(
    ([name, part]) => part !== 'ok' && !/^(plan|frustumData)$/.test(name) && said(part),
  )

/** Of a list: how long it is, and its first entry. Ids that nobody can read are left out. */
function said(value: unknown): string {
  if (Array.isArray(value)) return countOf(value) + said(value[0])
  if (value && typeof value === 'object')
    return fieldsOf(value)
      .map(([name, part]) => `${name} ${typeof part === 'object' ? `(${said(part)})` : said(part)}`)
      .join(', ')
  const text = String(value || '')
    .replace(/^https?:.*\/([^?]*).*/, '$1')
    .replace(/[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}/g, '…')
    .replace(/T\d\d:.*Z$/, '')
  return text === '…' ? '' : text.length > 40 ? `${text.slice(0, 30)}…` : text
}
