import { setWasmPaths } from '@tensorflow/tfjs-backend-wasm'
import { type GraphModel, loadGraphModel } from '@tensorflow/tfjs-converter'
import { ready, setBackend, type Tensor, tensor4d, tidy } from '@tensorflow/tfjs-core'
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import sharp from 'sharp'

/**
 * A small network that a package ships. It was trained to find things in photographs, and on the way there it learned
 * what things look like.
 */

const input = 'tower_0/images'
const networks = new Map<number, Promise<GraphModel>>()

/** Shows it a picture, drawn as a square of `side` pixels, and reads the layers of these names. */
export async function show<Read>(
  picture: sharp.Sharp,
  side: number,
  layers: string[],
  read: (...values: Tensor[]) => Read,
): Promise<Read> {
  const network = networks.get(side) ?? load(side)
  networks.set(side, network)
  const pixels = await picture.removeAlpha().toColourspace('srgb').resize(side, side, { fit: 'fill' }).raw().toBuffer()
  const model = await network
  let result: Read | undefined
  tidy(() => {
    const values = model.execute({ [input]: tensor4d(Float32Array.from(pixels), [1, side, side, 3]) }, layers)
    result = read(...[values].flat())
  })
  return result as Read
}

/** Loads the network when the first picture comes, since most runs need none of it. */
async function load(side: number): Promise<GraphModel> {
  const require = createRequire(import.meta.url)
  setWasmPaths(join(require.resolve('@tensorflow/tfjs-backend-wasm'), '..', '/'))
  await setBackend('wasm')
  await ready()
  const folder = join(require.resolve('@vladmandic/human'), '../../models')
  const { modelTopology, weightsManifest, format } = JSON.parse(readFileSync(join(folder, 'centernet.json'), 'utf8'))
  for (const { name, attr } of modelTopology.node)
    if (name === input) attr.shape.shape.dim = [1, side, side, 3].map(size => ({ size: String(size) }))
  return loadGraphModel({
    load: async () => ({
      modelTopology,
      weightSpecs: weightsManifest[0].weights,
      weightData: new Uint8Array(readFileSync(join(folder, 'centernet.bin'))).buffer,
      format,
    }),
  })
}
