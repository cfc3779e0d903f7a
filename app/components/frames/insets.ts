import type { ViewStyle } from 'react-native'
import type { EdgeInsets } from 'react-native-safe-area-context'

export type Edge = 'top' | 'right' | 'bottom' | 'left'
export type InsetMode = 'padding' | 'margin'

const BITS: Record<Edge, number> = { top: 8, right: 4, bottom: 2, left: 1 }
const ALL = 15

/** The edges as one number, so that a list written in place of a property doesn't count as a change. */
export const edgeMask = (edges?: readonly Edge[]): number =>
  edges ? edges.reduce((mask, edge) => mask | BITS[edge], 0) : ALL

/** The four paddings or margins of a flat style, each grown by the inset of its edge when the mask holds it. */
export function insetSides(own: ViewStyle, insets: EdgeInsets, mask: number, mode: InsetMode): ViewStyle {
  const grow = (base: ViewStyle['padding'], edge: Edge) =>
    (typeof base === 'number' ? base : 0) + (mask & BITS[edge] ? insets[edge] : 0)
  if (mode === 'margin') {
    return {
      marginTop: grow(own.marginTop ?? own.marginVertical ?? own.margin, 'top'),
      marginRight: grow(own.marginRight ?? own.marginHorizontal ?? own.margin, 'right'),
      marginBottom: grow(own.marginBottom ?? own.marginVertical ?? own.margin, 'bottom'),
      marginLeft: grow(own.marginLeft ?? own.marginHorizontal ?? own.margin, 'left'),
    }
  }
  return {
    paddingTop: grow(own.paddingTop ?? own.paddingVertical ?? own.padding, 'top'),
    paddingRight: grow(own.paddingRight ?? own.paddingHorizontal ?? own.padding, 'right'),
    paddingBottom: grow(own.paddingBottom ?? own.paddingVertical ?? own.padding, 'bottom'),
    paddingLeft: grow(own.paddingLeft ?? own.paddingHorizontal ?? own.padding, 'left'),
  }
}

/** The edges of a bar at the top of a screen. A modal screen starts below the status bar. */
export const barEdges = (edges: readonly Edge[] = ['left', 'top', 'right'], isModal = false): readonly Edge[] =>
  isModal ? edges.filter(edge => edge !== 'top') : edges
