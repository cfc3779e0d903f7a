import type { Page } from '@playwright/test'

import { press, write } from '../hand'
import { returnToApp } from '../returnToApp'
import { expect, test } from '../signedIn'
import { openPlan, said } from './plan'

/** What the assistant understands without a real language model stands in app/planner/assistant/model/script.ts. */
async function say(page: Page, message: string) {
  await write(page.getByTestId('assistantInput'), message)
  await page.keyboard.press('Enter')
}
const answered = (page: Page) => expect(page.getByTestId('assistantSendBT')).toBeVisible()

test('a conversation with the assistant can be stopped, left and begun anew, and says why an answer fails', async ({
  page,
  services,
}) => {
  const button = page.getByTestId('assistantBT')
  await openPlan(page)
  await expect(page.getByTestId('saveBT')).toBeVisible()
  await expect(button).toHaveCount(0)
  await services.state({ flags: { enable_scripted_assistant: true } })
  await returnToApp(page)
  await press(button)
  await expect(page.getByRole('button', { name: 'Remove the plants' })).toBeVisible()

  // Stopping refuses both questions of the assistant at once, and the conversation goes on.
  await say(page, 'Add a lamp and a table')
  await expect(page.getByText('Select the product to add')).toBeVisible()
  await expect(page.getByRole('button', { name: 'Remove the plants' })).toHaveCount(0)
  await press(page.getByTestId('assistantStopBT'))
  await expect(page.getByText('Addition was cancelled')).toHaveCount(2)
  await expect(page.getByText('I leave it as it is')).toBeVisible()
  await answered(page)
  expect(await said(page, 'insertProducts')).toEqual([])

  // An answer that comes while the panel is closed is marked as unread. A busy browser takes a second to close the
  // panel.
  await say(page, 'Slowly fail with quotaExceeded')
  await press(page.getByTestId('assistantCloseBT'))
  await expect(page.getByTestId('assistantUnseenReply')).toBeVisible()
  await expect(page.getByTestId('assistantInput')).toHaveCount(0)
  await press(button)
  await expect(page.getByTestId('assistantUnseenReply')).toHaveCount(0)
  await expect(page.getByText('Quota reached, try again a little later.')).toBeVisible()

  // The user has rated the assistant badly twice in a row.
  await press(page.getByTestId('assistantFeedbackRate2BT'))
  await press(page.getByText('Speed', { exact: true }))
  await press(page.getByTestId('assistantFeedbackSendBT'))
  await expect(page.getByTestId('assistantFeedbackThanks')).toBeVisible()

  await press(page.getByTestId('assistantNewConversationBT'))
  await expect(page.getByText('Quota reached')).toHaveCount(0)
  await press(page.getByRole('button', { name: 'Remove the plants' }))
  await press(page.getByText('No', { exact: true }))
  await expect(page.getByText('Removal cancelled')).toBeVisible()
  expect(await said(page, 'removeProducts'), 'what was removed against the user’s will').toEqual([])

  // Back closes the conversation first, then the planner.
  await page.goBack()
  await expect(page.getByTestId('assistantInput')).toHaveCount(0)
  await page.goBack()
  await expect(page.getByTestId('switch2DBT'), 'the planner, which Back should have closed').toHaveCount(0)
})
