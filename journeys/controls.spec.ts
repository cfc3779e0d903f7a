/*
 * Walks through the app's screens at the size of a phone and of a desk, and looks at its stops for
 * places that miss presses and for fields that don't take typing. Every walk gets its helpers from
 * `lookAround`: `go` presses its way to a place and looks at it, `look` does so where the test has
 * already arrived, and both add to findings that the walk shares. Dead places fail nothing until
 * `done` compares those findings, so each walk has to end with it.
 */
import type { Page, TestInfo } from '@playwright/test'

import { press, pressWords, settled } from './hand'
import { glb, handOver } from './ownModels'
import { loaded, openPlan, touch } from './planner/plan'
import { deadSpots, tryChoices, tryFields } from './reach'
import type { Services } from './services'
import { expect, test } from './signedIn'
import { wordsIn } from './words'

const SOFA = 1278751

/**
 * Notes at each place which presses would miss, and types into the fields there. On a phone it also reads what the place
 * says, and what each choice changes.
 */
function lookAround(page: Page, record: string, info: TestInfo) {
  const dead: Record<string, string[]> = {}
  // Shared by all places of a walk, so `tryChoices` is handed the same set again at the next
  // place.
  const tried = new Set<string>()
  // With a width of 390 the words are read, with 1024 they aren't and `words` stays undefined.
  const words = (page.viewportSize()?.width ?? 0) < 600 ? wordsIn(record, info) : undefined
  const look = async (place: string) => {
    // Right after a screen has moved or come into view, the app ignores presses, which may be meant for the screen
    // before.
    await settled(page)
    // Taken before choices and typing, both of which can change what the screen shows.
    const spots = await deadSpots(page)
    if (spots.length) dead[place] = spots
    if (words) {
      const before = await words.compare(page, place)
      // `before` is what the place said on arrival, and each choice is compared with it under the
      // name of the place and the choice.
      await tryChoices(page, tried, choice => words.compare(page, `${place}, ${choice}`, before))
    }
    await tryFields(page)
  }
  const go = async (...ids: string[]) => {
    for (const id of ids) await press(page.getByTestId(id).last())
    // The look comes after the last press, under the whole path: `go('tabProject', 'project0BT')`
    // looks once, at `tabProject > project0BT`.
    await look(ids.join(' > '))
  }
  const close = async () => {
    await press(page.getByTestId('closeBT').last())
    await settled(page)
  }
  const done = () => {
    // Compared at the end, so one failure lists all dead places by name. The words are kept only
    // if there are none.
    expect(dead).toEqual({})
    words?.keep()
  }
  return { look, go, close, done }
}

/** The pages behind the profile's entries. */
async function lookIntoProfile(page: Page, services: Services, go: (...ids: string[]) => Promise<void>) {
  await press(page.getByTestId('tabProfile'))
  await services.state({ latestVersion: '1.1.0' })
  for (const entry of ['unitSettingItem', 'appearanceSettingItem', 'latestNewsItem', 'privacyItem']) {
    await go(entry)
    await page.goBack()
  }
  await services.state({ latestVersion: '1.0.0' })
  await press(page.getByTestId('notifSettingItem'))
  await expect(page.getByTestId('noneBT'), 'no messages, as the device allows none').toBeChecked()
  await page.goBack()
  await press(page.getByTestId('openSourceLicensesItem'))
  await press(page.getByTestId('licenseItem_@babel/runtime'))
  await expect(page.getByTestId('licenseDetailScreen'), 'a licence').toContainText(
    /License\s*MIT\s*Author\s*The Babel Team.*github\.com\/babel\/babel\s*MIT License\s*Copyright/,
  )
}

for (const { device, viewport } of [
  { device: 'phone', viewport: { width: 390, height: 844 } },
  { device: 'desk', viewport: { width: 1024, height: 768 } },
]) {
  test.describe(`on a ${device}, controls take presses on their words, pictures and edges, and fields keep the cursor:`, () => {
    test.use({ viewport })

    test('tabs, searches, products, pictures and collections', async ({ page, services }, info) => {
      const { look, go, done } = lookAround(page, 'tabs', info)
      await page.goto('/')
      for (const tab of ['tabInspi', 'tabCatalog', 'tabCollection', 'tabProfile', 'tabProject']) await go(tab)
      // It opens in the colour that was chosen on its card.
      await go('tabCatalog', 'searchInputPrd1ItemPicker')
      await page.goto('/')
      await go('tabInspi', 'discoverFiltersBT')
      await page.keyboard.press('Escape')
      await go('discoverItem0BT')
      await go('addImageToCollectionBT')
      await page.keyboard.press('Escape')
      await press(page.getByTestId('startFromBT'))
      const homes = page.getByTestId('projectSelectionScreen')
      await expect(homes, 'the homes in which a room can become like the picture').toBeVisible()

      await page.goto(`/en/product/product-sheet/${SOFA}`)
      // `settled` counts a loading sign that never ends as rest, so the name is awaited before the
      // look.
      await expect(page.getByTestId('productNameText')).toBeVisible()
      await look('product')
      await page.goto('/')
      await press(page.getByTestId('tabCatalog'))
      // What a search finds first depends on them.
      await expect(page.getByTestId('sponsoredBrands')).toBeVisible()
      await press(page.getByTestId('searchInput'))
      await page.keyboard.type('lamp')
      await page.keyboard.press('Enter')
      await expect(page.getByTestId('searchPrd0ItemPicker')).toBeVisible()
      await look('results')
      await go('filterBT')

      await page.goto('/')
      await go('tabCollection', 'Living room ideas-collectionItem')
      await go('moreBT')
      await page.keyboard.press('Escape')
      if (device === 'phone') await lookIntoProfile(page, services, go)
      done()
    })

    test('a project, those who share it, and the import of a model', async ({ page }, info) => {
      const { look, go, done } = lookAround(page, 'project', info)
      await page.goto('/')
      await go('tabProject', 'project0BT')
      await go('collaborateBT')
      await page.keyboard.press('Escape')
      await go('projectSettingsBT')
      await go('parametersBT')

      await page.goto('/')
      // The app has to be up before it is handed a file.
      await expect(page.getByTestId('tabProject')).toBeVisible()
      await handOver(page, 'chair.glb', glb())
      const start = page.getByTestId('geometryEditorViewerScreen').getByTestId('importBT')
      await expect(start).toHaveText('Import')
      await look('model')
      await press(start)
      await look('cover')
      await go('screenshotBT')
      done()
    })

    test('a new room until it is saved', async ({ page }, info) => {
      const { look, go, done } = lookAround(page, 'newRoom', info)
      // Steps 2 and 3 both have a `nextBT`, so those presses are confined to the screen of their
      // step.
      const step = (number: number) => page.getByTestId(`createRoomStep${number}Screen`)
      /** Chooses each of several options that stand beside each other, by a press on its name. */
      const chooseAll = async (cards: ReturnType<typeof step>) => {
        // Goes from the last option to the first: with three, the presses fall on 3, 2 and 1, and
        // the first stays chosen for the steps that follow.
        for (const card of (await cards.getByRole('radio').all()).reverse()) {
          // The name of the option is also the text it shows, and the press lands on the middle of
          // that text.
          await pressWords(card, (await card.getAttribute('aria-label')) ?? '')
          await expect(card).toBeChecked()
        }
      }
      await page.goto('/')
      await press(page.getByTestId('tabProject'))
      await go('createProjectBT')
      await go('createFromShape')
      await chooseAll(step(1))
      await go('nextBT')
      await press(step(2).getByTestId('nextBT'))
      await look('shape')
      await chooseAll(step(3))
      await press(step(3).getByTestId('nextBT'))
      await loaded(page)
      await look('doors')
      await press(page.getByTestId('finishBT'))
      // The same button ends the doors and then the windows. Without this wait the second press
      // could fall on the doors' screen again.
      await expect(page.getByText('Add windows')).toBeVisible()
      await press(page.getByTestId('finishBT'))
      await go('saveBT')
      done()
    })

    test('the planner and its studio', async ({ page }, info) => {
      const { look, go, close, done } = lookAround(page, 'planner', info)
      await openPlan(page)
      await look('planner')
      // Popovers leave with Escape, the panels below by their own button. Either has to be gone
      // before the next press, which it could cover.
      for (const popover of ['levelBT', 'addPlan2DBT']) {
        await go(popover)
        await page.keyboard.press('Escape')
      }
      for (const panel of ['addFromCatalogBT', 'settingsBT']) {
        await go(panel)
        await close()
      }
      await touch(page, 'sofa')
      await look('sofa')
      await go('editBT')
      await close()

      await press(page.getByTestId('studioBT'))
      await expect(page.getByTestId('aerianMode')).toBeVisible()
      await look('studio')
      await go('aerianMode')
      await go('renderHQMode')
      for (const panel of ['showMoodsBt', 'showMapBt']) {
        await go(panel)
        await close()
      }
      await press(page.getByText('Generate the image'))
      await go('generateBT')
      // Only the place behind `continueBT` is looked at, as `go` looks once after its last press.
      await go('sdRendersBT', 'continueBT')
      done()
    })
  })
}
