/*
 * Measures a room while the planner's list of builds breaks off, then checks that the scan is kept
 * as pending and opens after the service is healed.
 */
import { test } from './phone'

test.use({ hasScanner: true })

test('a room that was measured with the camera becomes a plan, also if the planner fails at first', async ({
  phone,
  services,
}) => {
  await services.fault({ service: 'appCdn', path: '/planner/planner.json', drop: 'midway' })
  await phone.press('Get inspired')
  await phone.press('tabProject')
  await phone.press('tryFirstBT')
  await phone.press('createFromScan')
  await phone.press('Allow camera access')
  await phone.press('Start now')
  await phone.pressUntil('Validate', 'Kitchen')
  await phone.shows('Estimated area : 12 m²')
  await phone.press('Continue')
  await phone.press('Ok')
  // Healed only once the scan is finished, so the scan has to outlast the failure.
  await services.heal()
  await phone.shows('Pending scans (1)')
  await phone.press('pendingScanContinue')
  await phone.opensPage(/^http:\/\/127\.0\.0\.1:3030\/www\/.+\/start\.html/)
  await phone.back('Maybe later')
  await phone.back('closeBT')
  await phone.press('No')
  await phone.shows('Try without an account')
})
