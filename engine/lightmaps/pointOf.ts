import type { Layout } from './Layout'

/**
 * The place of a luxel in the picture of the light. It is below 0, to tell that the whole corner is lit as this one
 * point.
 */
export const pointOf = ({ width, height }: Pick<Layout, 'width' | 'height'>, luxel: number): [number, number] => [
  -((luxel % width) + 0.5) / width,
  (Math.floor(luxel / width) + 0.5) / height,
]
