/*
 * Follows an invitation from the owner's screen to a guest's tablet and back. The owner's QR code
 * is read from a screenshot, and its address is what the guest opens later, first to decline and
 * then to accept. Before that, the guest tries altered, ended and expired addresses, and a public
 * link that invites to nothing. Owner and guest have browser contexts of their own, so signing in
 * as one doesn't touch the other. At the end the owner finds the guest among the users and removes
 * them.
 */
import type { Locator, Route } from '@playwright/test'
import { createHash } from 'node:crypto'
import { decodeQR } from 'qr/decode.js'
import sharp from 'sharp'

import { press } from '../hand'
import { expect, kept, skipOnboarding, test } from '../signedIn'

const FLAT = 500001
/** Emma's id in links of the web site. */
const EMMA = '7c8f2605275c'
const DAY_MS = 86_400_000

/** Reads a QR code as the camera of another phone does. */
async function read(code: Locator): Promise<string> {
  // The decoder wants bare pixels, not an image file. With the alpha channel ensured there are
  // four bytes for each pixel, so a code of 200 by 200 pixels gives 160,000 bytes. Whatever can't
  // be read throws, which is why callers try again.
  const { data, info } = await sharp(await code.screenshot())
    .ensureAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true })
  return decodeQR({ width: info.width, height: info.height, data })
}

/** An invitation link as the owner's app made it this many days ago. */
function invitationOf(days: number): string {
  // The time stands in the link twice: inside the digest and readable after it. For 31 days it
  // lies 2,678,400,000 ms back.
  const at = Date.now() - days * DAY_MS
  return `/en/project/${FLAT}/edit/${createHash('md5').update(`${FLAT}-edit-${at}`).digest('hex')}-${at}`
}

test('a guest reads the code, signs in, declines, thinks again and joins; old and forged invitations open nothing', async ({
  page: emma,
  browser,
  baseURL,
  services,
}) => {
  await emma.goto(`/en/project/${FLAT}`)
  // An invitation that the server doesn't know yet is given to nobody.
  const telling: Route[] = []
  // Keeps the request instead of answering it, so the server hears of the invitation only when the
  // journey lets it go on.
  await emma.route('**/invitation', route => void telling.push(route))
  await press(emma.getByTestId('collaborateBT').last())
  const code = emma.getByTestId('toggleQRCodeBT')
  // With the request known to be held, the missing code below means that the app is waiting, not
  // that it hasn't begun.
  await expect.poll(() => telling).toHaveLength(1)
  await expect(code).toHaveCount(0)
  await telling[0].continue()
  // While the panel fades in, the page below shines through the code.
  let text = ''
  await expect(async () => {
    text = await read(code)
  }).toPass()
  await press(code)
  // The enlarged code takes the place of the other controls. Another press makes it small again
  // and brings the share button back.
  await expect(emma.getByTestId('shareBT')).toHaveCount(0)
  // The code can be read again once it has grown to its new size.
  await expect(async () => expect(await read(code)).toBe(text)).toPass()
  await press(code)
  await press(emma.getByTestId('shareBT'))
  // The code's address carries a mark that tells where the guest came from. The link to be shared
  // is the same address without it.
  const { origin, pathname, search } = new URL(text)
  expect(search).toBe('?fromQRCode')
  await expect(emma.getByRole('alertdialog').getByText(`${origin}${pathname}`, { exact: true })).toBeVisible()
  await press(emma.getByRole('button', { name: 'Cancel' }))

  const tablet = { viewport: { width: 1024, height: 768 }, hasTouch: true }
  // A new context starts with empty storage, so the guest is signed out and unknown to the app.
  const context = await browser.newContext({ ...tablet, baseURL, locale: 'en-GB' })
  const guest = await context.newPage()
  await skipOnboarding(guest)
  // The first address has its last digit raised by one, with 9 turning into 0, so the time no
  // longer fits the digest. The last is one day past the 30 that are allowed.
  const refusals = [
    [pathname.replace(/\d$/, digit => String((Number(digit) + 1) % 10)), 'Sorry, invitation is invalid'],
    [`/en/project/${FLAT}/edit/shared`, 'Sorry, invitation is invalid'],
    // Everybody may look at this project, but the owner has ended the link.
    [invitationOf(1), 'Sorry, invitation is invalid'],
    [invitationOf(31), 'Sorry, invitation has expired (valid for 30 days)'],
  ] as const
  for (const [address, reason] of refusals) {
    await guest.goto(address)
    await expect(guest.getByRole('alertdialog')).toContainText(reason)
  }

  // A public link to a project isn't an invitation.
  const page = `/en/project/${EMMA}/view-of-the-sea`
  await guest.goto(page)
  await expect(guest.getByRole('heading', { name: 'View of the sea' })).toBeVisible()
  await expect(guest.getByTestId('acceptCollabBT')).toHaveCount(0)
  const alert = guest.getByRole('alertdialog')
  await press(guest.getByTestId('projectDuplicateBT'))
  await expect(alert, 'a copy for somebody without an account').toContainText('Please log in')
  await press(alert.getByRole('button', { name: 'Close' }))
  for (const step of ['projectShareBT', 'inviteCollabBT']) await press(guest.getByTestId(step))
  await expect(guest.getByRole('alertdialog').getByText(origin + page, { exact: true })).toBeVisible()

  // The full address from the code is opened here, mark included. The second visit below does
  // without it, as with a link that was sent.
  await guest.goto(pathname + search)
  const question = guest.getByText('Emma Hartley has invited you to collaborate on this project.')
  await expect(question).toBeVisible()
  const account = guest.waitForEvent('popup')
  await press(guest.getByTestId('loginOrSignupBT'))
  await press((await account).getByRole('button', { name: 'Noah Whitfield' }))
  await press(guest.getByTestId('rejectCollabBT'))
  await expect(question).toHaveCount(0)
  // Somebody who declined may look at the project but gets no button for new rooms.
  await expect(guest.getByTestId('createRoomBT')).toHaveCount(0)

  // The next address loads the app anew, and the guest has to be still signed in by then.
  await kept(guest, 'UserStoreData', '"userStatus":"loggedin"')
  await guest.goto(pathname)
  await press(guest.getByTestId('acceptCollabBT'))
  await expect(guest.getByTestId('createRoomBT')).toBeAttached()
  const answers = async () =>
    (await services.requests(`/service/project/${FLAT}/share`)).map(({ method, status }) => `${method} ${status}`)
  // The whole history has to match, in this order. The guest answered twice, once with no and once
  // with yes, yet there is a single PATCH, and it comes last.
  await expect.poll(answers).toEqual(['POST 200', 'POST 409', 'PATCH 204'])
  await press(guest.getByTestId('projectGoBackBT'))
  const shared = guest.getByTestId('userSharedProjectsTab')
  await expect(shared, 'the list behind a shared project').toHaveAttribute('aria-selected', 'true')
  await expect(guest.getByLabel('Riverside flat', { exact: true })).toBeInViewport()
  await context.close()

  await emma.goto(`/en/project/${FLAT}`)
  const people = emma.getByTestId('collaborateBT').first()
  // The owner counts as a user, next to the new guest and somebody who had joined before.
  await expect(people).toContainText('3 users')
  await press(people)
  await press(emma.getByRole('button', { name: 'Users (3)' }))
  const list = emma.getByTestId('projectCollabUsersScreen')
  // The text of neighbouring elements runs together without spaces. This also fixes the order,
  // with the owner first.
  await expect(list).toContainText('Emma HartleyProject ownerNoah WhitfieldLucas Moreau')
  // The first of these buttons belongs to the guest, as the question that follows confirms: the
  // owner's entry has none before it.
  await press(list.getByTestId('removeCollaboratorBT').first())
  await expect(emma.getByRole('alertdialog')).toContainText('Noah Whitfield')
  await press(emma.getByRole('button', { name: 'Delete' }))
  await expect(list).not.toContainText('Noah Whitfield')
  await expect(list).toContainText('Lucas Moreau')
})
