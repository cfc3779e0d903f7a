import { barriers } from '../axe'
import { press } from '../hand'
import { expect, test } from './gallery'

test.use({ viewport: { width: 1024, height: 768 }, reducedMotion: 'reduce' })

for (const theme of ['Light', 'Dark']) {
  test(`no control bars anybody: ${theme}`, async ({ page, show }) => {
    await show('TText')
    const other = page.getByRole('button', { name: theme, exact: true })
    if (await other.count()) await press(other)
    const entries = page.getByTestId('controls').getByRole('button')
    const found: Record<string, string[]> = {}
    for (const entry of await entries.all()) {
      await press(entry)
      const inTheWay = await barriers(page)
      if (inTheWay.length) found[(await entry.textContent()) ?? ''] = inTheWay
    }
    expect(found).toEqual({})
  })
}
