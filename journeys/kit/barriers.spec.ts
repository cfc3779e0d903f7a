/*
 * Opens the gallery once per theme, presses the buttons under `controls` one after another and
 * expects `barriers` to return an empty list after each.
 */
import { barriers } from '../axe'
import { press } from '../hand'
import { expect, test } from './gallery'

test.use({ viewport: { width: 1024, height: 768 }, reducedMotion: 'reduce' })

/**
 * Soft, so a control with barriers fails the test but the entries after it are still looked at.
 */
const goOn = expect.configure({ soft: true })

for (const theme of ['Light', 'Dark']) {
  test(`no control bars anybody: ${theme}`, async ({ page, show }) => {
    await show('TText')
    const other = page.getByRole('button', { name: theme, exact: true })
    if (await other.count()) await press(other)
    const entries = page.getByTestId('controls').getByRole('button')
    for (const entry of await entries.all()) {
      await press(entry)
      // A text over a picture can be read once that has come.
      await goOn.poll(() => barriers(page), (await entry.textContent()) ?? '').toEqual([])
    }
  })
}
