import type { Layout } from './Layout'

/** Where a spot lies in the picture of the light. Below 0: all of a triangle's corner is lit as this one point. */
export const pointOf = ({ width, height }: Pick<Layout, 'width' | 'height'>, spot: number): [number, number] => [
  -((spot % width) + 0.5) / width,
  (Math.floor(spot / width) + 0.5) / height,
]
