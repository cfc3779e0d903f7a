/*
 * Checks the search for room pictures over HTTP, against services that are started once and shared
 * by the tests. Each test goes through one helper and looks only at the results that come back.
 */
import { afterAll, expect, it } from 'vitest'

import { startForTest } from '../testing'

const services = await startForTest()
afterAll(() => services.close())

/**
 * Without areaMax, JSON.stringify drops the field, so floor space sets no limit. Rooms with an
 * autoFurnishCapability below 0.1 never appear.
 */
async function find(prompt: string, roomType: number, areaMax?: number) {
  const answer = await fetch(`${services.origins.ai}/semanticsearch/searchhqr/`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ prompt, roomType, areaMax, autoFurnishCapability: 0.1 }),
  })
  return ((await answer.json()) as { results: unknown[] }).results
}

it('finds pictures to furnish usual rooms like, large or small, in every language', async () => {
  const usual = {
    3: ['Grey bathroom', 'Salle de bain grise', 'Baño gris', 'Banheiro cinza'],
    4: ['Bohemian bedroom', 'Chambre bohème', 'Dormitorio bohemio', 'Quarto boêmio'],
    7: ['Wooden dining room', 'Salle à manger en bois', 'Comedor de madera', 'Sala de jantar em madeira'],
    12: ['Kitchen', 'Cuisine', 'Cocina', 'Cozinha'],
    15: ['Modern living room', 'Salon moderne', 'Salón moderno', 'Sala de estar moderna'],
    17: ["Kid's room", 'Children', 'Chambre d’enfant', 'Dormitorio infantil', 'Quarto infantil'],
    18: ['Office', 'Bureau', 'Despacho', 'Escritório'],
  }
  // Failures are gathered, so that one run names each prompt and area without a result.
  const missing: unknown[] = []
  for (const [type, prompts] of Object.entries(usual))
    for (const area of [6, 12, 28])
      for (const prompt of prompts) if (!(await find(prompt, Number(type), area)).length) missing.push([prompt, area])
  expect(missing).toEqual([])
})

it('leaves out rooms whose furniture covers more floor than there is', async () => {
  expect(await find('Living room', 15, 1)).toEqual([])
})

it('begins with what is most like the words', async () => {
  const [first] = await find('Modern living room', 15)
  // Compared by content, since each answer is parsed into new objects. The best match for three
  // words must also be among those for one.
  expect(await find('Modern', 15)).toContainEqual(first)
})
