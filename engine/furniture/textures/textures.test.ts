/*
 * Checks that repeating textures join up at their edges, by comparing the jump across the seam
 * with the jumps inside the picture. Prints, rugs, art and window views are left out.
 */
import { expect, it } from 'vitest'

import { prints } from './art/prints'
import { rugs } from './rugs'
import { texture, textureNames } from './textures'
import { tall } from './walls'

const views = ['garden', 'park', 'autumn', 'sea', 'hills', 'roofs', 'street', 'woods', 'winter', 'dusk']

/** How much each line of pixels differs from the next, and the last from the first. */
function steps(name: string, down: boolean): number[] {
  const { size, color } = texture(name, 128),
    at = (line: number, i: number) => (down ? line * size + i : i * size + line) * 4
  return Array.from({ length: size }, (_, line) => {
    let sum = 0
    for (let i = 0; i < size; i++)
      for (let c = 0; c < 3; c++) sum += Math.abs(color[at(line, i) + c] - color[at((line + 1) % size, i) + c])
    return sum / size
  })
}

const laid = textureNames.filter(
  name => !(name in prints) && !(name in rugs) && !name.startsWith('art') && !views.includes(name),
)

it.each(laid)('%s covers walls and floors without a seam', name => {
  for (const down of texture(name, 8).metres === tall ? [false] : [false, true]) {
    const all = steps(name, down),
      seam = all.pop()
    // With a largest inner step of 8, the seam must stay below 11.
    expect(seam, down ? 'above itself' : 'beside itself').toBeLessThan(Math.max(...all) * 1.25 + 1)
  }
})
