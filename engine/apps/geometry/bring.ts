import { inAllDetails } from './inAllDetails'
import { type Loaded, load } from './load'
import { partsOf, trianglesOf } from './partsOf'
import { picturesOf } from './picturesOf'
import { guessPosture, type Posture } from './posture'
import type { Sentences } from './sentences'
import { TooMuchToUnpack } from './unpack'
import type { ModelFile } from '../../furniture/modelFile/glb'

const mostBytes = 100 * 2 ** 20
/** More than this takes minutes to be made lighter. */
const mostTriangles = 1_000_000
const name = 'brought'

/** Reads somebody's 3D file. What it fails with can be shown to them. */
export async function bring(fileURL: string, say: Sentences): Promise<{ file: ModelFile; posture: Posture }> {
  const { object, convention } = await read(fileURL, say)
  if (trianglesOf(object) > mostTriangles) throw new Error(say.tooFine)
  const { parts, pictures } = partsOf(object, name)
  if (!parts.length) throw new Error(say.empty)
  const posture = guessPosture(parts, convention)
  const files = await picturesOf(pictures)
  // A texture whose picture is missing would be black.
  const covered = parts.map(part =>
    files.has(part.material.texture ?? '') ? part : { ...part, material: { ...part.material, texture: undefined } },
  )
  return { file: { model: await inAllDetails(covered), pictures: files }, posture }
}

async function read(fileURL: string, say: Sentences): Promise<Loaded> {
  const response = await fetch(fileURL)
  const content = await response.blob()
  if (!response.ok) throw new Error(say.unreadable)
  if (content.size > mostBytes) throw new Error(say.tooLarge)
  const file = new Uint8Array(await content.arrayBuffer())
  const loaded = await load(file).catch((error: unknown) => {
    console.warn(error)
    throw new Error(error instanceof TooMuchToUnpack ? say.tooMuchPacked : say.unreadable, { cause: error })
  })
  if (!loaded) throw new Error(say.unreadable)
  return loaded
}
