/*
 * Edits and deletes products made by users, and checks that the sheet and the list below it agree
 * with the server. The first request of each kind, change and deletion, is refused once: the old
 * state has to stay, and the same action then has to work. The number of products read at the
 * start is what the list is measured by at the end. A last part renames a shared product, whose
 * list comes from a search.
 */
import { press, write } from '../hand'
import { expect, nameOf, test } from '../signedIn'

test('a product that the user made is changed, and deleted once the server agrees', async ({ page, services }) => {
  const path = '/api/3/userProducts'
  // The user opens the list before the first answer has come.
  const answers = await services.fault({ service: 'platform', method: 'GET', path, held: true })
  await page.goto('/en/communitycontent')
  await press(page.getByTestId('F1ShowAllBT'))
  const title = page.getByTestId('navTitle').last()
  // While the answer is held the title has no number. The number appears only after `heal`, so the
  // count below is read from loaded data.
  await expect(title).toHaveText('My content')
  await services.heal(answers)
  // The second card is used, so that its move to the first place after the change can be seen.
  const card = page.getByTestId('searchPrd1ItemPicker')
  await expect(title).toHaveText(/^My content \(\d+\)$/)
  const count = parseInt(/\d+/.exec((await title.textContent()) ?? '')?.[0] ?? '')
  const name = await nameOf(card)
  await press(card)

  // Fills in the whole form, as nothing of a refused change is kept. That matters for the switch:
  // it is pressed in both attempts, and would end up off again if the first press had been saved.
  const change = async () => {
    await press(page.getByTestId('editBT'))
    await write(page.getByTestId('productNameInput'), 'A table of my own')
    // The category is found whether or not its accents are typed.
    await write(page.getByTestId('productCategoryInput'), 'sidé t')
    await press(page.getByTestId('categoryResult0BT'))
    await write(page.getByTestId('productDescriptionInput'), 'Of oak')
    await press(page.getByTestId('confidentialityToggle').getByRole('switch'))
    await press(page.getByTestId('validateBT'))
  }
  // Refuses one change, so the first `change` fails and the second goes through.
  await services.fault({ service: 'platform', method: 'PUT', path, status: 500, times: 1 })
  await change()
  await press(page.getByRole('alertdialog', { name: 'Oops!' }).getByRole('button', { name: 'Ok' }))
  await expect(page.getByTestId('productNameText')).toHaveText(name)
  await change()
  await expect(page.getByTestId('productNameText')).toHaveText('A table of my own')
  await expect(page.getByTestId('searchPrd0ItemPicker'), 'the list below, latest first').toHaveAttribute(
    'aria-label',
    'A table of my own',
  )

  await services.fault({ service: 'platform', method: 'DELETE', path, status: 500, times: 1 })
  // The dialogs in the order in which they come: the question, the failure, and the question
  // again. The two questions need the form opened and “delete” pressed, while the failure appears
  // by itself. Opening the form also shows that the change was saved in full, and that the refused
  // deletion took nothing away.
  for (const question of ['Warning: Product deletion', 'Oops!', 'Warning: Product deletion']) {
    if (question !== 'Oops!') {
      await press(page.getByTestId('editBT'))
      await expect(page.getByTestId('productCategoryInput')).toHaveValue('Side tables')
      await expect(page.getByTestId('productDescriptionInput')).toHaveValue('Of oak')
      await expect(page.getByTestId('confidentialityToggle').getByRole('switch')).toBeChecked()
      await press(page.getByTestId('deleteBT'))
    }
    await press(page.getByRole('alertdialog', { name: question }).getByRole('button', { name: 'Ok' }))
  }
  await expect(title).toHaveText(`My content (${count - 1})`)
  await expect(page.getByRole('button', { name: 'A table of my own' })).toHaveCount(0)

  // What everybody shares is a search, which holds a sofa of theirs.
  await press(page.getByTestId('catalogUserProductsListScreen').getByTestId('backBT'))
  await press(page.getByTestId('F2ShowAllBT'))
  const shared = page.getByTestId('searchPrd0ItemPicker')
  await press(shared)
  await press(page.getByTestId('editBT'))
  await write(page.getByTestId('productNameInput'), 'A sofa for all')
  await press(page.getByTestId('validateBT'))
  await expect(page.getByTestId('productNameText')).toHaveText('A sofa for all')
  await press(page.getByRole('dialog').getByTestId('backBT'))
  // The locator looks for the first card anew, so this reads the list after the sheet has closed
  // and not the card as it was.
  await expect(shared).toHaveAttribute('aria-label', 'A sofa for all')
})
