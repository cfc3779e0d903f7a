import { LoadingManager, Mesh, MeshStandardMaterial, type Object3D } from 'three'
import { MeshoptDecoder } from 'three/addons/libs/meshopt_decoder.module.js'
import { FBXLoader } from 'three/addons/loaders/FBXLoader.js'
import { GLTFLoader } from 'three/addons/loaders/GLTFLoader.js'
import { MTLLoader } from 'three/addons/loaders/MTLLoader.js'
import { OBJLoader } from 'three/addons/loaders/OBJLoader.js'
import { STLLoader } from 'three/addons/loaders/STLLoader.js'
import { USDLoader } from 'three/addons/loaders/USDLoader.js'

import { type Format, formatOf } from './formatOf'
import type { Convention } from './posture'
import { checkLists, unpack } from './unpack'

type Bytes = Uint8Array<ArrayBuffer>
type Files = ReadonlyMap<string, Bytes>

export interface Loaded {
  object: Object3D
  convention: Convention
}

/** Reads a 3D file, or the one in an archive together with the files that it names. */
export async function load(file: Bytes, isInArchive = false): Promise<Loaded | undefined> {
  const format = formatOf(file)
  if (format !== 'archive') return format && read(format, file, new Map())
  const files = unpack(file)
  const [first = ''] = files.keys()
  if (/\.usd[ac]?$/i.test(first)) return read('usd', file, files)
  const found = [...files]
    .map(([, content]) => ({ content, format: formatOf(content) }))
    .filter(({ format: own }) => own)
    .sort(
      (a, b) =>
        order.indexOf(a.format ?? 'archive') - order.indexOf(b.format ?? 'archive') ||
        b.content.length - a.content.length,
    )
  const [main] = found
  // An object capture may come in an archive of its own. One that holds others without end is no model.
  if (main?.format === 'archive') return isInArchive ? undefined : load(main.content, true)
  return main?.format && read(main.format, main.content, files)
}

/** Many archives hold the same model several times. */
const order: Format[] = ['glb', 'gltf', 'usd', 'fbx', 'obj', 'stl', 'archive']

type ModelFormat = Exclude<Format, 'archive'>

async function read(format: ModelFormat, file: Bytes, files: Files): Promise<Loaded> {
  const beside = new FilesBeside(files)
  const { manager } = beside
  const complete = new Promise<void>(resolve => (manager.onLoad = resolve))
  manager.itemStart('model')
  try {
    const loaded = await readers[format]({ file, manager, find: name => beside.find(name) })
    manager.itemEnd('model')
    // Textures load after the shape: wait for them.
    await complete
    return loaded
  } finally {
    beside.close()
  }
}

interface Reading {
  file: Bytes
  manager: LoadingManager
  find: (name: string) => Bytes | undefined
}

const metres = { up: 'y', metres: 1 } as const
const gltf = async ({ file, manager }: Reading): Promise<Loaded> => {
  const { scene } = await new GLTFLoader(manager).setMeshoptDecoder(MeshoptDecoder).parseAsync(file.buffer, '')
  return { object: scene, convention: metres }
}

const readers: Record<ModelFormat, (reading: Reading) => Loaded | Promise<Loaded>> = {
  glb: gltf,
  gltf,
  usd: ({ file, manager }) => ({ object: new USDLoader(manager).parse(file.buffer), convention: metres }),
  fbx({ file, manager }) {
    checkLists(file)
    const object = new FBXLoader(manager).parse(file.buffer, '')
    const { unitScaleFactor = 1 } = object.userData as { unitScaleFactor?: number }
    return { object, convention: { up: isDrawnLying(file) ? 'z' : 'y', metres: unitScaleFactor / 100 } }
  },
  obj({ file, manager, find }) {
    const text = textOf(file)
    const [, library = ''] = /^mtllib[ \t]+(\S.*)/m.exec(text) ?? []
    const looks = find(library.trimEnd())
    const loader = new OBJLoader(manager)
    if (looks) loader.setMaterials(new MTLLoader(manager).parse(textOf(looks), ''))
    return { object: loader.parse(text), convention: { up: 'y' } }
  },
  stl({ file }) {
    const geometry = new STLLoader().parse(file.buffer)
    // The format gives each triangle one normal, so round surfaces would look faceted: normals are worked out anew.
    geometry.deleteAttribute('normal')
    return { object: new Mesh(geometry, new MeshStandardMaterial({ color: '#cfcac2' })), convention: { up: 'z' } }
  },
}

const textOf = (file: Bytes) => new TextDecoder().decode(file)

/** In this format z may point up, which the library's loader ignores. */
function isDrawnLying(file: Bytes): boolean {
  const start = new TextDecoder('latin1').decode(file.subarray(0, 2 ** 18))
  const [, written] = /"UpAxis".*,\s*(\d)\s*$/m.exec(start) ?? []
  const [, packed] = /\0UpAxisS.{4}intS.{4}IntegerS.{4}I(.)/s.exec(start) ?? []
  return written === '2' || packed === '\x02'
}

/** A model's textures lie in its archive. Nothing is fetched from anywhere else, whatever the model says. */
class FilesBeside {
  readonly manager = new LoadingManager()
  private readonly addresses: string[] = []

  constructor(private readonly files: Files) {
    this.manager.setURLModifier(url => (/^(blob|data):/.test(url) ? url : this.addressOf(url)))
  }

  /** Finds a file by its last name: the paths in a model are those of the computer on which it was drawn. */
  find(path: string): Bytes | undefined {
    const wanted = lastName(path)
    return wanted ? [...this.files].find(([name]) => lastName(name) === wanted)?.[1] : undefined
  }

  close() {
    this.addresses.forEach(address => URL.revokeObjectURL(address))
  }

  private addressOf(path: string): string {
    const file = this.find(path)
    if (!file) return 'data:,'
    const address = URL.createObjectURL(new Blob([file]))
    this.addresses.push(address)
    return address
  }
}

const lastName = (path: string) => {
  const [name = ''] = path.split(/[?#]/)
  try {
    return decodeURIComponent(name).split(/[/\\]/).at(-1)?.toLowerCase()
  } catch {
    return name.split(/[/\\]/).at(-1)?.toLowerCase()
  }
}
