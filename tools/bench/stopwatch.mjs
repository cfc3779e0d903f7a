/**
 * Goes to an address, and answers with the milliseconds until a control stands where a finger finds it. The page looks
 * with each frame and notes the time itself: asked from outside, it would have to run the asker's script in the middle
 * of its start, and would answer when it has a moment.
 */
export async function stopwatch(page, testID) {
  await page.addInitScript(noteWhenUsable, testID)
  return async address => {
    const [note] = await Promise.all([
      page.waitForEvent('console', { predicate: message => message.text().startsWith(`${testID} `) }),
      page.goto(address, { waitUntil: 'commit' }),
    ])
    return Number(note.text().split(' ')[1])
  }
}

function noteWhenUsable(testID) {
  if (window !== top) return
  // The app silences its own.
  const { log } = console
  const look = () => {
    const control = document.querySelector(`[data-testid="${testID}"]`)
    const { x, y, width, height } = control?.getBoundingClientRect() ?? new DOMRect()
    const isUsable =
      control?.ariaDisabled !== 'true' && control?.contains(document.elementFromPoint(x + width / 2, y + height / 2))
    if (isUsable) log(testID, performance.now())
    else requestAnimationFrame(look)
  }
  requestAnimationFrame(look)
}
