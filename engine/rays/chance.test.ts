/*
 * Checks on single pixels and squares of them that `draw` spreads its numbers evenly, and that
 * only `steady` repeats between neighbours.
 */
import { expect, it } from 'vitest'

import { draw, pair, start, steady } from './chance'

it('spreads the numbers of neighbouring pixels evenly too, and repeats none of their patterns', () => {
  const samples = 16
  // Left and top are multiples of the side, a power of two, so each square is one unbroken run of
  // the sequence.
  for (const [left, top, side] of [
    [0, 0, 1],
    [1283, 717, 1],
    [640, 352, 4],
    [3200, 2048, 8],
  ]) {
    // Each turn of each pixel: which parts of the range from 0 to 1 were met.
    const count = samples * side * side
    const met = Array.from({ length: 6 }, () => new Set<number>())
    for (let y = top; y < top + side; y++)
      for (let x = left; x < left + side; x++)
        for (let sample = 0; sample < samples; sample++) {
          start(x, y, sample, samples)
          for (let turn = 0; turn < 3; turn++) {
            draw()
            met[turn * 2].add(Math.floor(pair[0] * count))
            met[turn * 2 + 1].add(Math.floor(pair[1] * count))
          }
        }
    // There are as many draws as parts, 256 for side 4, so a full set means that no part was met
    // twice.
    expect(met.map(({ size }) => size)).toEqual(met.map(() => count))
  }
  const choices = ([x, y]: [number, number], pick: () => number) =>
    Array.from({ length: samples }, (_, sample) => {
      start(x, y, sample, samples)
      draw()
      return pick()
    })
  expect(choices([5, 9], () => pair[0])).not.toEqual(choices([6, 9], () => pair[0]))
  // `steady` depends on the sample's number, not on the pixel's place.
  expect(choices([5, 9], () => steady(1))).toEqual(choices([6, 9], () => steady(1)))
})
