import { expect, restart, test } from '../signedIn'

test('an account is deleted only when the service says so, and then for good', async ({ page, services, context }) => {
  await page.goto('/')
  await page.getByTestId('tabProfile').click()
  const confirm = async () => {
    await page.getByTestId('deleteAccountItem').click()
    await page.getByTestId('deleteAccountBT').click()
    const next = page.getByTestId('deleteAccountTellUsWhyScreen').getByTestId('logoutBT')
    await expect(next).toBeDisabled()
    await page.getByTestId('otherBT').click()
    await next.click()
    await expect(erase).toBeDisabled()
    await page.getByTestId('toggleIHaveReadBT').click()
  }
  const erase = page.getByTestId('deleteAccountConfirmationScreen').getByTestId('logoutBT')
  const orders = async () =>
    (await services.requests('/service/user')).filter(
      ({ method, path }) => method === 'DELETE' && path === '/service/user',
    )

  await confirm()
  await context.setOffline(true)
  await erase.click()
  await expect(page.getByRole('alertdialog')).toContainText("You don't have an internet connection")
  await context.setOffline(false)
  await page.getByRole('button', { name: 'Ok' }).click()
  await expect(page.getByTestId('toggleIHaveReadBT')).toBeChecked()
  expect(await orders()).toEqual([])

  await services.fault({ service: 'webService', method: 'DELETE', path: '/service/user', status: 409, times: 1 })
  await erase.click()
  await expect(page.getByText('Sorry', { exact: true })).toBeVisible()
  await expect(page.getByTestId('username')).toHaveText('Emma Hartley')
  await expect(page.getByTestId('deleteAccountConfirmationScreen')).toHaveCount(0)

  // The account is deleted even if the log-out from the community fails, and the user is signed out there all the same.
  await services.fault({ service: 'keyfold', path: '/cas/logout', status: 500 })
  await confirm()
  await erase.click()
  await expect(page.getByTestId('signInBT')).toBeVisible()
  await expect(page.getByTestId('deleteAccountConfirmationScreen')).toHaveCount(0)
  // The service computes the order's digest itself, and refuses one that differs.
  expect((await orders())[1]).toMatchObject({ query: { reason: ['other'], comment: ['no_comment'] }, status: 204 })

  await restart(page)
  await page.getByTestId('tabProfile').click()
  await expect(page.getByTestId('signInBT')).toBeVisible()
})
