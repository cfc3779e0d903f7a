import sharp from 'sharp'

import { show } from './network'

export interface Detection {
  box: Box
  label: Label
  score: number
}
type Box = [left: number, top: number, right: number, bottom: number]

/** The network's numbers of what can stand in a room, and the catalog's type tags for it. */
const kinds = {
  13: { label: 'bench', types: [225, 380] },
  56: { label: 'chair', types: [102, 7, 379, 377, 206, 375, 382] },
  57: { label: 'sofa', types: [204, 412, 413, 414, 407, 328] },
  58: { label: 'plant', types: [176, 239, 230] },
  59: { label: 'bed', types: [108, 202, 106, 416, 76, 82, 168] },
  60: { label: 'table', types: [104, 92, 200, 100, 384] },
  61: { label: 'toilet', types: [210] },
  62: { label: 'TV', types: [120, 214] },
  68: { label: 'microwave', types: [162, 234] },
  69: { label: 'oven', types: [234, 186, 94] },
  71: { label: 'sink', types: [47, 424, 37] },
  72: { label: 'refrigerator', types: [188, 140] },
  73: { label: 'books', types: [279, 67] },
  74: { label: 'clock', types: [290] },
  75: { label: 'vase', types: [230, 98, 176] },
  77: { label: 'teddy bear', types: [212] },
} as const
export type Label = (typeof kinds)[keyof typeof kinds]['label']

export const typesOf = (label: string): readonly number[] =>
  Object.values(kinds).find(kind => kind.label === label)?.types ?? []

/** All types of products that a search by picture can find. */
export const furnitureTypes: ReadonlySet<number> = new Set(Object.values(kinds).flatMap(kind => [...kind.types]))

const side = 512
/** Results with a lower score are guesses, and left out. */
const least = 0.2
/** The network takes round tables for sinks and boxes on shelves for books: these labels need a higher score. */
const doubtful: readonly Label[] = ['toilet', 'TV', 'microwave', 'oven', 'sink', 'refrigerator', 'books', 'clock']
const leastOfDoubtful = 0.5
/** The least share of the picture that a thing must cover. Smaller ones lie on a shelf or a table. */
const smallest = 0.004
/** The most things to report: more pins would hide the picture. */
const most = 10

/** What stands in the room, the most striking first. */
export async function findFurniture(picture: Buffer): Promise<Detection[]> {
  const { width = 1, height = 1 } = await sharp(picture).metadata()
  const sizeOf = (box: Box) => areaOf(box) / (width * height)
  // The network sees a square. The picture is shown to it twice, since stretched to a square things are large but
  // distorted, and with margins they are small but in shape.
  const found = [await look(picture, width, height, 0, 0), await lookAtWhole(picture, width, height)].flat()
  return found
    .filter(({ box }) => sizeOf(box) >= smallest)
    .sort((a, b) => b.score - a.score)
    .filter((one, i, all) => all.slice(0, i).every(other => !isSame(one, other)))
    .sort((a, b) => b.score * sizeOf(b.box) ** 0.25 - a.score * sizeOf(a.box) ** 0.25)
    .slice(0, most)
}

async function lookAtWhole(picture: Buffer, width: number, height: number): Promise<Detection[]> {
  const whole = Math.max(width, height)
  const [left, top] = [Math.floor((whole - width) / 2), Math.floor((whole - height) / 2)]
  const square = await sharp(picture).resize(side, side, { fit: 'contain', background: '#808080' }).png().toBuffer()
  return look(square, width, height, left, top)
}

/** The picture may have margins at its left and top; the boxes are those of the picture without them. */
async function look(picture: Buffer, width: number, height: number, left: number, top: number): Promise<Detection[]> {
  const rows = await show(sharp(picture), side, ['tower_0/detections'], found => {
    const values = found.dataSync()
    return Array.from({ length: found.shape[1] ?? 0 }, (_, i) => Array.from(values.slice(i * 6, i * 6 + 6)))
  })
  const along = (value: number, margin: number, length: number) =>
    Math.max(0, Math.min(length, (value / side) * (length + 2 * margin) - margin))
  return rows.flatMap(([x1, y1, x2, y2, score, kind]): Detection[] => {
    const known = kinds[kind as keyof typeof kinds]
    return known && score >= (doubtful.includes(known.label) ? leastOfDoubtful : least)
      ? [
          {
            label: known.label,
            // The app takes things with a score of at least 0.5.
            score: 0.5 + (score - least) / (1 - least) / 2,
            box: [along(x1, left, width), along(y1, top, height), along(x2, left, width), along(y2, top, height)],
          },
        ]
      : []
  })
}

/** Of two labels in one group, the network often finds one inside the other: the pot of a plant, the end of a sofa. */
const relatives: Label[][] = [
  ['plant', 'vase'],
  ['sofa', 'chair', 'bench'],
]

/**
 * Whether two results are the same thing. A plant in front of a sofa is another thing; half a sofa isn't another sofa.
 */
function isSame(a: Detection, b: Detection): boolean {
  const shared = areaOf([
    Math.max(a.box[0], b.box[0]),
    Math.max(a.box[1], b.box[1]),
    Math.min(a.box[2], b.box[2]),
    Math.min(a.box[3], b.box[3]),
  ])
  const [one, other] = [areaOf(a.box), areaOf(b.box)]
  const inside = shared / Math.min(one, other)
  const areRelated = relatives.some(labels => labels.includes(a.label) && labels.includes(b.label))
  return shared / (one + other - shared) > 0.5 || (a.label === b.label && inside > 0.7) || (areRelated && inside > 0.9)
}

const areaOf = ([left, top, right, bottom]: Box) => Math.max(0, right - left) * Math.max(0, bottom - top)
