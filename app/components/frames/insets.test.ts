/*
 * Checks the inset arithmetic with one fixed set of insets: first paddings with varying edges,
 * then margins with top and bottom only, and last the edges that a bar keeps.
 */
import { expect, test } from 'vitest'

import { barEdges, edgeMask, insetSides, type Edge } from './insets'

/**
 * Four different numbers, so a mix-up of two sides shows in the sums.
 */
const insets = { top: 47, right: 0, bottom: 34, left: 12 }

// In the last case the bottom is 8 + 34 = 42 and the left 16 + 12 = 28. The top isn't among the
// edges and keeps the 4 of its axis.
test.each<[string, Parameters<typeof insetSides>[0], Edge[] | undefined, ReturnType<typeof insetSides>]>([
  [
    'all edges when none are named',
    {},
    undefined,
    { paddingTop: 47, paddingRight: 0, paddingBottom: 34, paddingLeft: 12 },
  ],
  [
    'none for an empty list',
    { padding: 10 },
    [],
    { paddingTop: 10, paddingRight: 10, paddingBottom: 10, paddingLeft: 10 },
  ],
  [
    'the side before the axis before all',
    { padding: 16, paddingVertical: 4, paddingBottom: 8 },
    ['bottom', 'left', 'right'],
    { paddingTop: 4, paddingRight: 16, paddingBottom: 42, paddingLeft: 28 },
  ],
])('paddings grow by the insets of their edges: %s', (_, style, edges, sides) => {
  expect(insetSides(style, insets, edgeMask(edges), 'padding')).toEqual(sides)
})

// Left and right aren't among the edges here, so the left inset of 12 never appears in a sum.
test.each<[string, Parameters<typeof insetSides>[0], ReturnType<typeof insetSides>]>([
  [
    'the paddings are left alone',
    { marginTop: 10, padding: 5 },
    { marginTop: 57, marginRight: 0, marginBottom: 34, marginLeft: 0 },
  ],
  [
    'the side before the axis before all',
    { margin: 16, marginVertical: 4, marginBottom: 8 },
    { marginTop: 51, marginRight: 16, marginBottom: 42, marginLeft: 16 },
  ],
  [
    'an axis for both of its sides',
    { marginVertical: 4, marginHorizontal: 6 },
    { marginTop: 51, marginRight: 6, marginBottom: 38, marginLeft: 6 },
  ],
])('margins grow by the insets of their edges: %s', (_, style, sides) => {
  expect(insetSides(style, insets, edgeMask(['top', 'bottom']), 'margin')).toEqual(sides)
})

test('a bar of a modal screen leaves the status bar out, whatever it was given', () => {
  // Undefined edges stand for the default of a bar, which has no bottom edge.
  expect(barEdges(undefined, true)).toEqual(['left', 'right'])
  expect(barEdges(['top', 'left'], true)).toEqual(['left'])
  expect(barEdges()).toContain('top')
})
