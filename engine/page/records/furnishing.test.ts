/*
 * Plays proposals for furnishing through the app's commands on one open page and compares the text
 * of what came out with a stored snapshot. In each of two rooms it launches proposals from
 * pictures, leaves parts and coverings of the first out in turn, changes between two proposals,
 * gives up in two ways and finally keeps one. The stages build on each other: states taken
 * earlier, before the launch and at the first proposal, are what later ones are measured against,
 * so their order matters.
 */
import { expect, it } from 'vitest'

import { begin, changes, compact, openHome, otherwise, readable, state, steppedBack, type State } from './record'
import { ask, heard, messages, page } from '../testing'

/** What proposals for a room do to a plan, and what is left of them, in furnishing.txt. */

interface Options {
  zones: object[]
}

it('does to a plan what is written down', async () => {
  await openHome()
  const record: string[] = []
  // A stage without lines still says "nothing else", so that an empty difference can be told from
  // a stage that didn't run.
  const tell = (title: string, lines: string[]) =>
    record.push(readable([title, ...(lines.length ? lines : ['nothing else'])].join('\n  ')))
  const launch = async (room: string, ...pictures: string[]) => {
    await ask('launchAutoFurnishFromHQIDs', pictures, 'all', room)
    await heard(m => m.event === 'AutoFurnishMessage')
    return (await messages()).flatMap(m => (m.event === 'AutoFurnishMessage' ? [compact(m.data)] : []))
  }

  /** The part of the proposal to which the app leads when somebody taps what belongs to one alone. */
  const tapped = async (all: State, without: State) => {
    // An item belongs to the part alone if it is in the plan with all parts and missing once that
    // part is off; the first such item is tapped.
    const [left, items] = [without, all].map(({ levels }) => levels.flatMap(level => level.items.map(({ id }) => id)))
    const id = items.find(id => !left.includes(id)) ?? ''
    await page.evaluate(id => {
      const at = { x: 0, y: 0, z: 0 }
      window.openedPlanner.tapped({ thing: { type: 'item', id }, at }, { ...at, floor: at, pointer: 'touch', reach: 0 })
    }, id)
    const { data } = await heard(m => m.event === 'AutoFurnishMessage')
    return (data as { zoneIndex?: number }).zoneIndex
  }

  for (const [room, singleRoom, like, pictures] of [
    ['living', undefined, 'two pictures of one living room', ['living', '404', 'living']],
    ['study', 'study', 'a living room and a bedroom', ['living', '404', 'bedroom']],
  ] as const) {
    await begin(room, singleRoom)
    // What belongs to the building stays.
    await ask('addProducts', ['radiator'])
    const before = await state()
    tell(`${room} like ${like}`, await launch(room, ...pictures))
    // Nothing of a trial is a step.
    const since = (was: State, is: State) => changes(was, is).filter(line => !line.endsWith(' steps'))
    const first = await state()
    tell('the first proposal', since(before, first))
    const { zones } = (await ask('getOptionsForSolution', 0)) as Options
    for (const i of zones.keys()) {
      await ask('adjustZoneForSolution', 0, i, false)
      const without = await state()
      // The part must be back before the tap, since the tapped item is one that the plan lacks
      // while the part is off.
      await ask('adjustZoneForSolution', 0, i, true)
      tell(`without its part ${i}`, [...since(first, without), `the app leads to part ${await tapped(first, without)}`])
    }
    for (const [onWall, onFloor] of [
      [false, true],
      [true, false],
    ]) {
      await ask('adjustMaterialForSolution', 0, onWall, onFloor)
      // The flag that is true names the covering that stays: with onWall true and onFloor false,
      // it is the floor that goes without.
      tell(`without its covering of the ${onWall ? 'floor' : 'walls'}`, since(first, await state()))
    }
    await ask('adjustMaterialForSolution', 0, true, true)
    tell('with all again', otherwise('it', first, await state()))
    await ask('changeAutoFurnishSolution', 1)
    tell('the second proposal', since(before, await state()))
    await ask('changeAutoFurnishSolution', 0)
    tell('the first one again', otherwise('it', first, await state()))
    await ask('stopAutoFurnish', false)
    tell('given up', otherwise('it', before, await state()))
    await launch(room, 'living')
    await ask('enableAddWallsManip', true)
    await ask('cancelAddWallsManip')
    tell('given up by taking a tool', otherwise('it', before, await state()))
    await launch(room, 'living')
    // Taken while the proposal is still on trial, as the kept plan has to look just like it.
    const tried = await state()
    await ask('stopAutoFurnish', true)
    const kept = await state()
    // Keeping may differ from the trial in two ways only: the whole proposal counts as one step
    // more than before the launch, and the hand is empty.
    tell('kept', [
      ...otherwise('it', { ...tried, steps: before.steps + 1, hand: [] }, kept),
      ...(await steppedBack(before, kept)),
    ])
  }
  await begin()
  const told = await launch('attic', 'living')
  tell('attic, while the ground floor is shown', [...told, `shows ${(await state()).shown}`])
  await ask('stopAutoFurnish', false)
  await expect(`${record.join('\n')}\n`).toMatchFileSnapshot('furnishing.txt')
})
