import type { Page } from '@playwright/test'

import { press, seen, stopTimers, write } from '../hand'
import { expect, test } from '../journey'
import { completeProfile, fillSignUp, kept, skipOnboarding } from '../signedIn'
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
  const step = (title: string) => expect(page.getByRole('alert').getByText(title, { exact: true })).toBeVisible()
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  await skipOnboarding(page, { asksTracking: true, offersTutorial: true })
  await press(page.getByTestId('tabProfile'))
  await press((await fillSignUp(page)).getByRole('button', { name: 'Create account' }))
  await completeProfile(page)
  await press(page.getByTestId('createFirstProjectBT'))
  await press(page.getByTestId('createFromShape'))
  await takeSuggestedRoom(page)
  await loaded(page)

  // The tutorial explains doors and windows, so their own hint doesn't come.
  await press(page.getByTestId('showTutorialBT'))
  // The page takes touches until it has faded out.
  await expect(page.getByTestId('showTutorialBT')).toHaveCount(0)
  await step('Select a wall')
  await expect(page.getByText('Add doors')).toHaveCount(0)
  await touch(page, 'wall')
  await step('Moving a wall')
  await press(page.getByTestId('closeTutorialBT').last())
  await press(page.getByTestId('goOnWithTutorialBT'))
  await expect(page.getByTestId('askToCloseOnboarding')).toHaveCount(0)
  await pushDown(page, 'wall')
  await step('Add a door/window')
  await page.evaluate(stopTimers, 6000)
  await press(page.getByTestId('addDoorBT'))
  await step('Great !')
  await press(button('Next'))
  await step('Changing the floor covering')
  await touch(page, 'Other')
  await press(page.getByTestId('editMaterialBT'))
  await press(page.getByText('Hardwood', { exact: true }))
  await press(page.getByTestId(/ItemPicker$/).first())
  await step('Add a product')
  await press(page.getByTestId('addFromCatalogBT'))
  await press(page.getByTestId('productsTab'))
  await press(button('Armchairs'))
  await press(page.getByTestId(/^searchPrd\d+ItemPicker$/).first())
  await step('Move a product')
  await pushDown(page, 'item')
  await step('Switch to 3D')
  await press(page.getByTestId('switch3DBT'))
  await step('Save your project')
  await press(page.getByTestId('saveBT'))
  await write(page.getByTestId('projectNameInput'), 'My first room')
  // This step ends by itself.
  const lastStep = seen(page, 'Great !')
  await press(page.getByTestId('saveProjectBT'))
  await lastStep
  await expect(page.getByText('this icon lets you add and change floors')).toBeVisible()
  await press(button('Next'))
  await expect(page.getByText('this one allows you to add walls')).toBeVisible()
  const finished = seen(page, 'Finished tutorial')
  await press(button('Leave'))
  await finished

  await press(page.getByTestId('tutorialBT'))
  await press(page.getByTestId('launchTutorialItem'))
  await step('Select a wall')
  await expect(page.getByTestId('switch2DBT')).toHaveAttribute('aria-pressed', 'true')
  // The help may still be fading out.
  await expect(page.getByTestId('plannerHelpScreen')).toHaveCount(0)
  await press(page.getByTestId('closeTutorialBT').last())
  const stopped = seen(page, 'Stopped tutorial')
  await press(page.getByTestId('stopTutorialBT'))
  await stopped

  // The tutorial is offered only once.
  await press(page.getByTestId('closeBT'))
  await page.clock.install()
  await press(page.getByTestId('projectOpenBT'))
  await loaded(page)
  await kept(page, '@planner_onboarding', 'OK')
  await page.clock.runFor(5000)
  await expect(page.getByTestId('showTutorialBT')).toHaveCount(0)
})
