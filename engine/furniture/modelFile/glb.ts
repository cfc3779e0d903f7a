import type { BroughtModel } from '../kinds/uploaded'
import type { Detail } from '../types'

/**
 * The file in which a user's model is kept: a common .glb that has a scene for each detail. Other programs show the first
 * one, which is the finest.
 */
export interface ModelFile {
  model: BroughtModel
  /** JPEG files, by the texture names in the model's materials. */
  pictures: Map<string, Uint8Array>
}

/** The details in the order of the file's scenes. */
export const details = ['photo', 'planner', 'far'] as const satisfies Detail[]
/** The most triangles that a phone can draw and keep in memory. */
export const mostTriangles = 200_000

/** The most textures that it can keep: each takes 4 MB, however small its picture is. */
export const mostPictures = 50
/** The most parts of one detail, as each is drawn by itself. */
export const mostParts = 1000

/** Bytes of the text that lists all this. */
export const longestText = 4 * 2 ** 20

export const marks = { file: 0x46546c67, text: 0x4e4f534a, data: 0x004e4942 }
/** Bytes before the text, and between the text and the data. */
export const headerLength = 20
export const chunkHeaderLength = 8

export const numbers = { 5125: Uint32Array, 5126: Float32Array } as const
export const valuesOf = { SCALAR: 1, VEC2: 2, VEC3: 3 } as const

/** The part of the format that is used here. */
export interface Content {
  asset: { version: string }
  scene: number
  scenes: { name: string; nodes: number[] }[]
  nodes: { mesh: number }[]
  meshes: { primitives: Primitive[] }[]
  materials: Look[]
  accessors: Accessor[]
  bufferViews: { buffer: 0; byteOffset: number; byteLength: number }[]
  buffers: { byteLength: number }[]
  textures?: { source: number }[]
  images?: { bufferView: number; mimeType: 'image/jpeg' }[]
}
export interface Accessor {
  bufferView: number
  componentType: keyof typeof numbers
  type: keyof typeof valuesOf
  count: number
  min?: number[]
  max?: number[]
}
export interface Primitive {
  attributes: { POSITION: number; NORMAL: number; TEXCOORD_0: number }
  indices: number
  material: number
}
export interface Look {
  doubleSided: boolean
  alphaMode: 'OPAQUE' | 'BLEND'
  pbrMetallicRoughness: {
    baseColorFactor: number[]
    baseColorTexture?: { index: number }
    roughnessFactor: number
    metallicFactor: number
  }
}

/** v runs up here, and down in the file. */
export const turnedOver = (uvs: Float32Array) => uvs.map((value, i) => (i % 2 ? -value : value))
