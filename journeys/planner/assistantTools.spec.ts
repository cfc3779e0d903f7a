/*
 * Has a scripted assistant add, replace and remove things, and compares what its cards promise
 * with what happens in the plan. Each test begins with the assistant's flag switched on and a plan
 * open. Messages go in through the panel, the cards are answered there, and the result is read in
 * two ways: from the calls that the page made to the plan, and from the things then in sight. As
 * both arrive with a delay, many of these checks poll.
 */
import type { Page } from '@playwright/test'

import { press, write } from '../hand'
import { expect, test } from '../signedIn'
import { openPlan, said, thingsInSight, touch } from './plan'

async function ask(page: Page, text: string) {
  const input = page.getByTestId('assistantInput')
  // The panel may still be open from an earlier message, so the button is pressed only if the
  // input can't be seen.
  if (!(await input.isVisible())) await press(page.getByTestId('assistantBT'))
  await write(input, text)
  await press(page.getByTestId('assistantSendBT'))
}
/** The answers below a question of the assistant. */
const answers = (page: Page, question: string) => page.getByText(question).locator('..')
/** Selects something in the plan while a question of the assistant is open, and comes back. */
async function selectMeanwhile(page: Page, name: string) {
  await press(page.getByTestId('assistantCloseBT'))
  // The panel has to be gone before the plan is touched, and `Duplicate` shows that the touch has
  // selected something before the panel opens again.
  await expect(page.getByTestId('assistantInput')).toBeHidden()
  await touch(page, name)
  await expect(page.getByText('Duplicate')).toBeVisible()
  await press(page.getByTestId('assistantBT'))
}
/**
 * Counts by the end of the name, and only what is in sight, so the view from above is needed for a
 * full count.
 */
const count = async (page: Page, ending: string) =>
  (await thingsInSight(page)).filter(({ name }) => name.endsWith(ending)).length

test.beforeEach(async ({ page, services }) => {
  // Set before the plan opens, so that the page starts with the flag.
  await services.state({ flags: { enable_scripted_assistant: true } })
  await openPlan(page)
})

test('two chairs are added, and a room whose type the user changes on its card', async ({ page }) => {
  await ask(page, 'Add two red chairs')
  await press(answers(page, 'Select the product to add').getByRole('button').first())
  await expect(page.getByTestId('assistantInput')).toBeHidden()
  // `said` lists the arguments of a call and then its answer: here a product with the number 2,
  // and the count that was added.
  expect(await said(page, 'insertProducts')).toEqual([[expect.any(String), 2], { ok: true, count: 2 }])

  await ask(page, 'I need a second bedroom of 12 m²')
  await expect(page.getByText('Product(s) added')).toBeVisible()
  await press(page.getByText('Type · Bedroom'))
  await press(answers(page, 'Which type?').getByText('Office'))
  await press(answers(page, 'Which shape?').getByText('Rectangle'))
  // The size is the one that was asked for.
  await press(answers(page, 'Which surface').getByText('Create the room'))
  await expect(page.getByTestId('assistantInput')).toBeHidden()
  // One call gives two entries, its arguments and its answer. A length of 2 therefore means that a
  // single room was asked for and that the plan has answered.
  await expect.poll(() => said(page, 'addNewRoom')).toHaveLength(2)
  const [room] = await said(page, 'addNewRoom')
  // The type comes from the card, where Office took the place of Bedroom, while the 12 comes from
  // the message.
  expect(room).toEqual([{ roomShape: 'rectangle', roomType: 'office', roomName: 'Office', surface: 12 }])
})

test.describe('on a tablet', () => {
  test.use({ viewport: { width: 1024, height: 768 } })

  test('only what the user has confirmed changes, whatever they tap in the plan meanwhile', async ({ page }) => {
    // Seen from above, nothing hides another thing.
    await press(page.getByTestId('switch2DBT'))
    await expect.poll(() => count(page, 'Rubber plant')).toBe(3)
    await ask(page, 'Replace the sofas by something green')
    await press(page.getByText('Confirm the selection to replace'))
    await expect(page.getByText('Select the replacement product')).toBeVisible()
    // The sofa was confirmed before the refrigerator is selected. The replacement must keep to
    // what was confirmed: one item is replaced, and the refrigerator is still there.
    await selectMeanwhile(page, 'refrigerator')
    await press(answers(page, 'Select the replacement product').getByRole('button').first())
    await expect(page.getByTestId('assistantInput')).toBeHidden()
    expect((await said(page, 'replaceItems')).at(-1)).toEqual({ ok: true, count: 1 })
    await expect.poll(() => count(page, 'refrigerator')).toBe(1)

    await ask(page, 'Remove the plants')
    // Unticking one of the three plants changes the question to 2 items, which the next answer
    // relies on. The refrigerator selected in between must not join them.
    await press(answers(page, 'Confirm removal of 3 items?').getByRole('checkbox').first())
    await selectMeanwhile(page, 'refrigerator')
    await press(answers(page, 'Confirm removal of 2 items?').getByText('Yes'))
    await expect(page.getByText('2 items removed (Plants and flowers)')).toBeVisible()
    // The card changes its height several times, and the conversation still stays scrolled to its end.
    const done = page.getByText('Done. Is there anything else?')
    // One from the replacement and one from the removal.
    await expect(done).toHaveCount(2)
    await expect(done.last()).toBeInViewport()
    // Three plants less the two confirmed leave one, and a single undo brings both back.
    await expect.poll(() => count(page, 'Rubber plant')).toBe(1)
    expect(await count(page, 'refrigerator')).toBe(1)
    await press(page.getByTestId('assistantCloseBT'))
    await press(page.getByTestId('undoBT'))
    await expect.poll(() => count(page, 'Rubber plant')).toBe(3)
  })
})
