import { PIN_RADIUS, type PinProduct } from './pins'

/** The side of a pin on which its tile lies. */
export enum TileSide {
  None,
  Top,
  Right,
  Bottom,
  Left,
}

/** Side of the box around a pin, which all offsets count from. */
export const PIN_BOX = 4 * PIN_RADIUS
const MIDDLE = PIN_BOX / 2

/** The side on which the window has room for the tile. `pinPageX` is where the window was pressed. */
export function getTileSide(pinPageX: number, screenWidth: number, { y }: Pick<PinProduct, 'y'>): TileSide {
  if (pinPageX > 0.3 * screenWidth && pinPageX < 0.7 * screenWidth) return y > 0.5 ? TileSide.Top : TileSide.Bottom
  return pinPageX > 0.5 * screenWidth ? TileSide.Left : TileSide.Right
}

export function getTileX(side: TileSide, tileWidth: number): number {
  if (side === TileSide.Left) return -tileWidth
  return side === TileSide.Right ? PIN_BOX : MIDDLE - tileWidth / 2
}
export function getTileY(side: TileSide, tileHeight: number): number {
  if (side === TileSide.Top) return -tileHeight
  return side === TileSide.Bottom ? PIN_BOX : MIDDLE - tileHeight / 2
}

/** The look of the tile's pointer on this side. */
export function getTriangleClass<Look>(
  side: TileSide,
  styles: Record<'top' | 'right' | 'bottom' | 'left', Look>,
): Look {
  if (side === TileSide.Top) return styles.top
  if (side === TileSide.Right) return styles.right
  return side === TileSide.Left ? styles.left : styles.bottom
}
