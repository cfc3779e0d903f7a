import { expect, test, vi } from 'vitest'

import { hashid } from '@/services/hashid'
import { settings } from '@/services/settings'
import { webPages } from '@/services/webPages'

import { stateOfPath } from './linking'
import { deepLinkOverrider } from './rewriteLink'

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

test('an invitation that the app makes is one that it accepts', () => {
  vi.useFakeTimers()
  const first = webPages.invitation('ab1', 'my-flat')
  vi.advanceTimersByTime(1000)
  expect(webPages.invitation('ab1', 'my-flat')).not.toBe(first)
  vi.advanceTimersByTime(29 * 86_400_000)
  expect(deepLinkOverrider(`${first}?fromQRCode`)).toBe('rvl://en/project/ab1/my-flat/edit/shared')
  vi.useRealTimers()
})
