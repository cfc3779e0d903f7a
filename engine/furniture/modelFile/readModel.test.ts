/*
 * Checks that `readModel` accepts what `writeModel` makes and refuses files that are too costly or
 * impossible to draw. Both tests start from one tiny valid model. Where the JSON must be wrong,
 * `retold` edits it and leaves the binary data as it was.
 */
import { expect, it } from 'vitest'

import { headerLength, type Content } from './glb'
import { plainMaterial } from './plainMaterial'
import { readModel } from './readModel'
import { writeModel } from './writeModel'

/**
 * One triangle, the least that passes the check for empty details.
 */
const part = {
  positions: new Float32Array(9).fill(1),
  normals: new Float32Array(9),
  uvs: new Float32Array(6),
  indices: new Uint32Array([0, 1, 2]),
  material: { ...plainMaterial, key: 'wood' },
}
const whole = { model: { photo: [part], planner: [part], far: [part] }, pictures: new Map<string, Uint8Array>() }

/** The file with another text before its data. */
function retold(file: Uint8Array, change: (content: Content) => void): Uint8Array {
  const length = new DataView(file.buffer).getUint32(12, true)
  const content = JSON.parse(new TextDecoder().decode(file.subarray(headerLength, headerLength + length))) as Content
  change(content)
  const text = new TextEncoder().encode(JSON.stringify(content))
  const changed = new Uint8Array([...file.subarray(0, headerLength), ...text, ...file.subarray(headerLength + length)])
  // The reader finds the data through this length, so it must follow the new text.
  new DataView(changed.buffer).setUint32(12, text.length, true)
  return changed
}

it('a small file that names the same triangles thousands of times is refused before it fills the memory', () => {
  const file = writeModel(whole)
  expect(readModel(file, 'chair').model.far[0].positions).toEqual(part.positions)

  const dot = new Uint8Array(4)
  // One more than `mostPictures`.
  const pictures = new Map(Array.from({ length: 51 }, (_, i) => [`${i}`, dot]))
  expect(() => readModel(writeModel({ ...whole, pictures }), 'colourful')).toThrow('too many')

  // 901 parts stay below `mostParts`, so the byte count must stop it. The file holds 3 × 108 bytes
  // of lists, and the third reading in the second detail exceeds them.
  const bomb = retold(file, ({ meshes }) => {
    for (const { primitives } of meshes.slice(1)) primitives.push(...Array(900).fill(primitives[0]))
  })
  expect(() => readModel(bomb, 'bomb')).toThrow('more than its length')
})

it('a model whose looks can’t be drawn is refused, as it would close the homes of those who placed it', () => {
  const file = writeModel({
    model: whole.model,
    pictures: new Map([['wood', new Uint8Array(4)]]),
  })
  const withLook = (look: object) =>
    retold(file, ({ materials }) => Object.assign(materials[0].pbrMetallicRoughness, look))
  expect(readModel(withLook({ baseColorTexture: { index: 0 } }), 'chair').model.far[0].material.texture).toBe('chair/0')
  // `constructor` and, below, `map` are members of every array, so a plain lookup would find
  // something.
  for (const look of [
    { baseColorTexture: { index: 1 } },
    { baseColorTexture: { index: 'constructor' } },
    { roughnessFactor: {} },
    { metallicFactor: null },
    { baseColorFactor: [1, 1, 1] },
  ])
    expect(() => readModel(withLook(look), 'chair'), JSON.stringify(look)).toThrow(/texture|material/)
  const unnamed = retold(file, ({ meshes }) => Object.assign(meshes[0].primitives[0], { material: 'map' }))
  expect(() => readModel(unnamed, 'chair')).toThrow('broken')
})
