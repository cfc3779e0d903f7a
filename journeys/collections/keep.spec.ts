/*
 * Puts pictures and products into collections and checks that one wish leads to one change on the
 * server. The first test starts without an account and carries the wish through signing up in a
 * second window. The other starts signed in and goes through a failing list, a collection that is
 * gone, a new collection and a product in a chosen colour. Presses are repeated on purpose, and
 * the recorded requests show whether they had an effect.
 */
import { press, stopTimers, write } from '../hand'
import { test as newcomers } from '../journey'
import { expect, fillAccount, fillProfile, skipOnboarding, test } from '../signedIn'

newcomers('a picture that made somebody sign up is kept, once', async ({ page, services }) => {
  await skipOnboarding(page)
  const signUp = async () => {
    await press(page.getByTestId('addImageToCollection0BT'))
    await expect(page.getByText('Sign up to create your first collection')).toBeVisible()
    await press(page.getByRole('button', { name: 'Sign up' }))
  }
  // Must be waiting before the press that opens the window, or the event would be missed.
  const popup = page.waitForEvent('popup')
  await signUp()
  const account = await popup
  await fillAccount(account)
  // Who has lost sight of that window asks for it again.
  await signUp()
  // `account` is still the first window, so asking again may neither close it nor empty the form
  // filled in before.
  await press(account.getByRole('button', { name: 'Create account' }))
  await fillProfile(page)

  await page.evaluate(stopTimers, 5000)
  await page.getByTestId('addToCollection0BT').dblclick()
  await expect(page.getByText('Your image has been added to My collection')).toBeVisible()
  const changes = (await services.requests('/api/3/favorites')).filter(({ method }) => method === 'POST')
  // Two posts are expected for the double click, both accepted. Had the second click started the
  // work again, the list would be longer.
  expect(changes.map(({ status }) => status)).toEqual([200, 200])
  await press(page.getByText('Your image has been added to My collection'))
  await expect(page.getByTestId('collectionNameInput')).toHaveValue('My collection')
  await expect(page.getByTestId('image0ItemPicker')).toBeVisible()
})

test('a picture goes into a collection that lacks it, or a new one; a failure says why; a product goes there as it is shown', async ({
  page,
  services,
}) => {
  await page.goto('/')
  const heart = page.getByTestId('addImageToCollection2BT')
  // The label matches in part, so "For later" also finds "For later, Already in this collection".
  const choice = (name: string) => page.getByTestId(/^addToCollection\dBT$/).and(page.getByLabel(name))
  const fault = await services.fault({ service: 'platform', path: '/api/3/favorites/user', status: 500 })
  await press(heart)
  await press(page.getByRole('button', { name: 'Retry' }))
  // Lifts this fault alone, by the handle that setting it returned.
  await services.heal(fault)

  await press(choice('For later'))
  await expect(page.getByText('Your image has been added to For later')).toBeVisible()
  await press(heart)
  await expect(choice('For later, Already in this collection')).toBeDisabled()

  // Answers one post with 404, so the new collection made further down goes through. The list
  // stays open after the failure, and the heart need not be pressed again.
  await services.fault({
    service: 'platform',
    method: 'POST',
    path: '/api/3/favorites',
    status: 404,
    body: { error: { id: 'NK_4801' } },
    times: 1,
  })
  await press(choice('One of each'))
  await expect(page.getByText('The One of each collection appears to have been deleted.')).toBeVisible()

  await press(page.getByTestId('addToNewCollectionBT'))
  // In a JavaScript replacement `$&` stands for the matched text, and double braces mark a
  // placeholder in common translation libraries. A name that passed through either would come out
  // changed in the message.
  await write(page.getByTestId('newCollectionNameInput'), 'A $& {{x}}')
  // A hurried hand presses on until the sheet has faded out.
  await page.getByTestId('validateCollectionNameBT').evaluate((button: HTMLElement) => {
    // eslint-disable-next-line no-restricted-syntax -- no press may reach what comes to light below
    const hurry = setInterval(() => (button.isConnected ? button.click() : clearInterval(hurry)), 10)
  })
  await expect(page.getByText('Your image has been added to A $& {{x}}')).toBeVisible()
  await expect(page.getByTestId('validateCollectionNameBT')).toHaveCount(0)
  // A request without a body makes JSON.stringify return undefined, hence the question mark before
  // `includes`.
  const made = (await services.requests('/api/3/favorites')).filter(({ body }) =>
    JSON.stringify(body)?.includes('A $&'),
  )
  // The button was clicked every 10 ms while it was there, yet one collection may come of it.
  expect(made).toHaveLength(1)
  // It leads to the collection, and makes room for the next message.
  await press(page.getByText('Your image has been added to A $& {{x}}'))

  const colour = page.getByRole('button', { name: 'Warm fields' })
  await press(page.getByTestId('tabCatalog'))
  await press(colour)
  await press(page.getByRole('button', { name: '5+' }))
  // The card and the product's own screen both have this button; the last belongs to the screen on
  // top.
  await expect(colour.last(), 'the product as its card shows it').toHaveAttribute('aria-pressed', 'true')
  await page.goBack()
  await press(page.getByTestId('searchInputPrd1FavBT'))
  await press(choice('For later'))
  await press(page.getByText('Your product has been added to For later'))
  // The collection opened earlier may still lie beneath, so the last title is the one just
  // reached.
  await expect(page.getByTestId('collectionNameInput').last()).toHaveValue('For later')
  await expect(colour, 'the colour in which its card showed it').toHaveAttribute('aria-pressed', 'true')
})
