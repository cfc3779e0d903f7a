import { openPlan, planPage } from './plan'
import { leave } from '../device'
import { expect, test } from '../signedIn'

const script = `localStorage.setItem('taken', String(location))`
const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><script>${script}</script></svg>`
const pages = {
  'x.html': `<!doctype html><script>${script}</script>`,
  'x.HTML': `<!doctype html><script>${script}</script>`,
  'x.svg': svg,
  'x.xhtml': `<html xmlns="http://www.w3.org/1999/xhtml"><script>${script}</script></html>`,
  'x.constructor': `<!doctype html><script>${script}</script>`,
}

test('no file that others made runs as a page of the app, and what the app keeps has no address', async ({ page }) => {
  await openPlan(page)
  // One file where earlier versions unpacked what others had sent, and one that the user has picked.
  for (const folder of ['temporary/temp', 'served/imports'])
    await leave(page, Object.fromEntries(Object.entries(pages).map(([name, text]) => [`${folder}/${name}`, text])))
  const answer = (path: string) => page.evaluate(async address => (await fetch(address)).status, `/device/${path}`)
  const kept = ['storage/UserStoreData', 'temporary/temp/x.html', 'served/..%2Fstorage%2FUserStoreData', 'served%2Fwww']
  for (const path of kept) expect([path, await answer(path)]).toEqual([path, 404])
  // The planner's page can still read a picked file.
  expect(await planPage(page).evaluate(async () => (await fetch('/device/served/imports/x.svg')).text())).toBe(svg)

  const visitor = await page.context().newPage()
  for (const folder of ['temporary/temp', 'served/imports'])
    for (const name of Object.keys(pages))
      // A browser downloads files that it can't show, which ends the visit with an error.
      await visitor.goto(`/device/${folder}/${name}`).catch(() => undefined)
  expect(await page.evaluate(() => localStorage.getItem('taken'))).toBeNull()
})
