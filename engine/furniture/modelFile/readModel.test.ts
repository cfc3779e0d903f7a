import { expect, it } from 'vitest'

import { headerLength } from './glb'
import { plainMaterial } from './plainMaterial'
import { readModel } from './readModel'
import { writeModel } from './writeModel'

it('a small file that names the same triangles thousands of times is refused before it fills the memory', () => {
  const part = {
    positions: new Float32Array(9).fill(1),
    normals: new Float32Array(9),
    uvs: new Float32Array(6),
    indices: new Uint32Array([0, 1, 2]),
    material: { ...plainMaterial, key: 'wood' },
  }
  const file = writeModel({ model: { photo: [part], planner: [part], far: [part] }, pictures: new Map() })
  expect(readModel(file, 'chair').model.far[0].positions).toEqual(part.positions)

  const dot = new Uint8Array(4)
  const pictures = new Map(Array.from({ length: 51 }, (_, i) => [`${i}`, dot]))
  const colourful = writeModel({ model: { photo: [part], planner: [part], far: [part] }, pictures })
  expect(() => readModel(colourful, 'colourful')).toThrow('too many')

  const length = new DataView(file.buffer).getUint32(12, true)
  const content = JSON.parse(new TextDecoder().decode(file.subarray(headerLength, headerLength + length)))
  for (const { primitives } of content.meshes.slice(1)) primitives.push(...Array(900).fill(primitives[0]))
  const text = new TextEncoder().encode(JSON.stringify(content))
  const bomb = new Uint8Array([...file.subarray(0, headerLength), ...text, ...file.subarray(headerLength + length)])
  new DataView(bomb.buffer).setUint32(12, text.length, true)
  expect(() => readModel(bomb, 'bomb')).toThrow('more than its length')
})
