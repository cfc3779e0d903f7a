import type { Page } from '@playwright/test'

import { write } from '../hand'
import { expect, test } from '../journey'
import { completeProfile, fillSignUp, skipOnboarding } from '../signedIn'
import { find, loaded, takeSuggestedRoom, touch, uncovered } from './plan'

async function pushDown(page: Page, type: 'wall' | 'item') {
  const thing = await find(page, found => found.type === type)
  await uncovered(page, thing)
  await page.mouse.move(thing.x, thing.y)
  await page.mouse.down()
  await page.mouse.move(thing.x, thing.y + 40, { steps: 5 })
  await page.mouse.up()
}

test('a new user is led from a wall to a saved plan, and finds the tutorial again in the help', async ({ page }) => {
  // The journey is long: it goes from the sign-up through everything that a user does in their first room.
  test.slow()
  const step = (title: string) => expect(page.getByRole('alert').getByText(title, { exact: true })).toBeVisible()
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
  await skipOnboarding(page, { asksTracking: true, offersTutorial: true })
  await page.getByTestId('tabProfile').click()
  await (await fillSignUp(page)).getByRole('button', { name: 'Create account' }).click()
  await completeProfile(page)
  await page.getByTestId('createFirstProjectBT').click()
  await page.getByTestId('createFromShape').click()
  await takeSuggestedRoom(page)
  await loaded(page)

  // The tutorial explains doors and windows, so their own hint doesn't come.
  await page.getByTestId('showTutorialBT').click()
  // The page takes touches until it has faded out.
  await expect(page.getByTestId('showTutorialBT')).toHaveCount(0)
  await step('Select a wall')
  await expect(page.getByText('Add doors')).toHaveCount(0)
  await touch(page, 'wall')
  await step('Moving a wall')
  await page.getByTestId('closeTutorialBT').last().click()
  await page.getByTestId('goOnWithTutorialBT').click()
  await expect(page.getByTestId('askToCloseOnboarding')).toHaveCount(0)
  await pushDown(page, 'wall')
  await step('Add a door/window')
  await page.getByTestId('addDoorBT').click()
  await step('Great !')
  await press('Next')
  await step('Changing the floor covering')
  await touch(page, 'Other')
  await page.getByTestId('editMaterialBT').click()
  await page.getByText('Hardwood', { exact: true }).click()
  await page
    .getByTestId(/ItemPicker$/)
    .first()
    .click()
  await step('Add a product')
  await page.getByTestId('addFromCatalogBT').click()
  await page.getByTestId('productsTab').click()
  await page.getByRole('button', { name: 'Armchairs', exact: true }).click()
  await page
    .getByTestId(/^searchPrd\d+ItemPicker$/)
    .first()
    .click()
  await step('Move a product')
  await pushDown(page, 'item')
  await step('Switch to 3D')
  await page.getByTestId('switch3DBT').click()
  await step('Save your project')
  await page.getByTestId('saveBT').click()
  await write(page.getByTestId('projectNameInput'), 'My first room')
  await page.getByTestId('saveProjectBT').click()

  // This step ends by itself.
  await step('Great !')
  await expect(page.getByText('this icon lets you add and change floors')).toBeVisible()
  await press('Next')
  await expect(page.getByText('this one allows you to add walls')).toBeVisible()
  await press('Leave')
  await expect(page.getByText('Finished tutorial')).toBeVisible()

  await page.getByTestId('tutorialBT').click()
  await page.getByTestId('launchTutorialItem').click()
  await step('Select a wall')
  await expect(page.getByTestId('switch2DBT')).toHaveAttribute('aria-pressed', 'true')
  // The help may still be fading out.
  await expect(page.getByTestId('plannerHelpScreen')).toHaveCount(0)
  await page.getByTestId('closeTutorialBT').last().click()
  await page.getByTestId('stopTutorialBT').click()
  await expect(page.getByText('Stopped tutorial')).toBeVisible()

  // The tutorial is offered only once.
  await page.getByTestId('closeBT').click()
  await page.getByTestId('projectOpenBT').click()
  await loaded(page)
  await page.waitForTimeout(3000)
  await expect(page.getByTestId('showTutorialBT')).toHaveCount(0)
})
