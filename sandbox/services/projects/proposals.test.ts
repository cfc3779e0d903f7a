/*
 * Tests proposals for rooms, which the API calls intents, over HTTP against services started for
 * this purpose. Lucas mostly proposes, and Emma, who owns the project, decides and edits her plan.
 * A change or decision must name the proposal's latest dateUpdate, which is why the tests read the
 * stored proposal again before most steps. All tests but the last work on the same project one
 * after the other, so what one leaves in the plan is where the next one starts. Each therefore
 * reads the plan afresh, and several put the old level back at their end.
 */
import { randomUUID } from 'node:crypto'
import { readdirSync } from 'node:fs'
import { join } from 'node:path'
import sharp from 'sharp'
import { afterAll, expect, it } from 'vitest'

import type { Intent, IntentContent, Project, Review } from '../../../app/services/api/types'
import { cutOut, insertRoom, removeRoom } from '../../../engine/plan/cut'
import { withHeight } from '../../../engine/plan/level'
import { roomAt } from '../../../engine/plan/rooms'
import { shapedRoom } from '../../../engine/plan/shapes'
import type { Doc, Item, Level, Ref, Room, RoomCut } from '../../../engine/plan/types'
import { askPlatform, platformTokens, startForTest } from '../testing'

const project = 500001
const services = await startForTest()
afterAll(() => services.close())
const [emma, lucas] = await platformTokens(services.origins, 'emma', 'lucas')

const ask = askPlatform(services.origins)
const plan = async () => (await ask<{ revision: number; doc: Doc }>(emma, 'GET', `projects/${project}/plan`)).body
/**
 * Reads the newest plan, applies `change` to its first level and sends the whole back with the
 * revision just read, so a save never fails for being out of date. `basedOn` names an earlier
 * revision that the change started from, which is how the tests play an undo or a repeated save.
 */
const save = async (token: string, change: (level: Level) => Level, basedOn?: number) => {
  const { revision, doc } = await plan()
  const levels = doc.levels.with(0, change(doc.levels[0]))
  return (await ask(token, 'PUT', `projects/${project}/plan`, { revision, doc: { levels }, basedOn })).status
}
/**
 * Returns a function from level to level, so it can be handed to `save` or applied directly to a
 * level. The level passed in isn't changed.
 */
const without = (id: string) => (level: Level) => ({ ...level, items: level.items.filter(item => item.id !== id) })

type Sent = Intent & { metaContent: IntentContent & { plan: RoomCut } }
const stored = async (id: string) => (await ask<Sent>(lucas, 'GET', `intents/${id}`)).body
/**
 * The revision is always read just before the decision, so of the two values in `seen` only
 * dateUpdate can be out of date here.
 */
const review = async (token: string, id: string, status: Review, dateUpdate: string, message?: string) => {
  const { revision } = await plan()
  return (await ask(token, 'POST', `intents/${id}/review`, { status, message, seen: { dateUpdate, revision } })).status
}
/**
 * Turns each step of the history into one string: its message if there is one, else the joined
 * descriptions of its changes, else the user and the statuses. A change from 'Airy' to 'Airiest'
 * reads 'Airy,Airiest', and a decision by user 101 reads '101 pending,accepted'.
 */
const historyOf = ({ metaContent }: Sent) =>
  metaContent.SCdata?.reviewHistory.map(
    ({ userID, statuses, message, changes }) =>
      message ?? changes?.description.join() ?? `${userID} ${statuses.join()}`,
  )

it('a proposal is refused, reworked and accepted; the owner’s work on other rooms stays', async () => {
  const { doc } = await plan()
  const [level] = doc.levels
  const [room, neighbour] = level.rooms.map(({ id }) => cutOut(level, id) as RoomCut)
  // Lucas proposes to take `taken` out of the first room. `kept` lies in the other room, and Emma
  // removes it herself further down.
  const [taken, kept] = [room.items[0].id, neighbour.items[0].id]
  // Starts from the original room each time, so `gone` lists everything that is missing and not
  // just what is new since the last version.
  const content = (gone: string[], description: string) => ({
    name: room.room.name,
    areaFloor: 20,
    currentUUID: room.room.id,
    levelUUID: level.id,
    status: 'updateRoom',
    plan: { ...room, items: room.items.filter(item => !gone.includes(item.id)) },
    SCdata: { description, thumbnail: null, viewpoint: null },
  })
  const id = randomUUID()
  /** Sends a change of the proposal, based on its latest state unless another one is given. */
  const send = async (method: 'POST' | 'PUT', gone: string[], description: string, token = lucas, state?: string) => {
    // Before the POST nothing is stored under this id, so there may be no date to send.
    const dateUpdate = state ?? (await stored(id))?.dateUpdate
    const body = { projectID: project, metaContent: content(gone, description), dateUpdate }
    return (await ask(token, method, `intents/${id}`, body)).status
  }

  // Lucas may not save the plan himself, so a proposal is his way to change it.
  expect(await save(lucas, without(taken))).toBe(403)
  expect(await send('POST', [], 'Airy')).toBe(200)
  const first = await stored(id)
  // The author can't accept his own proposal.
  expect(await review(lucas, id, 'accepted', first.dateUpdate)).toBe(403)
  expect(await review(emma, id, 'refused', first.dateUpdate, 'Too small')).toBe(200)
  // After a lost answer the decision is sent again. It counts once, and stays until there is a new proposal.
  const refused = await stored(id)
  expect(await review(emma, id, 'refused', refused.dateUpdate, 'Too small')).toBe(200)
  // The date is the latest one, so it is the decision that is turned down: a refused proposal
  // can't be accepted without a new version.
  expect(await review(emma, id, 'acceptedToMergeLater', refused.dateUpdate)).toBe(400)
  // Comparing the whole proposal shows that neither the repeat nor the failed decision left a new
  // date or another step in the history.
  expect(await stored(id)).toEqual(refused)

  // Its author may send it again, so both are told what the owner has changed since.
  expect(await save(emma, without(room.items[2].id))).toBe(200)
  // Emma owns the home but not the proposal, so she can't rewrite it.
  expect(await send('PUT', [taken], 'Airier', emma)).toBe(403)
  expect(await send('PUT', [taken], 'Airier')).toBe(200)
  // Reworded once more before the owner has answered, that is still one step.
  expect(await send('PUT', [taken], 'Airiest')).toBe(200)
  // Another window of the author still shows the first state, so its change is refused.
  expect(await send('PUT', [], 'Cosy', lucas, first.dateUpdate)).toBe(409)
  // The owner still has the first state open, so the decision is refused.
  expect(await review(emma, id, 'accepted', first.dateUpdate)).toBe(409)

  // The owner changes the proposed room and the one next door.
  expect(await save(emma, without(kept))).toBe(200)
  expect(await save(emma, without(room.items[1].id))).toBe(200)
  // She sees it without what she has removed since, as it then comes into her plan.
  const seen = (await ask<Sent>(emma, 'GET', `intents/${id}`)).body
  // The first item is missing because Lucas proposed that, the second and third because Emma has
  // removed them from her plan since.
  const gone = room.items.slice(0, 3)
  expect(seen.metaContent.plan.items.map(item => item.id)).toEqual(
    room.items.filter(item => !gone.includes(item)).map(item => item.id),
  )
  const { dateUpdate } = seen
  // Holds the revision and the level from before the acceptance. Both are needed below to take it
  // back.
  const before = await plan()
  expect(await review(emma, id, 'accepted', dateUpdate)).toBe(200)
  // She takes that back, renames the room, and may decide again.
  const renamed = (r: Room) => (r.id === room.room.id ? { ...r, name: 'Lounge' } : r)
  const back = { ...before.doc.levels[0], rooms: before.doc.levels[0].rooms.map(renamed) }
  // Based on the revision from before the acceptance, this save counts as an undo, although the
  // room has another name now. The proposal is pending again.
  expect(await save(emma, () => back, before.revision)).toBe(200)
  const again = await stored(id)
  expect(again.metaContent.SCdata?.reviewStatus).toBe('pending')
  expect(await review(emma, id, 'accepted', again.dateUpdate)).toBe(200)
  // The date of the first acceptance is stale after the undo, so it can't be used to decide once
  // more.
  expect(await review(emma, id, 'accepted', dateUpdate)).toBe(409)
  // `send` uses the latest date here, so the 409 comes from the status: an accepted proposal can't
  // be changed by its author.
  expect(await send('PUT', [], 'Late')).toBe(409)

  const [merged] = (await plan()).doc.levels
  expect(merged.rooms.map(r => r.id)).toEqual(level.rooms.map(r => r.id))
  const itemsIn = (roomId: string) => cutOut(merged, roomId)?.items.length
  // The proposed room has lost the three items in `gone`, one through the proposal and two through
  // Emma. Next door only `kept` is missing, so accepting didn't bring it back.
  expect([itemsIn(room.room.id), itemsIn(neighbour.room.id)]).toEqual([
    room.items.length - gone.length,
    neighbour.items.length - 1,
  ])
  // Seven steps remain of many more requests. The repeated refusal and all failed requests are
  // absent, and the two rewordings are joined into one step from 'Airy' to 'Airiest'. The last
  // three are the acceptance, the undo and the second acceptance.
  expect(historyOf(await stored(id))).toEqual([
    'Too small',
    'contentUpdatedByOwner',
    'Airy,Airiest',
    'contentUpdatedByOwner',
    '101 pending,accepted',
    '101 accepted,pending',
    '101 pending,accepted',
  ])
})

it('an accepted room that is as before again, after whatever steps, is for its owner to decide on again', async () => {
  const { doc } = await plan()
  const [level] = doc.levels
  const [room, neighbour] = level.rooms.map(({ id }) => cutOut(level, id) as RoomCut)
  const id = randomUUID()
  // changeOf is a const declared further down. That works because test bodies run only after the
  // whole module has been evaluated.
  const metaContent = changeOf(room.room, level.id, { ...room, items: room.items.slice(1) })
  expect((await ask(lucas, 'POST', `intents/${id}`, { projectID: project, metaContent })).status).toBe(200)
  expect(await review(emma, id, 'accepted', (await stored(id)).dateUpdate)).toBe(200)
  // Saves a change of Emma's and tells what status the proposal has afterwards.
  const statusWith = async (change: (level: Level) => Level) => {
    expect(await save(emma, change)).toBe(200)
    return (await stored(id)).metaContent.SCdata?.reviewStatus
  }
  // Work next door, and then on another item of the accepted room, leaves the acceptance standing.
  expect(await statusWith(without(neighbour.items[0].id))).toBe('accepted')
  expect(await statusWith(without(room.items[1].id))).toBe('accepted')
  // Puts back the level from before the acceptance. No `basedOn` is sent and two other saves lie
  // between, so it is the state of the room that counts and not an undo step.
  expect(await statusWith(() => level)).toBe('pending')
  // The owner may delete a proposal that somebody else made.
  expect((await ask(emma, 'DELETE', `intents/${id}`)).status).toBe(200)
})

/** What is sent to propose another state of a room. */
const changeOf = ({ id, name }: Room, levelUUID: string, cut: RoomCut) => ({
  name,
  currentUUID: id,
  areaFloor: 20,
  levelUUID,
  status: 'updateRoom',
  plan: cut,
  SCdata: { description: 'A new rug', thumbnail: null, viewpoint: null },
})

it('lamps of an accepted room hang from the ceiling of the home, whatever height its author gave to the room', async () => {
  // Tells the engine which products hang. In this test it is the single product with this dbId,
  // and everything else stands on the floor.
  const placeOf = ({ dbId }: Ref) => (dbId === '6053347' ? 'ceiling' : 'floor')
  const hangs = ({ product }: Item) => placeOf(product) === 'ceiling'
  const [level] = (await plan()).doc.levels
  const lamp = level.items.find(hangs) as Item
  const room = roomAt(level, [lamp.pos.x, lamp.pos.y]) as Room
  const high = withHeight(level, 3100, placeOf)
  // Lucas draws in a home 3100 high and also moves the lamps by 100 along x. The shift shows later
  // that his version was really taken over.
  const drawn = { ...high, items: high.items.map(i => (hangs(i) ? { ...i, pos: { ...i.pos, x: i.pos.x + 100 } } : i)) }
  const metaContent = changeOf(room, level.id, cutOut(drawn, room.id) as RoomCut)
  const id = randomUUID()
  await ask(lucas, 'POST', `intents/${id}`, { projectID: project, metaContent })
  // Emma lowers her home after the proposal was sent and before she accepts it, so the two heights
  // differ at that moment.
  expect(await save(emma, l => withHeight(l, 2200, placeOf))).toBe(200)
  expect(await review(emma, id, 'accepted', (await stored(id)).dateUpdate)).toBe(200)
  const [merged] = (await plan()).doc.levels
  const { pos, size } = merged.items.find(item => item.id === lamp.id) as Item
  // The lamp's top, pos.z + size.z, is at 2200 and thus at Emma's ceiling, not at 3100 where Lucas
  // had it. Its x still has his 100 added.
  expect([merged.height, pos.x, pos.z + size.z]).toEqual([2200, lamp.pos.x + 100, 2200])
})

it('a proposal changes only the room that it names, and is refused where it would take another one’s place', async () => {
  const before = await plan()
  const [level] = before.doc.levels
  const [room, neighbour] = level.rooms.map(({ id }) => cutOut(level, id) as RoomCut)
  // Always names the first room as the one to change, whatever cut is sent with it. That lets the
  // test send contents that don't belong to that room.
  const send = async (id: string, cut: RoomCut) => {
    const metaContent = changeOf(room.room, level.id, cut)
    return (await ask(lucas, 'POST', `intents/${id}`, { projectID: project, metaContent })).status
  }
  // The cut is a valid room, but not the one that currentUUID names.
  expect(await send(randomUUID(), neighbour)).toBe(400)
  // Next door it would change another room.
  const door = { ...room.openings[0], wall: neighbour.walls.find(wall => !room.walls.includes(wall))?.id ?? '' }
  // Neither an item nor an opening of the room next door may come along with the proposed room.
  expect(await send(randomUUID(), { ...room, items: [...room.items, neighbour.items[0]] })).toBe(400)
  expect(await send(randomUUID(), { ...room, openings: [...room.openings, door] })).toBe(400)
  // A name of 501 characters is refused, and so is an id of that length below.
  expect(await send(randomUUID(), { ...room, room: { ...room.room, name: 'x'.repeat(501) } })).toBe(400)
  const thick = room.walls.map(wall => ({ ...wall, thickness: 3000 }))
  expect(await send(randomUUID(), { ...room, walls: thick })).toBe(400)
  expect(await send('x'.repeat(501), room)).toBe(400)

  const end = Math.max(...room.corners.map(({ x }) => x))
  // Moves the right side of the room by 4500. The tolerance of 5 catches corners that are nearly
  // in line: with `end` at 6000, a corner at 5998 goes to 10498 and one at 1000 stays.
  const corners = room.corners.map(corner => (end - corner.x < 5 ? { ...corner, x: corner.x + 4500 } : corner))
  const bulging = room.walls.map(wall => ({ ...wall, bulge: 5 }))
  // Both shapes are valid on their own, so they can be proposed. Only accepting them fails, as
  // that is when the room has to fit among the others, and the proposal then stays pending.
  for (const reaching of [{ corners }, { walls: bulging }]) {
    const id = randomUUID()
    expect(await send(id, { ...room, ...reaching })).toBe(200)
    expect(await review(emma, id, 'accepted', (await stored(id)).dateUpdate)).toBe(400)
    expect((await stored(id)).metaContent.SCdata?.reviewStatus).toBe('pending')
  }
  // Includes the revision, so none of the failed attempts saved the plan.
  expect(await plan()).toEqual(before)
})

it('what a wall parts from a room that was proposed already stays in the home', async () => {
  const [level] = (await plan()).doc.levels
  const room = cutOut(level, level.rooms[1].id) as RoomCut
  // `removed` is what Lucas takes out on purpose, and `parted` is what ends up behind his new
  // wall. The rest stays in the room in every version.
  const [removed, parted, ...items] = room.items
  // Sends a first version and then a second one that has neither of the two items, accepts it, and
  // tells for each of the two whether it is still in the home. `begun` is the room as the author
  // says he found it, and `next` is sent along with the second version.
  const areLeft = async (first: Item[], begun: Item[] | undefined, next: object) => {
    const id = randomUUID()
    const send = async (method: 'POST' | 'PUT', left: Item[], from: Item[] | undefined, more?: object) => {
      const change = changeOf(room.room, level.id, { ...room, items: left })
      const metaContent = { ...change, begun: from && { ...room, items: from } }
      return (await ask<Sent>(lucas, method, `intents/${id}`, { projectID: project, metaContent, ...more })).body
    }
    const { dateUpdate } = await send('POST', first, begun)
    // The date comes from the answer to the POST, and the one for the review from the answer to
    // this PUT, so the proposal needn't be read in between.
    const latest = await send('PUT', items, begun && room.items, { dateUpdate, ...next })
    expect(await review(emma, id, 'accepted', latest.dateUpdate)).toBe(200)
    const [merged] = (await plan()).doc.levels
    // Puts the level back, so that the second call starts from the same home as the first.
    expect(await save(emma, () => level)).toBe(200)
    return [removed, parted].map(thing => merged.items.some(item => item.id === thing.id))
  }
  // `parted` is missing from the second version too, but is named in `elsewhere`, so accepting
  // takes out `removed` alone.
  expect(await areLeft([parted, ...items], undefined, { elsewhere: [parted.id] })).toEqual([false, true])
  // The answer to the first try was lost, the wall is gone again, and so is what had stood behind it.
  expect(await areLeft(items, [removed, ...items], {})).toEqual([false, false])
})

it('an author who claims that the room was elsewhere moves it over no other one, and takes nothing out of them', async () => {
  const [level] = (await plan()).doc.levels
  const room = cutOut(level, level.rooms[0].id) as RoomCut
  const { inside } = room.room
  // Everything on the level that isn't in the proposed room, wherever it stands.
  const others = level.items.filter(item => !room.items.includes(item))
  const up = <Place extends { y: number }>(place: Place) => ({ ...place, y: place.y - 2000 })
  // A false account of the start: the room 2000 further up, with all items of the other rooms
  // inside it. Taken at its word, it would move the room by 2000 and count those items as removed,
  // because the proposed version doesn't have them.
  const begun: RoomCut = {
    ...room,
    room: { ...room.room, inside: [inside[0], inside[1] - 2000] },
    corners: room.corners.map(up),
    items: [
      ...room.items.map(item => ({ ...item, pos: up(item.pos) })),
      ...others.map(item => ({ ...item, pos: { ...item.pos, x: inside[0], y: inside[1] - 2000 } })),
    ],
  }
  const id = randomUUID()
  const change = changeOf(room.room, level.id, { ...room, items: room.items.slice(1) })
  const order = { projectID: project, metaContent: { ...change, begun } }
  const { dateUpdate } = (await ask<Sent>(lucas, 'POST', `intents/${id}`, order)).body
  expect(await review(emma, id, 'accepted', dateUpdate)).toBe(200)
  const [merged] = (await plan()).doc.levels
  // The room is still where it stood, and below, the items of the others are all there, unchanged.
  expect(cutOut(merged, room.room.id)?.corners.map(({ x, y }) => [x, y])).toEqual(
    room.corners.map(({ x, y }) => [x, y]),
  )
  expect(merged.items).toEqual(expect.arrayContaining(others))
  expect(await save(emma, () => level)).toBe(200)
})

it('a proposal that has no place in the plan is not said to be accepted', async () => {
  const [level] = (await plan()).doc.levels
  const { room, ...contents } = cutOut(level, level.rooms[0].id) as RoomCut
  const id = randomUUID()
  // A new room on a level that the plan doesn't have, so there is nowhere to put it.
  const metaContent = {
    name: 'Attic',
    currentUUID: 'attic',
    areaFloor: 20,
    levelUUID: 'gone',
    status: 'addRoom',
    plan: { ...contents, room: { ...room, id: 'attic' } },
    SCdata: { description: null, thumbnail: null, viewpoint: null },
  }
  await ask(lucas, 'POST', `intents/${id}`, { projectID: project, metaContent })
  expect(await review(emma, id, 'accepted', (await stored(id)).dateUpdate)).toBe(400)
  expect((await stored(id)).metaContent.SCdata?.reviewStatus).toBe('pending')
  // Accepted for later, the room stands nowhere else until the owner has given it its place.
  expect(await review(emma, id, 'acceptedToMergeLater', (await stored(id)).dateUpdate)).toBe(200)
  // Carries the latest date, so both 409 answers below come from the status and not from a stale
  // state: the author can neither change nor withdraw what was accepted for later.
  const latest = { metaContent, dateUpdate: (await stored(id)).dateUpdate }
  for (const method of ['PUT', 'DELETE'] as const)
    expect((await ask(lucas, method, `intents/${id}`, latest)).status).toBe(409)

  // Only one proposal for it can get that place. The other one waits to be accepted as a change of the room.
  const other = randomUUID()
  // A second proposal with the same room id. Once it is accepted for later, the first one is
  // pending again.
  await ask(lucas, 'POST', `intents/${other}`, { projectID: project, metaContent })
  expect(await review(emma, other, 'acceptedToMergeLater', (await stored(other)).dateUpdate)).toBe(200)
  expect((await stored(id)).metaContent.SCdata?.reviewStatus).toBe('pending')
  // Leaves no proposal for this room to the tests that follow.
  for (const one of [id, other]) expect((await ask(emma, 'DELETE', `intents/${one}`)).status).toBe(200)
})

it('a proposal for a deleted room waits again when the old room comes back instead of the accepted one', async () => {
  const [level] = (await plan()).doc.levels
  const cut = cutOut(level, level.rooms[1].id) as RoomCut
  // Sent as a new room but under the id of one that exists in the plan, since that room will be
  // gone by the time the proposal arrives. The version lacks the first item, which tells it apart
  // from the old room.
  const metaContent = {
    name: cut.room.name,
    currentUUID: cut.room.id,
    areaFloor: 12,
    levelUUID: level.id,
    status: 'addRoom',
    plan: { ...cut, items: cut.items.slice(1) },
    SCdata: { description: null, thumbnail: null, viewpoint: null },
  }
  const id = randomUUID()
  const statusAfter = async (change: (level: Level) => Level) => {
    expect(await save(emma, change)).toBe(200)
    return (await stored(id)).metaContent.SCdata?.reviewStatus
  }
  // Its owner changed and deleted it while the proposal was drawn.
  const last = without(cut.items[1].id)(level)
  await save(emma, () => last)
  await save(emma, now => removeRoom(now, cut.room.id, () => 'Room'))
  expect((await ask(lucas, 'POST', `intents/${id}`, { projectID: project, metaContent })).status).toBe(200)
  expect(await review(emma, id, 'acceptedToMergeLater', (await stored(id)).dateUpdate)).toBe(200)
  // She undoes that, and goes on in the room. It isn't new any more: the app lets her compare it with what it replaces.
  expect(await statusAfter(() => without(cut.items[2].id)(last))).toBe('pending')
  // Asks the web service as the app would, because the status in the project's own page is what
  // matters here.
  const page = await fetch(`${services.origins.webService}/service/project/${project}`, { headers: { token: emma } })
  const { intents } = (await page.json()) as Project
  // It was sent as 'addRoom', but the room is in the plan again, so it is shown as a change of
  // that room.
  expect(intents?.find(intent => intent.id === id)?.metaContent.status).toBe('updateRoom')

  await statusAfter(now => removeRoom(now, cut.room.id, () => 'Room'))
  expect(await review(emma, id, 'acceptedToMergeLater', (await stored(id)).dateUpdate)).toBe(200)
  // This time the room carries the proposal's id, which the restored one above did not.
  const placed = level.rooms.map(room => (room.id === cut.room.id ? { ...room, proposal: id } : room))
  // Without the first item the room has the contents that were proposed, so placing it completes
  // the acceptance.
  expect(await statusAfter(() => ({ ...without(cut.items[0].id)(level), rooms: placed }))).toBe('accepted')
  // It doesn't please her there after all.
  expect(await statusAfter(now => removeRoom(now, cut.room.id, () => 'Room'))).toBe('pending')
  await save(emma, () => level)
})

it('a new room keeps its place in the home, whenever the owner accepts it', async () => {
  const [level] = (await plan()).doc.levels
  // Drawn on its own, in coordinates that have nothing to do with the home.
  const drawn = shapedRoom({ name: 'Guest room', type: 1, surface: 20 })
  // Copies of two items from the home with ids of their own, so they can't be mistaken for the
  // originals when the room is placed.
  const items = level.items.slice(0, 2).map(item => ({ ...item, id: randomUUID(), pos: { x: 0, y: 0, z: 0 } }))
  const id = randomUUID()
  const send = async (method: 'POST' | 'PUT', left: Item[], dateUpdate?: string) => {
    const metaContent = { ...changeOf(drawn.room, level.id, { ...drawn, items: left }), status: 'addRoom' }
    return (await ask(lucas, method, `intents/${id}`, { projectID: project, metaContent, dateUpdate })).status
  }
  // What the owner's app puts into the plan: the drawn room, marked with the id of its proposal.
  const cut = { ...drawn, items, room: { ...drawn.room, proposal: id } }
  const placed = insertRoom(level, { cut, x: 20_000, y: 0, angle: 0 }, () => 'Room')
  const statusWith = async (next: Level, basedOn?: number) => {
    expect(await save(emma, () => next, basedOn)).toBe(200)
    return (await stored(id)).metaContent.SCdata?.reviewStatus
  }
  expect(await send('POST', items)).toBe(200)
  expect(await review(emma, id, 'acceptedToMergeLater', (await stored(id)).dateUpdate)).toBe(200)
  // The revision before the room is placed. Two saves below are based on it, one as a repeat and
  // one as an undo.
  const { revision } = await plan()
  expect(await statusWith(placed)).toBe('accepted')
  // The answer to that got lost.
  expect(await statusWith(without(level.items[0].id)(placed), revision)).toBe('accepted')
  // Based on that same revision but without the room, so it counts as taken back. Placing and
  // removing it once more gives the same results without `basedOn`.
  expect(await statusWith(level, revision)).toBe('pending')
  expect(await statusWith(placed)).toBe('accepted')
  expect(await statusWith(level)).toBe('pending')

  const [first, ...others] = items
  const moved = (item: Item) => ({ ...item, pos: { ...item.pos, x: item.pos.x + 500 } })
  expect(await send('PUT', [moved(first), ...others], (await stored(id)).dateUpdate)).toBe(200)
  // The author has moved an item by 500 since, so placing the older version doesn't accept the new
  // one.
  expect(await statusWith(placed)).toBe('pending')
  expect(await review(emma, id, 'accepted', (await stored(id)).dateUpdate)).toBe(200)
  const [merged] = (await plan()).doc.levels
  // Accepting changes the contents and leaves the room where Emma had placed it. Only the moved
  // item differs, and sets are compared because the order of the items doesn't matter.
  expect([merged.rooms, merged.corners]).toEqual([placed.rooms, placed.corners])
  expect(new Set(merged.items)).toEqual(new Set(placed.items.map(item => (item.id === first.id ? moved(item) : item))))

  // The answer to its author got lost, too: he has built on, and sent it once more.
  const edge = Math.max(...drawn.corners.map(({ x }) => x))
  // Moves only corners that lie exactly at `end` by 1000. The edge is passed in because the
  // function is used for the drawing and, below, for the room in the plan, which have different
  // coordinates.
  const wider = <Corner extends { x: number }>(corner: Corner, end: number) =>
    corner.x === end ? { ...corner, x: corner.x + 1000 } : corner
  const larger = { ...drawn, corners: drawn.corners.map(corner => wider(corner, edge)) }
  const [older, newer] = [randomUUID(), randomUUID()]
  for (const [sent, room] of [
    [older, drawn],
    [newer, larger],
  ] as const) {
    const metaContent = { ...changeOf(drawn.room, level.id, room), status: 'addRoom' }
    await ask(lucas, 'POST', `intents/${sent}`, { projectID: project, metaContent })
  }
  // Whichever she accepts last, his latest work counts.
  for (const sent of [newer, older]) {
    // The newer proposal is accepted first and the older one after it, which would shrink the room
    // again if the order of acceptance decided.
    expect(await review(emma, sent, 'accepted', (await stored(sent)).dateUpdate)).toBe(200)
    // The room has been in the plan since it was first accepted, so both now count as changes of
    // it.
    expect((await stored(sent)).metaContent.status).toBe('updateRoom')
  }
  const cornersOf = (on: Level) => cutOut(on, drawn.room.id)?.corners.map(({ x, y }) => ({ x, y }))
  const before = cornersOf(placed) ?? []
  const end = Math.max(...before.map(({ x }) => x))
  // The corners are those of the placed room with its right side moved by 1000, so the larger
  // version is the one that stayed.
  expect(cornersOf((await plan()).doc.levels[0])).toEqual(before.map(corner => wider(corner, end)))
  await save(emma, () => level)
})

it('a collaborator can’t fill the owner’s list with proposals, nor the disk with their pictures', async () => {
  // The least that makes a proposal: no plan, no description and no picture. It is sent in large
  // numbers at the end of this test.
  const metaContent = { name: 'Room', areaFloor: 20, levelUUID: 'ground', status: 'addRoom' }
  const id = randomUUID()
  const [level] = (await plan()).doc.levels
  const room = cutOut(level, level.rooms[0].id) as RoomCut
  // A real picture of 9 by 9 pixels, so that it can be stored and counted as a file.
  const picture = await sharp({ create: { width: 9, height: 9, channels: 3, background: 'red' } })
    .jpeg()
    .toBuffer()
  const thumbnail = `data:image/jpeg;base64,${picture.toString('base64')}`
  // Counts the stored pictures of all proposals, so the numbers below hold only while no other
  // proposal has one.
  const pictures = () =>
    readdirSync(join(services.dataFolder, 'uploads'), { recursive: true }).filter(file =>
      /proposals.+\.jpg$/.test(String(file)),
    ).length
  // `more` comes last and replaces fields of the same name. A plan given as undefined thereby
  // removes the plan.
  const proposal = (description: string, more: object = {}) => ({
    ...metaContent,
    currentUUID: room.room.id,
    plan: room,
    SCdata: { description, thumbnail, viewpoint: null },
    ...more,
  })
  const propose = (content: object) => ask(lucas, 'POST', `intents/${id}`, { projectID: project, metaContent: content })
  for (const hidden of [{ areaFloor: 0 }, { status: 'draft' }, { plan: undefined }])
    expect((await propose(proposal('a', hidden))).status).toBe(400)
  await propose(proposal('a'))
  for (const description of ['b', 'c', 'd']) {
    // Each change gets a new date, so it has to be read again before the next one.
    const { dateUpdate } = await stored(id)
    await ask(lucas, 'PUT', `intents/${id}`, { metaContent: proposal(description), dateUpdate })
  }
  const { dateUpdate } = await stored(id)
  const broken = { metaContent: proposal('e', { plan: {} }), dateUpdate }
  expect((await ask(lucas, 'PUT', `intents/${id}`, broken)).status).toBe(400)
  // Three changes make one step, from 'a' to 'd'. The failed one with the empty plan isn't in it.
  expect(historyOf(await stored(id))).toEqual(['a,d'])
  // Five pictures were sent with valid thumbnails in five requests that got this far, and one is
  // left: a new one replaces the former, and a refused change keeps none.
  expect(pictures()).toBe(1)
  await ask(lucas, 'DELETE', `intents/${id}`)
  expect(pictures()).toBe(0)

  const send = (token: string) => ask(token, 'POST', `intents/${randomUUID()}`, { projectID: project, metaContent })
  const sent = await Promise.all(Array.from({ length: 110 }, () => send(lucas)))
  // Some of the 110 are accepted and the others are turned away with 429, with no other status
  // among them. The exact limit isn't tested.
  expect(new Set(sent.map(({ status }) => status))).toEqual(new Set([200, 429]))
  // The limit that Lucas has reached doesn't keep the owner from adding a proposal of her own.
  expect((await send(emma)).status).toBe(200)
})

it('a small proposal for a huge room can’t fill the records with that room', async () => {
  const { doc } = await plan()
  const [level] = doc.levels
  const { room, ...cut } = cutOut(level, level.rooms[0].id) as RoomCut
  // Gives one item in the room a text of a million characters, which makes the room huge although
  // it has no more items than before.
  const items = level.items.map(item => (item === cut.items[0] ? { ...item, values: { long: 'x'.repeat(1e6) } } : item))
  const order = {
    projectName: 'Hall',
    projectBuildingTypeID: 1,
    projectTypeID: 1,
    plan: { levels: [{ ...level, items }] },
  }
  // Lucas makes a home of his own for this, so the shared project isn't touched.
  const { body: home } = await ask<{ projectID: number }>(lucas, 'POST', 'projects', order)
  const metaContent = {
    name: 'Hall',
    areaFloor: 20,
    levelUUID: level.id,
    status: 'updateRoom',
    currentUUID: room.id,
    plan: { ...cut, room, items: [] },
    SCdata: { description: 'Less', viewpoint: null },
  }
  const { status } = await ask(lucas, 'POST', `intents/${randomUUID()}`, { projectID: home.projectID, metaContent })
  // The project number shows that the home was really made, so the 400 belongs to the proposal and
  // not to a failed first step.
  expect([home.projectID > 0, status]).toEqual([true, 400])
})
