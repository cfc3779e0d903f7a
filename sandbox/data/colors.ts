import type { CatalogProduct } from './catalog'

/** The screen colour of each colour tag of the catalog. */
export const colors: Record<number, string> = {
  5: '#ddcfb8',
  10: '#37363a',
  15: '#5b7fa8',
  20: '#a4744c',
  25: '#71896a',
  30: '#a9aaad',
  35: '#d98a4e',
  40: '#dba8a4',
  45: '#b0493f',
  50: '#f1ede4',
  55: '#e0b54f',
  60: '#8d7aa6',
  65: '#cfe3e8',
  70: '#7d93a8',
}
export const colorOf = ({ classification }: CatalogProduct) =>
  colors[classification?.colorTagIDs[0] ?? 50] ?? colors[50]

const change = (color: string, by: (value: number) => number) =>
  `#${[1, 3, 5]
    .map(i =>
      Math.max(0, Math.min(255, Math.round(by(parseInt(color.slice(i, i + 2), 16)))))
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`

/** Darkens a colour (`light` below 1) or lightens it (above 1). */
export const shade = (color: string, light: number) => change(color, value => value * light)
/** Mixes a colour with this share of white. */
export const mixed = (color: string, white: number) => change(color, value => value + (255 - value) * white)
