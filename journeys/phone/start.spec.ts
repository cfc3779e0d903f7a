/*
 * Follows a newcomer from signing in through a restart to a planner page that ends and is opened
 * again, and checks the upright screen in a build with push messages.
 */
import { expect, test } from './phone'

const planner = /^http:\/\/127\.0\.0\.1:3030\/www\/.+\/start\.html/

test('a newcomer signs in, finds their projects after a restart, and plans on when the page ends', async ({
  phone,
}) => {
  await phone.press('Get inspired')
  await phone.press('tabProfile')
  await phone.press('signInBT')
  await phone.press('acceptAllBT')
  await phone.shows('Riverside flat')

  // The app stores its changes with a delay and restart copies the disk as it is, so the consent
  // must be there first.
  await phone.keeps('UserStoreData', '"hasSetConsent":true')
  await phone.restart()
  await phone.press('tabProject')
  await phone.press('Riverside flat')
  await phone.press('Open project')
  await phone.opensPage(planner)
  // The plan's levels: the page had to ask the services for them.
  await phone.shows('GF')

  phone.endPages()
  await phone.press('Retry')
  await phone.opensPage(planner)
})

test.describe('with a project for push messages and analytics', () => {
  test.use({ hasMessaging: true })
  test('the app is held upright, though a message has woken it before there was a window', async ({ phone }) => {
    await phone.shows('Get inspired')
    await expect.poll(() => phone.isUpright).toBe(true)
  })
})
