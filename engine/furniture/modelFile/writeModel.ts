/*
 * Packs a model and its pictures into one binary glTF file. `writeModel` first puts the pictures
 * and then the lists of each part into a `Data`, which hands back the index that the JSON uses for
 * each. `packed` then joins header, JSON and data. The JSON can be written only after all has been
 * added, since it holds the total length and the full list of materials.
 */
import { Color } from 'three'

import type { Material } from '../types'
import {
  chunkHeaderLength,
  details,
  headerLength,
  marks,
  turnedOver,
  valuesOf,
  type Accessor,
  type Content,
  type Look,
  type ModelFile,
} from './glb'
import { rangeOf } from './rangeOf'

export function writeModel({ model, pictures }: ModelFile): Uint8Array<ArrayBuffer> {
  const data = new Data()
  const images = [...pictures.values()].map(file => ({ bufferView: data.add(file), mimeType: 'image/jpeg' as const }))
  const textures = [...pictures.keys()]
  const materials = new Map<string, Material>()
  const lookOf = (material: Material) => {
    materials.set(material.key, material)
    // A key that comes again keeps its first place in the map, so earlier indices stay right:
    // `wood`, `linen`, `wood` give 0, 1, 0.
    return [...materials.keys()].indexOf(material.key)
  }
  const meshes = details.map(detail => ({
    primitives: model[detail].map(({ positions, normals, uvs, indices, material }) => ({
      attributes: {
        POSITION: data.list(positions, 'VEC3', rangeOf([positions])),
        NORMAL: data.list(normals, 'VEC3'),
        TEXCOORD_0: data.list(turnedOver(uvs), 'VEC2'),
      },
      indices: data.list(indices, 'SCALAR'),
      material: lookOf(material),
    })),
  }))
  return packed(
    {
      asset: { version: '2.0' },
      scene: 0,
      scenes: details.map((name, i) => ({ name, nodes: [i] })),
      nodes: details.map((_, mesh) => ({ mesh })),
      meshes,
      materials: [...materials.values()].map(material => lookFor(material, textures)),
      accessors: data.accessors,
      bufferViews: data.views,
      buffers: [{ byteLength: data.length }],
      // The format knows no empty lists.
      ...(images.length && { images, textures: images.map((_, source) => ({ source })) }),
    },
    data,
  )
}

/** Collects all lists and pictures, one after the other. */
class Data {
  readonly accessors: Accessor[] = []
  readonly views: Content['bufferViews'] = []
  readonly chunks: Uint8Array[] = []
  length = 0

  add(bytes: Uint8Array): number {
    // Fills up to a multiple of 4, where numbers must begin: 5 bytes get 3 more, 8 get none. The
    // view's length leaves the padding out, so a picture comes back at its own size.
    const padding = -bytes.length & 3
    this.chunks.push(bytes, new Uint8Array(padding))
    const byteOffset = this.length
    this.length += bytes.length + padding
    return this.views.push({ buffer: 0, byteOffset, byteLength: bytes.length }) - 1
  }

  list(values: Float32Array | Uint32Array, type: Accessor['type'], range?: Pick<Accessor, 'min' | 'max'>): number {
    // A view on the same memory; the values are copied only in `packed`.
    const bufferView = this.add(new Uint8Array(values.buffer, values.byteOffset, values.byteLength))
    const componentType = values instanceof Uint32Array ? 5125 : 5126
    return this.accessors.push({ bufferView, componentType, type, count: values.length / valuesOf[type], ...range }) - 1
  }
}

function packed(content: Content, { chunks, length }: Data): Uint8Array<ArrayBuffer> {
  const text = new TextEncoder().encode(JSON.stringify(content))
  const textLength = text.length + (-text.length & 3)
  const dataAt = headerLength + textLength
  const file = new Uint8Array(dataAt + chunkHeaderLength + length)
  const header = new DataView(file.buffer)
  const write = (at: number, ...values: number[]) =>
    values.forEach((value, i) => header.setUint32(at + i * 4, value, true))
  // In order: mark, format version, length of the whole file, length of the text, mark of the
  // text.
  write(0, marks.file, 2, file.length, textLength, marks.text)
  // Spaces fill the padding because JSON allows them at its end, where zero bytes would break the
  // parsing.
  file.fill(0x20, headerLength, dataAt).set(text, headerLength)
  write(dataAt, length, marks.data)
  let at = dataAt + chunkHeaderLength
  for (const chunk of chunks) {
    file.set(chunk, at)
    at += chunk.length
  }
  return file
}

function lookFor({ color, texture, roughness, metalness, thin, opacity }: Material, textures: readonly string[]): Look {
  // A texture that isn't among the pictures gives -1, and the material is written with its colour
  // alone.
  const index = texture === undefined ? -1 : textures.indexOf(texture)
  return {
    doubleSided: thin > 0,
    alphaMode: opacity < 1 ? 'BLEND' : 'OPAQUE',
    pbrMetallicRoughness: {
      baseColorFactor: [...new Color(color).toArray(), opacity],
      ...(index >= 0 && { baseColorTexture: { index } }),
      roughnessFactor: roughness,
      metallicFactor: metalness,
    },
  }
}
