import { MeshoptDecoder } from 'meshoptimizer/decoder'
import { Group, LoadingManager, Mesh, MeshStandardMaterial, type Object3D } from 'three'
import { DRACOLoader } from 'three/addons/loaders/DRACOLoader.js'
import { GLTFLoader } from 'three/addons/loaders/GLTFLoader.js'
import { KTX2Loader } from 'three/addons/loaders/KTX2Loader.js'
import { MTLLoader } from 'three/addons/loaders/MTLLoader.js'
import { OBJLoader } from 'three/addons/loaders/OBJLoader.js'
import { STLLoader } from 'three/addons/loaders/STLLoader.js'
import { USDLoader } from 'three/addons/loaders/USDLoader.js'

import { Unusable } from './Unusable'
import { type Format, formatOf } from './formatOf'
import type { Convention } from './posture'
import { readFBX } from './readFBX'
import { takeLinearColors } from './takeLinearColors'
import { unpack } from './unpack'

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
  } catch (error) {
    throw beside.isIncomplete ? new Unusable('incomplete') : error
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
  const pictures = Object.assign(new KTX2Loader(manager), { workerConfig: plainPixels })
  const { scene = new Group() } = await new GLTFLoader(manager)
    .setMeshoptDecoder(MeshoptDecoder)
    // Both fetch their decoder for the first file that needs it.
    .setDRACOLoader(new DRACOLoader().setDecoderPath(decoders))
    .setKTX2Loader(pictures.setTranscoderPath(decoders))
    .parseAsync(file.buffer, '')
  return { object: scene, convention: metres }
}
/** The decoders lie beside this script in the planner's build. */
const decoders = new URL('.', import.meta.url).href
/** Pictures are unpacked to pixels, as for a graphics chip that knows no packed ones. */
const plainPixels = {}

const readers: Record<ModelFormat, (reading: Reading) => Loaded | Promise<Loaded>> = {
  glb: gltf,
  gltf,
  usd: ({ file, manager }) => ({ object: new USDLoader(manager).parse(file.buffer), convention: metres }),
  fbx: ({ file, manager }) => readFBX(file, manager),
  obj({ file, manager, find }) {
    const text = textOf(file)
    const [, library = ''] = /^mtllib[ \t]+(\S.*)/m.exec(text) ?? []
    const looks = find(library.trimEnd())
    const loader = new OBJLoader(manager)
    // A common scanning program writes "Tr 1" for what is opaque. "d" says the same without doubt.
    const clear = looks && textOf(looks).replace(/^[ \t]*Tr[ \t].*$/gim, '')
    if (clear) loader.setMaterials(new MTLLoader(manager).parse(clear, ''))
    const object = loader.parse(text)
    if (clear?.startsWith('# Blender')) takeLinearColors(object)
    return { object, convention: { up: 'y', isLoose: true } }
  },
  stl({ file }) {
    const geometry = new STLLoader().parse(file.buffer)
    // The format gives each triangle one normal, so round surfaces would look faceted: normals are worked out anew.
    geometry.deleteAttribute('normal')
    return { object: new Mesh(geometry, new MeshStandardMaterial({ color: '#cfcac2' })), convention: stlCustom }
  },
}

const stlCustom = { up: 'z', isLoose: true, metres: 0.001 } as const

const textOf = (file: Bytes) => new TextDecoder().decode(file)

/** A model's textures lie in its archive. Nothing is fetched from anywhere else, whatever the model says. */
class FilesBeside {
  readonly manager = new LoadingManager()
  /** Whether a file that the model names is missing. */
  isIncomplete = false
  private readonly addresses: string[] = []

  constructor(private readonly files: Files) {
    this.manager.setURLModifier(url =>
      /^(blob|data):/.test(url) || url.startsWith(decoders) ? url : this.addressOf(url),
    )
  }

  /**
   * Finds a file by its last name: the paths in a model are those of the computer on which it was drawn. Windows packs
   * names in an old alphabet of the country, of which only the plain letters can be read.
   */
  find(path: string): Bytes | undefined {
    const wanted = lastName(path)
    if (!wanted) return undefined
    const files = [...this.files].map(([name, file]) => ({ name: lastName(name), file }))
    const alike = files.filter(
      ({ name }) => !/[\u0100-\uffff]/.test(name) && plainLetters(name) === plainLetters(wanted),
    )
    return (files.find(({ name }) => name === wanted) ?? (alike.length === 1 ? alike[0] : undefined))?.file
  }

  close() {
    this.addresses.forEach(address => URL.revokeObjectURL(address))
  }

  private addressOf(path: string): string {
    const file = this.find(path)
    this.isIncomplete ||= !file
    if (!file) return 'data:,'
    const address = URL.createObjectURL(new Blob([file]))
    this.addresses.push(address)
    return address
  }
}

const lastName = (path: string) => {
  const [name = ''] = path.split(/[?#]/)
  // A Mac writes an accent as a letter of its own.
  const last = (whole: string) => whole.split(/[/\\]/).at(-1)?.normalize().toLowerCase() ?? ''
  try {
    return last(decodeURIComponent(name))
  } catch {
    return last(name)
  }
}
const plainLetters = (name: string) => name.replace(/[^ -~]/g, '')
