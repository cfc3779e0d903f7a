import { expect, test } from 'vitest'

import { barEdges, edgeMask, insetSides, type Edge } from './insets'

const insets = { top: 47, right: 0, bottom: 34, left: 12 }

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

test('insets that are added to margins leave the paddings alone', () => {
  expect(insetSides({ marginTop: 10, padding: 5 }, insets, edgeMask(['top']), 'margin')).toEqual({
    marginTop: 57,
    marginRight: 0,
    marginBottom: 0,
    marginLeft: 0,
  })
})

test('a bar of a modal screen leaves the status bar out, whatever it was given', () => {
  expect(barEdges(undefined, true)).toEqual(['left', 'right'])
  expect(barEdges(['top', 'left'], true)).toEqual(['left'])
  expect(barEdges()).toContain('top')
})
