/*
 * Walks through the planner's tutorial as a newcomer does: each step's title must show before the
 * action that leads on to the next. The same plan is carried through sign-up, which happens in a
 * popup while the planner waits. Afterwards the tutorial is started twice more, from the planner's
 * help and from the profile. Waits for popups and for passing messages are set up before the
 * action that brings them, and awaited after it.
 */
import type { Page } from '@playwright/test'

import { press, seen, stopTimers, uncovered, write } from '../hand'
import { expect, test } from '../journey'
import { fillAccount, fillProfile, kept, skipOnboarding } from '../signedIn'
import { find, loaded, takeSuggestedRoom, touch } from './plan'

/**
 * Drags the first matching thing 40 pixels down. Its place is looked up at each call, since
 * earlier steps may have moved it, and the five moves in between make a drag of it rather than a
 * single jump.
 */
async function pushDown(page: Page, type: 'wall' | 'item') {
  const thing = await find(page, found => found.type === type)
  await uncovered(page, thing)
  await page.mouse.move(thing.x, thing.y)
  await page.mouse.down()
  await page.mouse.move(thing.x, thing.y + 40, { steps: 5 })
  await page.mouse.up()
}

test('a newcomer is led from a wall to a plan, signs up to save it, and finds the tutorial again', async ({ page }) => {
  // The title has to match in full and inside an alert, so the same words elsewhere on the page
  // don't count as the step.
  const step = (title: string) => expect(page.getByRole('alert').getByText(title, { exact: true })).toBeVisible()
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  // Returns a promise that only notices popups opened from now on, so it must be called before the
  // press.
  const popup = () => page.waitForEvent('popup')
  await skipOnboarding(page, { offersTutorial: true })
  await press(page.getByTestId('tabProject'))
  await press(page.getByTestId('tryFirstBT'))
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
  // Closing only asks whether to stop. Going on must take the question away and leave the tutorial
  // where it was, at the moving of a wall.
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
  // The first popup is closed without signing up. The form must then let its button be pressed
  // again, and the second press opens a new popup, in which the account is made.
  const left = popup()
  await press(page.getByTestId('saveProjectBT'))
  await (await left).close()
  await expect(page.getByTestId('saveProjectBT')).toBeEnabled()
  const signUp = popup()
  await press(page.getByTestId('saveProjectBT'))
  const account = await signUp
  await press(account.getByRole('link', { name: 'Create an account' }))
  await fillAccount(account)
  await press(account.getByRole('button', { name: 'Create account' }))
  // This step ends by itself.
  const lastStep = seen(page, 'Great !')
  // The profile's page lies over the plan, which waits.
  await fillProfile(page)
  // Nobody presses save a third time: the save that was waiting for the account goes on once there
  // is one.
  await expect(page.getByTestId('saveProjectScreen'), 'its form, once it saves by itself').toHaveCount(0)
  // The watch began before the profile was filled in, because the message may come and go in the
  // meantime.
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
  // The journey itself last chose 3D, so it is the app that has gone back to 2D for the first
  // step, which needs a wall to be touched.
  await expect(page.getByTestId('switch2DBT')).toHaveAttribute('aria-pressed', 'true')
  // The help may still be fading out.
  await expect(page.getByTestId('plannerHelpScreen')).toHaveCount(0)
  await press(page.getByTestId('closeTutorialBT').last())
  const stopped = seen(page, 'Stopped tutorial')
  await press(page.getByTestId('stopTutorialBT'))
  await stopped

  // It was offered once, and won't be again. The profile leads to it, too.
  await kept(page, '@planner_onboarding', 'OK')
  await press(page.getByTestId('closeBT'))
  await press(page.getByTestId('projectGoBackBT'))
  await press(page.getByTestId('tabProfile'))
  await press(page.getByTestId('plannerTutoItem'))
  // Looked up inside the selection screen, as cards elsewhere can carry the same test id.
  await press(page.getByTestId('projectSelectionScreen').getByTestId('project0BT'))
  await loaded(page)
  await expect(page.getByText('Select a wall', { exact: true }), 'its first step, from the profile').toBeVisible()
})
