/*
 * Writes a list of nodes as a glTF 2.0 scene: a JSON file that describes it, and one binary file
 * with the geometry. Each array of vertices or indices is appended to that binary, and the JSON
 * refers to it by position, so entries are added but never removed or reordered. Materials and
 * textures are looked up by key first and added once per scene. Texture pictures live in a folder
 * of their own as PNG files, which a later scene finds again by name.
 */
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, renameSync, writeFileSync } from 'node:fs'
import { join, resolve } from 'node:path'
import sharp from 'sharp'

import { paintTexture, texture } from '../../../sandbox/furniture/textures/textures'
import type { Material, Part } from '../../../sandbox/furniture/types'

/** A thing in the scene: its parts, where it stands (m, y up) and how far it is turned about y (rad). */
export interface Node {
  name: string
  parts: Part[]
  at?: [number, number, number]
  turn?: number
}

/** Floors, walls and rugs fill the picture: their textures are finer. */
const sizeOf = (name: string) => (/Tiles|^wool/.test(name) || texture(name, 8).metres > 1 ? 2048 : 1024)

/** Writes `scene.gltf` with its geometry beside it. Textures are shared between scenes and painted once. */
export async function writeGltf(folder: string, textureFolder: string, nodes: Node[]) {
  const binary: Buffer[] = []
  let length = 0
  const gltf = {
    asset: { version: '2.0' },
    scene: 0,
    scenes: [{ nodes: nodes.map((_, i) => i) }],
    nodes: [] as object[],
    meshes: [] as object[],
    accessors: [] as object[],
    bufferViews: [] as object[],
    materials: [] as object[],
    textures: [] as object[],
    images: [] as object[],
    samplers: [{ wrapS: 10497, wrapT: 10497 }],
    buffers: [] as object[],
  }
  // Appends an array to the binary and returns the index of its accessor; `push` gives the new
  // length, hence the minus one. `length` is the offset of the next array. Both array types have
  // elements of four bytes, so offsets stay multiples of four, as glTF demands.
  const store = (data: Float32Array | Uint32Array, target: number, accessor: object) => {
    const bytes = Buffer.from(data.buffer, data.byteOffset, data.byteLength)
    gltf.bufferViews.push({ buffer: 0, byteOffset: length, byteLength: bytes.length, target })
    binary.push(bytes)
    length += bytes.length
    return gltf.accessors.push({ bufferView: gltf.bufferViews.length - 1, ...accessor }) - 1
  }

  const textures = new Map<string, number>()
  // Gives the index of a texture and paints it on first use. Calls are awaited one after another,
  // so the index is in the map before the same key is asked for again.
  const image = async (name: string, what: 'color' | 'normal') => {
    const key = `${name}-${what}`
    let index = textures.get(key)
    if (index === undefined) {
      gltf.images.push({ uri: await painted(textureFolder, name, what) })
      index = gltf.textures.push({ sampler: 0, source: gltf.images.length - 1 }) - 1
      textures.set(key, index)
    }
    return { index }
  }
  const materials = new Map<string, number>()
  // Materials are shared by `key` alone: of two looks with the same key, the first one counts.
  // glTF wants linear colour factors, so a channel of 128 becomes (128 / 255) ** 2.2, about 0.22.
  const material = async (look: Material) => {
    const known = materials.get(look.key)
    if (known !== undefined) return known
    const linear = [16, 8, 0].map(shift => (((look.color >> shift) & 255) / 255) ** 2.2)
    gltf.materials.push({
      name: look.key,
      doubleSided: true,
      pbrMetallicRoughness: {
        baseColorFactor: [...linear, look.opacity],
        roughnessFactor: look.roughness,
        metallicFactor: look.metalness,
        ...(look.texture && { baseColorTexture: await image(look.texture, 'color') }),
      },
      ...(look.texture &&
        look.relief > 0 && { normalTexture: { ...(await image(look.texture, 'normal')), scale: look.relief } }),
      ...(look.opacity < 1 && { alphaMode: 'BLEND' }),
      extras: { thin: look.thin, sheen: look.sheen, glow: look.glow },
    })
    materials.set(look.key, gltf.materials.length - 1)
    return gltf.materials.length - 1
  }

  for (const { name, parts, at = [0, 0, 0], turn = 0 } of nodes) {
    const primitives = []
    for (const { positions, normals, uvs, indices, material: look } of parts) {
      // Coordinates come in metres and glTF counts repeats: with a texture 2 m wide, 3 m along the
      // surface become 1.5. The sampler repeats, so negative values work too.
      const metres = look.texture ? texture(look.texture, 8).metres : 1
      // a texture's first row is its top
      const coordinates = uvs.map((value, i) => (i % 2 ? -value : value) / metres)
      // glTF requires the smallest and largest position on each axis.
      const bounds = [0, 1, 2].map(axis => {
        let [low, high] = [Infinity, -Infinity]
        for (let i = axis; i < positions.length; i += 3)
          [low, high] = [Math.min(low, positions[i]), Math.max(high, positions[i])]
        return [low, high]
      })
      const count = positions.length / 3
      primitives.push({
        attributes: {
          POSITION: store(positions, 34962, {
            componentType: 5126,
            count,
            type: 'VEC3',
            min: bounds.map(b => b[0]),
            max: bounds.map(b => b[1]),
          }),
          NORMAL: store(normals, 34962, { componentType: 5126, count, type: 'VEC3' }),
          TEXCOORD_0: store(coordinates, 34962, { componentType: 5126, count, type: 'VEC2' }),
        },
        indices: store(indices, 34963, { componentType: 5125, count: indices.length, type: 'SCALAR' }),
        material: await material(look),
      })
    }
    // One mesh and one node are added per turn of the loop, so the indices already listed in
    // `scenes` fit. The rotation is a quaternion about y, which takes half the angle.
    gltf.meshes.push({ name, primitives })
    gltf.nodes.push({
      name,
      mesh: gltf.meshes.length - 1,
      translation: at,
      rotation: [0, Math.sin(turn / 2), 0, Math.cos(turn / 2)],
    })
  }
  // The total length is known only now, after the last `store`.
  gltf.buffers.push({ uri: 'scene.bin', byteLength: length })
  mkdirSync(folder, { recursive: true })
  writeFileSync(join(folder, 'scene.bin'), Buffer.concat(binary))
  writeFileSync(join(folder, 'scene.gltf'), JSON.stringify(gltf))
}

/** Kept from one scene to the next, by what it looks like: a texture that is painted differently now gets new files. */
async function painted(folder: string, name: string, what: 'color' | 'normal'): Promise<string> {
  const size = sizeOf(name),
    glance = texture(name, 64)
  // A small sample of both sides is hashed into the file name, so a changed look leads to a new
  // path.
  const mark = createHash('sha256').update(glance.color).update(glance.normal).digest('hex').slice(0, 10),
    pathOf = (side: string) => resolve(folder, `${name}-${mark}-${size}-${side}.png`)
  // Both sides are painted together, but the check is for the wanted one. If a run stops between
  // the two, the next request for the absent side paints both again.
  if (!existsSync(pathOf(what))) {
    mkdirSync(folder, { recursive: true })
    const made = paintTexture(name, size)
    for (const side of ['color', 'normal'] as const) {
      const path = pathOf(side)
      await sharp(made[side], { raw: { width: size, height: size, channels: 4 } })
        .removeAlpha()
        .png({ compressionLevel: 3 })
        .toFile(`${path}.${process.pid}`)
      // The rename puts a finished file in place at once, so another process never finds half a
      // picture under the final name. The process id keeps their unfinished files apart.
      renameSync(`${path}.${process.pid}`, path)
    }
  }
  return pathOf(what)
}
