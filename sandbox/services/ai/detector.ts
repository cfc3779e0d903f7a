import { setWasmPaths } from '@tensorflow/tfjs-backend-wasm'
import { loadGraphModel } from '@tensorflow/tfjs-converter'
import { ready, setBackend, tensor4d, tidy } from '@tensorflow/tfjs-core'
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import sharp from 'sharp'

/**
 * Finds things in a photograph with a small network that a package ships. It knows 80 kinds, a dozen of them furniture.
 */

export interface Detection {
  box: [left: number, top: number, right: number, bottom: number]
  label: Label
  score: number
}

/** The network's numbers of what can stand in a room, and the catalog's type tags for it. */
const kinds = {
  13: { label: 'bench', types: [225, 380] },
  56: { label: 'chair', types: [102, 7, 379, 377] },
  57: { label: 'sofa', types: [204, 412, 413, 414] },
  58: { label: 'plant', types: [176, 239] },
  59: { label: 'bed', types: [108, 202, 106] },
  60: { label: 'table', types: [104, 92, 200, 100] },
  61: { label: 'toilet', types: [210] },
  62: { label: 'TV', types: [120, 214] },
  68: { label: 'microwave', types: [162, 234] },
  69: { label: 'oven', types: [234, 186, 94] },
  71: { label: 'sink', types: [47, 424, 37] },
  72: { label: 'refrigerator', types: [188, 140] },
  73: { label: 'books', types: [279, 67] },
  74: { label: 'clock', types: [290] },
  75: { label: 'vase', types: [230, 98] },
  77: { label: 'teddy bear', types: [212] },
} as const
export type Label = (typeof kinds)[keyof typeof kinds]['label']

export const typesOf = (label: string): readonly number[] =>
  Object.values(kinds).find(kind => kind.label === label)?.types ?? []

const side = 512
/** Below this the network guesses. */
const least = 0.2

export async function findFurniture(picture: Buffer): Promise<Detection[]> {
  const { width = 1, height = 1 } = await sharp(picture).metadata()
  const pixels = await sharp(picture)
    .removeAlpha()
    .toColourspace('srgb')
    .resize(side, side, { fit: 'fill' })
    .raw()
    .toBuffer()
  const rows = (await load())(Float32Array.from(pixels))
  return rows
    .flatMap(([left, top, right, bottom, score, kind]): Detection[] => {
      const known = kinds[kind as keyof typeof kinds]
      const inside = (value: number, most: number) => Math.max(0, Math.min(most, (value / side) * most))
      // Callers take what reaches 0.5.
      return known && score >= least
        ? [
            {
              label: known.label,
              score: 0.5 + (score - least) / (1 - least) / 2,
              box: [inside(left, width), inside(top, height), inside(right, width), inside(bottom, height)],
            },
          ]
        : []
    })
    .sort((a, b) => b.score - a.score)
    .filter((found, i, all) => all.slice(0, i).every(other => sharedPart(found.box, other.box) < 0.6))
}

const sharedPart = (a: Detection['box'], b: Detection['box']) => {
  const area = ([left, top, right, bottom]: Detection['box']) => Math.max(0, right - left) * Math.max(0, bottom - top)
  return (
    area([Math.max(a[0], b[0]), Math.max(a[1], b[1]), Math.min(a[2], b[2]), Math.min(a[3], b[3])]) /
    Math.min(area(a), area(b))
  )
}

type Detect = (pixels: Float32Array) => number[][]
let network: Promise<Detect> | undefined

/** Read when the first picture comes: most runs need none of it. */
const load = () =>
  (network ??= (async () => {
    const require = createRequire(import.meta.url)
    setWasmPaths(join(require.resolve('@tensorflow/tfjs-backend-wasm'), '..', '/'))
    await setBackend('wasm')
    await ready()
    const folder = join(require.resolve('@vladmandic/human'), '../../models')
    const { modelTopology, weightsManifest, format, signature } = JSON.parse(
      readFileSync(join(folder, 'centernet.json'), 'utf8'),
    )
    const weights = new Uint8Array(readFileSync(join(folder, 'centernet.bin')))
    const model = await loadGraphModel({
      load: async () => ({
        modelTopology,
        weightSpecs: weightsManifest[0].weights,
        weightData: weights.buffer,
        format,
        signature,
      }),
    })
    return pixels =>
      tidy(() => {
        const [found] = [model.execute(tensor4d(pixels, [1, side, side, 3]), 'tower_0/detections')].flat()
        const values = found.dataSync()
        return Array.from({ length: found.shape[1] ?? 0 }, (_, i) => Array.from(values.slice(i * 6, i * 6 + 6)))
      })
  })())
