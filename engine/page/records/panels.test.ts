/*
 * Records what each panel shows and what happens when one of its fields changes. Each selection is
 * first shown in several settings, and the panels that come back determine which changes can be
 * tried. Those changes are sent and played as a second round, and a third round follows up the
 * offers the app made during the second. Trials and outcomes are matched by index throughout, so
 * neither list may be filtered or sorted on its own. The text of all three rounds is compared with
 * one snapshot.
 */
import { expect, it } from 'vitest'

import { endsIn, type Panel, sentBy } from './appPanels'
import { everything, finishes, idOf, nameOf } from './home'
import type { Call, Played } from './play'
import { changes, compact, openHome, type State } from './record'
import { alike, inFeet, inRoom, resultOf, roomsAround, together, type Trial, tryOut, typed } from './trials'
import { setI18nConfig } from '../../../app/i18n/translate'
import { type FurnitureParameter, ParameterTypes } from '../../../app/services/planner/vocabulary'
import { catalog } from '../../fixtures/products'
import { build } from '../../furniture/kinds'
import { shapeValues, valuesOf, wordFor } from '../../plan/products'
import type { Item } from '../../plan/types'

/**
 * What the panels show, and what comes of it when a user changes one field: each field of each panel, on each thing that
 * has it. A panel says itself which fields it has, so a new one is in the record without a line here.
 */

/** One field with another value. Lengths are millimetres: each user writes them in their own unit. */
interface Change {
  title: string
  /**
   * Returns a changed copy and leaves the given panel alone, because the sender needs both the old
   * and the new one.
   */
  apply(panel: Panel, isImperial: boolean): Panel
}

// ---- The fields ----

const steps = [
  ['10 cm more', (mm: number) => mm + 100],
  ['10 cm less', (mm: number) => Math.max(0, mm - 100)],
] as const
/**
 * Tried only on lengths without a direction.
 */
const none = ['0', () => 0] as const
/**
 * Tried only on the lengths among a piece's parameters.
 */
const most = ['20 m', () => 20_000] as const

/**
 * Matches a metric length as a panel writes it, in centimetres with at most one decimal: "250" and
 * "12.5" pass, while "12.55", "-3" and an empty text don't. Callers multiply by 10 to get
 * millimetres.
 */
const isLength = (value: unknown) => typeof value === 'string' && /^\d+(\.\d)?$/.test(value)

/** Each field of a record that a panel edits, changed alone. */
function changesOf(panel: Panel): Change[] {
  // The form of a field decides what is tried: a list of parameters, a plain value, a group of
  // further fields, or a field with a `currentValue`. Groups are searched recursively.
  return Object.entries(panel).flatMap(([key, field]): Change[] => {
    if (key === 'parameters') return (field as FurnitureParameter[]).flatMap(parameterChanges)
    // The inner `panel` is the one given when the change is applied, which may be in feet although
    // the changes were found on the metric one. Its other fields are kept as they are.
    const put = (next: (isImperial: boolean) => unknown) => (panel: Panel, isImperial: boolean) => ({
      ...panel,
      [key]: next(isImperial),
    })
    // Of the plain values only `active` can be switched; the rest, null included, are merely
    // shown.
    if (typeof field !== 'object' || !field) {
      return key === 'active' ? [{ title: field ? 'off' : 'on', apply: put(() => !field) }] : []
    }
    if (!('currentValue' in field))
      return changesOf(field as Panel).map(({ title, apply }) => ({
        title: `${key} ${title}`,
        // Applies the inner change to the group alone and puts the result back, so the fields
        // around it survive.
        apply: (panel, isImperial) => ({ ...panel, [key]: apply(panel[key] as Panel, isImperial) }),
      }))
    const { currentValue: now } = field
    const to = (title: string, currentValue: (isImperial: boolean) => unknown, more?: object): Change => ({
      title: `${key} ${title}`,
      apply: put(isImperial => ({ ...field, ...more, currentValue: currentValue(isImperial) })),
    })
    if (typeof now === 'boolean') return [to(now ? 'off' : 'on', () => !now)]
    if (typeof now === 'number') return [to('turned round', () => -now)]
    // Fails loudly on a form of value not handled above, so that a new sort of field can't drop
    // out of the record unnoticed.
    if (!isLength(now)) throw new Error(`Nobody knows how to change ${key} ${String(now)}`)
    // A wall grows or shrinks at the end that the user has chosen.
    const ends = 'direction' in field ? [1, -1] : [undefined]
    // A length with a direction gives four changes, two steps at each end; one without gives
    // three, the two steps and zero. "250" with 10 cm more is 2500 + 100 = 2600 mm, which `typed`
    // then writes in the user's unit.
    return ends.flatMap(direction =>
      [...steps, ...(direction ? [] : [none])].map(([title, next]) =>
        to(
          direction ? `${title} at its ${direction === 1 ? 'right or upper' : 'left or lower'} end` : title,
          isImperial => typed(next(Number(now) * 10), isImperial),
          direction ? { direction } : {},
        ),
      ),
    )
  })
}

/**
 * The type of the parameter decides which values are tried. Each change replaces one entry in the
 * list of parameters, found by id, and keeps the others and their order.
 */
function parameterChanges(parameter: FurnitureParameter): Change[] {
  const { id, type, currentValue: now, possibleValues } = parameter
  const to = (title: string, currentValue: (isImperial: boolean) => unknown): Change => ({
    title: `${id} ${title}`,
    apply: (panel, isImperial) => ({
      ...panel,
      parameters: (panel.parameters as FurnitureParameter[]).map(p =>
        p.id === id ? { ...p, currentValue: currentValue(isImperial) } : p,
      ),
    }),
  })
  switch (type) {
    case ParameterTypes.LENGTH:
      return [...steps, most].map(([title, next]) => to(title, isImperial => typed(next(Number(now) * 10), isImperial)))
    case ParameterTypes.INTEGER: {
      const { set = [], range } = possibleValues
      // Steps through the set in a circle: in [1, 2, 4], 2 leads to 4 and 4 back to 1, and a value
      // outside the set leads to the first. With an empty set the index is NaN and the lookup
      // undefined, so the range decides instead: from its maximum to its minimum, from anywhere
      // else to the maximum.
      const next = set[(set.indexOf(Number(now)) + 1) % set.length] ?? (now === range?.max ? range?.min : range?.max)
      return [to('otherwise', () => next)]
    }
    case ParameterTypes.BOOLEAN:
      return [to(now ? 'off' : 'on', () => !now)]
    case ParameterTypes.COLOR:
      // The first value of the set that differs from the present one, or undefined if there is
      // none.
      return [to('otherwise', () => possibleValues.set?.find(value => value !== now))]
    case ParameterTypes.MATERIAL:
    case ParameterTypes.PRODUCT:
      return [to('clay', () => ({ dbId: idOf(finishes.clay), type: 'productMaterial' }))]
    case ParameterTypes.STRING:
      return ['-1', '0', '0.5'].map(value => to(value, () => value))
  }
}

// ---- The record ----

/** What the app offers when it hears of these. */
const offers = {
  furnituresApplySimilarParameters: 'applyFurnitureParametersToSimilar',
  furnituresAutoMove: 'undoFurnituresAutomaticMove',
}

it('shows and does to a plan what is written down', async () => {
  await Promise.all([openHome(), setI18nConfig()])
  // Each thing alone, then the groups that `together` makes.
  const selections = [...everything.map(thing => [thing]), ...together(['wall'])]
  const places = selections.flatMap((things): Trial[] => {
    const name = nameOf(things)
    const about = things.length > 1 ? 'several' : things[0].kind
    const panel = { about, title: 'shows', name, on: name, where: '', work: [] }
    // The metric trial has to come before the one in feet, because the loop over the places below
    // relies on that order.
    return [panel, { ...panel, ...inFeet }, ...roomsAround(things).map(room => ({ ...panel, ...inRoom(room) }))]
  })
  const shown = await tryOut(places)

  // The latest panel seen in metric units. `isLength` can't read feet, so the changes for a panel
  // in feet are found on the metric panel just before it.
  let metric = shown[0].panel
  const trials = places.flatMap((place, i) => {
    const { panel } = shown[i]
    // A panel type without a sender yields no trials; what it shows is still recorded.
    const send = sentBy[panel.type]
    const isImperial = !!place.setting?.imperial
    if (!isImperial) metric = panel
    if (!send) return []
    // A control: sending the panel back as it is shows what the sending alone does to the plan.
    const untouched: Change = { title: 'untouched', apply: panel => panel }
    return [untouched, ...changesOf(metric.selection)].map(({ title, apply }): Trial => ({
      ...place,
      title,
      work: send(panel.selection, apply(panel.selection, isImperial), isImperial),
    }))
  })
  const outcomes = await tryOut(trials)
  /** What has changed must be seen, too. */
  const resultAndLook = (trial: Trial, played: Played) => {
    const { before, after } = played.looks
    const result = resultOf(trial, played)
    // The checks below make sense only if the home looks different afterwards.
    if (!changes(before, after).length) return result
    // Finds the panel as it was before the change, by the same name and setting.
    const [was] = places.flatMap(({ name, where }, i) =>
      name === trial.name && where === trial.where ? shown[i].panel : [],
    )
    const isSame = <Value>(a: Value, b: Value) => compact(a) === compact(b)
    // Something changed in the home, yet the panel reads exactly as before.
    if (isSame(shownIn(played.panel.selection), shownIn(was.selection))) result.push('THE PANEL SHOWS THE OLD VALUE')
    // Finds a piece only when the trial is about a single one; for walls, rooms or several things
    // it is undefined and the comparison of shapes is skipped.
    const itemIn = ({ levels }: State) => levels.flatMap(({ items }) => items).find(({ id }) => id === trial.name)
    const [old, own] = [itemIn(before), itemIn(after)]
    if (old && own && builtOf(old) === builtOf(own)) result.push('is built as before')
    return result
  }

  // For each message the app sent during a trial, the trial's work is repeated as the preparation
  // for the command on offer.
  const offered = trials.flatMap((trial, i) =>
    Object.entries(offers).flatMap(([message, command]): Trial[] =>
      outcomes[i].told.includes(message)
        ? [{ ...trial, about: `${command} after`, first: trial.work as Call[], work: [[command]] }]
        : [],
    ),
  )
  const record = [
    alike(places, shown, (_, { panel }) => [
      panel.type,
      ...shownIn(panel.selection),
      ...endsIn(panel.type, panel.selection),
    ]),
    alike(trials, outcomes, resultAndLook),
    alike(offered, await tryOut(offered)),
  ]
  await expect(record.join('\n')).toMatchFileSnapshot('panels.txt')
})

/** Each field with its value, as it is read. */
function shownIn(panel: Panel, path = ''): string[] {
  return Object.entries(panel).flatMap(([key, value]) => {
    // These keys are left out at any depth, as the function calls itself for nested groups.
    if (['selectionToolbarData', 'uuid', 'image', 'brand', 'tags', 'closedTagType'].includes(key)) return []
    if (key === 'parameters')
      return (value as FurnitureParameter[]).map(p => `${p.id} ${compact(p.currentValue)}${choiceOf(p)}`)
    if (typeof value !== 'object' || !value) return `${path}${key} ${String(value)}`
    if ('currentValue' in value) return `${path}${key} ${compact(value.currentValue)}`
    return shownIn(value as Panel, `${path}${key}.`)
  })
}

/** What else it may be. */
function choiceOf({ type, possibleValues: { set = [], range }, displayValues = {} }: FurnitureParameter): string {
  if (type === ParameterTypes.BOOLEAN) return ''
  // Values of a set are shown by their display text if they have one. Without a set the range is
  // listed, so a minimum of 10 and a maximum of 300 read " of 10 300".
  const choice = set.length
    ? set.map(value => displayValues[String(value)] ?? value)
    : Object.values(range ?? {}).flat()
  return choice.length ? ` of ${choice.join(' ')}` : ''
}

/**
 * Kept for the whole run, since many trials leave a piece with the same kind and values and
 * building it again would give the same text.
 */
const built = new Map<string, string>()
/** What a piece of the home is built of, in short. */
function builtOf(item: Item): string {
  const { dbId: kind } = item.product
  const values = shapeValues(valuesOf({ shape: { kind, values: {} } }, item), ref => wordFor(catalog.find(ref)?.shape))
  const key = compact([kind, values])
  const known = built.get(key)
  if (known) return known
  const { parts, lights } = build({ kind, values }, 'planner')
  // Squares keep symmetric shapes apart: -1 and 1 add up to 0 just as -2 and 2 do, but their
  // squares add up to 2 and 8.
  const sizes = parts.map(({ material, positions }) => [material.key, positions.reduce((sum, n) => sum + n * n, 0)])
  built.set(key, compact([lights, sizes]))
  return compact([lights, sizes])
}
