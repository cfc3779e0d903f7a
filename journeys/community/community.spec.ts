/*
 * Plays three journeys through the community, whose pages stand in a frame inside the app: one
 * publishes and shares, one meets things that are gone, one holds a conversation on a tablet.
 * Presses on test ids go to the app itself, while `community(page)` and the narrower frame
 * locators reach into the frame. Through `services` a journey sets faults before the step that
 * should meet them and reads which requests were made. The steps build on each other, so a post or
 * an open screen from above is taken for granted further down.
 */
import type { Page } from '@playwright/test'
import { strFromU8, unzipSync } from 'fflate'

import { press, settled, write } from '../hand'
import { alert, choose } from '../planner/plan'
import { returnToApp } from '../returnToApp'
import { expect, test } from '../signedIn'

/** The page of the community, even when the app shows something over it. */
const community = (page: Page) => page.frameLocator('iframe')

/** Runs in the page. Answers to whom the next file is uploaded, as the browser tells nobody what a form with one holds. */
const nextCommunity = () =>
  new Promise<unknown>(resolve => {
    // Kept before the replacement below, which hands each entry on to it, so forms are still
    // filled and sent as usual.
    const { append } = FormData.prototype
    Object.assign(FormData.prototype, {
      append(this: FormData, ...entry: Parameters<typeof append>) {
        if (entry[0] === 'community_id') resolve(entry[1])
        append.apply(this, entry)
      },
    })
  })

test('somebody shows the community what they have made, and finds the way back to it', async ({ page, services }) => {
  await page.goto('/')
  await press(page.getByTestId('tabProfile'))
  await press(page.getByTestId('tavioBT'))
  const begin = () => press(community(page).getByRole('link', { name: 'New post' }))
  await begin()
  await write(community(page).getByLabel('Title'), 'Our flat')
  await press(community(page).getByRole('button', { name: 'Close' }))
  // What was begun waits for its writer.
  await begin()
  const attach = community(page).getByRole('button', { name: 'Add from my projects' })
  await press(attach)
  // Notes how many pictures the page is told about: none when a picker was closed, then those that were picked.
  const picked = await community(page)
    .locator('body')
    .evaluateHandle(() => {
      // The function runs in the frame, so the listener hears what is posted there. The list stays
      // in the page and the handle only points to it, so lengths noted later can still be read
      // through it.
      const lengths: number[] = []
      addEventListener('message', ({ data }) => {
        if (data?.event === 'add-external-media') lengths.push(data.payload.length)
      })
      return lengths
    })
  // Closing without a choice posts an empty list, the 0 that is expected first further down. The
  // listener above has to be there by then.
  await press(page.getByTestId('closeBT').last())
  // The browser hands presses to the page in the frame only when the picker above it is gone.
  await expect(page.getByTestId('userProjectsPicker')).toHaveCount(0)
  await press(attach)
  await press(page.getByTestId('userProjectsPicker').getByTestId('project0BT'))
  // Chooses everything, and takes it back. What is still loading couldn't be chosen yet.
  await settled(page)
  // Two presses leave nothing chosen, so that the two presses after them add up to the (2) on the
  // button.
  for (let i = 0; i < 2; i++) await press(page.getByTestId('selectAllBT'))
  await press(page.getByTestId('media1BT').last())
  await press(page.getByTestId('project3DBT'))
  // `skip: 1` and `times: 1` let the first upload pass and fail the second, so the choice of two
  // breaks off halfway. Pressing the same button again then has to complete it.
  await services.fault({ service: 'tavio', path: '/api/media/add', status: 500, skip: 1, times: 1 })
  const share = page.getByRole('button', { name: 'Validate selection (2)' })
  await press(share)
  await expect(alert(page)).toContainText('An error occurred.')
  await choose(page, 'Ok')
  await press(share)
  await expect(page.getByText('1 / 2')).toBeVisible()
  await expect(community(page).locator('#media img')).toHaveCount(2)
  // Exactly two messages: 0 for the closed picker and 2 for the finished choice. An attempt that
  // failed must not tell the frame about the one picture that got through, or the list would read
  // 0, 1, 2.
  expect(await picked.jsonValue()).toEqual([0, 2])
  await expect(community(page).getByLabel('Title')).toHaveValue('Our flat')
  await press(community(page).getByRole('button', { name: 'Publish' }))

  const post = community(page).getByRole('article').filter({ hasText: 'Our flat' })
  await expect(post.locator('.media')).toHaveCount(2)
  await expect(post.locator('.media img').first()).toHaveAttribute('alt', 'Riverside flat')
  const packages = await post.locator('.media').evaluateAll(all =>
    Promise.all(
      all.map(async media => {
        const answer = await fetch(media.dataset.package ?? '')
        return [...new Uint8Array(await answer.arrayBuffer())]
      }),
    ),
  )
  // The comparison holds the order too: the 3D view of the project comes first, although
  // `project3DBT` was pressed after `media1BT`.
  expect(packages.map(bytes => JSON.parse(strFromU8(unzipSync(new Uint8Array(bytes))['data.json'])))).toEqual([
    { type: 'project', url: expect.stringMatching(/\/riverside-flat\/3d\/0$/) },
    { type: 'media', url: expect.stringMatching(/\/en\/media\/\w+$/) },
  ])
  // The name matches as a part of the button's words, so the same locator finds it at ♥ 1 and at ♥
  // 0.
  const heart = post.getByRole('button', { name: '♥' })
  for (const hearts of ['♥ 1', '♥ 0']) {
    await press(heart)
    await expect(heart).toHaveText(hearts)
  }
  await write(post.getByLabel('Write a comment'), 'Come and see')
  await press(post.getByRole('button', { name: 'Send' }))
  await expect(post.locator('.comment'), 'what was written below the post').toContainText('Come and see')
  const portraits = community(page).getByRole('article').locator('img.avatar')
  // An image has a `naturalWidth` of 0 until it is loaded, and keeps it when loading fails. Such
  // images are listed by their markup, so that a failure tells which ones they are.
  const missing = () =>
    portraits.evaluateAll(all =>
      all.flatMap(image => ((image as HTMLImageElement).naturalWidth ? [] : image.outerHTML)),
    )
  // Awaited first, because `missing` also answers with an empty list while there are no portraits
  // at all.
  await expect(post.locator('img.avatar').first(), 'the picture of who wrote it').toBeVisible()
  await expect.poll(missing, 'portraits that don’t show').toEqual([])
  const brought = (await services.requests('/api/user/uploadpicture')).map(({ status }) => status)
  expect(brought, 'the app brings the picture of its user along').toEqual([200])
  // What was published isn't begun once more.
  await begin()
  await expect(community(page).getByLabel('Title')).toHaveValue('')
  await press(community(page).getByRole('button', { name: 'Close' }))
  await press(post.locator('.media').last())
  await expect(page.getByTestId('mediaDetailsScreen')).toBeVisible()
  await press(page.getByTestId('backBT'))
  await press(community(page).getByRole('button', { name: 'Close' }))
  await expect(page.getByTestId('tabProfile')).toHaveAttribute('aria-selected', 'true')

  // The picture comes from the gallery of a project, and the editor opens with it.
  await press(page.getByTestId('tabProject'))
  await press(page.getByTestId('project0BT'))
  // The owner is a member of the project's conversation from its beginning.
  await press(page.getByTestId('collaborateBT').first())
  await press(page.getByTestId('conversationBT'))
  const conversation = page.frameLocator('iframe[src*="/dm/"]')
  await expect(conversation.getByLabel('Write a message')).toBeVisible()
  expect(await services.requests('/conversation/members')).toEqual([])
  // What is picked in a conversation is sent at once.
  await press(conversation.getByRole('button', { name: 'Add from my projects' }))
  await press(page.getByTestId('userProjectsPicker').getByTestId('project0BT'))
  await press(page.getByTestId('project3DBT'))
  // Not awaited yet, as it is answered only by the upload that the next press starts. It has to be
  // under way before that press, or the form would be filled unobserved.
  const uploaded = page.evaluate(nextCommunity)
  await press(page.getByRole('button', { name: 'Validate selection (1)' }))
  expect(await uploaded, 'where a picture for a conversation is uploaded').toContain(':rt:')
  await expect(conversation.locator('.own').last().getByAltText('Riverside flat')).toBeVisible()
  await press(conversation.getByRole('button', { name: 'Close' }))
  await press(page.getByTestId('backBT').last())
  await press(page.getByTestId('media0BT'))
  await press(page.getByTestId('shareTavioBT'))
  const editor = page.frameLocator('iframe[src*="addin"]')
  await expect(editor.getByLabel('Title')).toHaveValue('Living room')
  await expect(page.getByText('Preparing the post...')).toHaveCount(0)
  // Whoever presses again on a slow line publishes once.
  const posts = async () => (await services.requests('/api/posts')).length
  const earlier = await posts()
  // Holding the answer back keeps the first request open while the second press comes.
  const answer = await services.fault({ service: 'tavio', method: 'POST', path: '/api/posts', held: true })
  for (let i = 0; i < 2; i++) await press(editor.getByRole('button', { name: 'Publish' }))
  await expect.poll(posts).toBe(earlier + 1)
  await services.heal(answer)
  // The editor's page may still be fading out.
  const published = page.frameLocator('iframe[src*="?content="]')
  await expect(published.getByRole('article')).toContainText('Living room')
  // Counted once more after the post is shown, since a second request could have come after the
  // poll above was content.
  expect(await posts()).toBe(earlier + 1)

  // A damaged file of settings leaves all functions switched on.
  const unreadable = await services.fault({ service: 'appCdn', path: '/config.json', body: '{"flags":' })
  const read = async () => (await services.requests('/config.json')).length
  const before = await read()
  await returnToApp(page)
  await expect.poll(read).toBeGreaterThan(before)
  await expect(published.getByRole('article')).toBeVisible()
  // Healed before the flag is changed, so that the next reading gets the new settings and not the
  // damaged file.
  await services.heal(unreadable)
  await services.state({ flags: { enable_tavio_int: false } })
  await returnToApp(page)
  await expect(page.getByTestId('tavioScreen')).toHaveCount(0)
  await page.reload()
  await press(page.getByTestId('tabProfile'))
  await expect(page.getByTestId('logoutBT')).toBeVisible()
  await expect(page.getByTestId('tavioBT')).toHaveCount(0)
})

test('a conversation, a post or a whole community that is gone says so, and leads on', async ({
  page,
  context,
  services,
}) => {
  // The failed log-in raises an alert and leaves a page with Retry. The fault holds for one
  // request, so the second try gets through to the answer about the conversation.
  await services.fault({ service: 'keyfold', path: '/cas/authenticate', status: 500, times: 1 })
  await page.goto('/en/tavioDM/rt:1')
  await choose(page, 'Ok')
  await press(page.getByRole('button', { name: 'Retry' }))
  await expect(community(page).getByText('This conversation no longer exists')).toBeVisible()
  await press(community(page).getByRole('button', { name: 'Close' }))
  await expect(page.getByTestId('tavioScreen')).toHaveCount(0)

  const lost = await services.fault({ service: 'tavio', path: '/', drop: true })
  await page.goto('/en/community-notif/content%3Dgone')
  await expect(page.getByRole('button', { name: 'Retry' })).toBeVisible()
  await context.setOffline(true)
  await expect(page.getByText('No Internet connection', { exact: true })).toBeVisible()
  // The service is healed while the device is still offline, so the first try after reconnecting
  // can succeed. Nothing presses Retry: the page has to come by itself.
  await services.heal(lost)
  await context.setOffline(false)
  const gone = community(page).getByText('This post no longer exists.')
  await expect(gone, 'a page that didn’t come without a connection, once it is back').toBeVisible()
  await press(community(page).getByRole('link', { name: 'All posts' }))
  await expect(community(page).getByRole('article').first()).toBeVisible()
  await press(community(page).getByRole('button', { name: 'Close' }))

  // The flag stays on while the service is marked as off, so the entry can still be pressed and a
  // notice answers instead of the community.
  const body = { services: { tavio: false }, flags: { enable_tavio_int: true } }
  await services.fault({ service: 'appCdn', path: '/config.json', body })
  await press(page.getByTestId('tabProfile'))
  await press(page.getByTestId('tavioBT'))
  await expect(page.getByText('The access to the community is not available'), 'switched off meanwhile').toBeVisible()
})

test.describe('on a tablet, a collaborator', () => {
  test.use({ person: 'Lucas Moreau', viewport: { width: 1024, height: 768 }, colorScheme: 'dark' })
  test('joins the conversation of a project, and stays in it when the log-in runs out, and leaves', async ({
    page,
    context,
    services,
  }) => {
    await page.goto('/en/project/500001')
    await press(page.getByTestId('collaborateBT'))
    // If joining the conversation fails, its page says why.
    await services.fault({ service: 'webService', path: '/conversation/members', status: 500, times: 1 })
    await press(page.getByTestId('conversationBT'))
    const field = community(page).getByLabel('Write a message')
    await expect(field).toBeVisible()
    const asked = (await services.requests('')).map(({ path }) => path)
    expect(asked.findIndex(path => path.endsWith('/conversation/members'))).toBeLessThan(
      asked.findIndex(path => path.startsWith('/dm/')),
    )

    // The page reads the conversation every few seconds, and may notice by itself before the message is sent.
    const reading = await services.fault({ service: 'tavio', method: 'GET', path: '/dm/', held: true })
    // Ends the log-in without the app or the frame being told, so the next request is what finds
    // out.
    await context.clearCookies()
    await write(field, 'Still here?')
    await field.press('Enter')
    await expect.poll(async () => (await services.requests('/api/dm/')).length).toBe(1)
    // The held reading is let go after the message was sent, so that the sending meets the lost
    // log-in first.
    await services.heal(reading)
    await expect.poll(async () => (await services.requests('/cas/authenticate')).length).toBe(2)
    // The words must outlast the new log-in, since they were not delivered, and are then sent with
    // another press of Enter.
    await expect(field).toHaveValue('Still here?')
    await field.press('Enter')
    await expect(community(page).locator('.own').last()).toContainText('Still here?')
    await expect(field, 'what was sent').toHaveValue('')

    // What is written elsewhere comes by itself, though the line breaks once while the conversation is read again.
    const readings = async () => (await services.requests('/dm/')).length
    const before = await readings()
    await services.fault({ service: 'tavio', method: 'GET', path: '/dm/', drop: 'midway', times: 1 })
    await expect.poll(readings).toBeGreaterThan(before)
    const elsewhere = await context.newPage()
    // The frame's address is opened in a tab of its own, without the app around it. Both tabs
    // belong to one context and share its cookies, so the log-in holds there too.
    const address = page
      .frames()
      .find(frame => frame.url().includes('/dm/'))
      ?.url()
    await elsewhere.goto(address ?? '')
    const answer = async (text: string) => {
      await write(elsewhere.getByLabel('Write a message'), text)
      await press(elsewhere.getByRole('button', { name: 'Send' }))
      await page.bringToFront()
      await expect(community(page).locator('.message').last()).toContainText(text)
    }
    // A keyboard leaves a part of the page.
    await page.setViewportSize({ width: 1024, height: 350 })
    // Looked up anew at each check, so after an answer it means the message that has just come.
    const newest = community(page).locator('.message').last()
    await expect(newest).toBeInViewport({ ratio: 1 })
    await answer('Yes, I am')
    await expect(newest, 'a new message, for whoever has read the others').toBeInViewport({ ratio: 1 })
    // Whoever has scrolled away from the end must not be pulled back there. The low window matters
    // here: with more room the newest message could be in view together with the first.
    await community(page).locator('.message').first().scrollIntoViewIfNeeded()
    await answer('And you?')
    await expect(newest, 'a new message, for whoever reads the first ones').not.toBeInViewport()
    await page.setViewportSize({ width: 1024, height: 768 })

    await press(community(page).getByRole('button', { name: 'Close' }))
    for (const step of ['collaboratorsBT', 'removeMeBT']) await press(page.getByTestId(step))
    await choose(page, 'Delete')
    await expect(page.getByTestId('projectOpenBT'), 'whoever leaves is back on the page, as a visitor').toBeInViewport()
    await expect(page.getByTestId('createRoomBT')).toHaveCount(0)
  })
})
