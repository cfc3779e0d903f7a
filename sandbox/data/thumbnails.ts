import { fileURLToPath } from 'node:url'

/** The file of a product's picture, 512 × 512. */
export const thumbnailOf = (nk3UUID: string) => fileURLToPath(new URL(`thumbnails/${nk3UUID}.webp`, import.meta.url))
