/*
 * Pins down what Logger hands to the crash reporter: the context in front of messages, errors left
 * unchanged for callers, and breadcrumbs without secrets. The tests spy on the shared
 * crashReporter and read the recorded calls, while keptBreadcrumb is called directly and judged by
 * its result.
 */
import { afterEach, expect, test, vi } from 'vitest'

import { crashReporter } from '@/platform/crashReporter'

import { keptBreadcrumb, Logger } from './Logger'
import { settings } from './settings'

// Without this, calls recorded in one test would still be there in the next, and checks that read
// the first call or the whole list would fail.
afterEach(() => vi.restoreAllMocks())

test('a report carries its context, whatever was thrown', () => {
  const sent = vi.spyOn(crashReporter, 'captureException')
  const twice = new Error('no disk')
  Logger.captureException('inner', twice)
  Logger.captureException('outer', twice)
  expect(twice.message).toBe('outer::inner::no disk')

  // An object without a message and an error with an empty one have no place for the context, so
  // both are expected unchanged. The slice below skips the two reports made above.
  const odd = { code: 3 }
  for (const error of ['no disk', undefined, odd, new Error('')]) Logger.captureException('store.save', error)
  expect(sent.mock.calls.slice(2).map(([error]) => error)).toEqual([
    'store.save::no disk',
    'store.save',
    odd,
    new Error(''),
  ])
})

test('an error whose message cannot be changed is still reported', () => {
  const sent = vi.spyOn(crashReporter, 'captureException')
  Logger.captureException('files', new DOMException('quota'))
  // A frozen error refuses the new message just as DOMException does, so Logger has to report a
  // new error that carries the context.
  Logger.captureException('files', Object.freeze(new Error('quota')))
  expect(sent.mock.calls.map(([error]) => (error as Error).message)).toEqual(['files::quota', 'files::quota'])
})

test('an error that goes on to the caller keeps its message', () => {
  const sent = vi.spyOn(crashReporter, 'captureException')
  const error = new Error('User cancelled flow')
  Logger.reportCopy('signIn', error)
  // captureException would have written 'signIn::' into this very object, and a caller that
  // compares the message would no longer recognise it.
  expect(error.message).toBe('User cancelled flow')
  expect((sent.mock.calls[0][0] as Error).message).toBe('signIn::User cancelled flow')
})

test('breadcrumbs of requests hold what went wrong and no secret', () => {
  // The defaults describe a successful GET, so each call below names only what differs.
  const request = (url: string, status_code = 200, method = 'GET', category = 'xhr') =>
    keptBreadcrumb({ category, data: { url, method, status_code } })
  const ping = `${settings.platformURL}/ping/`
  expect(request(ping, 200, 'HEAD')).toBeNull()
  expect(request(ping, 200, 'HEAD', 'fetch')).toBeNull()
  // The same ping is kept once it fails: 503 isn't below 300, so the rule for dropping doesn't
  // apply.
  expect(request(ping, 503, 'HEAD')?.data?.url).toBe(ping)
  expect(request('https://id.test/cas/login?ticket=secret')?.data?.url).toBe('https://id.test/cas/login')
  expect(request('https://web.test/ajax/user/subject-id/8f2c')?.data?.url).toBe(
    'https://web.test/ajax/user/subject-id/…',
  )
})

test('a screen change leaves out tokens among the route parameters, nested ones too', () => {
  const kept = vi.spyOn(crashReporter, 'addBreadcrumb')
  Logger.addNavigation('mediaDetails', {
    id: 4,
    openidResult: { idToken: 'x' },
    params: { userToken: 'x', mode: 'edit' },
  })
  expect(kept).toHaveBeenCalledWith(
    expect.objectContaining({ message: 'Active screen : mediaDetails', data: { id: 4, params: { mode: 'edit' } } }),
  )
})
