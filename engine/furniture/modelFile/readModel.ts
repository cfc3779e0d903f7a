/*
 * Turns the bytes of a model file back into parts, materials and pictures, checking them on the
 * way. `readModel` checks the header, parses the JSON text and hands it to a `Reader` with the
 * binary data. The `Reader` makes the materials first, since parts refer to them by index, then
 * the lists of each part, then the pictures. Lists and pictures are all copied through `bytes`,
 * which counts down one shared budget, so a `Reader` serves for one `read`.
 */
import { Color } from 'three'

import type { Material, Part } from '../types'
import {
  chunkHeaderLength,
  headerLength,
  longestText,
  marks,
  mostParts,
  mostPictures,
  mostTriangles,
  numbers,
  turnedOver,
  valuesOf,
  type Accessor,
  type Content,
  type Look,
  type ModelFile,
  type Primitive,
} from './glb'
import { plainMaterial } from './plainMaterial'

/**
 * Reads what `writeModel` wrote, and fails for everything else: others sent it, and it is drawn on phones. `name` goes
 * before the names of its materials and textures.
 */
export function readModel(file: Uint8Array, name: string): ModelFile {
  // The bytes may be a view into a larger buffer, so its offset goes along.
  const header = new DataView(file.buffer, file.byteOffset, file.byteLength)
  if (header.getUint32(0, true) !== marks.file || header.getUint32(16, true) !== marks.text) throw new Error('No model')
  const textLength = header.getUint32(12, true)
  if (textLength > longestText) throw new Error('The model has too many parts')
  const dataAt = headerLength + textLength
  const content = JSON.parse(new TextDecoder().decode(file.subarray(headerLength, dataAt))) as Content
  return new Reader(content, file.subarray(dataAt + chunkHeaderLength), name).read()
}

class Reader {
  private readonly materials: Material[]
  /**
   * The bytes of the file that weren't read yet. No data is read twice, because a small file that names the same
   * megabytes a thousand times would fill the device.
   */
  private unread: number

  constructor(
    private readonly content: Content,
    private readonly data: Uint8Array,
    private readonly name: string,
  ) {
    this.unread = data.length
    // Needs `content` and `name`, which are set before the constructor's body runs.
    this.materials = content.materials.map((look, i) => this.materialOf(look, i))
  }

  read(): ModelFile {
    const { meshes, textures = [], images = [] } = this.content
    // Comes before any list is copied, so that too many parts are refused cheaply.
    if (textures.length > mostPictures || meshes.some(({ primitives }) => primitives.length > mostParts))
      throw new Error('The model has too many parts or pictures')
    // The meshes are taken in the order of `details`; the scenes and nodes aren't consulted.
    const [photo, planner, far] = meshes.map(({ primitives }) => primitives.map(own => this.partOf(own)))
    const counts = [photo, planner, far].map(parts => parts.reduce((sum, { indices }) => sum + indices.length / 3, 0))
    if (!counts.every(triangles => triangles && triangles <= mostTriangles))
      throw new Error('The model is empty, or too fine')
    return {
      model: { photo, planner, far },
      pictures: new Map(textures.map(({ source }, i) => [this.textureName(i), this.bytes(images[source].bufferView)])),
    }
  }

  private partOf({ attributes, indices, material }: Primitive): Part {
    if (typeof material !== 'number') throw new Error('A part is broken')
    const part = {
      positions: this.list(attributes.POSITION, 5126, 'VEC3'),
      normals: this.list(attributes.NORMAL, 5126, 'VEC3'),
      uvs: turnedOver(this.list(attributes.TEXCOORD_0, 5126, 'VEC2')),
      indices: this.list(indices, 5125, 'SCALAR'),
      material: this.materials[material],
    }
    // With 9 position values there are 3 corners, which need 9 normal values, 6 uv values and
    // indices below 3.
    const corners = part.positions.length / 3
    const isWhole =
      part.normals.length === corners * 3 && part.uvs.length === corners * 2 && part.indices.length % 3 === 0
    if (!isWhole || !part.material || part.indices.some(i => i >= corners)) throw new Error('A part is broken')
    return part
  }

  private list<Kind extends Accessor['componentType']>(
    accessor: number,
    kind: Kind,
    type: Accessor['type'],
  ): InstanceType<(typeof numbers)[Kind]> {
    const { bufferView, componentType, count } = this.content.accessors[accessor]
    // `bytes` returns a copy with a buffer of its own, so the list spans exactly the view. A
    // length that isn't a multiple of 4 makes the constructor throw.
    const values = new numbers[kind](this.bytes(bufferView).buffer) as InstanceType<(typeof numbers)[Kind]>
    if (componentType !== kind || values.length !== count * valuesOf[type] || !values.every(Number.isFinite))
      throw new Error('A list is broken')
    return values
  }

  /** Copies the data, because lists of numbers must begin at an aligned address. */
  private bytes(view: number): Uint8Array<ArrayBuffer> {
    const { byteOffset, byteLength } = this.content.bufferViews[view]
    // Written as a negation so that a missing or NaN offset, which fails each comparison, is
    // refused too.
    if (!(byteOffset >= 0 && byteLength >= 0 && byteOffset + byteLength <= this.data.length))
      throw new Error('The file is cut off')
    // Taken off before the copy is made. Padding between views is never taken off, so a written
    // file stays within the budget.
    this.unread -= byteLength
    if (this.unread < 0) throw new Error('The file holds more than its length')
    return new Uint8Array(this.data.subarray(byteOffset, byteOffset + byteLength))
  }

  private textureName = (index: number) => `${this.name}/${index}`

  private materialOf({ doubleSided, pbrMetallicRoughness: look }: Look, index: number): Material {
    const [red, green, blue, opacity] = [0, 1, 2, 3].map(i => share(look.baseColorFactor[i]))
    const texture = look.baseColorTexture?.index
    if (texture !== undefined && (typeof texture !== 'number' || !this.content.textures?.[texture]))
      throw new Error('A texture is missing')
    // The file keeps only whether both sides are drawn, so a `thin` of 0.7 comes back as 0.01.
    return {
      ...plainMaterial,
      key: `${this.name} ${index}`,
      color: new Color(red, green, blue).getHex(),
      opacity,
      texture: texture === undefined ? undefined : this.textureName(texture),
      roughness: share(look.roughnessFactor),
      metalness: share(look.metallicFactor),
      thin: doubleSided ? plainMaterial.thin : 0,
    }
  }
}

/** A number from 0 to 1. */
function share(value: unknown): number {
  // A missing value has no default: a colour with three numbers fails here on its opacity, while
  // 1.5 is cut to 1.
  if (typeof value !== 'number' || !Number.isFinite(value)) throw new Error('A material is broken')
  return Math.min(1, Math.max(0, value))
}
