/*
 * Starts the services once, asks them over HTTP as the app does, and compares statuses, bodies,
 * the data file and the log with what is expected. The tests share these services and two platform
 * tokens, and a reset before each of them undoes what the one before has stored, so they must run
 * one after another. Requests mostly go through one helper that reports a refusal as a status
 * instead of throwing. A second helper steers the services through their test addresses, and a
 * third reads the user's first project anew, so that a test can compare it before and after a
 * change. Sign-ins, renewals and uploads have their own paths, because they need cookies, forms or
 * raw bytes.
 */
import { createHash, randomUUID } from 'node:crypto'
import { mkdirSync, readFileSync, rmdirSync } from 'node:fs'
import { get, request } from 'node:http'
import { join } from 'node:path'
import sharp from 'sharp'
import { afterAll, beforeEach, describe, expect, it, vi } from 'vitest'

import type { World } from './World'
import { accountWith } from './accounts/accounts'
import { communityHeaders, exchange, platformToken, platformTokens, signIn, startForTest } from './testing'
import type { Media, Project } from '../../app/services/api/types'
import { settings } from '../../app/services/settings'
import { cutOut, insertRoom } from '../../engine/plan/cut'
import { newLevel } from '../../engine/plan/level'
import { shapedRoom } from '../../engine/plan/shapes'
import type { Doc, RoomCut } from '../../engine/plan/types'
import { startServices } from '../start'

/**
 * The start is awaited while the file loads, not in a hook, because the tokens below and the type
 * of the service names need the origins at once.
 */
const services = await startForTest()
afterAll(() => services.close())
/**
 * Issued once for the whole file. The tokens must outlive the resets, a restart of the services
 * and even the deletion of Lucas's account in one test, after which a reset brings him back.
 */
const [emma, lucas] = await platformTokens(services.origins, 'emma', 'lucas')
// The promise is returned, so a test begins only when the reset is done. It also empties the log,
// which one test below compares entry by entry.
beforeEach(() => control('reset'))

/**
 * Taken from the origins, so that a misspelled service is an error of types and not a request to
 * "undefined".
 */
type Service = keyof typeof services.origins

/**
 * Sends one request and gives its status with the body, parsed if the answer says that it is JSON
 * and as text otherwise. A refusal such as 403 or 507 is a normal result; the promise is rejected
 * only if no complete answer arrives or its JSON can't be read.
 */
async function ask(
  service: Service,
  path: string,
  {
    token,
    method = 'GET',
    body,
    headers,
  }: { token?: string; method?: string; body?: unknown; headers?: Record<string, string> } = {},
) {
  // Without a token the header is left out altogether, which is how a visitor without any sign-in
  // is played. Headers of the caller come last and so win over the token and the content type. A
  // body of undefined isn't sent, whereas null would be sent as JSON.
  const answer = await fetch(services.origins[service] + path, {
    method,
    headers: { ...(token && { token }), 'content-type': 'application/json', ...headers },
    ...(body !== undefined && { body: JSON.stringify(body) }),
  })
  // Read as text first: an answer without a body, such as a 204, would make a direct reading as
  // JSON throw.
  const text = await answer.text()
  return { status: answer.status, body: answer.headers.get('content-type')?.includes('json') ? JSON.parse(text) : text }
}
/**
 * The services share one world, so the platform's test addresses also set faults for other
 * services and show what those were asked. These requests don't get into the log, because a
 * service handles them before its recorder.
 */
const control = (path: string, body: unknown = {}) => ask('platform', `/_test/${path}`, { method: 'POST', body })
/**
 * Asks again at each call and keeps nothing, so calls before and after a change can be compared.
 * It gives undefined if the user has no project left.
 */
const project = async (token: string): Promise<Project> =>
  (await ask('webService', '/service/my-projects?page=1&limit=1', { token })).body.rows[0]

describe('accounts', () => {
  it('refuses a wrong password and a token that is expired, foreign or of the wrong kind', async () => {
    await expect(signIn(services.origins, 'emma@rovelle.test', 'wrong')).rejects.toThrow('401')
    // A token has three parts separated by dots. The first two of Emma's with the last of Lucas's
    // give one whose parts are all genuine but don't belong together.
    const foreign = `${emma.split('.').slice(0, 2).join('.')}.${lucas.split('.')[2]}`
    // With a life of minus one second, the platform token that is issued next has already expired.
    // This makes waiting unnecessary, and the next reset ends it.
    await control('state', { tokenSeconds: -1 })
    const expired = await platformToken(services.origins, 'emma@rovelle.test')
    const {
      body: { token: visitor },
    } = await ask('tokenGateway', '/main', { method: 'POST', body: { hostName: 'localhost' } })
    // The same address is asked with five tokens, the last of them missing. Emma's good token
    // comes first and gets 200, which shows that the other four fail because of what they are and
    // not because of the address.
    const statuses = await Promise.all(
      [emma, foreign, expired, visitor, undefined].map(token =>
        ask('platform', '/api/3/projects/user', { token }).then(({ status }) => status),
      ),
    )
    expect(statuses).toEqual([200, 401, 401, 401, 401])
    // Products may be seen by visitors, so the token that was refused as a user's gets an answer
    // here.
    expect((await ask('platform', '/3/products/?ids[]=x', { token: visitor })).status).toBe(200)
  })

  it('lets in whoever begins their address with a capital letter, as phones do', async () => {
    // Here the address is typed with a capital letter. The two lines after it test the opposite
    // case, where the stored address has the capital and the typed one doesn't.
    expect(await signIn(services.origins, 'Emma@rovelle.test')).toHaveProperty('access_token')
    // The lookup reads nothing but the accounts, so a world with a single address is enough, and
    // the cast spares the rest.
    const world = { data: { accounts: [{ email: 'Rosa@example.test' }] } } as World
    expect(accountWith(world, 'rosa@example.test'), 'who signed up with a capital letter').toBeDefined()
  })

  it('whoever guesses passwords is slowed down, and nobody where they have signed in before', async () => {
    // The cookies of a browser in which Jonas has signed in. Attempts without this map come from a
    // browser that is unknown to the account server.
    const own = new Map<string, string>()
    const enter = (password?: string, cookies?: Map<string, string>) =>
      signIn(services.origins, 'jonas@rovelle.test', password, cookies)
    await enter(undefined, own)
    // One after another, so that the failures add up before the next attempt. These twenty are
    // still answered with 401, not with a refusal of another kind.
    for (let i = 0; i < 20; i++) await expect(enter(`guess ${i}`)).rejects.toThrow('401')
    const answered: string[] = []
    // Not awaited yet: this guess must be under way when the slip is sent. Both passwords are
    // wrong, so both attempts end in the catch, and the order in the list shows which was held
    // back. The slip is sent later but answered first, since its cookies spare it the delay.
    const next = enter('guess').catch(() => answered.push('guess'))
    await enter('a slip', own).catch(() => answered.push('slip'))
    await next
    expect(answered).toEqual(['slip', 'guess'])
  })

  it('a new platform token needs the access token of the account', async () => {
    const bearer = async (email: string) => {
      const { access_token } = await signIn(services.origins, email)
      return { authorization: `Bearer ${access_token}` }
    }
    const [emmas, lucass] = [await bearer('emma@rovelle.test'), await bearer('lucas@rovelle.test')]
    const subjectId = (await ask('accountServer', '/me', { headers: emmas })).body.sub
    // Always sends Emma's subject, whatever user and access token the case names, so that only
    // those two vary.
    const renew = async (userId: number, headers?: Record<string, string>) =>
      (await ask('webService', '/ajax/user/token', { method: 'POST', body: { userId, subjectId }, headers })).status
    // The first case is right. Then the access token is missing (401), belongs to Lucas (403),
    // doesn't fit the user whose token is wanted (403), and the last user doesn't exist (404).
    expect([
      await renew(101, emmas),
      await renew(101),
      await renew(101, lucass),
      await renew(102, emmas),
      await renew(1, emmas),
    ]).toEqual([200, 401, 403, 403, 404])
  })

  it('strangers who begin sign-ins leave no records', async () => {
    // A complete order for a sign-in. The state is free text that the sender chooses, so a word in
    // it can be searched for in the data file afterwards. The challenge has 43 characters, the
    // length of a SHA-256 digest in base64url, which the method S256 asks for.
    const order = (state: string) =>
      new URLSearchParams({
        client_id: settings.openIdClientId,
        redirect_uri: `${services.origins.app}/ouauth/`,
        response_type: 'code',
        scope: 'openid',
        code_challenge: 'a'.repeat(43),
        code_challenge_method: 'S256',
        state,
      })
    // The redirect isn't followed: its status is what the test wants to see.
    const begin = (state: string) =>
      fetch(`${services.origins.accountServer}/auth?${order(state)}`, { redirect: 'manual' })
    const push = () => fetch(`${services.origins.accountServer}/request`, { method: 'POST', body: order('stranger') })
    // The long state has 7 × 5000 = 35,000 characters, more than the 8000 that an address of the
    // sign-in pages may have, but few enough for the server's limit on headers. So the service
    // itself answers it with 413. Orders can't be deposited in advance either: that address gives
    // 404.
    const [short, long, pushed] = await Promise.all([begin('stranger'), begin('endless'.repeat(5000)), push()])
    expect([short.status, long.status, pushed.status]).toEqual([303, 413, 404])
    await project(emma)
    expect(readFileSync(join(services.dataFolder, 'data.json'), 'utf8')).not.toContain('stranger')
  })

  it('takes a new user from an incomplete profile to a complete one', async () => {
    const { access_token } = await signIn(services.origins, 'oliver@rovelle.test')
    const {
      body: { sub },
    } = await ask('accountServer', '/me', { headers: { authorization: `Bearer ${access_token}` } })
    // The app learns from this lookup whether a profile is complete: 404 means that it isn't,
    // although the account exists and can sign in.
    const lookup = () => ask('webService', `/ajax/user/subject-id/${sub}`)
    expect((await lookup()).status).toBe(404)
    // The name contains two line breaks, which must come out below as a single space.
    const form = new URLSearchParams({
      accessToken: access_token,
      displayName: 'Oliver\n\nG.',
      profileType: 'agent',
      measureUnit: 'ft',
    })
    const done = await fetch(`${services.origins.webSite}/de/openid/complete-registration`, {
      method: 'POST',
      body: form,
      redirect: 'manual',
    })
    // The language of the form's address is kept in the one that the browser is sent to.
    expect(done.headers.get('location')).toBe('/de')
    expect((await lookup()).body).toMatchObject({
      displayName: 'Oliver G.',
      cgs: true,
      measureUnit: 'ft',
      profileType: 'agent',
    })
  })

  it('deletes an account only with the right digest; its device may still go, and homes of others stay furnished', async () => {
    // This is the access token from the sign-in, not the platform token "lucas". It is sent with
    // the deletion and is also part of the digest, so both must be the same one.
    const { access_token: token } = await signIn(services.origins, 'lucas@rovelle.test')
    await ask('webService', '/service/user/device/D1', {
      method: 'POST',
      token: lucas,
      body: { model: 'm', token: 'push' },
    })
    const { userProducts } = (await ask('platform', '/api/3/userProducts/_filter', { token: lucas })).body
    // Three of Lucas's own products take different ways: one is put into Emma's home, one is used
    // nowhere, and one only waits in a proposal. The list must hold at least three.
    const [placed, unused, proposed] = userProducts.map(({ id }: { id: string }) => id)
    const { projectID } = await project(emma)
    const home = (await ask('platform', `/api/3/projects/${projectID}/plan`, { token: emma })).body
    const [{ items }] = home.doc.levels
    // Puts the product into the plan in place of another. The plan then goes back whole, with the
    // revision it was read with, or the save would be refused as overtaken.
    items[0].product = { dbId: placed, type: 'userProductFurniture' }
    await ask('platform', `/api/3/projects/${projectID}/plan`, { token: emma, method: 'PUT', body: home })
    // The home's page lists it apart from what is sold.
    const rooms = (await project(emma)).metadata?.levels.flatMap(level => level.rooms) ?? []
    // Counts the rooms that name the product, once for each of the two lists. The expected 0 and 1
    // mean that no room has it among the furniture that is sold, and one room has it among the
    // users' own.
    const holders = (['furnitures', 'userFurnitures'] as const).map(
      list => rooms.filter(room => room[list]?.some(({ id }) => id === placed)).length,
    )
    expect(holders).toEqual([0, 1])
    // What waits in a proposal may still come into the home.
    const cut = cutOut(home.doc.levels[0], home.doc.levels[0].rooms[0].id) as RoomCut
    // Only the first item gets the proposed product. The others go along unchanged, so that the
    // proposal is still the whole room.
    const [thing, ...things] = cut.items
    const metaContent = {
      name: cut.room.name,
      currentUUID: cut.room.id,
      areaFloor: 12,
      levelUUID: home.doc.levels[0].id,
      status: 'updateRoom',
      plan: { ...cut, items: [{ ...thing, product: { dbId: proposed, type: 'userProductFurniture' } }, ...things] },
      SCdata: { description: null, thumbnail: null, viewpoint: null },
    }
    const sent = await ask('platform', `/api/3/intents/${randomUUID()}`, {
      token: lucas,
      method: 'POST',
      body: { projectID, metaContent },
    })
    expect(sent.status).toBe(200)
    const remove = (hash: string) =>
      ask('webService', '/service/user?reason=other&comment=bye', {
        method: 'DELETE',
        token,
        headers: { 'security-hash': hash },
      })
    // A wrong digest must change nothing: the deletion right after it still finds the account and
    // works.
    expect((await remove('0')).status).toBe(403)
    // The digest covers the reason, the comment, a fixed text and the token, joined without
    // anything between them: "other" and "bye" become "otherbye". Changing one of them in the
    // address alone would lead to 403.
    expect(
      (await remove(createHash('sha256').update(`otherbye${settings.accountDeletionText}${token}`).digest('hex')))
        .status,
    ).toBe(204)
    // Three products are asked for and two must come, since toMatchObject also compares the length
    // of a list. The unused one went with its owner; the other two stay for the home and the
    // proposal, but without commercial details.
    const left = await ask('platform', `/api/3/userProducts/?ids[]=${placed}&ids[]=${proposed}&ids[]=${unused}`, {
      token: emma,
    })
    const bare = { definition: { commercialInfos: [] } }
    expect(left.body).toMatchObject([
      { id: placed, ...bare },
      { id: proposed, ...bare },
    ])
    // Whoever may open the home sees it, too.
    expect((await ask('platform', `/api/3/userProducts/?ids[]=${placed}`)).body).toHaveLength(1)
    // The platform token of the deleted account no longer opens its projects, yet it must still
    // serve to sign off the device. Otherwise the device could not finish leaving after the
    // account is gone.
    expect((await ask('webService', '/service/my-projects', { token: lucas })).status).toBe(401)
    expect((await ask('webService', '/service/user/device/D1', { method: 'DELETE', token: lucas })).status).toBe(204)
  })
})

describe('projects', () => {
  it('pages without gaps or repetitions, with true totals', async () => {
    const ids: number[] = []
    let count = 0
    // Goes on until a page is empty instead of trusting the total, so a wrong total can't hide
    // missing pages. With 13 projects the pages would hold 6, 6, 1 and 0.
    for (let page = 1, isEnd = false; !isEnd; page++) {
      const { body } = await ask(
        'webService',
        `/service/my-projects?page=${page}&limit=6&sort=dateUpdate&sortOrder=desc`,
        { token: emma },
      )
      ids.push(...body.rows.map(({ projectID }: Project) => projectID))
      count = body.count
      isEnd = body.rows.length === 0
    }
    // As many ids as the total means that none is missing, and as many different ones means that
    // none came twice. Either check alone would let a gap and a repetition cancel each other out
    // or pass. The platform must then name the same total as the web service.
    expect(ids).toHaveLength(count)
    expect(new Set(ids).size).toBe(count)
    expect((await ask('platform', '/api/3/projects/user', { token: emma })).body.count).toBe(count)
  })

  it('lets nobody else change or delete what is somebody’s own', async () => {
    const { projectID } = await project(emma)
    const [list] = (await ask('platform', '/api/3/favorites/user', { token: emma })).body
    const [product] = (await ask('platform', '/api/3/userProducts/_filter', { token: emma })).body.userProducts
    // Lucas tries each of these with his own valid token, so the refusal is about ownership and
    // not about signing in. He works on Emma's project, which doesn't make him its owner.
    for (const [service, method, path, body] of [
      ['platform', 'PUT', `/api/3/projects/${projectID}/`, { projectName: 'Mine now' }],
      ['platform', 'DELETE', `/api/3/projects/${projectID}/user/102`],
      ['webService', 'DELETE', `/service/project/${projectID}/share?userId=103`],
      ['platform', 'PUT', `/api/3/favorites/${list.id}`, { name: 'Mine now' }],
      ['platform', 'DELETE', `/api/3/favorites/${list.id}`],
      ['platform', 'PUT', `/api/3/userProducts/${product.id}`, { availability: 0 }],
      ['platform', 'DELETE', `/api/3/userProducts/${product.id}`],
    ] as const)
      expect([method, path, (await ask(service, path, { token: lucas, method, body })).status]).toEqual([
        method,
        path,
        403,
      ])
    // When the owner, user 101, leaves the project, it is deleted, and even she gets 404
    // afterwards.
    expect(
      (await ask('platform', `/api/3/projects/${projectID}/user/101`, { token: emma, method: 'DELETE' })).status,
    ).toBe(200)
    expect((await ask('webService', `/service/project/${projectID}`, { token: emma })).status).toBe(404)
  })

  it('an invitation is answered, and the answer changed later', async () => {
    const { projectID } = await project(emma)
    const noah = await platformToken(services.origins, 'noah@rovelle.test')
    // POST answers the invitation for the first time, PATCH changes an answer that was given.
    const answer = (method: string, status: string) =>
      ask('webService', `/service/project/${projectID}/share`, { token: noah, method, body: { status } })
    // The first approval gives the conversation of the project. A second one is a conflict, a
    // later refusal is accepted, and "Removed" isn't an answer that an invited person may give.
    expect((await answer('POST', 'Approved')).body).toEqual({ convId: 700001 })
    expect((await answer('POST', 'Approved')).status).toBe(409)
    expect((await answer('PATCH', 'Refused')).status).toBe(204)
    expect((await answer('PATCH', 'Removed')).status).toBe(400)
  })

  it('saves a plan, works out what it holds, and refuses one that another device has overtaken', async () => {
    const { projectID, metadata } = await project(emma)
    const address = `/api/3/projects/${projectID}/plan`
    const { body } = await ask('platform', address, { token: emma })
    // Leaves out the first item of each level. In this home the count of furniture must fall by
    // exactly one.
    const doc: Doc = {
      levels: body.doc.levels.map((level: Doc['levels'][number]) => ({ ...level, items: level.items.slice(1) })),
    }
    const save = (revision: number, plan: Doc) =>
      ask('platform', address, { token: emma, method: 'PUT', body: { revision, doc: plan } })
    // Both saves name the same revision. The first makes it outdated, so the second stands for a
    // device that still has the old plan and gets 409 instead of overwriting the new one.
    const saved = await save(body.revision, doc)
    expect(saved.body.revision).toBeGreaterThan(body.revision)
    expect((await save(body.revision, doc)).status).toBe(409)
    expect((await project(emma)).metadata?.totalNbFurnitures).toBe((metadata?.totalNbFurnitures ?? 0) - 1)

    // Walls count as high as they are: 2.5 m, half of that, and under a roof that comes down to 1 m.
    const cut = shapedRoom({ name: 'Attic', type: 1, width: 4, length: 4 })
    const level = insertRoom(newLevel('Attic', 0), { cut, x: 0, y: 0, angle: 0 }, () => 'Room')
    const [first, ...others] = level.walls
    const areas: (number | undefined)[] = []
    // Goes on from the accepted save. Each save in the loop needs the revision that the one before
    // it returned.
    let { revision } = saved.body
    // The room measures 4 m by 4 m, so its walls are 16 m long: 16 × 2.5 = 40 and 16 × 1.25 = 20
    // square metres. Under the roof the low wall has 4 × 1 = 4, the opposite one 4 × 2.5 = 10, and
    // the two between them rise from 1 m to 2.5 m, 4 × 1.75 = 7 each. Together that is 28.
    for (const walls of [
      level.walls,
      level.walls.map(wall => ({ ...wall, height: 1250 })),
      [{ ...first, slope: { height: 1000, depth: 4000 } }, ...others],
    ]) {
      revision = (await save(revision, { levels: [{ ...level, walls }] })).body.revision
      areas.push((await project(emma)).metadata?.totalAreaWall)
    }
    expect(areas).toEqual([40, 20, 28])
  })

  it('a private project is shown only to its owner and collaborators', async () => {
    const { projectID } = await project(emma)
    const plan = `/api/3/projects/${projectID}/plan`
    const change = (token: string, fields: object) =>
      ask('platform', `/api/3/projects/${projectID}/`, { token, method: 'PUT', body: fields })
    expect((await change(emma, { private: true })).status).toBe(200)
    const {
      body: { revision, doc },
    } = await ask('platform', plan, { token: emma })
    // Tries to empty the plan, with the current revision. The refusal therefore comes from missing
    // rights and not from a conflict, and a comparison further down shows that the plan is still
    // whole.
    const overwrite = async (token: string) =>
      (await ask('platform', plan, { token, method: 'PUT', body: { revision, doc: { levels: [] } } })).status
    const shown = (key = '') => ({ 'x-rovelle-invitation': key })
    const answer = async (token: string, method: string, key?: string) =>
      (
        await ask('webService', `/service/project/${projectID}/share`, {
          token,
          method,
          body: { status: 'Approved' },
          headers: shown(key),
        })
      ).status
    // Tells the service of a link that Emma's device has made. The age is in milliseconds; without
    // one it isn't sent at all, and the link counts as new.
    const invite = async (key: string, age?: number) =>
      (
        await ask('webService', `/service/project/${projectID}/invitation`, {
          token: emma,
          method: 'POST',
          body: { key, age },
        })
      ).status
    const read = async (id: number, key?: string, token?: string) =>
      (await ask('webService', `/service/project/${id}`, { token, headers: shown(key) })).status
    // The digits keep the three keys apart; after the hyphen comes the present time. How old a
    // link is meant to be is told separately, when it is announced.
    const [older, newer, forAda] = [1, 2, 3].map(n => `${String(n).repeat(32)}-${Date.now()}`)
    const { body: medias } = await ask('platform', `/api/3/projects/${projectID}/media`, { token: emma })
    const { id: picture } = medias.rows.find(({ typeMediaID }: Media) => typeMediaID === 4)
    // Different ways to the content of the project, through two services. The last two name only
    // the picture and not the project, so the services have to find out by themselves whose it is.
    const inside = [
      ['platform', plan],
      ['platform', `/api/3/projects/${projectID}/media`],
      ['platform', `/api/3/projects/${projectID}/media/${picture}`],
      ['platform', `/api/3/media/${picture}/room`],
      ['webService', `/ajax/image/${picture}/inspiration`],
    ] as const
    const look = (token?: string) =>
      Promise.all(inside.map(([service, path]) => ask(service, path, { token }).then(({ status }) => status)))
    // The expected statuses for the addresses above: refused everywhere or open everywhere. A
    // single address that differs makes the comparison fail.
    const [shut, opened] = [403, 200].map(status => inside.map(() => status))

    const stranger = await platformToken(services.origins, 'marta@rovelle.test')
    // Tried with an account that has nothing to do with the project, and without any token.
    expect([await look(stranger), await look(), await overwrite(stranger)]).toEqual([shut, shut, 403])
    // Nor can they copy it, or take back what others propose for it.
    const [proposal] = (await project(emma)).intents ?? []
    const copying = { token: stranger, method: 'POST', body: { name: 'Copy' } }
    expect((await ask('webService', `/service/project/${projectID}/duplicate`, copying)).status).toBe(403)
    expect((await ask('platform', `/api/3/intents/${proposal.id}`, { token: stranger, method: 'DELETE' })).status).toBe(
      403,
    )
    // Nor does the address of an open project lead to its pictures.
    const other = (await project(lucas)).projectID
    // Lucas's project is open to the stranger, so the answer is 404: the picture isn't in that
    // project, and its id alone must not lead to it.
    expect((await ask('platform', `/api/3/projects/${other}/media/${picture}`, { token: stranger })).status).toBe(404)

    // A link lets its reader in for a month; without one the project stays closed.
    const day = 24 * 3600 * 1000
    // Both links are accepted although the second is already too old. Their age counts when
    // somebody uses them.
    expect([await invite(older, 29 * day), await invite(newer, 31 * day)]).toEqual([204, 204])
    expect(
      [await read(projectID, older), await read(projectID, newer), await read(projectID)],
      'with a link of 29 days, one of 31, and none',
    ).toEqual([200, 403, 403])
    // Reading and joining follow the same rule: without a link, or with one that is 31 days old,
    // the stranger can't become a collaborator.
    expect([await answer(stranger, 'POST'), await answer(stranger, 'POST', newer)]).toEqual([403, 403])

    // Lucas works on the project and is removed. That ends all links that he may have. Neither an earlier invitation nor
    // one that somebody else has answered lets him in again.
    const headers = await communityHeaders(services.origins, 'lucas@rovelle.test')
    const conversation = `/dm/tavio:prd:${settings.tenant}:community:rt:700001`
    const talk = async () => (await ask('tavio', conversation, { headers })).status
    // The state before the removal. Lucas sees everything and may read the conversation, so the
    // refusals below are due to the removal.
    expect([await look(lucas), await talk()]).toEqual([opened, 200])
    expect((await project(emma)).editPending).toBe(true)
    // User 102 is Lucas. Besides his access, his removal ends the links of the project and the
    // pending edit.
    await ask('webService', `/service/project/${projectID}/share?userId=102`, { token: emma, method: 'DELETE' })
    expect((await project(emma)).editPending).toBe(false)
    // The link of 29 days worked a moment ago and would have a day left. Now it is closed to
    // readers and to a stranger who wants to join.
    expect([await read(projectID, older), await answer(stranger, 'POST', older)]).toEqual([403, 403])
    // Lucas tries three ways back. Joining anew is a conflict for someone who has been a
    // collaborator, changing his answer needs a link that is still valid, and saving needs the
    // access he has lost.
    expect([await answer(lucas, 'POST', older), await answer(lucas, 'PATCH', older), await overwrite(lucas)]).toEqual([
      409, 403, 403,
    ])
    expect(await talk()).toBe(403)
    // Emma's other device was offline and tells only now of the link that it made before.
    expect([await invite(older, 60_000), await read(projectID, older)]).toEqual([410, 403])
    expect((await ask('platform', plan, { token: emma })).body).toEqual(expect.objectContaining({ revision, doc }))

    // Made after the removal, so this link is valid.
    await invite(forAda)
    const ada = await platformToken(services.origins, 'ada@rovelle.test')
    // The calls run in this order. Ada has to use the link first, because the test is about Lucas
    // coming with one that somebody else has answered.
    expect([
      await answer(ada, 'POST', forAda),
      await answer(lucas, 'PATCH', forAda),
      await answer(lucas, 'PATCH'),
    ]).toEqual([200, 403, 403])
    // Her link stops working when she is removed from the project.
    expect(await read(projectID, forAda)).toBe(200)
    await ask('webService', `/service/project/${projectID}/share?userId=104`, { token: emma, method: 'DELETE' })
    expect(await read(projectID, forAda)).toBe(403)
    // Announced without an age, the key that was 31 days old before now counts as made just now,
    // after the removals, and works again.
    await invite(newer)
    // Invitations to the original don't open its copy.
    const { body: copy } = await ask('webService', `/service/project/${projectID}/duplicate`, {
      token: emma,
      method: 'POST',
      body: { name: 'Copy' },
    })
    // Lucas reads the original with the link, but not the copy. The copy is as private as the
    // original, and neither its links nor its collaborators came along.
    expect([await read(projectID, newer, lucas), await read(copy.projectID, newer, lucas)]).toEqual([200, 403])
    // The elements are awaited in turn, so Lucas has changed his answer before he looks. With a
    // link from after his removal he is let in again, while the stranger, who has shown none,
    // still sees nothing.
    expect([await answer(lucas, 'PATCH', newer), await look(lucas), await look(stranger)]).toEqual([204, opened, shut])
  })

  it('whoever guesses invitation keys is stopped, from whatever address, and guests can still sign in', async () => {
    const { projectID } = await project(emma)
    const service = `/service/project/${projectID}`
    // The guesses are aimed at a copy, whose links are its own.
    const { body: own } = await ask('webService', `${service}/duplicate`, {
      token: emma,
      method: 'POST',
      body: { name: 'Own' },
    })
    const path = `/service/project/${own.projectID}`
    await ask('platform', `/api/3/projects/${own.projectID}/`, { token: emma, method: 'PUT', body: { private: true } })
    const key = `${'1'.repeat(32)}-${Date.now()}`
    await ask('webService', `${path}/invitation`, { token: emma, method: 'POST', body: { key } })
    // Anybody on this machine may call from each of its 16 million own addresses.
    const guess = (i: number) =>
      new Promise((resolve, reject) => {
        const from = { localAddress: `127.1.0.${i + 1}`, headers: { 'x-rovelle-invitation': `${'2'.repeat(32)}-1` } }
        // The answer has to be read to its end, though nobody needs it: without resume the event
        // "end" would never come and the promise would stay open.
        get(services.origins.webService + path, from, answer => answer.resume().on('end', resolve)).on('error', reject)
      })
    const invited = { headers: { 'x-rovelle-invitation': key } }
    expect((await ask('webService', path, invited)).status).toBe(200)
    // After a hundred wrong keys even the right one gets 429 from a caller without a token. The
    // same key still works for somebody who is signed in, so guessing can't lock out invited
    // people.
    await Promise.all(Array.from({ length: 100 }, (_, i) => guess(i)))
    expect((await ask('webService', path, invited)).status).toBe(429)
    const guest = await platformToken(services.origins, 'noah@rovelle.test')
    expect((await ask('webService', path, { ...invited, token: guest })).status).toBe(200)
    // What everybody may look at needs no invitation.
    await ask('platform', `/api/3/projects/${own.projectID}/`, { token: emma, method: 'PUT', body: { private: false } })
    // The key is still sent, but an open project doesn't need it, so the limit doesn't apply.
    expect((await ask('webService', path, invited)).status).toBe(200)
  })

  it('a new home that is sent again is made once, and shares its folder with no other', async () => {
    const projectUUID = randomUUID()
    // The sender chooses the UUID. That lets the service recognise a home whose first answer was
    // lost.
    const send = async (token: string, uuid: string) =>
      (
        await ask('platform', '/api/3/projects', {
          token,
          method: 'POST',
          body: { projectUUID: uuid, projectName: 'Loft', plan: { levels: [newLevel('Ground', 0)] } },
        })
      ).body
    const made = await send(emma, projectUUID)
    expect(made.projectUUID).toBe(projectUUID)
    // The same UUID in capitals is the same home: the answer names the project made before, and no
    // second one appears.
    expect(await send(emma, projectUUID.toUpperCase())).toEqual({ projectID: made.projectID })
    // Some disks take both for the same name.
    const other = await send(lucas, projectUUID.toUpperCase())
    // Lucas sends a UUID that Emma's home already has. He gets a project with another one,
    // compared in small letters because capitals alone would not make another folder.
    expect(other.projectUUID.toLowerCase()).not.toBe(projectUUID)
    // The service must remember what he asked for and not only what he got, or a repeated request
    // would make a second project.
    expect(await send(lucas, projectUUID)).toEqual({ projectID: other.projectID })

    // The folder of a home that is being deleted goes later than its record, and stays if the services are ended before.
    const left = randomUUID()
    // A folder without a project, as a deletion that was cut short would leave it. The new home
    // must not take it over, so it gets another UUID and is still recognised when it is sent
    // again.
    mkdirSync(join(services.dataFolder, 'uploads', left))
    const apart = await send(emma, left)
    expect(apart.projectUUID).not.toBe(left)
    expect(await send(emma, left)).toEqual({ projectID: apart.projectID })
  })

  it('two projects with the same name have different addresses', async () => {
    const { projectID } = await project(emma)
    const copies: Project[] = []
    // Made one after another, so each copy meets the names that are already taken. The empty name
    // must lead to a usable address, too.
    for (const name of ['Loft', 'Loft', 'Loft', '', '3D'])
      copies.push(
        (
          await ask('webService', `/service/project/${projectID}/duplicate`, {
            token: emma,
            method: 'POST',
            body: { name },
          })
        ).body,
      )
    // Links to "3d" lead to the planner.
    expect(copies.map(copy => copy.nameCanonical)).not.toContain('3d')
    // Asks for each address without a token and compares the id. If two copies shared an address,
    // one of them would lead to the other's project.
    for (const { projectID: id, owner, nameCanonical } of copies)
      expect((await ask('webService', `/service/project/${owner.slug}/${nameCanonical}`)).body.projectID).toBe(id)
  })

  it('a plan that the full disk refuses leaves the stored one unharmed, and can be saved later', async () => {
    const { projectID } = await project(emma)
    const address = `/api/3/projects/${projectID}/plan`
    const before = (await ask('platform', address, { token: emma })).body
    // Both attempts name the revision that was read before. That the second succeeds shows that
    // the failed one has not moved the revision in the memory either.
    const save = () =>
      ask('platform', address, {
        token: emma,
        method: 'PUT',
        body: { revision: before.revision, doc: { levels: before.doc.levels.slice(0, 1) } },
      })
    // Writing the records fails as long as a folder has the name of their file.
    const obstacle = join(services.dataFolder, 'data.json.new')
    mkdirSync(obstacle)
    // The service holds its answer back until the records are written, so the failure reaches the
    // sender as 507 and not as a success that is lost later.
    expect((await save()).status).toBe(507)
    expect((await ask('platform', address, { token: emma })).body).toEqual(before)
    rmdirSync(obstacle)
    expect((await save()).body.revision).toBeGreaterThan(before.revision)
    const after = (await ask('platform', address, { token: emma })).body
    expect(after.doc.levels).toHaveLength(1)

    // The same for a deletion. The project is gone from the records in the memory when writing
    // fails, so it has to come back together with its plan.
    mkdirSync(obstacle)
    const remove = `/api/3/projects/${projectID}/user/101`
    expect((await ask('platform', remove, { token: emma, method: 'DELETE' })).status).toBe(507)
    rmdirSync(obstacle)
    expect((await ask('platform', address, { token: emma })).body).toEqual(after)
  })

  it('remembers everything after a restart, sessions too', async () => {
    // This session begins before the restart, and its refresh token is used only afterwards. It
    // works only if the account server finds the session in what was stored.
    const { refresh_token } = await signIn(services.origins, 'emma@rovelle.test')
    await ask('platform', '/api/3/favorites', { token: emma, method: 'POST', body: { name: 'Kept' } })
    await services.restart()
    // Uses the platform token from before the restart, so the new start must still accept it.
    const { body } = await ask('platform', '/api/3/favorites/user', { token: emma })
    expect(body.map(({ name }: { name: string }) => name)).toContain('Kept')
    expect(
      await exchange(services.origins.accountServer, { grant_type: 'refresh_token', refresh_token }),
    ).toHaveProperty('access_token')
  })
})

it('a session goes on after a renewal whose answer was lost, but ends when an older token comes back', async () => {
  const first = (await signIn(services.origins, 'emma@rovelle.test')).refresh_token
  const renew = async (refresh_token: string) =>
    (await exchange(services.origins.accountServer, { grant_type: 'refresh_token', refresh_token })).refresh_token
  // Nor does it end when the sign-in page opens meanwhile.
  const cookies = new Map<string, string>()
  const before = (await signIn(services.origins, 'emma@rovelle.test', undefined, cookies)).refresh_token
  // The same browser goes through the sign-in again. The session from its first time must survive
  // that, so its token can still be renewed in the next line.
  await signIn(services.origins, 'emma@rovelle.test', undefined, cookies)
  await renew(before)

  // The new token is thrown away, as if the answer had been lost on its way.
  await renew(first)
  // The first token therefore works once more. Its successor is then renewed as well, which proves
  // that the answer arrived this time and makes the first token an old one.
  const next = await renew(await renew(first))
  // The old token is now refused, and its return ends the session: the newest token, good until
  // then, fails in the next line. The order matters, since the second refusal is a result of the
  // first.
  await expect(renew(first)).rejects.toThrow('invalid_grant')
  await expect(renew(next)).rejects.toThrow('invalid_grant')

  // Somebody else has used a copy.
  const own = (await signIn(services.origins, 'emma@rovelle.test')).refresh_token
  // One token is renewed twice, which gives two successors, and the later one replaces the
  // earlier. When the earlier is used, the session ends for both holders, because the service
  // can't tell which of them is the rightful one.
  const [mine, theirs] = [await renew(own), await renew(own)]
  await expect(renew(mine)).rejects.toThrow('invalid_grant')
  await expect(renew(theirs)).rejects.toThrow('invalid_grant')
})

it('whoever signs in right after somebody signed out gets in, though the account server hears of that only now', async () => {
  const cookies = new Map<string, string>()
  const { access_token } = await signIn(services.origins, 'emma@rovelle.test', undefined, cookies)
  const headers = { authorization: `Bearer ${access_token}` }
  // Checks its own status, so that a sign-out that didn't work can't pass unnoticed while Noah
  // signs in.
  const signOut = async () =>
    expect((await ask('accountServer', '/user/backend_logout', { method: 'POST', headers })).status).toBe(204)
  // Noah uses the browser that still has the cookies of Emma's session, and her sign-out is handed
  // over to be made during his sign-in. It must end her session and not his.
  expect(await signIn(services.origins, 'noah@rovelle.test', undefined, cookies, signOut)).toHaveProperty(
    'access_token',
  )
})

it('a device stays signed in as long as it is used, though another one signs out', async () => {
  const { accountServer } = services.origins
  const renew = async (refresh_token: string) =>
    (await exchange(accountServer, { grant_type: 'refresh_token', refresh_token })).refresh_token
  // Two separate sessions of the same account. The tablet signs out below, the phone must not
  // notice.
  const [phone, tablet] = [
    await signIn(services.origins, 'emma@rovelle.test'),
    await signIn(services.origins, 'emma@rovelle.test'),
  ]
  const headers = { authorization: `Bearer ${tablet.access_token}` }
  // Nor does a renewal that is under way bring the session back.
  const asked = async () => (await ask('platform', '/_test/log')).body.length
  const before = await asked()
  // Started but not awaited, because the sign-out has to overtake it.
  const renewal = renew(tablet.refresh_token)
  // Marks a rejection as handled. The renewal may fail while the test waits for something else,
  // and that would count as an unhandled error.
  renewal.catch(() => {})
  // Waits until the log has grown, so the renewal has reached the service before the sign-out is
  // sent. Asking for the log doesn't make it longer.
  await expect.poll(asked).toBeGreaterThan(before)
  expect((await ask('accountServer', '/user/backend_logout', { method: 'POST', headers })).status).toBe(204)
  // Either the renewal itself is refused or the token that it still brought is useless. Both end
  // in the same error, so the test doesn't depend on which of the two requests wins.
  await expect(renewal.then(renew)).rejects.toThrow('invalid_grant')

  const now = Date.now()
  let last = phone.refresh_token
  try {
    // Renews after 80, 160, 240, 320, 400 and 480 days. The session grows older than a year, but
    // is never unused for more than 80 days.
    for (let days = 80; days < 500; days += 80) {
      // Without fake timers only the date changes, so connections and waiting times go on as
      // usual.
      vi.setSystemTime(now + days * 24 * 3600 * 1000)
      // The next round needs the token from this one, since a used token is replaced.
      last = await renew(last)
    }
  } finally {
    // Also after a failure: with a date far ahead, the tokens of the following tests would have
    // expired.
    vi.useRealTimers()
  }
})

describe('pictures', () => {
  // Two numbers in the ending cut the picture to that size. One number sets the width, and the
  // height follows from the picture's 3:2: 300 gives 200, 1920 gives 1280.
  it.each([
    ['_600_600.webp', 600, 600, 'webp'],
    ['_300.webp', 300, 200, 'webp'],
    ['_1920.jpg', 1920, 1280, 'jpeg'],
  ])('come as %s', async (ending, width, height, format) => {
    const { image, projectUUID } = await project(emma)
    // Keeps what follows the project's UUID in the address of the cover, and swaps its ending for
    // the one that is wanted.
    const path = new URL(image ?? '').pathname.split(projectUUID)[1].replace('.jpg', ending)
    const picture = await fetch(`${services.origins.projectCdn}/${projectUUID}${path}`).then(answer =>
      answer.arrayBuffer(),
    )
    // The format is read from the bytes, so a picture that has only the name of another format
    // would be noticed.
    expect(await sharp(Buffer.from(picture)).metadata()).toMatchObject({ width, height, format })
  })

  it('stay inside their project', async () => {
    const { projectUUID } = await project(emma)
    // The slashes are encoded because fetch would resolve a plain "../" before sending, and the
    // service would never see it. A path that leaves the folder gets 400, unlike a missing picture
    // inside it, which gets 404.
    expect((await ask('storage', `/data/rovelleProjects/${projectUUID}/..%2F..%2F..%2Fdata.json`)).status).toBe(400)
    expect((await ask('storage', `/data/rovelleProjects/${projectUUID}/images/none.jpg`)).status).toBe(404)
  })

  it('that were rendered arrive after a moment, and a new cover of the owner replaces the old one', async () => {
    const { projectID } = await project(emma)
    const file = await sharp({ create: { width: 60, height: 40, channels: 3, background: '#304ee4' } })
      .jpeg()
      .toBuffer()
    // Doesn't use the common helper, which would declare the body as JSON: fetch has to set the
    // content type of a form itself, with the boundary between its parts. The status isn't
    // returned, so refusals are recognised by their message.
    const upload = async (typeMediaID: number, token = emma) => {
      const form = new FormData()
      form.set('media', JSON.stringify({ typeMediaID, name: 'New', metadata: { levelIndex: 0 } }))
      form.set('picture', new Blob([new Uint8Array(file)]), 'picture.jpg')
      return fetch(`${services.origins.platform}/api/3/projects/${projectID}/media`, {
        method: 'POST',
        headers: { token },
        body: form,
      }).then(answer => answer.json())
    }
    expect(await upload(2)).toMatchObject({ status: 'processing' })
    // The uploads run one after the other. The second cover takes over the id of the first, so the
    // project doesn't collect covers.
    const [first, second] = [await upload(5), await upload(5)]
    expect(second).toMatchObject({ id: first.id, status: 'success' })
    expect((await fetch(second.url)).status).toBe(200)
    expect(await upload(5, lucas)).toEqual({ message: 'Only the owner can change the cover' })
    // Lucas may add a picture of another type, so the refusal above concerns the cover and not his
    // part in the project.
    expect(await upload(4, lucas)).toMatchObject({ status: 'success' })
  })
})

it('furniture in a photograph is found, and matched with products of its kind', async () => {
  const photograph = readFileSync(new URL('../data/photographs/booksBehind-midcenturymodern.webp', import.meta.url))
  const post = (path: string, body: object) =>
    ask('ai', `/furnituredetection/${path}`, { method: 'POST', token: emma, body })
  // Without regions there is one place for the whole photograph. The UUID ties the upload to the
  // questions that follow.
  const {
    body: { uuid, urls },
  } = await post('presigned', {})
  expect(
    (await fetch(urls[0], { method: 'PUT', body: (await sharp(photograph).jpeg().toBuffer()) as BodyInit })).status,
  ).toBe(200)
  const {
    body: { labels, boxes, scores },
  } = await post('detection', { uuid })
  expect(labels).toContain('plant')
  // A very long, narrow picture: 17,000 pixels are more than the 16,383 that a side of a WebP
  // picture can have. The detection must answer it as well, even if it finds nothing.
  const panorama = await sharp({ create: { width: 17_000, height: 40, channels: 3, background: '#aa8888' } })
    .jpeg()
    .toBuffer()
  // Uploaded under a name of the test's own choice, without asking for a place first; the
  // detection then takes that name as the UUID.
  await fetch(`${services.origins.ai}/uploads/panorama/whole`, { method: 'PUT', body: panorama as BodyInit })
  expect((await post('detection', { uuid: 'panorama' })).status).toBe(200)
  expect(scores.every((score: number) => score >= 0.5 && score <= 1)).toBe(true)

  // Labels, boxes and scores belong together by their position. A box holds two corners in pixels
  // of the uploaded picture, which has the size of the original, so the original can be cut with
  // it.
  const [left, top, right, bottom] = boxes[labels.indexOf('plant')]
  const crop = await sharp(photograph)
    .extract({ left, top, width: right - left, height: bottom - top })
    .jpeg()
    .toBuffer()
  // The same UUID with a region gives a place for the crop, next to the photograph it was taken
  // from.
  const { body: slot } = await post('presigned', { uuid, regions: ['region_0'] })
  await fetch(slot.urls[0], { method: 'PUT', body: crop as BodyInit })
  // The label has to go along, since the products are chosen by the kind of furniture. The score
  // is sent as text here.
  const {
    body: { objects },
  } = await post('retrieval', { uuid, region: 'region_0', cls: 'plant', score: '0.6' })
  const {
    body: [product],
  } = await ask('platform', `/3/products/?ids[]=${objects[0]}`)
  // Some of the plants stand in a vase.
  expect([176, 239, 230]).toContain(product.definition.typeID)
})

describe('faults on request', () => {
  it('begin after some requests, end after others, and leave the rest alone', async () => {
    // The first matching request passes and the next two fail, so four requests give 200, 502,
    // 502, 200.
    await control('faults', {
      service: 'platform',
      method: 'GET',
      path: '/api/3/tags',
      status: 502,
      body: { error: 'down' },
      skip: 1,
      times: 2,
    })
    const statuses = []
    // Not all at once, because the fault counts the requests in the order of their arrival.
    for (let i = 0; i < 4; i++) statuses.push((await ask('platform', '/api/3/tags')).status)
    expect([...statuses, (await ask('platform', '/3/brands/170')).status]).toEqual([200, 502, 502, 200, 200])
    // A misspelled service is refused, or a test would wait for a fault that never comes.
    expect((await control('faults', { service: 'nobody', path: '/' })).status).toBe(400)
  })

  it('can cut a connection, and the log tells what was asked', async () => {
    await control('faults', { service: 'appCdn', path: '/config.json', drop: true, times: 1 })
    // No answer arrives at all, so here the helper's promise is rejected instead of giving a
    // status.
    await expect(ask('appCdn', '/config.json?a=1')).rejects.toThrow()
    expect((await ask('appCdn', '/config.json')).body).toMatchObject({ services: { tavio: true } })
    const { body } = await ask('platform', '/_test/log')
    // These are the only entries, since the log is empty after the reset and requests to the test
    // addresses aren't recorded. The cut connection is listed with status 0, and a parameter has a
    // list of values because it may occur more than once.
    expect(
      body.map(({ service, path, query, status }: Record<string, unknown>) => ({ service, path, query, status })),
    ).toEqual([
      { service: 'appCdn', path: '/config.json', query: { a: ['1'] }, status: 0 },
      { service: 'appCdn', path: '/config.json', query: {}, status: 200 },
    ])
  })

  it('a reset brings removed collaborators back', async () => {
    const { projectID, collaborators } = await project(emma)
    await ask('webService', `/service/project/${projectID}/share?userId=102`, { token: emma, method: 'DELETE' })
    // Makes sure that the removal did change something; otherwise the comparison after the reset
    // would prove nothing.
    expect((await project(emma)).collaborators).not.toEqual(collaborators)
    await control('reset')
    expect((await project(emma)).collaborators).toEqual(collaborators)
  })

  it('are not for pages of others that are open in the same browser, nor are e-mails', async () => {
    // Gives only the status. A connection that fails would leave the promise open until the test's
    // time is up.
    const statusOf = (address: string, method: string, headers: Record<string, string>) =>
      // `fetch` doesn't allow these headers, which a browser sets itself.
      new Promise(resolve => request(address, { method, headers }, ({ statusCode }) => resolve(statusCode)).end())
    const reset = (headers: Record<string, string>) =>
      statusOf(`${services.origins.platform}/_test/reset`, 'POST', headers)
    const readMail = (headers: Record<string, string> = {}) =>
      statusOf(`${services.origins.accountServer}/mail`, 'GET', headers)
    // Refused are a foreign origin, the origin "null", which browsers send for pages without one
    // of their own, and a foreign host name even with the right port. The app's own origin is let
    // in.
    expect([
      await reset({ origin: 'https://elsewhere.test' }),
      await reset({ origin: 'null' }),
      await reset({ host: `elsewhere.test:${new URL(services.origins.platform).port}` }),
      await reset({ origin: services.origins.app }),
    ]).toEqual([403, 403, 403, 204])
    // Without headers from the test, Node names the real host, and the mail can be read.
    expect([await readMail({ host: 'elsewhere.test' }), await readMail()]).toEqual([403, 200])
  })

  it('names a port that is taken', async () => {
    // The first services still hold their ports, so a second start must fail. The message has to
    // name the platform's port, not just pass on the system's error code.
    await expect(startServices({ dataFolder: services.dataFolder })).rejects.toThrow(
      `Port ${new URL(services.origins.platform).port} is in use`,
    )
  })
})
