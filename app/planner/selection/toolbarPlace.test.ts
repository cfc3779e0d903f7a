/*
 * Checks the geometry of the toolbar with plain numbers: where it rests, where it docks and where
 * it goes when let go. The shared values describe a bar of five buttons under an anchor in the
 * middle of a phone. Boxes for the drag tests are made with boxOf from a resting place plus an
 * offset, the same path a real offset would take through these functions.
 */
import { expect, test } from 'vitest'

import { type Area, boxOf, contentWidthOf, dockedOffset, modeAt, releasedTo, restingPlace } from './toolbarPlace'

const phone: Area = { width: 390, height: 844, insets: { top: 47, right: 0, bottom: 34, left: 0 } }
/**
 * 5 buttons of 66 points and a handle of 28 make 358; with no buttons the minimum of 130 applies.
 */
const width = contentWidthOf(5)
const anchor = { x: 195, y: 400, flexDirection: 'column' } as const
/**
 * Half of 358 left of x 195 gives left 16, and half an arrow below y 400 gives top 406.
 */
const { bar } = restingPlace(anchor, width, phone)
const still = { x: 0, y: 0 }

test('the bar stands beside its anchor and inside the safe area', () => {
  expect(contentWidthOf(0)).toBe(130)
  expect(width).toBe(358)
  expect(restingPlace({ x: 200, y: 300, flexDirection: 'row' }, 160, phone)).toEqual({
    arrow: { left: 200, top: 294 },
    bar: { left: 206, top: 267.5 },
  })
  // Close to a corner, the arrow stays under the bar.
  expect(restingPlace({ x: 2, y: 10, flexDirection: 'column' }, 160, phone)).toEqual({
    arrow: { left: 15, top: 50 },
    bar: { left: 3, top: 56 },
  })
  // The lowest allowed top is 844 - 65 - 34 - 3 = 742. The arrow is held there, and the bar goes
  // above it at 742 + 6 - 65 = 683.
  expect(restingPlace({ x: 389, y: 840, flexDirection: 'column-reverse' }, 160, phone)).toEqual({
    arrow: { left: 363, top: 742 },
    bar: { left: 227, top: 683 },
  })
})

test('it stands beside the buttons in the corner where there is room, and its arrow stays with it', () => {
  const tablet: Area = {
    width: 1024,
    height: 768,
    insets: { top: 0, right: 0, bottom: 0, left: 0 },
    corner: { width: 52, bottom: 208 },
  }
  const at = (y: number) => restingPlace({ x: 1000, y, flexDirection: 'column-reverse' }, width, tablet)
  // The bar's top, 129, is above the corner's bottom at 208, so its left is at most 1024 - 52 -
  // 358 - 3 = 611. With y 300 the top is 229, and the corner no longer matters.
  expect(at(200)).toEqual({ arrow: { left: 945, top: 188 }, bar: { left: 611, top: 129 } })
  expect(at(300).bar.left).toBe(1024 - 3 - width)
  const full = restingPlace(anchor, width, { ...phone, corner: { width: 52, bottom: 700 } })
  // Beside this corner the left could be at most 390 - 52 - 358 - 3 = -23, less than the least of
  // 3, so the corner is ignored.
  expect(full).toEqual(restingPlace(anchor, width, phone))
})

test('docked, it stands upright at the edge, in the middle of the height', () => {
  for (const [mode, left] of [
    ['dockLeft', 3],
    ['dockRight', 390 - 3 - 65],
  ] as const) {
    // Turned by 90 degrees, the box is 65 wide instead of 358. The cosine of a right angle isn't
    // exactly 0 in floating point, hence toBeCloseTo.
    const box = boxOf(bar, width, dockedOffset(mode, bar, width, phone), 90)
    expect(box.left).toBeCloseTo(left)
    expect(box.midY).toBeCloseTo(422)
    expect(modeAt(box, false, width, phone)).toBe(mode)
  }
})

test('it docks when a quarter of it is pushed over the edge, and comes back when it is pulled as far in', () => {
  const pushed = (x: number) => boxOf(bar, width, { x, y: 0 }, 0)
  // A quarter of 358 is 89.5, so 89 points over the edge still pin the bar and 90 dock it.
  expect(modeAt(pushed(-bar.left - 89), true, width, phone)).toBe('pin')
  expect(modeAt(pushed(-bar.left - 90), true, width, phone)).toBe('dockLeft')
  expect(modeAt(pushed(390 - width - bar.left + 90), true, width, phone)).toBe('dockRight')
  // Works back from the wanted left edge of the upright box to the offset: the middle lies 32.5 to
  // its right.
  const upright = (left: number) => boxOf(bar, width, { x: left + 32.5 - bar.left - width / 2, y: 0 }, 90)
  expect(modeAt(upright(89), false, width, phone)).toBe('dockLeft')
  expect(modeAt(upright(90), false, width, phone)).toBe('pin')
})

test('when it is let go, the bar returns to a near anchor, comes back inside, or stays', () => {
  const narrow = 160
  const own = restingPlace(anchor, narrow, phone).bar
  const release = (offset: { x: number; y: number }) =>
    releasedTo(boxOf(own, narrow, offset, 0), anchor, offset, narrow, phone)
  // The middle is 60 to the side and 98.5 below the anchor, both under the radius of 120. The two
  // distances are compared separately.
  expect(release({ x: 60, y: 60 })).toEqual(still)
  // Only x is returned, so the height at which the bar was let go is kept.
  expect(release({ x: -own.left - 20, y: 200 })).toEqual({ x: 3 - own.left })
  expect(release({ x: 390 - narrow - own.left + 20, y: 200 })).toEqual({ x: 390 - narrow - 3 - own.left })
  expect(release({ x: 0, y: 440 })).toEqual({})
})
