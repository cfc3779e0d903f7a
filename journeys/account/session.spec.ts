import { expect, test } from '../signedIn'

test('who signed in is still signed in after a restart', async ({ page }) => {
  await page.goto('/')
  await page.getByTestId('tabProfile').click()
  await expect(page.getByTestId('username')).toHaveText('Emma Hartley')
})
