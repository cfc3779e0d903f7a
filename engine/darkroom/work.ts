import { availableParallelism } from 'node:os'

import type { SeenItem } from './pins'
import type { Detail } from '../furniture/types'
import { sizeOf, type MediaOrder } from '../plan/order'
import type { ProductInfo } from '../plan/products'
import type { Level } from '../plan/types'

/** An order as the services keep it, with what the products in its plan are built from, by their ids. */
export type KeptOrder = MediaOrder & { shapes: Record<string, ProductInfo['shape']> }

/** The means for a picture: threads, rays and sizes. */
export interface Means {
  threads: number
  textureSize: number
  detail: Detail
  /** Rays for each pixel: a power of two. */
  samples: number
  width: number
  height: number
  framesPerSecond: number
}

/** An order, with everything that is needed to carry it out. */
export interface Work<Order extends KeptOrder = KeptOrder> {
  order: Order
  level: Level
  means: Means
  /** The folder for the files. */
  folder: string
  /** Called now and then, to show that the work goes on. */
  busy?: () => void
}

/** The files lie in the folder. For a photograph: which things it shows, and where. */
export type Taken = Promise<SeenItem[]>

/**
 * Each thread needs some 200 MB: this many are enough for any picture, and two cores stay free for everybody else. A large
 * picture itself needs much: with fewer it is taken within 2 GB.
 */
const mostThreads = 6
const mostForLarge = 4

/**
 * A draft is a picture in stamp size, taken within a second or two. It is there for tests, which ask what becomes of an
 * order and what a picture shows, not how beautiful it is.
 */
export function meansFor(order: MediaOrder, isDraft: boolean): Means {
  const [width, height] = sizeOf(order)
  if (isDraft) {
    const scale = draftWidth / Math.max(width, height)
    const side = (length: number) => Math.max(2, Math.round((length * scale) / 2) * 2)
    return {
      threads: 1,
      textureSize: 32,
      detail: 'far',
      samples: 2,
      width: side(width),
      height: side(height),
      framesPerSecond: 2,
    }
  }
  const isLarge = width * height > 3_000_000
  return {
    threads: Math.max(1, Math.min(isLarge ? mostForLarge : mostThreads, availableParallelism() - 2)),
    textureSize: width * height > 1_000_000 ? 2048 : 1024,
    detail: 'photo',
    // In a larger picture, neighbouring pixels make up for rays.
    samples: isLarge || 'path' in order ? 8 : 16,
    width,
    height,
    framesPerSecond: 25,
  }
}
const draftWidth = 96
