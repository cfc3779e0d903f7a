import type { ProductParameterValue } from './vocabulary'

/**
 * One room with all that is in it, as the page reads it from a file. Lengths are millimetres, angles radians; x runs
 * right and y down as seen from above.
 */
export interface RoomRecord {
  room: { id: string; inside: [number, number] }
  corners: { id: string; x: number; y: number }[]
  walls: {
    id: string
    from: string
    to: string
    bulge: 0
    thickness: number
    height: number
    kind: 'wall'
    sides: [Uncovered, Uncovered]
  }[]
  openings: {
    id: string
    product: ProductParameterValue
    wall: string
    /** From the wall's start to the opening's middle. */
    at: number
    width: number
    height: number
    altitude: number
    wallSide: 1
    openingSide: 1
    values: Record<string, never>
  }[]
  items: {
    id: string
    product: ProductParameterValue
    pos: { x: number; y: number; z: number }
    angle: number
    size: { x: number; y: number; z: number }
    values: Record<string, never>
  }[]
}
interface Uncovered {
  orientation: 0
  offset: [0, 0]
}
