/*
 * Turns the address of a 3D file into a model in three levels of detail, with its pictures and the
 * convention of its format. The limits on bytes and triangles are checked before the costly steps
 * that follow them, and a file that breaks one ends in an `Unusable` that carries the reason.
 */
import { Unusable } from './Unusable'
import { inAllDetails } from './inAllDetails'
import { type Loaded, load } from './load'
import { withOwnBacks } from './ownBacks'
import { partsOf, trianglesOf } from './partsOf'
import { picturesOf } from './picturesOf'
import type { Convention } from './posture'
import { type ModelFile, mostParts } from '../../furniture/modelFile/glb'
import { readModel } from '../../furniture/modelFile/readModel'
import { writeModel } from '../../furniture/modelFile/writeModel'

export interface Brought {
  file: ModelFile
  convention: Convention
}

/**
 * 100 MiB, or 104,857,600 bytes; a file of just that size still passes.
 */
const mostBytes = 100 * 2 ** 20
/** More than this takes minutes to be made lighter. */
const mostTriangles = 1_000_000
const name = 'brought'

/** Reads somebody's 3D file. */
export async function bring(fileURL: string): Promise<Brought> {
  const { object, convention } = await read(fileURL)
  if (trianglesOf(object) > mostTriangles) throw new Unusable('tooFine')
  const { parts: drawn, pictures } = partsOf(object, name)
  const parts = withOwnBacks(drawn)
  // Counted after `withOwnBacks`, which can split one part in two.
  if (parts.length > mostParts) throw new Unusable('tooFine')
  const files = await picturesOf(pictures)
  // A texture whose picture is missing would be black.
  const covered = parts.map(part =>
    files.has(part.material.texture ?? '') ? part : { ...part, material: { ...part.material, texture: undefined } },
  )
  const file = { model: await inAllDetails(covered), pictures: files }
  // Parts without triangles have been dropped by now, so a file of mere points ends here.
  if (!file.model.photo.length) throw new Unusable('empty')
  // What the services would refuse at the last step is refused here.
  readModel(writeModel(file), name)
  return { file, convention }
}

async function read(fileURL: string): Promise<Loaded> {
  const response = await fetch(fileURL)
  const content = await response.blob()
  if (!response.ok) throw new Unusable('unreadable')
  if (content.size > mostBytes) throw new Unusable('tooLarge')
  const loaded = await load(new Uint8Array(await content.arrayBuffer()))
  if (!loaded) throw new Unusable('unreadable')
  return loaded
}
