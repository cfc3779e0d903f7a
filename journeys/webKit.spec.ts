/*
 * Takes one WebKit window from a first visit to saved work, and judges the plan, the backup and
 * the 3D view by what the page paints or stores. The steps share that window's session, so their
 * order matters: the edit needs the sign-in, and the return needs the unsaved copy. The functions
 * after the test are sent into the page as source text and can use nothing from this module.
 */
import sharp from 'sharp'

import { expect } from './journey'
import { HOUSE } from './planner/plan'
import { appAddress } from './services'
import { press, test } from './webKit'
import { hasWebKit } from '../tools/webKit'

test.skip(!hasWebKit(), 'WebKit isn’t installed')

test('in Safari, too, somebody new signs in, changes a home, comes back to the work and saves it', async ({
  safari,
}) => {
  await safari.get(appAddress)
  await press(safari, 'onBoarding-finalBT', 'goToInspiBT', 'tabProfile', 'signInBT')
  const app = await safari.getWindowHandle()
  const others = async () => (await safari.getAllWindowHandles()).filter(page => page !== app)
  await expect.poll(others, 'the window of the sign-in page').toHaveLength(1)
  await safari.switchTo().window((await others())[0])
  await press(safari, 'Emma Hartley')
  await safari.switchTo().window(app)
  await press(safari, 'acceptAllBT')

  const home = `${appAddress}/en/project/${HOUSE}/3d`
  await safari.get(home)
  await press(safari, 'Maybe later', 'switch2DBT')
  await expect
    .poll(() => safari.executeScript(coloursOfPlan), 'colours of the plan')
    .toEqual({ blue: true, black: false })
  await press(safari, 'levelBT', 'addFloorBT')
  // Leaving before the copy is stored could leave nothing to come back to.
  await expect.poll(() => safari.executeScript(copiesOfWork), 'copies of the unsaved work').toBe(1)

  await safari.get(home)
  await press(safari, 'Yes', 'saveBT')
  await expect.poll(() => safari.executeScript(copiesOfWork), 'copies once it is saved').toBe(0)
  await safari.get(home)
  // While the home loads, its controls are covered.
  await press(safari, 'switch3DBT')
  const contrast = async () => {
    const { channels } = await sharp(Buffer.from(await safari.takeScreenshot(), 'base64')).stats()
    // An evenly coloured screen has a deviation of 0, and the most varied channel decides.
    return Math.max(...channels.map(({ stdev }) => stdev))
  }
  await expect.poll(contrast, 'what there is to see in 3D').toBeGreaterThan(30)
})

/** Runs in the page: whether the plan shows the blue of an armchair and chairs, and black, which nothing there is. */
function coloursOfPlan() {
  const plan = document.querySelector('iframe')?.contentDocument?.querySelector('canvas')
  const { data } = plan?.getContext('2d')?.getImageData(0, 0, plan.width, plan.height) ?? { data: [] }
  const places = { blue: 0, black: 0 }
  for (let i = 0; i < data.length; i += 4) {
    const [red, green, blue] = [data[i], data[i + 1], data[i + 2]]
    // Blue but not bright: 40, 60, 100 counts, as 100 lies between 58 and 130.
    if (blue > red + 18 && blue < 130) places.blue++
    // A pixel never painted reads as 0, 0, 0, so an empty canvas counts as black.
    if (red + green + blue < 30) places.black++
  }
  return { blue: places.blue > 500, black: places.black > 500 }
}

/** Runs in the page, once the planner has its database. */
function copiesOfWork() {
  return new Promise<number>((resolve, reject) => {
    const asked = indexedDB.open('planner-backups')
    asked.onerror = () => reject(asked.error)
    asked.onsuccess = () => {
      const copies = asked.result.transaction('plans').objectStore('plans').count()
      copies.onsuccess = () => resolve(copies.result)
      // Closing lets a transaction already begun finish, so the count still arrives.
      asked.result.close()
    }
  })
}
