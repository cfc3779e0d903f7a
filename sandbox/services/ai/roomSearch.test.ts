import { afterAll, beforeAll, expect, it } from 'vitest'

import * as en from '../../../app/i18n/en'
import * as es from '../../../app/i18n/es'
import * as fr from '../../../app/i18n/fr'
import * as pt from '../../../app/i18n/pt'
import { startForTest } from '../testing'

let services: Awaited<ReturnType<typeof startForTest>>
beforeAll(async () => {
  services = await startForTest()
}, 60_000)
afterAll(() => services.close())

async function count(prompt: string, roomType: number, areaMax?: number) {
  const answer = await fetch(`${services.origins.ai}/semanticsearch/searchhqr/`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ prompt, roomType, areaMax, autoFurnishCapability: 0.1 }),
  })
  return ((await answer.json()) as { results: unknown[] }).results.length
}

it.each(Object.entries({ en, es, fr, pt }))(
  'finds pictures to furnish usual rooms like, large or small: %s',
  async (_, texts) => {
    const { modernLivingRoom, greyBathroom, bohemianBedroom, woodenDiningRoom } =
      texts.autoFurnish.selectMedias.suggestions
    const usual = {
      3: greyBathroom,
      4: bohemianBedroom,
      7: woodenDiningRoom,
      12: '',
      15: modernLivingRoom,
      17: '',
      18: '',
    }
    const missing: unknown[] = []
    for (const [type, suggestion] of Object.entries(usual)) {
      const { [type]: name }: Record<string, string> = texts.taxonomy.room
      for (const area of [6, 12, 28])
        for (const prompt of [name, suggestion || name])
          if (!(await count(prompt, Number(type), area))) missing.push([prompt, area])
    }
    expect(missing).toEqual([])
  },
)

it('leaves out rooms whose furniture covers more floor than there is', async () => {
  expect(await count('Living room', 15, 1)).toBe(0)
})
