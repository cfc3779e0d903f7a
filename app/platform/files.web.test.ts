import { afterEach, expect, test, vi } from 'vitest'

afterEach(() => vi.unstubAllGlobals())

test('a file that another window replaces meanwhile is read anew; one that stays unreadable says so', async () => {
  const refuse = (name: string) => () => Promise.reject(new DOMException('Refused', name))
  const gone = { getFile: refuse('NotFoundError') }
  const stale = { getFile: async () => ({ text: refuse('NotReadableError') }) }
  const handles: object[] = [gone, stale, { getFile: async () => new Blob(['new']) }]
  const folder = { getFileHandle: async () => handles.shift() ?? stale }
  vi.stubGlobal('navigator', { storage: { getDirectory: async () => folder } })
  const { files } = await import('./files.web')
  expect(await files.read('settings')).toBe('new')
  await expect(files.read('settings')).rejects.toThrow('Refused')
})
