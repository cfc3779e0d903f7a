/*
 * These journeys drive the app on a simulated phone through what happens around it: files handed
 * over by other apps, the browser, broken downloads, a full disk and hosted pages. Steps such as
 * press and shows wait until their control or text is there, so the journeys need no pauses of
 * their own. Calls without await, such as hand, fill and endInReplacing, change the device at once
 * and have to come before the step that is to meet the change.
 */
import { glb, usdz } from '../ownModels'
import { expect, test } from './phone'

const chair = { name: 'my chair.glb', type: 'model/gltf-binary', content: glb() }

test('a 3D file that is opened with the app leads to its import', async ({ phone }) => {
  await phone.press('Get inspired')
  // A restart carries over what the disk holds at that moment, so this value has to be stored
  // before.
  await phone.keeps('firstTimeLaunch', '0')
  await phone.restart(chair)
  await phone.shows('Import')
  await phone.press('importBT')
  await phone.shows("You aren't authenticated")
})

test('a 3D file that comes while the app runs is recognised by its picture', async ({ phone }) => {
  await phone.signIn()
  await phone.press('acceptAllBT')
  phone.hand({ name: 'lamp.usdz', type: 'model/vnd.usdz+zip', content: usdz() })
  await phone.shows('Import')
  await phone.press('importBT')
  await phone.press('screenshotBT')
  await phone.press('productNameInput')
  await phone.type('Lamp')
  await phone.press('continueBT')
  await phone.shows('Suggested categories')
})

test('somebody goes to the browser and back, leaves lists, turns the phone, and loses nothing when it ends', async ({
  phone,
  platform,
}) => {
  await phone.signIn()
  await phone.press('View the Rovelle Privacy Policy')
  await phone.opensBrowser(/^https:\/\/www\.rovelle\.example\/.*privacy/)
  // The app is to end at the next replacement of this file, with the old one deleted and the new
  // one not yet written. The restart below waits until that has happened.
  phone.endInReplacing(/UserStoreData$/)
  await phone.press('acceptAllBT')

  await phone.press('createProjectBT')
  await phone.press('createFromFloorplan')
  await phone.press('closeBT')
  await phone.press('Riverside flat')
  await phone.press('projectSettingsBT')
  await phone.press('parametersBT')
  expect(phone.isUpright).toBe(true)
  if (platform === 'ios') {
    await phone.press('buildingTypeInputMenu')
    await phone.shows('House')
    await phone.pressBeside()
    await phone.press('projectNameInput')
  }

  await phone.restart()
  await phone.press('tabProject')
  await phone.shows('Riverside flat')
})

test('a picture whose way to the phone breaks off can be saved once it gets through', async ({ phone, services }) => {
  await phone.signIn()
  await phone.press('acceptAllBT')
  await phone.press('Riverside flat')
  await phone.press('media0BT')
  // The first answer breaks off halfway, the second is complete but says 404, and each needs its
  // own words. Healing at the end of each pass keeps one fault from reaching into the next step.
  for (const [fault, words] of [
    [{ drop: 'midway' }, 'Check your connection to perform this action'],
    [{ status: 404 }, 'An error occurred.'],
  ] as const) {
    await services.fault({ service: 'storage', ...fault })
    await phone.press('saveBT')
    await phone.shows(words)
    await phone.press('Back')
    await services.heal()
  }
  // The storage answers again by now, so the full disk is what makes this attempt fail.
  phone.fill(true)
  await phone.press('saveBT')
  await phone.shows(
    'Your device has no space left. Free some space, or your latest changes may be gone after a restart.',
  )
  await phone.press('Back')
  phone.fill(false)
  await phone.press('saveBT')
  await phone.shows('Your media has been succesfully saved in your gallery')
})

test('the community gets a project without a cover, and leaves the app’s own pages to the app', async ({ phone }) => {
  await phone.signIn()
  await phone.press('acceptAllBT')
  await phone.press('tabProfile')
  await phone.press('tavioBT')
  const page = await phone.opensPage(/:4606\//)
  await page.getByRole('link', { name: 'New post' }).click()
  await page.getByRole('button', { name: 'Add from my projects' }).click()
  await phone.press('Empty plot')
  const picture = page.locator('#media img')
  await expect(picture).toHaveCount(1)
  // The img element can exist before its picture has come. Its naturalWidth is 0 until then, so a
  // greater number shows that the picture was loaded.
  await expect.poll(() => picture.evaluate(image => (image as HTMLImageElement).naturalWidth)).toBeGreaterThan(0)

  await page.evaluate(() => location.assign('https://www.rovelle.example/en/imprint'))
  await phone.press('openOnTheWebBT')
  await phone.opensBrowser(/imprint$/)
  expect(page.url()).toContain(':4606/')
})

test('the planner says so when its list of builds arrives incomplete', async ({ phone, services }) => {
  await services.fault({ service: 'appCdn', path: '/planner/planner.json', drop: 'midway' })
  await phone.press('Get inspired')
  phone.hand(chair)
  await phone.shows('Sorry')
})
