/*
 * Builds small model files in memory and sends them through `load`, `partsOf` and the steps after
 * them, or through `bring` for the whole way. Helpers write a table of known size, so that scale
 * and posture can be measured at the end. Tests of later steps skip the file and hand three.js
 * meshes to `partsOf`. Refusals are told by the error's message, since `Unusable` uses its reason
 * as the message.
 */
import { strFromU8, strToU8, zipSync, zlibSync } from 'fflate'
import {
  BoxGeometry,
  BufferAttribute,
  type BufferGeometry,
  DataTexture,
  Group,
  Mesh,
  type MeshPhongMaterial,
  MeshStandardMaterial,
  PlaneGeometry,
  SphereGeometry,
  Triangle,
  Vector3,
} from 'three'
import { expect, test } from 'vitest'

import { bring } from './bring'
import { inAllDetails } from './inAllDetails'
import { load } from './load'
import { withOwnBacks } from './ownBacks'
import { partsOf } from './partsOf'
import { guessPosture, unitsFor } from './posture'
import { standing } from './standing'
import { fbx } from '../../fixtures/fbx'
import { build } from '../../furniture/kinds'
import { rangeOf } from '../../furniture/modelFile/rangeOf'
import { readModel } from '../../furniture/modelFile/readModel'
import { writeModel } from '../../furniture/modelFile/writeModel'

/** A table, one metre in `unit`, as a program with that axis upwards writes it. */
function table(unit: number, up: 'y' | 'z') {
  const { parts } = build({ kind: 'diningTable', values: {} }, 'planner')
  // One corner for each index, so that three in a row make a triangle and the writers need no
  // index list.
  const corners = parts.flatMap(({ positions, indices }) =>
    Array.from(indices, i => {
      const [x = 0, y = 0, z = 0] = Array.from(positions.slice(i * 3, i * 3 + 3), metres => metres * unit)
      // A quarter turn about x: up (0, 1, 0) becomes (0, 0, 1). Without the minus sign the table
      // would be mirrored and its faces turned inside out.
      return up === 'y' ? [x, y, z] : [x, -z, y]
    }),
  )
  return { corners, size: rangeOf(parts.map(({ positions }) => positions)) }
}
/**
 * Faces count corners from 1, and one is written at each third corner: `i` = 3 gives `f 4 5 6`.
 */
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
  // `formatOf` knows a binary STL by this count, which has to agree with the length of the file.
  file.setUint32(80, corners.length / 3, true)
  // A triangle takes a normal of 12 bytes, left at zero, three corners of 12 and two bytes more.
  // The y of corner 4 goes to 84 + 50 + 12 + 12 + 4 = 162.
  corners.forEach((corner, i) =>
    corner.forEach((value, k) => file.setFloat32(84 + Math.floor(i / 3) * 50 + 12 + (i % 3) * 12 + k * 4, value, true)),
  )
  return new Uint8Array(file.buffer)
}
/** As some programs write it: the ends of lists and brackets are out of place. */
const untidyFBX = (corners: number[][]) =>
  strToU8(
    strFromU8(fbx(corners))
      .replace(/^(\t+a: .*)/gm, '$1,')
      .replace(/^\t+}/gm, '\t}'),
  )

test.each([
  ['obj in centimetres', 100, 'y', obj],
  ['obj in metres, drawn lying', 1, 'z', obj],
  ['stl in millimetres', 1000, 'z', stl],
  ['fbx with a camera, drawn lying', 100, 'z', fbx],
  ['fbx in metres that are called centimetres', 1, 'z', fbx],
  ['fbx that is untidy', 100, 'z', untidyFBX],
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
  // A table upside down is as tall and also stands on the floor, so it would pass the checks
  // above. Only the count of corners in the upper half tells the difference.
  expect(heights.filter(height => height > max[1] / 2).length).toBeGreaterThan(heights.length / 2)
})

test('files beside a model in its archive are found by their names without folders', async () => {
  // Folders and capitals differ from the `C:\things\looks.mtl` that the model names. The red
  // colour proves that the two were matched.
  const files = { '../../table.obj': obj(table(1, 'y').corners), '/etc/Looks.mtl': strToU8('newmtl paint\nKd 1 0 0') }
  const loaded = await load(new Uint8Array(zipSync(files)))
  expect(loaded && partsOf(loaded.object, 'own').parts.map(({ material }) => material.color)).toEqual([0xff0000])
})

// The Mac's name holds u and a combining mark in UTF-8, the bytes cc 88; the other has the single
// byte 81 of an old code page.
test.each([
  ['a Mac', 'Tu\xcc\x88r'],
  ['Windows', 'T\x81r'],
])('a name with an accent is found in an archive that %s has packed', async (_, packed) => {
  // The placeholder is as long as the packed name, five bytes or three, so that lengths and
  // offsets in the archive still hold after the swap.
  const place = '_'.repeat(packed.length)
  const model = strToU8(strFromU8(obj(table(1, 'y').corners)).replace('looks', 'Tür'))
  const archive = zipSync({ 'a.obj': model, [`${place}.mtl`]: strToU8('newmtl paint\nKd 1 0 0') })
  const loaded = await load(strToU8(strFromU8(archive, true).replaceAll(place, packed), true))
  expect(loaded && partsOf(loaded.object, 'own').parts.map(({ material }) => material.color)).toEqual([0xff0000])
})

test('an archive that says that it holds too much is not unpacked', async () => {
  const bomb = new Uint8Array(zipSync({ 'a.obj': strToU8('v 0 0 0') }))
  // Byte 22 of an entry's header holds its unpacked size. It now claims 1 GiB for a few bytes, and
  // the claim has to be enough for the refusal.
  new DataView(bomb.buffer).setUint32(22, 2 ** 30, true)
  await expect(load(bomb)).rejects.toThrow('tooMuchPacked')
})

test('an FBX file whose lists would fill the memory is not read', async () => {
  // Zeros pack into very little, yet the nine copies below would unpack to 450 MiB.
  const packed = zlibSync(new Uint8Array(50 * 2 ** 20))
  // Before a packed list stand its encoding, 1 for zlib, and its packed length. No elements
  // surround the lists here, so the refusal has to come from the lists themselves.
  const list = new Uint8Array([...new Uint8Array(new Uint32Array([1, packed.length]).buffer), ...packed])
  const file = new Uint8Array([
    ...strToU8('Kaydara FBX Binary  '),
    ...Array(9)
      .fill([...list])
      .flat(),
  ])
  await expect(load(file)).rejects.toThrow('tooMuchPacked')
})

test('an archive in archives without end is no model', async () => {
  const pack = (file: Uint8Array) => zipSync({ 'inner.zip': file })
  const model = zipSync({ 'a.obj': obj(table(1, 'y').corners) })
  // One archive inside another is still opened; the deeper nesting gives undefined and no error.
  expect(await load(new Uint8Array(pack(model)))).toBeDefined()
  expect(await load(new Uint8Array(pack(pack(pack(model)))))).toBeUndefined()
})

test.each(['', 'Dear neighbour', '{"name": "package"}'])('"%s" is no model', async text => {
  await expect(load(new Uint8Array(strToU8(text)))).resolves.toBeUndefined()
})

/** Some points, or what is changed in this file. */
const gltf = (change: object) =>
  strToU8(
    JSON.stringify({
      asset: { version: '2.0' },
      scene: 0,
      scenes: [{ nodes: [0] }],
      nodes: [{ mesh: 0 }],
      meshes: [{ primitives: [{ attributes: { POSITION: 0 }, mode: 0 }] }],
      accessors: [{ componentType: 5126, count: 3, type: 'VEC3' }],
      ...change,
    }),
  )
/**
 * Three corners of three 4-byte numbers make the 36 bytes, in a file that isn't handed over.
 */
const besideIt = {
  accessors: [{ bufferView: 0, componentType: 5126, count: 3, type: 'VEC3' }],
  bufferViews: [{ buffer: 0, byteLength: 36 }],
  buffers: [{ byteLength: 36, uri: 'table.bin' }],
}

// `JSON.stringify` leaves out keys that are undefined, so the first file has no scenes. Primitive
// mode 0 means points, which make no triangles.
test.each([
  ['has no scene', gltf({ scenes: undefined }), 'empty'],
  ['has only points', gltf({}), 'empty'],
  [
    'reaches into infinity',
    stl([
      [0, 0, 0],
      [1, 0, 0],
      [0, Infinity, 0],
    ]),
    'empty',
  ],
  ['lacks the file beside it', gltf(besideIt), 'incomplete'],
  ['is no model', strToU8('Dear neighbour'), 'unreadable'],
  ['comes from before 2011', strToU8('; FBX 6.1.0 project file\nFBXVersion: 6100'), 'tooOld'],
])('a file that %s is refused with the reason', async (_, file, reason) => {
  await expect(bring(`data:;base64,${Buffer.from(file).toString('base64')}`)).rejects.toThrow(reason)
})

const fbxCustom = { up: 'y', metres: 0.01, isUnitLoose: true } as const

// Each row gives the convention, the length in the file and the metres expected. A loose unit
// gives way when the size would be odd: 20 in an STL file stays 20 mm, but 2 becomes 2 m. Without
// a unit, 220 counts as centimetres and 300 as millimetres.
test.each([
  ['an STL file in millimetres', { up: 'z', isLoose: true, metres: 0.001 }, 20, 0.02],
  ['an STL file in metres', { up: 'z', isLoose: true, metres: 0.001 }, 2, 2],
  ['a boat in metres', { up: 'y', metres: 1 }, 13, 13],
  ['a chair whose centimetres are called metres', { up: 'y', metres: 1 }, 90, 0.9],
  ['a shelf without a unit', { up: 'y', isLoose: true }, 300, 0.3],
  ['a sofa without a unit', { up: 'y', isLoose: true }, 220, 2.2],
  ['a sofa in millimetres that are called centimetres', fbxCustom, 2200, 2.2],
  ['a bed that an FBX file makes ten times too large', { ...fbxCustom, metres: 1 }, 11, 1.1],
  ['a tiny model without a unit', { up: 'y', isLoose: true }, 0.012, 1.2],
] as const)('%s is as large as furniture can be, and can be enlarged', (_, convention, length, metres) => {
  const { parts } = partsOf(new Mesh(new BoxGeometry(length, length / 2, length / 2)), 'own')
  const unit = guessPosture(parts, convention).metres
  expect(unit * length).toBeCloseTo(metres)
  const sizes = unitsFor(parts, unit).map(own => own * length)
  // Larger sizes are asked for only below 100 m: 0.02 m must also offer 0.2, 2 and 20 m, the boat
  // of 13 m nothing more.
  for (const times of [1, 10, 100, 1000].filter(own => own * metres < 100))
    expect(sizes).toContainEqual(expect.closeTo(metres * times))
})

test('a hook from Blender is small and a boat long: that program states the unit in which it writes', async () => {
  const sizes = [3, 1300].map(async length => {
    // The middle corner is one unit higher, which gives the triangle an area and leaves `length`
    // its longest side.
    const corners = [0, length, length / 2].map((x, i) => [x, i % 2, 0])
    const loaded = await load(new Uint8Array(fbx(corners, 'Blender (stable FBX IO) - 3.2.2')))
    return loaded && guessPosture(partsOf(loaded.object, 'own').parts, loaded.convention).metres * length
  })
  expect(await Promise.all(sizes)).toEqual([expect.closeTo(0.03), expect.closeTo(13)])
})

test('what is drawn in centimetres and calls them inches can get its true size', () => {
  const { parts } = partsOf(new Mesh(new BoxGeometry(50, 90, 50)), 'own')
  const { metres } = guessPosture(parts, { up: 'y', metres: 0.0254 })
  // Which unit is guessed is left open. 90 inches are 2.29 m, and the choice must also hold 0.01,
  // which makes them 90 cm.
  expect(unitsFor(parts, metres)).toEqual(expect.arrayContaining([metres, 0.01]))
})

test('colours are as bright as where they were drawn: Blender writes how much light they reflect', async () => {
  const { corners } = table(1, 'y')
  const looks = 'newmtl paint\nKd 0.5 0.5 0.5'
  const zipped = (text: string) => zipSync({ 'a.obj': obj(corners), 'looks.mtl': strToU8(text) })
  const colors = [
    fbx(corners),
    zipped(looks),
    fbx(corners, 'Blender (stable FBX IO) - 3.2.2'),
    zipped(`# Blender 3.6.0 MTL File: 'table.blend'\n${looks}`),
  ].map(async file => {
    const loaded = await load(new Uint8Array(file))
    return loaded && partsOf(loaded.object, 'own').parts[0].material.color.toString(16)
  })
  // 0.5 of the scale is 127.5 of 255, or 80 in hexadecimal. 0.5 of linear light is about 0.735 in
  // sRGB, which is bc.
  expect(await Promise.all(colors)).toEqual(['808080', '808080', 'bcbcbc', 'bcbcbc'])
})

test('a surface that brings its own back is seen from one side only, or the back would show through', () => {
  // The back lies in the same plane and faces the other way; the sheet, one unit in front, has no
  // such partner.
  const back = new PlaneGeometry().rotateY(Math.PI)
  const [sheet, paint] = [new PlaneGeometry().translate(0, 0, 1), new MeshStandardMaterial()]
  const { parts } = partsOf(
    new Group().add(...[new PlaneGeometry(), back, sheet].map(own => new Mesh(own, paint))),
    'own',
  )
  const own = withOwnBacks(parts)
  // Written and read again, so that the difference has to survive in the file as well.
  const { model } = readModel(writeModel({ model: { photo: own, planner: own, far: own }, pictures: new Map() }), 'own')
  const triangles = model.photo.map(({ indices, material }) => [indices.length / 3, material.thin > 0])
  expect(triangles).toEqual([
    [2, true],
    [4, false],
  ])
})

test('a detailed model that brings its own backs is lit from outside, also with fewer details', async () => {
  const ball = new SphereGeometry(1, 60, 60)
  // Reversing the whole list reverses the corner order of each triangle, so the copy faces
  // inwards. Its normals are computed anew to match.
  const inside = ball.clone().setIndex([...(ball.index?.array ?? [])].reverse())
  inside.computeVertexNormals()
  const paint = new MeshStandardMaterial()
  const { parts } = partsOf(new Group().add(new Mesh(ball, paint), new Mesh(inside, paint)), 'own')
  // One ball alone has 7,080 triangles, more than the 4,000 for planning and the 250 for afar, so
  // both levels have to be simplified.
  const { planner, far } = await inAllDetails(withOwnBacks(parts))
  for (const { positions, normals, indices } of [...planner, ...far]) {
    const at = (list: Float32Array, i: number) => new Vector3().fromArray(list, indices[i] * 3)
    // A face is dark when its corner order points one way and the normal of its first corner the
    // other, which makes their dot product negative.
    const isDark = (_: unknown, i: number) => {
      const face = new Triangle(...([0, 1, 2].map(k => at(positions, i * 3 + k)) as [Vector3, Vector3, Vector3]))
      return face.getNormal(new Vector3()).dot(at(normals, i * 3)) < 0
    }
    expect(Array.from({ length: indices.length / 3 }, isDark)).not.toContain(true)
  }
})

test('what a common scanning program calls "Tr 1" is opaque', async () => {
  // Read as transparency, `Tr 1` would make the table invisible.
  const files = { 'a.obj': obj(table(1, 'y').corners), 'looks.mtl': strToU8('newmtl paint\nKd 1 0 0\nTr 1.000000') }
  const loaded = await load(new Uint8Array(zipSync(files)))
  expect(loaded && partsOf(loaded.object, 'own').parts.map(({ material }) => material.opacity)).toEqual([1])
})

test('a surface is as metallic and rough as the picture says that covers it', () => {
  // Rough wood on the left, smooth metal on the right.
  const picture = new DataTexture(new Uint8Array([0, 204, 0, 255, 0, 51, 255, 255]), 2, 1)
  // three.js takes roughness from green and metalness from blue: the left pixel says 204 / 255 =
  // 0.8 and 0, the right one 0.2 and 1.
  const shine = { metalness: 1, metalnessMap: picture, roughness: 1, roughnessMap: picture }
  const wood = new PlaneGeometry()
  // Four corners at (0.2, 0.2) keep the surface on the left pixel; the mean of the picture would
  // give 0.5 for both.
  wood.setAttribute('uv', new BufferAttribute(new Float32Array(8).fill(0.2), 2))
  const { parts } = partsOf(new Mesh(wood, new MeshStandardMaterial(shine)), 'own')
  expect(parts.map(({ material }) => [material.metalness, material.roughness])).toEqual([[0, 0.8]])
})

test('a mesh without normals gets some, though others of the same colour have theirs', async () => {
  const bare = new BoxGeometry().translate(2, 0, 0)
  bare.deleteAttribute('normal')
  const paint = new MeshStandardMaterial()
  const { parts } = partsOf(new Group().add(new Mesh(new BoxGeometry(), paint), new Mesh(bare, paint)), 'own')
  // A normal left at zero has length 0 and fails here.
  for (const { normals } of (await inAllDetails(parts)).photo)
    for (let i = 0; i < normals.length; i += 3) expect(Math.hypot(...normals.subarray(i, i + 3))).toBeCloseTo(1)
})

test('an FBX file may have a tiled texture and colours that move', async () => {
  // The last corner of a polygon is stored as -(index + 1), so 0, 1, -3 is the triangle 0, 1, 2.
  // The connections tie the texture to the diffuse colour and lead the curve through its node to
  // the emissive one.
  const text = `; FBX 7.4.0 project file
FBXHeaderExtension:  {
	FBXVersion: 7400
}
Objects:  {
	Geometry: 1, "Geometry::", "Mesh" {
		Vertices: *9 {
			a: 0,0,0,100,0,0,0,100,0
		}
		PolygonVertexIndex: *3 {
			a: 0,1,-3
		}
		LayerElementUV: 0 {
			MappingInformationType: "ByPolygonVertex"
			ReferenceInformationType: "Direct"
			UV: *6 {
				a: 0,0,1,0,0,1
			}
		}
	}
	Model: 2, "Model::tile", "Mesh" {
	}
	Material: 3, "Material::paint", "" {
		ShadingModel: "phong"
	}
	Texture: 4, "Texture::tiles", "" {
		FileName: "tiles.png"
		Properties70:  {
			P: "Scaling", "Vector", "", "A",2,3,1
		}
	}
	AnimationStack: 5, "AnimStack::Take", "" {
	}
	AnimationLayer: 6, "AnimLayer::Base", "" {
	}
	AnimationCurveNode: 7, "AnimCurveNode::EmissiveColor", "" {
	}
	AnimationCurve: 8, "AnimCurve::", "" {
		KeyTime: *1 {
			a: 0
		}
		KeyValueFloat: *1 {
			a: 1
		}
	}
}
Connections:  {
	C: "OO",2,0
	C: "OO",1,2
	C: "OO",3,2
	C: "OP",4,3, "DiffuseColor"
	C: "OO",6,5
	C: "OO",7,6
	C: "OP",7,3, "EmissiveColor"
	C: "OP",8,7, "d|X"
}
`
  const loaded = await load(new Uint8Array(strToU8(text)))
  const mesh = loaded?.object.getObjectByName('tile') as Mesh<BufferGeometry, MeshPhongMaterial>
  expect(mesh.material.map?.repeat.toArray()).toEqual([2, 3])
})

/** An element of a packed FBX file: its name, its values and what lies in it. */
type Packed = [name: string, values: (number | string | number[])[], inner?: Packed[]]

function packedFBX(elements: Packed[]) {
  const whole = (...values: number[]) => new Uint8Array(Int32Array.from(values).buffer)
  const file = [...strToU8('Kaydara FBX Binary  \0\x1a\0'), ...whole(7400)]
  const write = ([name, values, inner = []]: Packed) => {
    const start = file.length
    // An element begins with the place of its end, the number of its values and their size in
    // bytes, which stays 0 here. The end is known only after the inner elements are written, so a
    // zero holds its place.
    file.push(...whole(0, values.length, 0), name.length, ...strToU8(name))
    // A letter tells the type of each value. Texts and lists then give their length, and a list
    // also 0 for not packed and its size in bytes.
    for (const value of values)
      if (typeof value === 'number') file.push(...strToU8('I'), ...whole(value))
      else if (typeof value === 'string') file.push(...strToU8('S'), ...whole(value.length), ...strToU8(value))
      else file.push(...strToU8('i'), ...whole(value.length, 0, value.length * 4), ...whole(...value))
    inner.forEach(write)
    // It begins with the place where it ends.
    file.splice(start, 4, ...whole(file.length))
  }
  elements.forEach(write)
  // An element that ends at 0 closes the list, so zeros follow the last one.
  return new Uint8Array([...file, ...new Uint8Array(192)])
}

test('a packed FBX file may have colours that move', async () => {
  // Unlike in the text file above, the curve's node hangs on the material with no animation layer
  // or stack. The one triangle must still arrive.
  const file = packedFBX([
    [
      'Objects',
      [],
      [
        [
          'Geometry',
          [1, '', 'Mesh'],
          [
            ['Vertices', [[0, 0, 0, 100, 0, 0, 0, 100, 0]]],
            ['PolygonVertexIndex', [[0, 1, -3]]],
          ],
        ],
        ['Model', [2, 'board', 'Mesh']],
        ['Material', [3, 'paint', ''], [['ShadingModel', ['phong']]]],
        ['AnimationCurveNode', [4, 'EmissiveColor', '']],
        [
          'AnimationCurve',
          [5, '', ''],
          [
            ['KeyTime', [[0]]],
            ['KeyValueFloat', [[1]]],
          ],
        ],
      ],
    ],
    [
      'Connections',
      [],
      [
        ['C', ['OO', 2, 0]],
        ['C', ['OO', 1, 2]],
        ['C', ['OO', 3, 2]],
        ['C', ['OP', 4, 3, 'EmissiveColor']],
        ['C', ['OP', 5, 4, 'd|X']],
      ],
    ],
  ])
  const loaded = await load(file)
  expect(loaded && partsOf(loaded.object, 'own').parts.map(({ indices }) => indices.length)).toEqual([3])
})
