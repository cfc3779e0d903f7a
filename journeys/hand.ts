import { expect, type Locator, type Page } from '@playwright/test'

/** What somebody points with: a mouse or a finger. */
export interface Hand {
  down: (x: number, y: number) => Promise<void>
  move: (x: number, y: number) => Promise<void>
  up: () => Promise<void>
}

export const mouseOf = ({ mouse }: Page): Hand => ({
  down: async (x, y) => {
    await mouse.move(x, y)
    await mouse.down()
  },
  move: (x, y) => mouse.move(x, y),
  up: () => mouse.up(),
})

/**
 * Moves in small steps, as a hand does, since a busy browser would join movements that follow each other at once into a
 * single leap. `pause` is the time between the steps, so it sets the speed.
 */
export async function drag(
  page: Page,
  hand: Hand,
  from: { x: number; y: number },
  by: { x?: number; y?: number },
  { pause = 16, steps = 10, letGo = true } = {},
): Promise<void> {
  await hand.down(from.x, from.y)
  for (let step = 1; step <= steps; step++) {
    await hand.move(from.x + ((by.x ?? 0) * step) / steps, from.y + ((by.y ?? 0) * step) / steps)
    await page.waitForTimeout(pause)
  }
  if (letGo) await hand.up()
}

/** Waits for the next frame, with which a movement becomes visible. */
export const drawn = (page: Page) =>
  page.evaluate(() => new Promise<void>(done => requestAnimationFrame(() => requestAnimationFrame(() => done()))))

/** Waits until the page has come to rest: nothing moves, fades, comes or goes any more. */
export const settled = (page: Page) => page.waitForFunction(comeToRest)

/** Runs in the page. */
export async function comeToRest(): Promise<true> {
  /** About half a second, as the app does some things only a moment later, such as moving the focus. */
  const FRAMES = 30
  let still = 0
  const changes = new MutationObserver(() => (still = 0))
  changes.observe(document, { subtree: true, childList: true, attributes: true, characterData: true })
  while (still++ < FRAMES) {
    await new Promise(requestAnimationFrame)
    // What never ends, such as the sign of something that loads, is at rest too.
    const isMoving = ({ playState, effect }: Animation) =>
      playState === 'running' && effect?.getComputedTiming().endTime !== Infinity
    if (document.getAnimations().some(isMoving)) still = 0
  }
  changes.disconnect()
  return true
}

/**
 * Runs in the page. What would leave by itself after this time (ms), as banners do after 5000, stays until it is pressed:
 * on a busy machine the press may come later.
 */
export function stopTimers(ms: number): void {
  const { setTimeout } = window
  const start = (run: () => void, after?: number, ...more: []) => (after === ms ? 0 : setTimeout(run, after, ...more))
  Object.assign(window, { setTimeout: start })
}

/** Waits for a text that may be there for a moment only. Called before that moment, as the page itself has to look. */
export const seen = (page: Page, text: string) =>
  page.waitForFunction(wanted => document.body.innerText.includes(wanted), text)

/** A long press, which ends once the thing that it opens is there. */
export async function hold(view: Locator, opened: Locator): Promise<void> {
  const { mouse } = view.page()
  await view.hover()
  await mouse.down()
  await expect(opened).toBeVisible()
  await mouse.up()
}

export async function boxOf(view: Locator) {
  const box = await view.boundingBox()
  if (!box) throw new Error('It is not on the screen')
  return { ...box, centre: { x: box.x + box.width / 2, y: box.y + box.height / 2 } }
}

/**
 * Presses a control as a person does: on its words, else on its picture, and never right in its middle. A phone is
 * pressed with a finger, everything else with a mouse.
 */
export async function press(
  control: Locator,
  options: { position?: { x: number; y: number }; timeout?: number } = {},
): Promise<void> {
  const { timeout } = options
  await control.waitFor({ timeout })
  let { position } = options
  // A control that is drawn anew meanwhile is looked up again.
  while (!position) position = await control.evaluate(placeToPress, undefined, { timeout })
  if (await control.evaluate(() => window !== window.parent)) {
    await control.scrollIntoViewIfNeeded({ timeout })
    const inControl = position
    // Measured anew each time, as the frame may still slide in.
    await uncovered(control.page(), async () => {
      const { x, y } = await boxOf(control)
      return { x: x + inControl.x, y: y + inControl.y }
    })
  }
  await ((await isPhone(control.page())) ? control.tap({ position, timeout }) : control.click({ position, timeout }))
}
/** Waits until a page in a frame takes presses at this point: what loads or fades out over it would take them. */
export async function uncovered(page: Page, place: Point | (() => Promise<Point>)): Promise<void> {
  const onTop = async () =>
    page.evaluate(
      ({ x, y }) => document.elementFromPoint(x, y)?.tagName,
      typeof place === 'function' ? await place() : place,
    )
  await expect.poll(onTop, 'what lies over the page in the frame').toBe('IFRAME')
}
type Point = { x: number; y: number }
/** A narrow window without a touch screen isn't one. */
async function isPhone(page: Page): Promise<boolean> {
  const { width, height } = page.viewportSize() ?? { width: 0, height: 0 }
  return Math.min(width, height) < 600 && page.evaluate(() => navigator.maxTouchPoints > 0)
}

/** Presses a place on the screen, whatever is there. */
export const pressAt = async (page: Page, { x, y }: { x: number; y: number }): Promise<void> =>
  (await isPhone(page)) ? page.touchscreen.tap(x, y) : page.mouse.click(x, y)

/** Runs in the page. Waits until the control stands still, and returns a place relative to it. */
async function placeToPress(control: Element): Promise<{ x: number; y: number } | undefined> {
  let whole = control.getBoundingClientRect()
  for (let frames = 0, before = ''; frames < 60 && (!whole.width || before !== JSON.stringify(whole)); frames++) {
    before = JSON.stringify(whole)
    await new Promise(requestAnimationFrame)
    whole = control.getBoundingClientRect()
  }
  if (!control.isConnected) return undefined
  const inside = ({ left, right, top, bottom }: DOMRect, around: DOMRect) =>
    DOMRect.fromRect({
      x: Math.max(left, around.left),
      y: Math.max(top, around.top),
      width: Math.min(right, around.right) - Math.max(left, around.left),
      height: Math.min(bottom, around.bottom) - Math.max(top, around.top),
    })
  const isSeen = ({ width, height }: DOMRect) => width > 4 && height > 4
  /** What stands in `part`, without what belongs to other controls in it. */
  const textsOf = (part: Element) => {
    const texts = document.createTreeWalker(part, NodeFilter.SHOW_TEXT)
    const found: { text: string; box: DOMRect }[] = []
    while (texts.nextNode()) {
      const { currentNode: node } = texts
      const view = node.parentElement
      if (!view?.checkVisibility({ opacityProperty: true, visibilityProperty: true })) continue
      if (view.closest('[tabindex], a, button') !== part.closest('[tabindex], a, button')) continue
      const range = document.createRange()
      range.selectNodeContents(node)
      const [line] = range.getClientRects()
      if (line)
        found.push({ text: node.textContent ?? '', box: inside(inside(line, view.getBoundingClientRect()), whole) })
    }
    return found.filter(({ box }) => isSeen(box))
  }
  const isField = control.matches('input, select, textarea')
  const own = isField ? [] : textsOf(control)
  // The control that takes the press may lie over the words.
  const all = own.length || isField || !control.parentElement ? own : textsOf(control.parentElement)
  const pictures = [...control.querySelectorAll('img, svg, canvas')].map(view =>
    inside(view.getBoundingClientRect(), whole),
  )
  const place = all.find(({ text }) => /[\p{L}\p{N}]/u.test(text))?.box ?? pictures.find(isSeen) ?? own[0]?.box ?? whole
  return {
    x: place.left + place.width * 0.45 - whole.left - control.clientLeft,
    y: place.top + place.height * 0.55 - whole.top - control.clientTop,
  }
}

/** Presses a card, row or button on a text that it shows. */
export async function pressWords(control: Locator, words: string): Promise<void> {
  // The control that takes the press may lie over the text.
  const text = control.getByText(words, { exact: true }).or(control.locator('..').getByText(words, { exact: true }))
  await control.scrollIntoViewIfNeeded()
  const [around, { centre }] = [await boxOf(control), await boxOf(text.first())]
  await press(control, { position: { x: centre.x - around.x, y: centre.y - around.y } })
}

/** Writes as a person does: presses the field and replaces what stands there, key by key. The cursor stays in the field. */
export async function write(field: Locator, text: string): Promise<void> {
  const { keyboard } = field.page()
  await expect(field).toBeEditable()
  await press(field, { position: { x: 8, y: 8 } })
  await expect(field).toBeFocused()
  await keyboard.press('ControlOrMeta+A')
  if (text) await keyboard.type(text)
  else await keyboard.press('Backspace')
}

/** Leaves a field by a press beside it, on nothing that would do anything else. */
export async function leave(field: Locator): Promise<void> {
  const place = await field.evaluate(own => {
    const { left, right, top, bottom } = own.getBoundingClientRect()
    const isBare = ({ x, y }: { x: number; y: number }) => {
      const there = document.elementFromPoint(x, y)
      return (
        there &&
        !there.closest('input, textarea, iframe, [role=slider]') &&
        getComputedStyle(there).cursor !== 'pointer'
      )
    }
    const around = Array.from({ length: 20 }, (_, i) => 10 * (i + 1)).flatMap(far => [
      { x: left + 10, y: top - far },
      { x: left + 10, y: bottom + far },
      { x: left - far, y: top + 10 },
      { x: right + far, y: top + 10 },
    ])
    const place = around.find(isBare)
    if (!place) throw new Error('There is nothing bare around the field')
    return place
  })
  await pressAt(field.page(), place)
  await expect(field).not.toBeFocused()
}
