import { expect, test } from 'vitest'

import { hashid } from '@/services/hashid'
import { settings } from '@/services/settings'
import { webPages } from '@/services/webPages'

import { stateOfPath } from './linking'

const paramsAt = (address: string) => {
  let route = stateOfPath(address.slice(settings.webSiteURL.length)).routes.at(-1)
  while (route?.state) route = route.state.routes.at(-1)
  return { name: route?.name, params: route?.params }
}

test('a shared page opens in the app, whatever its collection is called', () => {
  expect(paramsAt(webPages.collection('12', 'Bath / 100% & more?'))).toEqual({
    name: 'collectionDetails',
    params: { id: '12-Bath / 100% & more?' },
  })
  const { name, params } = paramsAt(webPages.media(12, 34))
  expect(name).toBe('mediaDetails')
  expect(hashid.decode((params as { mediaWebParams: string }).mediaWebParams)).toEqual([12, 34])
  expect(webPages.panorama(12, 34)).toMatch(/\/en\/project\/12\/media\/34$/)
})
