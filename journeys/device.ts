import type { Page } from '@playwright/test'

/** Puts files on the device, as an earlier version or visit would have left them there. */
export const leave = (page: Page, files: Record<string, string>): Promise<unknown> =>
  page.evaluate(openFiles, { added: files })

/** The text of a file of the app; empty while there is none. */
export const textOf = async (page: Page, path: string): Promise<string> =>
  (await page.evaluate(openFiles, { wanted: path }))[path] ?? ''

/** The texts of all files of the app, by their paths. */
export const allTexts = (page: Page): Promise<Record<string, string>> => page.evaluate(openFiles, {})

/** Runs in the page. */
async function openFiles({ added = {}, wanted }: { added?: Record<string, string>; wanted?: string }) {
  const database = await new Promise<IDBDatabase>((resolve, reject) => {
    const asked = indexedDB.open('device')
    asked.onupgradeneeded = () => asked.result.createObjectStore('files')
    asked.onsuccess = () => resolve(asked.result)
    asked.onerror = () => reject(new Error('The files can’t be opened', { cause: asked.error }))
  })
  const files = database.transaction('files', 'readwrite').objectStore('files')
  for (const [path, text] of Object.entries(added)) files.put(text, `/${path}`)
  const key = wanted && `/${wanted}`
  const paths = files.getAllKeys(key)
  const contents = files.getAll(key)
  await new Promise(resolve => files.transaction.addEventListener('complete', resolve))
  database.close()
  const texts = await Promise.all(contents.result.map((content: BodyInit) => new Response(content).text()))
  return Object.fromEntries(paths.result.map((path, i) => [String(path).slice(1), texts[i]]))
}
