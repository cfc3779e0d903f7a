import { test } from './phone'

test.use({ hasScanner: true })

test('a room that was measured with the camera becomes a plan', async ({ phone }) => {
  await phone.press('Get inspired')
  await phone.press('tabProject')
  await phone.press('tryFirstBT')
  await phone.press('createFromScan')
  await phone.press('Allow camera access')
  await phone.press('Start now')
  await phone.pressUntil('Validate', 'Kitchen')
  await phone.shows('Estimated area : 12 m²')
  await phone.press('Continue')
  await phone.opensPage(/^http:\/\/127\.0\.0\.1:3030\/www\/.+\/start\.html/)
})
