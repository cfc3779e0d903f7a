import { expect, test } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import { PlannerState } from '@/plannerHost/PlannerState'
import type { AutoFurnish } from '@/plannerHost/PlannerTemp'
import type { PlannerMode } from '@/plannerHost/plannerInputs'

import { FurnishingRun } from './FurnishingRun'
import { firstScreen } from './flow/firstScreen'

/**
 * Each test gets its own run and state. The given fields replace the defaults, and every command
 * lands in told in call order, so slices of told show what one step sent.
 */
function furnish(autoFurnish: Partial<AutoFurnish> = {}) {
  const told: unknown[][] = []
  const plannerState = new PlannerState({ mode: 'prepareAutofurnish' })
  // The ids mix numbers and a string because the page answers with strings: add compares
  // String(id), so '7' must find the picture with id 7.
  const plannerTemp = { autoFurnish: { images: [{ id: 7 }, { id: '8' }, { id: 9 }], ...autoFurnish } }
  const run = new FurnishingRun({
    plannerTemp,
    plannerState,
    plannerInputs: { roomUUID: 'open' },
    run: (name: string, ...args: unknown[]): void => void told.push([name, ...args]),
    setMode: (mode: PlannerMode) => plannerState.set({ mode }),
    backToPlanner: () => void told.push(['the plan shows']),
    goTo: (screen: string): void => void told.push([screen]),
  })
  const names = () => run.proposals.map(({ id, index }) => [id, index])
  return { run, told, names, plannerState, plannerTemp }
}

test('proposals come in their own order, and another run begins without them', () => {
  const { run, told, names, plannerState, plannerTemp } = furnish({ roomType: 17 })
  run.launch()
  // One entry only: no run was active, so the end(false) inside launch sent no stop. The room
  // falls back to 'open' from plannerInputs because autoFurnish names none.
  expect(told).toEqual([['launchAutoFurnishFromHQIDs', [7, '8', 9], 'bedroom', 'open']])
  run.hear({ type: 'onNewSolution', solutionsCount: 1, imageID: '8', originalFurnituresCount: 4 })
  // solutionsCount counts from 1 and the index from 0, so picture 7, second to arrive, gets index
  // 1 although it is first in images.
  run.hear({ type: 'onNewSolution', solutionsCount: 2, imageID: '7' })
  run.hear({ type: 'onEndTemplate' })
  expect(names()).toEqual([
    ['8', 0],
    [7, 1],
  ])
  // The first proposal stays selected when the second comes, and a message without a furniture
  // count leaves the 4 in place.
  expect([run.status, run.selected?.id, plannerTemp.autoFurnish.originalFurnituresCount]).toEqual(['completed', '8', 4])
  run.choose(plannerTemp.autoFurnish.images[0])
  expect(told.slice(1)).toEqual([['the plan shows'], ['changeAutoFurnishSolution', 1]])

  run.launch()
  // The finished run still has a status other than 'none', so launch stops it before sending the
  // pictures again.
  expect(told.slice(3).map(([name, keep]) => [name, keep])).toEqual([
    ['stopAutoFurnish', false],
    ['launchAutoFurnishFromHQIDs', [7, '8', 9]],
  ])
  expect([names(), plannerTemp.autoFurnish.images.some(({ index }) => index !== undefined)]).toEqual([[], false])

  run.chooseAgain()
  expect(told.slice(5), 'the room as it was, and the pictures').toEqual([
    ['stopAutoFurnish', false],
    ['autoFurnishFlow'],
  ])
  expect([plannerState.mode, plannerTemp.autoFurnish.images.length]).toEqual(['prepareAutofurnish', 3])
})

test.each([
  ['nothing fits', { type: 'onNoSolution' }, undefined],
  ['the analysis fails', { type: 'error', errMessage: 'no room' }, undefined],
  ['the picture is protected', { type: 'error', errMessage: 'Project is closed' }, /^This project is protected/],
  ['it ends without a proposal', { type: 'onEndTemplate' }, undefined],
] as const)('the user is told when %s', async (_, message, reason) => {
  await setI18nConfig()
  const { run } = furnish()
  run.launch()
  run.hear(message)
  expect([run.hasFailed, run.failure]).toEqual([true, reason && expect.stringMatching(reason)])
  // The end message after a failure finds the status no longer 'loading' and must not change it;
  // in the last case it merely comes twice.
  run.hear({ type: 'onEndTemplate' })
  expect(run.status).toBe('noResult')
  // A later run that finds nothing doesn't repeat the reason of this one.
  run.launch()
  run.hear({ type: 'onNoSolution' })
  expect([run.hasFailed, run.failure]).toEqual([true, undefined])
})

test('giving up restores the plan, and later answers change nothing', () => {
  const { run, told, names, plannerState } = furnish()
  run.launch()
  run.giveUp()
  // After giveUp the status is 'none', so hear returns before it could add a proposal.
  run.hear({ type: 'onNewSolution', solutionsCount: 1, imageID: '7' })
  expect([plannerState.mode, names(), told.at(-1)]).toEqual(['edit', [], ['stopAutoFurnish', false]])

  // Without a connection the plan waits.
  run.launch()
  plannerState.set({ mode: 'waitingForNetwork' })
  run.giveUp()
  run.end(false)
  // Two stops for two runs: giveUp ended the second run, so the end(false) after it does nothing.
  // The mode stays because giveUp returns to 'edit' only from a furnishing mode.
  expect([plannerState.mode, told.filter(([name]) => name === 'stopAutoFurnish').length]).toEqual([
    'waitingForNetwork',
    2,
  ])
})

test('kitchens are not furnished by pictures, however they were chosen', () => {
  const opens = (autoFurnish: Partial<AutoFurnish>, open?: number, asked?: number) =>
    firstScreen(
      { plannerTemp: { autoFurnish: { images: [], ...autoFurnish } }, plannerInputs: { roomType: open } },
      asked,
    )
  const picture = { images: [{ id: 7 }], launchAtStart: true }
  // The kitchen type counts from any of three places, and comes before the check for a launch at
  // the start.
  expect([opens({ ...picture, roomType: 12 }), opens(picture, 12), opens(picture, undefined, 12)]).toEqual(
    Array(3).fill('unavailableYet'),
  )
  // Without launchAtStart the answer depends on the onboarding, which no test here has read from
  // the device, hence undefined.
  expect([opens(picture, 4), opens({ ...picture, launchAtStart: false }, 4)]).toEqual(['computeResults', undefined])
})
