/*
 * Takes the deletion of an account through three attempts: offline, refused by the service, and
 * accepted. `confirm` walks to the last page and ticks the box but leaves the press on `erase` to
 * the test, so each attempt can meet its own failure. What the service received is read from its
 * log of requests.
 */
import { press, write } from '../hand'
import { expect, kept, test } from '../signedIn'

test('an account is deleted only when the service says so, and then for good', async ({ page, services, context }) => {
  await page.goto('/')
  await press(page.getByTestId('tabProfile'))
  // Uses `erase`, which is declared below. That works because the first call comes after the
  // declaration.
  const confirm = async (comment = '') => {
    await press(page.getByTestId('deleteAccountItem'))
    await press(page.getByTestId('deleteAccountBT'))
    // Both screens call their button `logoutBT`, so each is looked up within its own screen.
    const next = page.getByTestId('deleteAccountTellUsWhyScreen').getByTestId('logoutBT')
    await expect(next).toBeDisabled()
    await press(page.getByTestId('otherBT'))
    await write(page.getByTestId('feedbackInput'), comment)
    await press(next)
    await expect(erase).toBeDisabled()
    await press(page.getByTestId('toggleIHaveReadBT'))
  }
  const erase = page.getByTestId('deleteAccountConfirmationScreen').getByTestId('logoutBT')
  const orders = async () =>
    (await services.requests('/service/user')).filter(
      ({ method, path }) => method === 'DELETE' && path === '/service/user',
    )

  await confirm()
  await context.setOffline(true)
  await press(erase)
  await expect(page.getByRole('alertdialog')).toContainText("You don't have an internet connection")
  await context.setOffline(false)
  await press(page.getByRole('button', { name: 'Ok' }))
  await expect(page.getByTestId('toggleIHaveReadBT')).toBeChecked()
  // Nothing was sent while offline, so the list at the end holds just the refused order and the
  // accepted one.
  expect(await orders()).toEqual([])

  // Refused once: the user must stay signed in, and the next order gets through.
  await services.fault({ service: 'webService', method: 'DELETE', path: '/service/user', status: 409, times: 1 })
  await press(erase)
  await expect(page.getByText('Sorry', { exact: true })).toBeVisible()
  await expect(page.getByTestId('username')).toHaveText('Emma Hartley')
  await expect(page.getByTestId('deleteAccountConfirmationScreen')).toHaveCount(0)

  // The account is deleted even if the log-out from the community fails, and the user is signed out there all the same.
  await services.fault({ service: 'keyfold', path: '/cas/logout', status: 500 })
  await confirm('Too many rooms – à bientôt')
  await press(erase)
  await expect(page.getByTestId('signInBT')).toBeVisible()
  await expect(page.getByTestId('deleteAccountConfirmationScreen')).toHaveCount(0)
  // The service computes the order's digest itself, and refuses one that differs.
  expect((await orders()).map(({ query, status }) => [query, status])).toMatchObject([
    [{ reason: ['other'], comment: ['no_comment'] }, 409],
    [{ reason: ['other'], comment: ['Too many rooms – à bientôt'] }, 204],
  ])

  await kept(page, 'UserStoreData', '"userStatus":"loggedout"')
  await page.reload()
  await press(page.getByTestId('tabProfile'))
  await expect(page.getByTestId('signInBT')).toBeVisible()
})
