import type { Page } from '@playwright/test'
import { strToU8, zipSync } from 'fflate'

import { fbx as writeFBX } from '../engine/fixtures/fbx'
import { build } from '../engine/furniture/kinds'
import { writeModel } from '../engine/furniture/modelFile/writeModel'

/** 3D models that a user might import, each in another format. */

const partsOf = (kind: string) => build({ kind, values: {} }, 'planner').parts

export const glb = () => {
  const parts = partsOf('chair').map(part => ({ ...part, material: { ...part.material, texture: undefined } }))
  return Buffer.from(writeModel({ model: { photo: parts, planner: parts, far: parts }, pictures: new Map() }))
}

/** The model's parts joined into one: corners (three numbers each) and triangles. */
function shapeOf(kind: string) {
  const points: number[] = []
  const corners: number[] = []
  for (const { positions, indices } of partsOf(kind)) {
    const first = points.length / 3
    indices.forEach(corner => corners.push(corner + first))
    points.push(...positions)
  }
  return { points, corners }
}
const byThree = (values: number[]) =>
  Array.from({ length: values.length / 3 }, (_, i) => values.slice(i * 3, i * 3 + 3))

/**
 * An OBJ file whose green is in a picture beside it, in an archive whose names try to lead out of it. It was drawn in
 * inches, and the table lies on its side, which nobody can guess. Only its top is green.
 */
export const zippedObj = () => {
  const { points, corners } = shapeOf('diningTable')
  const heights = byThree(points).map(([, height]) => height)
  const top = Math.max(...heights)
  const faces = (isWanted: (isTop: boolean) => boolean) =>
    byThree(corners)
      .filter(triangle => isWanted(triangle.every(corner => heights[corner] === top)))
      .map(triangle => `f ${triangle.map(corner => corner + 1).join(' ')}`)
  const lines = [
    'mtllib ..\\table.mtl',
    ...byThree(points.map(metres => metres / 0.0254)).map(([x, y, z]) => `v ${-y} ${-z} ${x}`),
    'usemtl paint',
    ...faces(isTop => isTop),
    'usemtl bare',
    ...faces(isTop => !isTop),
  ]
  const looks = strToU8('newmtl paint\nKd 1 1 1\nmap_Kd C:\\paints\\green.png\nnewmtl bare\nKd 1 1 1\n')
  const green = Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAQAAAAECAMAAACeL25MAAAAA1BMVEUZZjM4+ggSAAAACXBIWXMAAAPoAAAD6AG1e1JrAAAAC0lEQVR4nGNgwAQAABQAAX3+Hu4AAAAASUVORK5CYII=',
    'base64',
  )
  const files = { '../../table.obj': strToU8(lines.join('\n')), '/etc/table.mtl': looks, 'green.png': green }
  return Buffer.from(zipSync(files))
}

/** A USDZ file, as phones make when they scan an object. */
export const usdz = () => {
  const { points, corners } = shapeOf('floorLamp')
  const scene = `#usda 1.0
( metersPerUnit = 1 upAxis = "Y" )
def Xform "object" {
  def Mesh "baked_mesh" {
    int[] faceVertexCounts = [${byThree(corners).map(() => 3)}]
    int[] faceVertexIndices = [${corners}]
    point3f[] points = [${byThree(points).map(point => `(${point})`)}]
  }
}`
  return Buffer.from(zipSync({ 'baked_mesh.usda': strToU8(scene) }, { level: 0 }))
}

/** Z points up in it, and it holds a camera. */
export const fbx = () => {
  const { points, corners } = shapeOf('floorLamp')
  const lying = byThree(points.map(metres => metres * 100)).map(([x, y, z]) => [x, -z, y])
  return Buffer.from(writeFBX(corners.map(corner => lying[corner])))
}

/** A red box, half a metre wide, as programs write it that make models small for the web. */
export const compressed = () => {
  const shape =
    'RFJBQ08CAgEBAAAACAwBCwAAA+9aCgEBEFUEXOONRgL/AAEAAQABAAkDAAACAQMJAgABAgEBAQALAwEYGwEQARgEACJ1hQCwGUAAzgAAAAAzA4DNYhYgs5kBAAAAAP8DAAAAAIC+zcxMvpqZGb4AAAA/CgUBAQEGlwFVHa0OVQXnVQEHrQI3rQIHVQGnVQFTrQIHrQIR0HMl0iNkqHFU61GbB/fq6IMMAAAAFQPs3IEAAAAA/wAAAAAAAAAAAAAAAACAPwg='
  const paint =
    'q0tUWCAyMLsNChoKAAAAAAEAAAAEAAAABAAAAAAAAAAAAAAAAQAAAAEAAAAAAAAAaAAAACwAAACUAAAALAAAAAAAAAAAAAAAAAAAAAAAAADAAAAAAAAAABAAAAAAAAAAEAAAAAAAAAAsAAAAAAAAAAIAKACmAQIAAwMAABAAAAAAAAAAAAB/AAAAAAAAAAAA/////x8AAABLVFh3cml0ZXIAQmFzaXMgVW5pdmVyc2FsIDIuNTAAAAQAAAB/fwAAF9nD499cIQAAAAAAAAAAAA=='
  const [byteLength, paintLength] = [shape, paint].map(text => Buffer.from(text, 'base64').length)
  const file = {
    asset: { version: '2.0' },
    extensionsRequired: ['KHR_draco_mesh_compression', 'KHR_texture_basisu'],
    extensionsUsed: ['KHR_draco_mesh_compression', 'KHR_texture_basisu'],
    scene: 0,
    scenes: [{ nodes: [0] }],
    nodes: [{ mesh: 0 }],
    meshes: [
      {
        primitives: [
          {
            attributes: { POSITION: 0, TEXCOORD_0: 1 },
            indices: 2,
            material: 0,
            extensions: { KHR_draco_mesh_compression: { bufferView: 0, attributes: { POSITION: 0, TEXCOORD_0: 1 } } },
          },
        ],
      },
    ],
    materials: [{ pbrMetallicRoughness: { baseColorTexture: { index: 0 }, metallicFactor: 0 } }],
    textures: [{ extensions: { KHR_texture_basisu: { source: 0 } } }],
    images: [{ bufferView: 1, mimeType: 'image/ktx2' }],
    accessors: [
      { componentType: 5126, count: 24, type: 'VEC3', min: [-0.25, -0.2, -0.15], max: [0.25, 0.2, 0.15] },
      { componentType: 5126, count: 24, type: 'VEC2' },
      { componentType: 5125, count: 36, type: 'SCALAR' },
    ],
    bufferViews: [
      { buffer: 0, byteLength },
      { buffer: 1, byteLength: paintLength },
    ],
    buffers: [
      { byteLength, uri: `data:;base64,${shape}` },
      { byteLength: paintLength, uri: `data:;base64,${paint}` },
    ],
  }
  return Buffer.from(JSON.stringify(file))
}

/** Gives the app a file by dropping it on the window, or on a page in it. */
export async function handOver(page: Page, name: string, content: Buffer, place = page.locator('body')) {
  const dataTransfer = await place.evaluateHandle(
    (_, [base64, own]) => {
      const held = new DataTransfer()
      held.items.add(new File([Uint8Array.from(atob(base64), char => char.charCodeAt(0))], own))
      return held
    },
    [content.toString('base64'), name] as const,
  )
  await place.dispatchEvent('drop', { dataTransfer })
}
