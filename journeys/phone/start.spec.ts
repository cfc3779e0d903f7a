import { test } from './phone'

test('a newcomer signs in, finds their projects again after a restart, and opens one in the planner', async ({
  phone,
}) => {
  await phone.press('Get inspired')
  await phone.press('tabProfile')
  await phone.press('signInBT')
  await phone.press('acceptAllBT')
  await phone.shows('Riverside flat')

  await phone.restart()
  await phone.press('tabProject')
  await phone.press('Riverside flat')
  await phone.opensPage(/^http:\/\/127\.0\.0\.1:3030\/www\/.+\/start\.html/)
})

test.describe('with a project for push messages and analytics', () => {
  test.use({ hasMessaging: true })
  test('the app starts', async ({ phone }) => {
    await phone.shows('Get inspired')
  })
})
