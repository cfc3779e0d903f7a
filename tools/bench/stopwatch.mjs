/**
 * Goes to an address and returns the milliseconds until a control can be pressed. The page itself looks with each frame
 * and notes the time: questions from outside would slow down its start, and be answered late.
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
  // The app silences the console, so this is kept from before.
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
