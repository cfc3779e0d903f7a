/*
 * Runs the planner's services against a scripted page and checks what the user, the page and the
 * app get to see. openPlanner takes the inputs and the page's replies; a test then plays the page
 * with lifecycle, say and steps, and answers questions with choose. What comes out is read from
 * recorded lists such as commands, banners, questions and scans. Most behaviour starts only after
 * loadingCompleted, so tests go through that event first. Work that is still under way is awaited
 * with settled or a poll before the lists are compared.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'

import { MessageHelper } from '@/components/banners/MessageHelper'
import { setI18nConfig } from '@/i18n/translate'
import { answer } from '@/platform/alert'
import { turnAttention } from '@/platform/attention.node'
import { files } from '@/platform/files'
import { warnOfMemory } from '@/platform/memory.node'

import * as plannerBuild from './page/plannerBuild'
import { choose, openPlanner, questions, settled } from './testing'

// Tests find questions and buttons by their English words, so the translations must be set up
// before them.
beforeAll(setI18nConfig)
// The list is shared by the tests of the file, so questions that one of them left open are
// answered before the next begins.
beforeEach(() => questions.forEach(question => answer(question)))

test('a copy follows every step, and goes when nothing is left to be recovered', async () => {
  // The page answers after a while, as a real one does.
  const { commands, lifecycle, steps } = openPlanner(
    {},
    { backup: () => new Promise(resolve => setTimeout(() => resolve(true))) },
  )
  steps(1)
  lifecycle('init', 'ready')
  steps(1)
  // Until loadingCompleted followChanges returns at once, even when the page is ready: a copy of a
  // half loaded plan would hide the whole one.
  expect(commands).toEqual([])
  lifecycle('loadingCompleted')
  steps(1)
  // Both further steps come while the first copy is running. They only mark it as stale, so one
  // more copy covers the two: three steps, two backups.
  steps(2)
  steps(3)
  await expect.poll(() => commands).toEqual(['backup', 'backup'])
  await settled()
  // The copies must have ended by now. With no changes left followChanges cleans instead of
  // copying.
  steps(0)
  await expect.poll(() => commands).toEqual(['backup', 'backup', 'cleanBackupProject'])
})

test('a device that is short of memory copies what is unsaved first, and then shows own products as boxes', async () => {
  const { commands, banners, lifecycle, say, steps } = openPlanner({})
  lifecycle('init', 'ready', 'loadingCompleted')
  for (const [unsaved, expected] of [
    [1, ['backup', 'forceGrayBoxes []']],
    [0, ['forceGrayBoxes []']],
  ] as const) {
    steps(unsaved)
    await settled()
    // Forgets the copy that the step itself caused, or the cleaning after steps(0), so that only
    // the reaction to the memory warning is compared.
    commands.length = 0
    warnOfMemory()
    await expect.poll(() => commands, { message: `${unsaved} unsaved steps` }).toEqual(expected)
  }
  say({ event: 'ShowForceGrayBoxesWarning' })
  expect(banners).toEqual([MessageHelper.userProductsHidden()])
})

test('save answers whether the plan is really stored, whatever the page says', async () => {
  // Exchanged along the way, so that one open planner meets success and one refusal after another
  // with its unsaved step still there.
  let reply = (): unknown => ({ areaFloor: 31, projectID: 12 })
  const { services, state, commands, lifecycle, steps } = openPlanner({}, { save: () => reply() })
  lifecycle('init', 'ready', 'loadingCompleted')
  steps(1)
  await settled()
  commands.length = 0

  reply = () => {
    throw 'unclosed_room'
  }
  expect(await services.save()).toBe(false)
  expect(questions.at(-1)?.title).toBe('Impossible to save')
  choose('Add a wall')
  // Taking the command out of the list leaves just the first save in it, which the slice below
  // skips.
  expect(commands.pop()).toBe('enableAddWallsManip [true,"wall"]')

  reply = () => {
    throw 'NetworkError'
  }
  expect(await services.save()).toBe(false)
  expect(questions.at(-1)?.title).toBe('Sorry')
  // A save that fails for want of a network is followed by a copy, so the unsaved step can be
  // recovered; the plan also stays savable and nothing is left pending.
  expect(commands.slice(1)).toEqual(['save', 'backup'])
  expect(state.record).toMatchObject({ canSave: true, savePending: false })

  // Each refusal of the page has its own sentence. The patterns that end in [^\n]*$ also demand
  // that the message is a single line, with no further paragraph after it.
  for (const [refusal, sentence] of [
    ['Project does not exist', /^Project seems to have been deleted by its owner\.$/],
    ['account_full', /^You keep too much in your account[^\n]*$/],
    ['too_many_proposals', /^Too many of your proposals are waiting[^\n]*$/],
    ['proposal_deleted', /^The update was probably deleted by its creator\.$/],
    ['not_invited', /^You no longer take part in this project[^\n]*$/],
    ['Project is closed', /^You no longer take part in this project[^\n]*$/],
    ['plan_damaged', /^The saved plan is damaged[^\n]*$/],
    ['The server answered 400: The plan holds too much', /^The plan can’t be saved as it is[^\n]*$/],
  ] as const) {
    reply = () => {
      throw refusal
    }
    expect(await services.save()).toBe(false)
    expect(questions.at(-1)?.message).toMatch(sentence)
  }
  // Whoever was signed out is told so by a banner.
  const asked = questions.length
  reply = () => {
    throw 'Unable to refresh the platform user token (403)'
  }
  // The number of questions is unchanged: the save answers false without an alert.
  expect([await services.save(), questions.length]).toEqual([false, asked])

  // The user goes on working while the plan is sent.
  reply = () => {
    // This step falls between the sending and the reply. The save still answers true, but canSave
    // must stay true, because what was sent doesn't hold the step.
    steps(2)
    return { areaFloor: 31 }
  }
  expect(await services.save()).toBe(true)
  expect(state.record.canSave).toBe(true)
  // Whoever leaves the studio is asked, too.
  services.setMode('studioPhoto')
  expect(state.record.canSave).toBe(true)
  services.setMode('edit')
  reply = () => ({ areaFloor: 32 })
  const both = await Promise.all([services.save(), services.save()])
  expect(both).toEqual([true, true])
  // Two calls at the same time share one save of the page. Since the list was emptied there were 2
  // failures, 8 refusals, 1 lost sign-in and 1 save with a step in between, which makes 12, and
  // the pair adds only 1.
  expect(commands.filter(name => name === 'save')).toHaveLength(13)
  expect(state.record.canSave).toBe(false)
  expect(services.plannerInputs.areaFloor).toBe(32)
})

test('a plan that was saved elsewhere is neither replaced nor lost without asking', async () => {
  let isElsewhere = true
  const saves: unknown[] = []
  const { services, commands, lifecycle } = openPlanner(
    {},
    {
      save: replacesOthers => {
        saves.push(replacesOthers)
        // Only a save that doesn't ask to replace the other version is refused, so the user's
        // choice decides whether the second attempt gets through.
        if (isElsewhere && !replacesOthers) throw 'changed_elsewhere'
        return { areaFloor: 31, projectID: 12 }
      },
    },
  )
  lifecycle('init', 'ready', 'loadingCompleted')
  const save = async (choice: string) => {
    // Not awaited here, as the save stays pending until the question is answered.
    const saving = services.save()
    await expect.poll(() => questions.at(-1)?.title).toBe('Changed elsewhere')
    choose(choice)
    return saving
  }
  expect(await save('Cancel')).toBe(false)
  expect(await save('Open the other version')).toBe(false)
  expect(commands.at(-1)).toBe('openSavedPlan')
  expect(await save('Keep my version')).toBe(true)
  // Cancelling and opening the other version send one save each, neither of which replaces
  // anything. Keeping one's own sends two, first without and then with the permission: 1 + 1 + 2 =
  // 4.
  expect(saves.map(Boolean)).toEqual([false, false, false, true])
  isElsewhere = false
  expect(await services.save()).toBe(true)
})

test('a device without space for copies says so once, and no failed save promises one', async () => {
  const failing = (failure: string) => () => {
    throw failure
  }
  const { services, lifecycle, steps } = openPlanner({}, { backup: failing('storage_full'), save: failing('late') })
  lifecycle('init', 'ready', 'loadingCompleted')
  steps(1)
  await settled()
  // The second copy fails as well, but the user has been told: Backups stays silent until a copy
  // has succeeded again.
  steps(2)
  await settled()
  expect(questions.map(({ title }) => title)).toEqual(['Storage full'])
  expect(await services.save()).toBe(false)
  // The copy after the failed save fails too, so the message must not let the user rely on one.
  expect(questions.at(-1)?.message).toContain('could not be backed up')
})

test('a lost connection only stops saving, and the mode returns with it', async () => {
  const { services, state, commands, routes, lifecycle } = openPlanner({ readonly: false })
  services.connectionChanged(false)
  // Before the page is ready there is no plan to return to, so the loss leads to the error screen
  // and the mode stays as it was.
  expect(routes).toEqual(['networkError'])
  lifecycle('init', 'ready', 'loadingCompleted')
  services.connectionChanged(false)
  await settled()
  expect(commands).toContain('backup')
  expect(state.record).toMatchObject({ mode: 'waitingForNetwork', isSafeEditing: true, canSave: false })
  // A loss that is reported twice must change nothing. Otherwise waitingForNetwork would be
  // remembered as the former mode, and edit couldn't come back.
  services.connectionChanged(false)
  services.connectionChanged(true)
  expect(state.record).toMatchObject({ mode: 'edit', readonly: false })

  commands.length = 0
  services.setCtxEditMode('moveRoom')
  services.connectionChanged(false)
  await settled()
  // In the middle of a move the plan is in a state that it never had, so the loss changes the mode
  // without a copy.
  expect(commands).not.toContain('backup')

  const viewer = openPlanner({ mode: 'viewer-readonly', readonly: true })
  viewer.lifecycle('init', 'ready', 'loadingCompleted')
  // Going to the background and losing the connection both cause copies for an editor. A viewer
  // gets neither, and is still readonly afterwards, since that value is taken from the caller's
  // parameters.
  turnAttention('background')
  viewer.services.connectionChanged(false)
  viewer.services.connectionChanged(true)
  await settled()
  expect(viewer.commands.filter(name => name === 'backup')).toEqual([])
  expect(viewer.state.record).toMatchObject({ mode: 'viewer-readonly', readonly: true, isSafeEditing: false })
})

test('after a crash a room that was merged from a proposal stands in its home', () => {
  const { services, lifecycle, say } = openPlanner({
    mode: 'SCAddRoomReviewChanges',
    designIntentUUID: 'x',
    roomUUID: 'garage',
  })
  lifecycle('init', 'ready', 'loadingCompleted')
  services.proposalAccepted()
  // The owner goes on in the room, which still shows alone.
  say({ event: 'InputParamsUpdate', data: { roomType: 17, areaFloor: 20, roomUUID: 'garage' } })
  // The page's update has just named the room again, so the restart has to drop it for the whole
  // home to open.
  lifecycle('killed')
  choose('Retry')
  const { projectID, designIntentUUID, roomUUID } = services.plannerInputs
  // toEqual passes over undefined values, so this demands that both the proposal and the room are
  // gone.
  expect({ projectID, designIntentUUID, roomUUID }).toEqual({ projectID: 12 })
})

test('after a crash the plan opens as it was stored, without bringing in its first room again', async () => {
  const { services, commands, lifecycle, exits } = openPlanner(
    { roomShape: 'Square', mediaID: 7, shouldMergeAtStart: true, designIntentUUID: 'x', mode: 'mergeAsStart' },
    { save: () => ({}) },
  )
  lifecycle('init', 'ready', 'loadingCompleted')
  // PageLife turns mergeAsStart into edit on loadingCompleted; the merge belongs to the first
  // opening only.
  expect(services.plannerState.mode).toBe('edit')
  await services.save()
  lifecycle('killed')
  choose('Retry')
  expect(commands.at(-1)).toBe('reload')
  expect(services.plannerState.record).toMatchObject({ mode: 'edit', isReady: false })
  const { projectID, roomShape, mediaID, shouldMergeAtStart, designIntentUUID } = services.plannerInputs
  // Everything that brought in the first room must be undefined now, or the new page would add it
  // to a plan that already holds it.
  expect({ projectID, roomShape, mediaID, shouldMergeAtStart, designIntentUUID }).toEqual({ projectID: 12 })
  lifecycle('init', 'ready')
  // The command waits for the new page's ready event; right after the reload the last command was
  // still the reload itself.
  expect(commands.at(-1)).toBe('forceGrayBoxes []')
  lifecycle('killed')
  choose('Exit')
  // The plan had its project from the beginning, so the exit is given no id of a new one.
  expect(exits).toEqual([undefined])
})

test.each([
  ['an own home has it already', false, { projectID: 12 }],
  ['it is proposed for somebody else’s', true, { proposedFor: 12, roomShape: 'Square' }],
])('after a crash a new room that was never stored opens once: %s', async (_, SCMode, opened) => {
  const { commands, lifecycle, say } = openPlanner({ roomShape: 'Square', SCMode })
  lifecycle('init', 'ready', 'loadingCompleted')
  // In an own home this makes PageLife forget the seeds, as the room is in the plan's copies from
  // now on. A proposed room is in no plan yet, so its shape must be kept for the next page.
  say({ event: 'RoomCreated' })
  lifecycle('killed')
  choose('Retry')
  say({ event: 'AuthenticationAndAppParamsRequired', requestID: 1 })
  await expect.poll(() => commands.at(-1)).toContain('onRequestAnswer')
  // The reply is a list of the request's number, the success and the start parameters, of which
  // only the third matters here.
  const [, , { projectID, proposedFor, roomShape }] = JSON.parse(commands.at(-1)?.replace('onRequestAnswer ', '') ?? '')
  expect({ projectID, proposedFor, roomShape }).toEqual(opened)
})

test.each([
  [['served/scans/a.json'], () => true],
  [[], () => Promise.reject('storage_full')],
])('a scanned room waits until it stands in a plan that can be recovered', async (gone, backup) => {
  const { lifecycle, scans, say } = openPlanner({ roomIMProjPath: 'served/scans/a.json' }, { backup })
  lifecycle('init', 'ready', 'loadingCompleted')
  await settled()
  expect(scans).toEqual([])
  say({ event: 'RoomCreated' })
  await settled()
  // RoomCreated alone isn't enough: the scan is given up when the copy succeeds, and kept when the
  // device is full.
  expect(scans).toEqual(gone)
})

test('on a full device a scan waits until its room is saved, which may close the planner at once', async () => {
  const [first, second] = ['served/scans/a.json', 'served/scans/b.json']
  const { services, lifecycle, scans, say, steps } = openPlanner(
    { roomIMProjPath: first },
    { backup: () => Promise.reject('storage_full'), save: () => ({ projectID: 12, areaFloor: 1 }) },
  )
  lifecycle('init', 'ready', 'loadingCompleted')
  // This save sets out before the room exists, so its success proves nothing about the room and
  // must not release the scan.
  const earlier = services.save()
  say({ event: 'RoomCreated' })
  steps(1)
  await earlier
  expect(scans).toEqual([])
  // The first save that starts after RoomCreated holds the room, and takes the place of the copy
  // that the full device refuses.
  await services.save()
  expect(scans).toEqual([first])

  services.bringScan(second)
  say({ event: 'RoomCreated' })
  services.becomeProject(12)
  // Checked without awaiting anything, because the planner may be gone right after it becomes a
  // project.
  expect(scans).toEqual([first, second])
})

test('a scanned room that was lost with the page before there was a copy can be brought again', async () => {
  let canCopy = false
  // As long as canCopy is false the copy never settles, so the page ends with the room in no
  // backup.
  const { services, lifecycle, scans, say } = openPlanner(
    { roomIMProjPath: 'served/scans/a.json' },
    { backup: () => canCopy || new Promise(() => {}), save: () => ({ projectID: 12, areaFloor: 1 }) },
  )
  lifecycle('init', 'ready', 'loadingCompleted')
  say({ event: 'RoomCreated' })
  lifecycle('killed', 'init', 'ready', 'loadingCompleted')
  canCopy = true
  await services.save()
  await settled()
  // The later save succeeds, but it stores a plan without the lost room. Releasing the scan here
  // would leave the user with neither.
  expect(scans).toEqual([])
})

test('a room that is scanned into the open plan waits until it is placed, whatever ends the page or the placing', async () => {
  const [lost, unread, placed, unwanted] = ['lost', 'unread', 'placed', 'unwanted'].map(
    name => `served/scans/${name}.json`,
  )
  for (const path of [lost, unread, placed, unwanted]) await files.write(path, '{}')
  const { services, lifecycle, scans, say, close } = openPlanner({})
  lifecycle('init', 'ready', 'loadingCompleted')
  services.bringScan(lost)
  lifecycle('killed', 'init', 'ready', 'loadingCompleted')
  // This room comes from the new page, after the scan called lost went down with the old one, so
  // it must not be taken for that scan.
  say({ event: 'RoomCreated' })
  services.bringScan(unread)
  services.armRoomCreationFlow()
  // The room creation flow was armed in between, so this room is one that the user makes, not the
  // scan called unread.
  say({ event: 'RoomCreated' })
  services.bringScan(placed)
  say({ event: 'RoomCreated' })
  services.bringScan(unwanted)
  services.giveUpScan()
  await settled()
  expect(scans).toEqual([placed])
  close()
  // After closing, the file of the placed scan is gone, and the other three are still there to be
  // brought again.
  await expect.poll(() => files.list('served/scans')).toEqual(['lost.json', 'unread.json', 'unwanted.json'])
})

test('a page that ends during a save ends the save too', async () => {
  const { services, state, lifecycle, commands } = openPlanner({}, { save: () => new Promise(() => {}) })
  lifecycle('init', 'ready', 'loadingCompleted')
  const saving = services.save()
  lifecycle('killed')
  expect(await saving).toBe(false)
  // The page will never answer this save, so its end has to settle it. If savePending stayed true,
  // the planner's exit would ignore each press from then on.
  expect(state.record.savePending).toBe(false)
  expect(questions.at(-1)?.message).toContain('was terminated by the system')
  choose('Retry')
  expect(commands.at(-1)).toBe('reload')
})

test('the page is told who asks, what to open, and waits for the user about a copy', async () => {
  const signedIn = vi.fn()
  const { say, commands } = openPlanner(
    { roomShape: 'L270', roomSurface: 'm', roomType: 4, levelIndex: 1, levelUUID: 'attic' },
    { authenticate: signedIn },
  )
  say({ event: 'AuthenticationAndAppParamsRequired', requestID: 1 })
  await expect.poll(() => commands.at(-1)).toContain('onRequestAnswer')
  expect(signedIn).toHaveBeenCalledWith(
    { distributionID: 'eAGzRj', token: 'token' },
    expect.stringMatching(/\/$/),
    'en-GB',
  )
  const reply = JSON.parse(commands.at(-1)?.replace('onRequestAnswer ', '') ?? '')
  // The size given as 'm' reaches the page as 12. objectContaining lets further parameters pass,
  // so only those named here are fixed.
  expect(reply).toEqual([
    1,
    true,
    expect.objectContaining({
      roomName: 'Bedroom',
      roomSurface: 12,
      roomShape: 'L270',
      projectID: 12,
      // Somebody may have added a basement since.
      levelUUID: 'attic',
      editionMode: true,
      analyticsConsents: ['Mandatory'],
    }),
  ])

  say({
    event: 'ShouldOpenBackup',
    requestID: 2,
    data: { cacheDate: new Date(2020, 0, 2).toISOString(), isLevelMode: false },
  })
  expect(questions.at(-1)?.message).toBe(
    'Would you like to recover from the last saved version of this room? (01/02/20)',
  )
  choose('Yes')
  // The page is answered under its own request number, and only once the user has chosen.
  expect(commands.at(-1)).toBe('onRequestAnswer [2,true,{"shouldOpenBackup":true}]')
})

test('remarks of the page reach the user and the statistics', () => {
  const { say, banners, events, state, services, commands } = openPlanner({})
  say({ eventName: 'createNotification', type: 'furnituresAutoMove' })
  // Ending the banner by its action undoes the automatic move in the page.
  banners[0]?.endRef?.()
  expect(commands).toEqual(['undoFurnituresAutomaticMove []'])
  services.setMode('autofurnish')
  say({ eventName: 'createNotification', type: 'bayAdded' })
  // Still the one from before: in autofurnish mode the added bay is not announced.
  expect(banners).toHaveLength(1)
  say({ eventName: 'changeViewMode', viewMode: 2 })
  expect(state.record.viewMode).toBe(2)
  say({
    eventName: 'sendProductActionEvent',
    productEventData: { action: 'move', dbId: 3, cellType: '31', sourceType: 'planner' },
  })
  // The page's values are translated on the way: the number 3 becomes the text '3', and cell type
  // '31' becomes 'exterior'.
  expect(events).toEqual([
    {
      name: 'rvl.common.product_action.2',
      product_id: '3',
      product_resource_type: 1,
      method: 'move',
      cell_type: 'exterior',
      source_type: 'planner',
    },
  ])
})

test('a product with which the planner was opened comes once, and the user hears whether it did', async () => {
  const refuse = () => Promise.reject(new Error('No connection'))
  for (const [addProducts, told] of [
    [() => true, MessageHelper.showAddProductToRoomSuccess()],
    [refuse, MessageHelper.unknownError()],
  ] as const) {
    const asked = vi.fn<(...args: unknown[]) => unknown>(addProducts)
    const { lifecycle, banners } = openPlanner({ productIds: ['9'], isUserProduct: true }, { addProducts: asked })
    lifecycle('ready')
    await expect.poll(() => banners).toEqual([told])
    lifecycle('killed', 'ready')
    // Exactly one call, although the page got ready twice. That holds for the refused attempt too,
    // which is not repeated after a restart.
    expect(asked.mock.calls).toEqual([[['9'], true, 'product_sheet']])
  }
})

test('a new room gets its doors, then its windows, once no other tool is open', async () => {
  const { services, state, commands, say, lifecycle } = openPlanner({ startRoomCreationFlow: true })
  // Opens or closes the tool as the page does it: first its event, then the change of the editing
  // mode.
  const tool = (enable: boolean) => {
    say({ event: 'ApplyBayEvent', data: { enable } })
    services.setCtxEditMode(enable ? 'applyBay' : null)
  }
  const opened = (product: string) => `enableBayManip [true,"${product}",null,null,null,true]`
  // The tutorial was put off.
  services.clearSkipRoomCreationForOnboarding()
  services.setCtxEditMode('mergeRoom')
  lifecycle('init', 'ready', 'loadingCompleted')
  say({ event: 'RoomCreated' })
  // The merge is still open, so the doors have to wait; they follow as soon as the editing mode is
  // null.
  expect(commands).toEqual([])
  services.setCtxEditMode(null)
  expect(commands).toEqual([opened('generique_ouvrant_por_int_09_04')])
  tool(true)
  services.leaveRoomCreationStep(0)
  // Leaving a step only asks the page to close the tool. The next step starts when the tool has
  // really closed, or two tools would overlap.
  expect(state.roomCreationStep).toBe('doors')
  tool(false)
  expect(state.roomCreationStep).toBe('windows')
  expect(commands.slice(1)).toEqual(['enableBayManip [false]', opened('generique_ouvrant_fen_04_03')])
  tool(true)
  services.leaveRoomCreationStep(2)
  tool(false)
  expect(state.roomCreationStep).toBeNull()

  // The steps are for the user who makes a room, and end if the room is given up.
  commands.length = 0
  say({ event: 'RoomCreated' })
  services.armRoomCreationFlow()
  services.disarmRoomCreationFlow()
  say({ event: 'RoomCreated' })
  // Neither room starts the steps: the first comes after the flow has run through, the second
  // after it was armed and disarmed again.
  expect(commands).toEqual([])
})

test('the build is doubted only if its page never got ready', () => {
  const distrust = vi.spyOn(plannerBuild, 'distrustBuild').mockResolvedValue()
  openPlanner({}).lifecycle('init', 'ready', 'killed')
  // A kill resets isReady but not hasBeenReady, so a page that once worked doesn't count against
  // the build.
  expect(distrust).not.toHaveBeenCalled()
  openPlanner({}).lifecycle('init', 'killed')
  expect(distrust).toHaveBeenCalledOnce()
  distrust.mockRestore()
})
