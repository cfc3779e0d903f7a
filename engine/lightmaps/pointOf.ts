import type { Layout } from './Layout'

/** Where a luxel lies in the picture of the light. Below 0: all of a triangle's corner is lit as this one point. */
export const pointOf = ({ width, height }: Pick<Layout, 'width' | 'height'>, luxel: number): [number, number] => [
  -((luxel % width) + 0.5) / width,
  (Math.floor(luxel / width) + 0.5) / height,
]
