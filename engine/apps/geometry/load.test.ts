import { strToU8, zipSync, zlibSync } from 'fflate'
import { expect, test } from 'vitest'

import { load } from './load'
import { partsOf } from './partsOf'
import { guessPosture } from './posture'
import { standing } from './standing'
import { TooMuchToUnpack } from './unpack'
import { build } from '../../furniture/kinds'
import { rangeOf } from '../../furniture/modelFile/rangeOf'

/** A table, one metre in `unit`, as a program with that axis upwards writes it. */
function table(unit: number, up: 'y' | 'z') {
  const { parts } = build({ kind: 'diningTable', values: {} }, 'planner')
  const corners = parts.flatMap(({ positions, indices }) =>
    Array.from(indices, i => {
      const [x = 0, y = 0, z = 0] = Array.from(positions.slice(i * 3, i * 3 + 3), metres => metres * unit)
      return up === 'y' ? [x, y, z] : [x, -z, y]
    }),
  )
  return { corners, size: rangeOf(parts.map(({ positions }) => positions)) }
}
const obj = (corners: number[][]) =>
  strToU8(
    [
      'mtllib C:\\things\\looks.mtl',
      'usemtl paint',
      ...corners.map(corner => `v ${corner.join(' ')}`),
      ...corners.flatMap((_, i) => (i % 3 ? [] : [`f ${i + 1} ${i + 2} ${i + 3}`])),
    ].join('\n'),
  )
function stl(corners: number[][]) {
  const file = new DataView(new ArrayBuffer(84 + (corners.length / 3) * 50))
  file.setUint32(80, corners.length / 3, true)
  corners.forEach((corner, i) =>
    corner.forEach((value, k) => file.setFloat32(84 + Math.floor(i / 3) * 50 + 12 + (i % 3) * 12 + k * 4, value, true)),
  )
  return new Uint8Array(file.buffer)
}

test.each([
  ['obj in centimetres', 100, 'y', obj],
  ['obj in metres, drawn lying', 1, 'z', obj],
  ['stl in millimetres', 1000, 'z', stl],
] as const)('a table stands on its legs, as large as it is: %s', async (_, unit, up, write) => {
  const { corners, size } = table(unit, up)
  const loaded = await load(new Uint8Array(write(corners)))
  if (!loaded) throw new Error('It could not be read')
  const { parts } = partsOf(loaded.object, 'own')
  const { photo } = standing({ photo: parts, planner: parts, far: parts }, guessPosture(parts, loaded.convention))
  const { min, max } = rangeOf(photo.map(({ positions }) => positions))
  expect(max[1] - min[1]).toBeCloseTo(size.max[1] - size.min[1], 3)
  expect(min[1]).toBeCloseTo(0, 5)
  // The table's top is above its legs.
  const heights = photo.flatMap(({ positions }) => Array.from(positions).filter((_, i) => i % 3 === 1))
  expect(heights.filter(height => height > max[1] / 2).length).toBeGreaterThan(heights.length / 2)
})

test('files beside a model in its archive are found by their names without folders', async () => {
  const files = { '../../table.obj': obj(table(1, 'y').corners), '/etc/Looks.mtl': strToU8('newmtl paint\nKd 1 0 0') }
  const loaded = await load(new Uint8Array(zipSync(files)))
  expect(loaded && partsOf(loaded.object, 'own').parts.map(({ material }) => material.color)).toEqual([0xff0000])
})

test('an archive that says that it holds too much is not unpacked', async () => {
  const bomb = new Uint8Array(zipSync({ 'a.obj': strToU8('v 0 0 0') }))
  new DataView(bomb.buffer).setUint32(22, 2 ** 30, true)
  await expect(load(bomb)).rejects.toThrow(TooMuchToUnpack)
})

test('an FBX file whose lists would fill the memory is not read', async () => {
  const packed = zlibSync(new Uint8Array(50 * 2 ** 20))
  const list = new Uint8Array([...new Uint8Array(new Uint32Array([1, packed.length]).buffer), ...packed])
  const file = new Uint8Array([
    ...strToU8('Kaydara FBX Binary  '),
    ...Array(9)
      .fill([...list])
      .flat(),
  ])
  await expect(load(file)).rejects.toThrow(TooMuchToUnpack)
}, 60_000)

test('an archive in archives without end is no model', async () => {
  const pack = (file: Uint8Array) => zipSync({ 'inner.zip': file })
  const model = zipSync({ 'a.obj': obj(table(1, 'y').corners) })
  expect(await load(new Uint8Array(pack(model)))).toBeDefined()
  expect(await load(new Uint8Array(pack(pack(pack(model)))))).toBeUndefined()
})

test.each(['', 'Dear neighbour', '{"name": "package"}'])('"%s" is no model', async text => {
  await expect(load(new Uint8Array(strToU8(text)))).resolves.toBeUndefined()
})
