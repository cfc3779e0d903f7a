/*
 * Opens a planner for each way into it, with a simulated page, and writes down what it does during
 * a long chain of events. An entry becomes inputs, a place is filled in where users would choose
 * one, the page asks what to open, and the happenings then run in order in that same planner. For
 * each of them the state before and after is compared, and deeds and questions are collected. Ways
 * with the same outcome are grouped, and the whole record has to match a snapshot file.
 */
import { expect, it } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import { levelOf, planOf, projectOf, roomOf } from '@/models/projects/homeInTests'
import { entryToFurnishLike } from '@/plannerHost/furnishLike'
import { entryToPicturedRoom } from '@/plannerHost/picturedRoom'
import { inputsFrom, needsProject } from '@/plannerHost/plannerInputs'
import { choose, openPlanner, questions, settled } from '@/plannerHost/testing'
import { turnAttention } from '@/platform/attention.node'
import type { PlannerEntry } from '@/services/planner/plannerEntry'
import { ViewingModes } from '@/services/planner/vocabulary'

import { acceptProposal } from '../review/acceptProposal'
import { levelToFurnish, onlyPlaceIn, placeIn } from '../rooms/choice/chosenPlace'
import { studioVisitOf } from '../studio/StudioVisit'
import { controlsFor } from '../workspace/controlsFor'

/**
 * What the page is told to open for each way into the planner, and what the planner makes of all that happens then, in
 * openPlanner.txt.
 */

const { View2D, View3D, ViewFP } = ViewingModes
/**
 * The entries below are spread from these pieces, and what stands later wins: the home for
 * pictures takes View2D from here and replaces it with ViewFP.
 */
const home: PlannerEntry = { projectID: 12, projectConvId: 5, levelIndex: 1, levelUUID: 'attic', viewMode: View2D }
const bedroom: PlannerEntry = { roomID: 'bed', roomName: 'Bedroom', roomType: 4 }
const proposal = { ...home, designIntentUUID: 'idea' }
const drawn = {
  roomShape: 'L270',
  roomSurface: 21,
  ceilingHeight: 2700,
  roomType: 4,
  startRoomCreationFlow: true,
} as const
const likeIt = { autoFurnishMediaID: 7, autoFurnishMediaThumbnail: 'lounge.jpg' }
const photograph = {
  mediaID: 7,
  projectID: '9',
  levelIndex: 2,
  id: 'lounge',
  coverLandscape: 'lounge.jpg',
  ownerInfo: { username: 'Emma', avatarURL: null },
}

/**
 * The keys name the ways in the record and are looked up in choices as well, so both must be
 * spelled alike. The first entry is the one that the others are compared with; putting another
 * first rewrites the opening lines of the whole record.
 */
const ways: Record<string, PlannerEntry> = {
  'an own home': { ...home, isMine: true, mode: 'edit' },
  'an own room': { ...home, ...bedroom, isMine: true, mode: 'edit' },
  'an own home with a product': { ...home, isMine: true, mode: 'edit', productIds: ['9'], isUserProduct: true },
  'an own home for pictures': { ...home, ...bedroom, isMine: true, mode: 'studioPhoto', viewMode: ViewFP },
  'a product for a chosen room': {
    initialRouteName: 'projectRoomSelector',
    productIds: ['9'],
    mode: 'edit',
    viewMode: View2D,
  },
  'a home of others': { ...home, mode: 'viewer-readonly', ownerInfo: { displayName: 'Emma' } },
  'a room of others': { ...home, ...bedroom, mode: 'viewer-readonly' },
  'a home by its link': { projectID: '12', levelIndex: '0', mode: 'studioPhoto' },
  'a shared room': { ...home, ...bedroom, mode: 'edit', SCMode: true },
  'an own proposal': { ...proposal, mode: 'edit', SCMode: true },
  'a proposed change': { ...proposal, roomID: 'bed', mode: 'SCUpdateRoomReviewChanges' },
  'a proposed room': { ...proposal, mode: 'SCAddRoomReviewChanges' },
  'an accepted room': { ...proposal, isMine: true, mode: 'edit', shouldMergeAtStart: true },
  'a new home': { ...drawn, isMine: true, mode: 'edit' },
  'a new room': { ...home, ...drawn, isMine: true, mode: 'saveAsStart' },
  'a new room for others': { ...home, ...drawn, mode: 'edit', SCMode: true },
  'a scanned room': {
    isMine: true,
    mode: 'edit',
    roomType: 3,
    roomIMProjPath: 'served/scan.json',
    insertFurniture: true,
  },
  'a floor plan': { isMine: true, mode: 'edit', floorPlanPath: 'served/plan.png' },
  'a photographed room': entryToPicturedRoom(photograph, 15, false),
  'a room like a photograph': entryToFurnishLike(likeIt, 15),
}

const house = (...levels: ReturnType<typeof levelOf>[]) => projectOf({ metadata: planOf(...levels), conversationID: 5 })
/** Where users are asked for one of their projects first, and for its room if it has several. */
const choices: Record<string, [home: ReturnType<typeof house>, room: string]> = {
  'a product for a chosen room': [
    house(levelOf(0, [], 0), levelOf(1, [roomOf('bed', 12), roomOf('bath', 6, { typeID: '3' })])),
    'bath',
  ],
  'a room like a photograph': [house(levelOf(-1, [], 0), levelOf(0, [roomOf('studio', 30)], 1)), 'studio'],
}

type Planner = ReturnType<typeof openPlanner>
type Happen = (planner: Planner, start: object) => unknown
const load = ({ lifecycle }: Planner) => lifecycle('init', 'ready', 'loadingCompleted')
const endPage = ({ lifecycle }: Planner) => lifecycle('killed')
/**
 * Works only after the page has ended, when there is a question with Retry to answer. The new
 * start is compared with the one from the beginning of this planner, so the outcome tells what a
 * restart opens differently. Loading comes last and leaves the planner ready for the next
 * happening.
 */
const startAgain: Happen = async (planner, start) => {
  choose('Retry')
  const changes = differences(start, await startOf(planner))
  load(planner)
  return changes.length ? `opens with ${changes.join(', ')}` : 'opens the same'
}

/**
 * Inputs that still need a project become project 33; the others are saved as what they are.
 */
const store: Happen = ({ services }) =>
  needsProject(services.plannerInputs, true) ? services.becomeProject(33) : services.save()
/**
 * Without a project the id sent is 0, while the other ids go along even when they are undefined.
 */
const propose: Happen = ({ services }) => {
  const { projectID, projectUUID, levelUUID, roomType } = services.plannerInputs
  const point = { x: 1, y: 2, z: 3 }
  const details = { thumbnail: 'new.jpg', viewpoint: { eye: point, sight: point }, description: 'Lighter' }
  return services.saveAs(projectID ?? 0, projectUUID, levelUUID, roomType, false, details)
}

/** Why the page stores nothing just now. */
let refusal: string | undefined
/**
 * Serves both save and saveAs, so setting the one variable makes either fail. What is thrown is
 * the bare text, not an Error.
 */
const stored = () => {
  if (refusal) throw refusal
  return { projectID: 12, projectUUID: 'house', levelUUID: 'attic', roomUUID: 'new', areaFloor: 30 }
}
/**
 * Runs a save while the page refuses it. The refusal has to stay set until the save has reached
 * the page, and is cleared before the next happening, in which the user answers: a save started by
 * that answer then meets no refusal.
 */
const refused =
  (reason: string, save: Happen): Happen =>
  async (planner, start) => {
    refusal = reason
    // The save ends only once the user has chosen.
    void save(planner, start)
    await settled()
    refusal = undefined
  }
const accept: Happen = ({ services }) => acceptProposal(services)
/** The page takes a proposal into the plan, unless it was changed since the owner has seen it. */
const accepted = () => {
  // A proposal changed elsewhere is answered with false, not with an error; other refusals are
  // thrown, and without one the answer is true.
  if (refusal && refusal !== 'changed_elsewhere') throw refusal
  return !refusal
}
/**
 * Does nothing when no question is open, so a way on which none came up can go on.
 */
const ifAsked = (text: string) => () => {
  if (questions.length) choose(text)
}

/**
 * The mode has to be read between opening and closing, while the visit lasts.
 */
const walk: Happen = ({ services }) => {
  const visit = studioVisitOf(services)
  visit.open(false)
  const { photoMode } = visit
  visit.close()
  return photoMode ? 'takes pictures' : 'takes no pictures'
}

/** One after the other, in the same planner. Who only looks takes no steps, and has nothing to save. */
const happenings: [name: string, happen: Happen, needs?: 'room' | 'rights' | 'owner' | 'level' | 'judge'][] = [
  ['the page has loaded', load],
  ['it has made the new room', ({ say }) => say({ event: 'RoomCreated' }), 'room'],
  ['a step', ({ steps }) => steps(1), 'rights'],
  ['the studio opens', ({ services }) => studioVisitOf(services).open(true)],
  ['the studio closes', ({ services }) => studioVisitOf(services).close()],
  ['a walk through the home', walk],
  ['another app comes to the front', () => turnAttention('background')],
  ['the connection is lost', ({ services }) => services.connectionChanged(false)],
  ['the connection is back', ({ services }) => services.connectionChanged(true)],
  ['another view', ({ say }) => say({ eventName: 'changeViewMode', viewMode: View3D })],
  ['the device turns dark', ({ services }) => services.themeChanged(true)],
  ['a tool opens', ({ services }) => services.setCtxEditMode('addWalls'), 'rights'],
  ['the page ends', endPage],
  ['the page starts again', startAgain],
  ['another step', ({ steps }) => steps(1), 'rights'],
  ['the user saves', store, 'rights'],
  ['another device has saved, too', refused('changed_elsewhere', store), 'rights'],
  ['the user keeps this version', ifAsked('Keep my version'), 'rights'],
  ['the level opens in place of its room', async ({ services }) => `${await services.openLevel()}`, 'level'],
  ['the page ends after that', endPage],
  ['it starts again, too', startAgain],
  ['its proposal was sent from another device, too', refused('changed_elsewhere', propose), 'owner'],
  ['the user opens that version', ifAsked('Open the other version'), 'owner'],
  ['the owner has accepted it as it was', refused('SC_edit_already_accepted', propose), 'owner'],
  ['the user reads that', ifAsked('Ok'), 'owner'],
  ['it can’t be sent', refused('NetworkError', propose), 'owner'],
  ['the user reads that, too', ifAsked('Ok'), 'owner'],
  ['it was sent from another device once more', refused('changed_elsewhere', propose), 'owner'],
  ['the user sends this one', ifAsked('Keep my version'), 'owner'],
  ['the owner accepts a proposal that was changed meanwhile', refused('changed_elsewhere', accept), 'judge'],
  ['she reads that', ifAsked('Ok'), 'judge'],
  ['she accepts it', accept, 'judge'],
  [
    'it ends once more, and the user leaves',
    planner => {
      // Ending the page brings up the question that offers Exit. The user has left after this, so
      // it has to stay the last happening.
      endPage(planner)
      choose('Exit')
    },
  ],
]

const copy = { cacheDate: '2020-01-02T12:00:00Z', isLevelMode: false }
/**
 * The messages below override one or two of these fields each; sent unchanged, it says that
 * nothing can be undone or redone.
 */
const steps = { eventName: 'undoRedoStateChanged', undoStackLength: 0, redoStackLength: 0, filterUndoLength: 0 }
/** What the page says of itself. */
const messages = [
  { ...steps, undoStackLength: 2, filterUndoLength: 1 },
  { ...steps, undoStackLength: 1, redoStackLength: 1 },
  { ...steps, redoStackLength: 2, filterUndoLength: -1 },
  { ...steps, forceCanSave: true },
  steps,
  { eventName: 'changeViewMode', viewMode: ViewFP },
  ...['bayAdded', 'furnituresApplySimilarParameters', 'furnituresAutoMove', 'outOfBoundsValue', 'productMissing'].map(
    type => ({ eventName: 'createNotification', type }),
  ),
  { event: 'InputParamsUpdate', data: { roomType: 4, areaFloor: 20, roomUUID: 'bed' } },
  { event: 'ShowForceGrayBoxesWarning' },
  { event: 'ShouldOpenBackup', requestID: 1, data: copy },
  { event: 'ShouldOpenBackup', requestID: 1, data: { ...copy, isLevelMode: true } },
  { event: 'ShouldRevertBackup', requestID: 1, data: { ...copy, isOutdated: true } },
  { event: 'TokenExpired', requestID: 1 },
  { event: 'AppError', data: { event: 'AppStartFailed', errorMessage: 'NetworkError' } },
  { event: 'lifecycle', data: { errorMessage: 'Project is closed' } },
]

/**
 * JSON without quotes and with a space after each comma that had none, so an object with x 1 and y
 * 2 reads {x:1, y:2}. An undefined value, which JSON can't write, reads none.
 */
const inWords = (value: unknown) => (JSON.stringify(value) ?? 'none').replaceAll('"', '').replace(/,(?=\S)/g, ', ')
/**
 * Lists the fields whose text has changed, with the new value only: from a 1 to a 2 and b 3 gives
 * "a 2" and "b 3". A field that has gone reads none, and one that is undefined equals one that
 * isn't there.
 */
const differences = (before: object, now: object) => {
  const [was, is] = [new Map(Object.entries(before)), new Map(Object.entries(now))]
  return [...new Set([...was.keys(), ...is.keys()])].flatMap(field =>
    inWords(was.get(field)) === inWords(is.get(field)) ? [] : [`${field} ${inWords(is.get(field))}`],
  )
}

/** What the page gets when it asks what to open. */
async function startOf({ say, done }: Planner): Promise<object> {
  say({ event: 'AuthenticationAndAppParamsRequired', requestID: 1 })
  // The answer comes asynchronously, so this waits until it is the newest deed, however many
  // rounds that takes.
  while (done.at(-1)?.[0] !== 'onRequestAnswer') await settled()
  // Takes the last two deeds off the list, which keeps the asking itself out of the outcome being
  // recorded. What to open is the fourth item of the second one.
  const [, [, , , start]] = done.splice(-2)
  return start as object
}

/** What is different after something has happened, and what was done and said because of it. */
async function outcomeOf(planner: Planner, happen: Happen, start = {}): Promise<string> {
  const { services, state, done } = planner
  // Spreads into a new object on each call, so the copy taken before keeps its fields when the
  // planner replaces them. Where both have a field, the one in the state's record wins.
  const all = () => ({ ...services.plannerInputs, ...state.record })
  const before = all()
  // Emptied in place, since the planner goes on adding to this same array; what was done earlier
  // belongs to earlier outcomes.
  done.length = 0
  const found = await happen(planner, start)
  // Gives work that the happening left running, such as a refused save, time to finish or to ask
  // before the questions are read.
  await settled()
  await settled()
  // Line breaks in a message become spaces, so each outcome stays on one line of the record.
  const asked = questions.map(
    ({ message, choices }) => `“${message?.replace(/\s+/g, ' ')}” ${choices.map(({ text }) => text).join('/')}`,
  )
  const deeds = done.map(([what, ...said]) => [what, ...said.map(inWords)].join(' '))
  // Only text counts as something to tell; whatever else a happening returns is dropped. That is
  // why the answer of openLevel is put into a template string.
  const told = typeof found === 'string' ? [found] : []
  // Changed fields come first, then deeds, what the happening told and the questions still open.
  return [...differences(before, all()), ...deeds, ...told, ...asked].join('; ') || 'nothing'
}

function controlsIn({ services, state }: Planner): string {
  // No controls at all and controls that are all switched off both read none.
  const shown = Object.entries(controlsFor(services.plannerInputs, state.record) ?? {})
  return shown.flatMap(([name, isThere]) => (isThere ? name : [])).join(' ') || 'none'
}

it('does what is written down', async () => {
  await setI18nConfig()
  const record: string[] = []
  // For each happening, its outcomes with the ways that led to them. The stories below group the
  // ways in the same manner by the controls they show.
  const outcomes = new Map(happenings.map(([name]) => [name, new Map<string, string[]>()]))
  const stories = new Map<string, string[]>()
  let first: object = {}
  for (const [way, entry] of Object.entries(ways)) {
    const { inputs } = inputsFrom(entry, true)
    const [home, room] = choices[way] ?? []
    // Has to be done before the planner opens with these inputs. The room named in choices is used
    // only if onlyPlaceIn gives no place; placeIn then gets level 1, which is where the first
    // choice has its bath.
    if (home && room) Object.assign(inputs, onlyPlaceIn(home) ?? placeIn(home, 1, room, inputs))
    const planner = openPlanner(inputs, { save: stored, saveAs: stored, acceptRoomIntent: accepted })
    // The tutorial was offered before, so that nothing waits for it.
    planner.services.clearSkipRoomCreationForOnboarding()
    const start = await startOf(planner)
    // The first way is compared with an empty object and so written out in full; each later one
    // shows only where it differs from that.
    record.push(`${way}: ${differences(first, start).join('; ')}`)
    if (record.length === 1) first = start
    // Used only as true or false. A mode such as SCAddRoomReviewChanges makes a judge by its
    // ending, and a level can open in place of a room only if the inputs have a room and the entry
    // is neither shared nor a proposal.
    const has = {
      room: entry.roomShape ?? entry.roomIMProjPath,
      rights: !planner.state.record.readonly,
      owner: entry.SCMode,
      level: inputs.roomUUID && !entry.SCMode && !entry.designIntentUUID,
      judge: entry.mode?.endsWith('ReviewChanges'),
    }
    const controls = new Map<string, string>()
    for (const [name, happen, needs] of happenings) {
      // A way that lacks what a happening needs is skipped without a note, so "always" in the
      // record means always among the ways that took part.
      if (needs && !has[needs]) continue
      const outcome = await outcomeOf(planner, happen, start)
      const same = outcomes.get(name)
      same?.set(outcome, [...(same.get(outcome) ?? []), way])
      const shown = controlsIn(planner)
      // Notes a set of controls at the first happening that shows it while the page is ready;
      // coming back to a known set adds nothing.
      if (planner.state.isReady && !controls.has(shown)) controls.set(shown, `    ${name}: ${shown}`)
    }
    const story = [...controls.values()].join('\n')
    stories.set(story, [...(stories.get(story) ?? []), way])
    planner.close()
  }
  for (const [name, results] of outcomes)
    record.push(
      '',
      name,
      ...[...results].map(([outcome, all]) => `  ${results.size > 1 ? all.join(', ') : 'always'}: ${outcome}`),
    )

  record.push('', 'the planner’s own controls')
  for (const [story, all] of stories) record.push(`  ${all.join(', ')}`, story)

  // The open level is tried as nothing, as a number and as text, because entries have it in each
  // of these forms: 1 in a home, '0' in a link.
  const level = levelOf(1, [roomOf('bed', 12), roomOf('bath', 6)])
  record.push('', 'which room is to be furnished?')
  for (const open of [undefined, 0, '1'])
    record.push(
      `  on level ${open ?? 'none'}: those on ${levelToFurnish(house(levelOf(0), level), open) ?? 'all levels'}`,
    )

  record.push('', 'the page says')
  // One planner hears all the messages, so an outcome can depend on those before it, and a new
  // order may change the record.
  const planner = openPlanner({})
  load(planner)
  for (const message of messages) {
    record.push(`  ${inWords(message)}: ${await outcomeOf(planner, ({ say }) => say(message))}`)
    // Empties the list of banners, so that a later message can't be credited with an old one.
    const tap = planner.banners.splice(0)[0]?.endRef
    if (tap) record.push(`    the user taps the banner: ${await outcomeOf(planner, tap)}`)
    // The choices are read once, before any is taken. If choosing has closed the question, the
    // message is said again, so each further choice has one to answer: with two choices the second
    // round repeats it.
    for (const { text } of questions.at(-1)?.choices ?? []) {
      if (!questions.length) planner.say(message)
      record.push(`    ${text}: ${await outcomeOf(planner, () => choose(text))}`)
    }
  }
  planner.close()
  await expect(`${record.join('\n')}\n`).toMatchFileSnapshot('openPlanner.txt')
})
