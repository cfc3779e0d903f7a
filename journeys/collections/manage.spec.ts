/*
 * Changes, deletes, shares and synchronises collections, comparing what the page shows with what
 * the server accepted. The first test makes changes fail, checks that the old state is back, then
 * heals the server and repeats them. The second opens somebody else's collection by its address,
 * where editing must be missing. The last lets two browsers of one person take turns, so that a
 * stored copy on one is out of date when the other has changed something.
 */
import { press, settled, write } from '../hand'
import { expect, kept, nameOf, test } from '../signedIn'

test('a collection changes only when the server took the change', async ({ page, services }) => {
  await page.goto('/')
  await press(page.getByTestId('tabCollection'))
  // Gives one number for each card, in the order of the page. The same address counts once: a card
  // with the pictures a, a and b gives 2.
  const pictures = () =>
    page
      .getByTestId(/-collectionItem$/)
      .evaluateAll(cards => cards.map(card => new Set([...card.querySelectorAll('img')].map(({ src }) => src)).size))
  // Of more than five things, the last place tells how many are left.
  await expect.poll(pictures, 'how many pictures the card of each collection shows').toEqual([4, 2, 1, 5])
  await press(page.getByTestId('Living room ideas-collectionItem'))
  const title = page.getByTestId('collectionNameInput')
  const heart = page.getByTestId('collection0FavBT')
  const choose = async (option: string) => {
    await press(page.getByTestId('moreBT'))
    await press(page.getByTestId(option))
  }
  const rename = async (name: string) => {
    await choose('renameBT')
    // Renaming starts in the title itself, so the text is written once the title has the focus.
    await expect(title).toBeFocused()
    await write(title, name)
    await title.press('Enter')
  }
  // Read before the refused removal, to compare the first card with it afterwards.
  const product = await nameOf(page.getByTestId('collection0ItemPicker'))
  const refusals = page.getByText('Your collection could not be changed')

  // PUT serves the renaming, DELETE both the removal of a product and that of the whole
  // collection. The faults stay until they are healed.
  for (const method of ['PUT', 'DELETE'])
    await services.fault({ service: 'platform', method, path: '/api/3/favorites', status: 500 })
  await rename('Winter')
  await expect(title).toHaveValue('Living room ideas')
  await expect(refusals).toBeVisible()
  await press(heart)
  await expect(page.getByTestId('collection0ItemPicker')).toHaveAttribute('aria-label', product)
  await choose('deleteBT')
  await press(page.getByRole('button', { name: 'Ok' }))
  // One renaming and two deletions must have been refused before the next checks. Earlier, a
  // missing success message would prove nothing, as the answer might still be on its way.
  await expect
    .poll(async () => (await services.requests('/api/3/favorites')).filter(r => r.status === 500))
    .toHaveLength(3)
  await expect(title).toHaveValue('Living room ideas')
  await expect(page.getByText('Collection has been deleted')).toHaveCount(0)

  await services.heal()
  await press(page.getByTestId('moreBT'))
  await page.keyboard.press('Escape')
  // Gives a late effect the time to show before the title is checked.
  await settled(page)
  await expect(title, 'options that are closed do nothing, whatever was chosen before').toHaveValue('Living room ideas')
  await rename('Winter')
  await press(page.getByRole('button', { name: 'Linen, sand' }).first())
  await press(heart)
  await expect(page.getByText('Your product has been removed from your collection')).toBeVisible()
  // Relies on the order of the requests: the first deletion is the one refused above, the second
  // the one just accepted after the colour was changed.
  const [refused, taken] = (await services.requests('/products/')).filter(({ method }) => method === 'DELETE')
  expect(taken.path, 'what goes is the kept product, in whatever colour its card shows it').toBe(refused.path)
  await press(page.getByTestId('imagesTab'))
  const home = await nameOf(page.getByTestId('image1ItemPicker'))
  await press(page.getByTestId('image1ItemPicker'))
  await expect(page.getByTestId('mediaName'), 'the home of the picture').toHaveText(home)
  await page.goBack()
  await press(page.getByTestId('image0FavBT'))
  await expect(page.getByText('Your image has been removed from your collection')).toBeVisible()
  // The answer is held back until the heal below. The collection's screen must close in the
  // meantime, while the message may wait for the answer.
  const deletion = await services.fault({ service: 'platform', method: 'DELETE', path: '/api/3/favorites', held: true })
  await choose('deleteBT')
  await press(page.getByRole('button', { name: 'Ok' }))
  await expect(page.getByTestId('moreBT')).toHaveCount(0)
  await services.heal(deletion)
  await expect(page.getByText('Collection has been deleted')).toBeVisible()
  // Once another collection is visible the list has been drawn, so the absence of Winter in the
  // next check means something.
  await expect(page.getByTestId('One of each-collectionItem')).toBeVisible()
  await expect(page.getByTestId('Winter-collectionItem')).toHaveCount(0)

  await press(page.getByTestId('createCollectionBT'))
  await write(page.getByTestId('newCollectionNameInput'), '   ')
  // Blanks alone do not make a name.
  await expect(page.getByTestId('validateCollectionNameBT')).toBeDisabled()
  await write(page.getByTestId('newCollectionNameInput'), 'Summer')
  await page.keyboard.press('Enter')
  await expect(page.getByText('Your collection has been created')).toBeVisible()
  await expect(page.getByTestId('Summer-collectionItem')).toBeVisible()
})

test('a shared collection can be looked at and passed on, nothing else', async ({ page }) => {
  // The encoded part reads "Lucas’ favourites": %E2%80%99 is the curly apostrophe and %20 the
  // space.
  await page.goto('/en/collections/600005-Lucas%E2%80%99%20favourites')
  const title = page.getByTestId('collectionNameInput')
  await expect(title).toHaveValue('Lucas’ favourites')
  await expect(title).not.toBeEditable()
  await expect(page.getByTestId('collection0FavBT')).toHaveCount(0)
  await press(page.getByTestId('moreBT'))
  // Shows that the options are open; before that, a missing delete button would prove nothing.
  await expect(page.getByTestId('shareBT')).toBeVisible()
  await expect(page.getByTestId('deleteBT')).toHaveCount(0)
  await press(page.getByTestId('shareBT'))
  const dialog = page.getByRole('alertdialog')
  await expect(dialog).toContainText('/en/collections/600005-Lucas')
  // Where the browser refuses to copy the link, it stays there to be copied by hand.
  await page.evaluate(() => {
    navigator.clipboard.writeText = () => Promise.reject(new Error('refused'))
  })
  await press(dialog.getByRole('button', { name: 'Copy link' }))
  // The dialog remains after the refusal, and still holds the link.
  await expect(dialog).toHaveAccessibleName('Copy link')
  await expect(dialog).toContainText('/en/collections/600005-Lucas')
})

test('what was collected on another device is shown', async ({ browserOf }) => {
  // Two browsers signed in as the same person, which stand for two devices and share nothing but
  // the server.
  const [phone] = (await browserOf('Emma Hartley')).pages()
  const [tablet] = (await browserOf('Emma Hartley')).pages()
  await phone.goto('/')
  await press(phone.getByTestId('tabCollection'))
  await press(phone.getByTestId('createCollectionBT'))
  await write(phone.getByTestId('newCollectionNameInput'), 'Summer')
  // Begun before Enter so that the answer is not missed, and limited to POST because other
  // requests can go to the same path.
  const created = phone.waitForResponse(
    answer => /favorites/.test(answer.url()) && answer.request().method() === 'POST',
  )
  await phone.keyboard.press('Enter')
  await expect(phone.getByTestId('Summer-collectionItem')).toBeVisible()
  // From now on the phone has a copy, which the tablet knows nothing of.
  const { id } = (await (await created).json()) as { id: number }
  const copy = `favoritesLists/${id}/${id}`
  await kept(phone, copy, 'Summer')
  // Both the copy and its entry must be stored before the tablet changes the collection, or the
  // phone would have nothing outdated to start from.
  await kept(phone, 'UserStoreData', `"${id}"`)

  await tablet.goto('/')
  await press(tablet.getByTestId('addImageToCollection0BT'))
  await press(tablet.getByTestId(/^addToCollection\dBT$/).and(tablet.getByLabel('Summer')))
  await expect(tablet.getByText('Your image has been added to Summer')).toBeVisible()

  // Loading the page anew makes the phone start from its stored copy, which lacks the picture.
  await phone.goto('/')
  await press(phone.getByTestId('tabCollection'))
  await press(phone.getByTestId('Summer-collectionItem'))
  await expect(phone.getByTestId('image0FavBT')).toBeVisible()
  // Showing the picture is not enough: the stored copy must have been brought up to date as well.
  await kept(phone, copy, '"images":[{')

  // The other case: a whole collection of which the phone has no copy.
  await press(tablet.getByTestId('tabCollection'))
  await press(tablet.getByTestId('createCollectionBT'))
  await write(tablet.getByTestId('newCollectionNameInput'), 'Autumn')
  await tablet.keyboard.press('Enter')
  await expect(tablet.getByTestId('Autumn-collectionItem')).toBeVisible()
  await phone.goto('/')
  await press(phone.getByTestId('tabCollection'))
  await expect(phone.getByTestId('Autumn-collectionItem')).toBeVisible()
})
