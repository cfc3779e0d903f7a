import { expect, type Page } from '@playwright/test'

import { press, settled } from './hand'

/**
 * Lists the controls in view on which a press would miss: on their words, their pictures or near their edges. Something
 * may lie over them, or a part of them may take the press for itself.
 */
export const deadSpots = (page: Page): Promise<string[]> =>
  page.evaluate(() => {
    const CONTROLS = '[tabindex="0"], button, input, textarea, select, a[href]'
    /** How far from an edge a press still is meant for the control. */
    const NEAR = 4
    /** Whether the app's code listens to presses on this element. */
    const takesPresses = (view: Element) =>
      Object.entries(view).some(([key, props]) => key.startsWith('__reactProps') && props.onClick)
    /**
     * Whether people see that something else is there: a panel, a bar as wide as the control, or another control. All else
     * is an ornament or invisible, and must let presses through.
     */
    const isCovered = (control: Element, hit: Element) => {
      const dialog = hit.closest('[role=dialog]')
      if (dialog && !dialog.contains(control)) return true
      const { left, right } = control.getBoundingClientRect()
      let cover: Element | null = hit
      while (cover && !cover.contains(control)) {
        const box = cover.getBoundingClientRect()
        const isSeen = !/^rgba\(.*, 0\)$/.test(getComputedStyle(cover).backgroundColor)
        if (cover.matches(CONTROLS) || (isSeen && box.left <= left && box.right >= right)) return true
        cover = cover.parentElement
      }
      return false
    }
    const dead: string[] = []
    for (const control of document.querySelectorAll<HTMLElement>(CONTROLS)) {
      const { left, right, top, bottom, width, height } = control.getBoundingClientRect()
      const middle = { x: left + width / 2, y: top + height / 2 }
      // Controls that are covered by a page or bar, or partly off the screen, are left out.
      if (!width || left < 0 || right > innerWidth) continue
      if (!control.contains(document.elementFromPoint(middle.x, middle.y))) continue
      const parts = [...control.querySelectorAll('*')]
        .filter(part => part.matches('img, svg') || [...part.childNodes].some(({ nodeType }) => nodeType === 3))
        .map(part => part.getBoundingClientRect())
        .filter(part => part.width > 1 && part.left >= left && part.right <= right)
        .map(part => ({ x: part.left + part.width / 2, y: part.top + part.height / 2 }))
      const edges = [
        { x: left + NEAR, y: middle.y },
        { x: right - NEAR, y: middle.y },
        { x: middle.x, y: top + NEAR },
        { x: middle.x, y: bottom - NEAR },
      ]
      for (const { x, y } of [middle, ...parts, ...edges]) {
        const hit = document.elementFromPoint(x, y)
        let taker = hit
        while (taker && taker !== control && !takesPresses(taker)) taker = taker.parentElement
        if (!hit || taker === control || isCovered(control, hit)) continue
        const name = control.dataset.testid ?? control.ariaLabel ?? control.textContent
        dead.push(
          `${name} at ${Math.round(x - left)}, ${Math.round(y - top)} of ${width} x ${height}: ${hit.outerHTML}`,
        )
      }
    }
    return dead.map(spot => spot.replace(/ (class|style)="[^"]*"/g, '').slice(0, 300))
  })

/** Checks that each field in view keeps the cursor wherever it is pressed, and takes a letter. */
export async function tryFields(page: Page): Promise<void> {
  for (const field of await page.locator('input:not([type]), input[type=text], input[type=search], textarea').all()) {
    const box = await field.boundingBox()
    const isInFront =
      box &&
      (await field.isEditable()) &&
      (await field.evaluate(own => {
        const { left, top, width, height } = own.getBoundingClientRect()
        return own === document.elementFromPoint(left + width / 2, top + height / 2)
      }))
    if (!isInFront) continue
    const before = await field.inputValue()
    const { width, height } = box
    // The very ends are left out, since a finger there may mean the control beside the field.
    for (const position of [
      { x: 8, y: height / 2 },
      { x: width - 12, y: height / 2 },
      { x: width / 2, y: 4 },
      { x: width / 2, y: height - 4 },
    ]) {
      await press(field, { position })
      await settled(page)
      await expect(field).toBeFocused()
    }
    await page.keyboard.press('End')
    await page.keyboard.type('1')
    await expect(field).toHaveValue(`${before}1`)
    await page.keyboard.press('Backspace')
  }
}

/**
 * Chooses what can be chosen in view, one thing after the other, and puts each back. `look` is called after each press,
 * and once all is as before. Two of each kind are enough, and what is in `tried` is left out, as are the pins on pictures
 * and the tabs at the bottom of the screen, which lead to places of their own.
 */
export async function tryChoices(
  page: Page,
  tried: Set<string>,
  look: (choice: string) => Promise<unknown>,
): Promise<void> {
  const all = page.locator(
    '[aria-checked], [aria-pressed], [aria-expanded]:not([data-testid^=pin]), [role=tab]:not([data-testid^=tab])',
  )
  const choose = ({ id, role, name }: Choice) =>
    press((id ? page.getByTestId(id) : page.getByRole(role, { name, exact: true })).filter({ visible: true }).last())
  const choices = (await all.evaluateAll(readChoices)).filter(({ isInView }) => isInView)
  const kinds: Record<string, number> = {}
  for (const choice of choices) {
    const isOneOfSeveral = choice.role === 'radio' || choice.role === 'tab'
    const hasTwin = choices.some(other => other !== choice && other.name === choice.name)
    if (tried.has(choice.name) || hasTwin || (choice.isOn && isOneOfSeveral)) continue
    const kind = (choice.id ?? '').replace(/\d+/, '')
    if ((kinds[kind] = (kinds[kind] ?? 0) + 1) > 2) continue
    tried.add(choice.name)
    // The choice before may still be moving the page back.
    await settled(page)
    await choose(choice)
    await look(choice.name)
    const now = await all.evaluateAll(readChoices)
    const isOff = ({ id, name }: Choice) => now.some(other => other.id === id && other.name === name && !other.isOn)
    const former = choices.filter(other => other !== choice && other.isOn && isOff(other))
    for (const other of former) await choose(other)
    if (!former.length && !isOneOfSeveral && now.some(({ name }) => name === choice.name)) await choose(choice)
  }
  if (Object.keys(kinds).length) await look('back')
}

type Choice = ReturnType<typeof readChoices>[number]

/** Runs in the page. */
const readChoices = (views: Element[]) =>
  (views as HTMLElement[]).map(view => {
    const { left, top, width, height } = view.getBoundingClientRect()
    return {
      id: view.dataset.testid,
      role: view.role as 'button' | 'checkbox' | 'radio' | 'switch' | 'tab',
      // Icons are letters of a font of their own.
      name: (view.ariaLabel ?? view.innerText).replace(/[\s\uE000-\uF8FF]+/g, ' ').trim(),
      isOn: [view.ariaChecked, view.ariaPressed, view.ariaExpanded, view.ariaSelected].includes('true'),
      isInView: view.contains(document.elementFromPoint(left + width / 2, top + height / 2)),
    }
  })
