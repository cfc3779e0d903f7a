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
 * Moves in small steps, as a hand does: a busy browser would make one leap of movements that follow each other at once.
 * `pause` is the time between them, so it sets the speed.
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

/** A long press: it ends once that is there which it opens. */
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
