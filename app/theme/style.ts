/*
 * Holds the fixed lengths and common view styles, and turns short notations for padding, margin
 * and size into style objects. `getPadding` and `getMargin` both pass their input to `readSides`
 * and tell its three result shapes apart by their keys. The helpers return false when there is
 * nothing to set, which React Native skips in a style list, so a result can be put there
 * unchecked.
 */
import type { ViewStyle } from 'react-native'

/** The kit's design tokens. Lengths come from here, colours from the theme. */
export const Style = {
  border: { standard: 1, larger: 2 },
  borderRadius: { x1: 7, x2: 9.8, x3: 13.72, x4: 19.21 },
  spacing: {
    small: { none: 0, root: 2, x2: 4, x4: 8, x6: 12 },
    medium: { x8: 16, x10: 20, x12: 24, x16: 32, x20: 40 },
    large: { x24: 48, x32: 64, x40: 80, x48: 96, x64: 128 },
  },
  typography: {
    size: { x0: 0, x1: 10, x2: 12, x3: 14, x4: 16, x5: 20, x6: 24, x7: 34, x8: 48, x9: 60, x10: 96 },
    lineHeight: {
      x0: 0,
      x1: 12,
      x2: 14.4,
      x3: 16.8,
      x4: 19.2,
      x5: 22,
      x6: 26.4,
      x7: 37.4,
      x8: 52.8,
      x9: 66,
      x10: 105.6,
    },
  },
} as const

/**
 * `satisfies` checks the entries but keeps their exact keys for callers. A property added to
 * `shadow` also belongs in `resetShadow`, or it would survive the reset.
 */
export const GlobalStyles = {
  flex: { flex: 1 },
  full: { width: '100%', height: '100%' },
  fullWidth: { width: '100%' },
  fullHeight: { height: '100%' },
  maxWidth: { maxWidth: 500 },
  shadow: {
    shadowColor: 'rgb(0, 0, 0)',
    shadowOffset: { width: 0, height: 0 },
    shadowRadius: 6,
    shadowOpacity: 0.1,
    elevation: 4,
  },
  /** Removes the shadow that an earlier style in the list has set. */
  resetShadow: {
    shadowColor: 'transparent',
    shadowOffset: { width: 0, height: 0 },
    shadowRadius: 0,
    shadowOpacity: 0,
    elevation: 0,
  },
  hidden: { opacity: 0 },
} satisfies Record<string, ViewStyle>

export const Sizes = { minTouch: 42 }

/**
 * One number for all sides, [horizontal, vertical] or [left, top, right, bottom]. Note that the order begins at the
 * left, unlike in style sheets.
 */
export type Sides = number | readonly [number, number] | readonly [number, number, number, number]
/** The side of a square, or [width, height]. */
export type Size = number | readonly [number, number]

/**
 * A zero inside a pair or four is kept and can override an earlier style; a lone 0 sets nothing.
 */
export function getPadding(padding?: Sides): ViewStyle | false {
  const sides = readSides(padding)
  if (!sides) return false
  if ('all' in sides) return { padding: sides.all }
  if ('horizontal' in sides) return { paddingHorizontal: sides.horizontal, paddingVertical: sides.vertical }
  return { paddingLeft: sides.left, paddingTop: sides.top, paddingRight: sides.right, paddingBottom: sides.bottom }
}

/**
 * Mirrors `getPadding`, so a new shape in `readSides` needs a branch in both. Negative whole
 * numbers pass: -4 gives `margin: -4`.
 */
export function getMargin(margin?: Sides): ViewStyle | false {
  const sides = readSides(margin)
  if (!sides) return false
  if ('all' in sides) return { margin: sides.all }
  if ('horizontal' in sides) return { marginHorizontal: sides.horizontal, marginVertical: sides.vertical }
  return { marginLeft: sides.left, marginTop: sides.top, marginRight: sides.right, marginBottom: sides.bottom }
}

export function getSizeStyle(size?: Size): { width: number; height: number } | false {
  // Unlike `readSides`, this accepts fractions. A lone 0 gives false instead of a view without
  // extent.
  if (typeof size === 'number') return size !== 0 && { width: size, height: size }
  return size?.length === 2 && { width: size[0], height: size[1] }
}

function readSides(sides?: Sides) {
  // Only whole numbers other than 0 count here: 8 gives `{ all: 8 }`, 9.8 gives false.
  if (typeof sides === 'number') return sides !== 0 && Number.isInteger(sides) && { all: sides }
  if (sides?.length === 2) return { horizontal: sides[0], vertical: sides[1] }
  if (sides?.length === 4) return { left: sides[0], top: sides[1], right: sides[2], bottom: sides[3] }
  return false
}
