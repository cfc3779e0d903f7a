/*
 * Loads a glTF file and flattens its scene into plain arrays, one part for each mesh. Positions
 * are baked into world space, so the nesting of the scene is no longer needed afterwards. Textures
 * travel separately in `skins`, joined to their parts by the material's uuid.
 */
import { Mesh, MeshStandardMaterial, Vector2 } from 'three'
import { GLTFLoader } from 'three/addons/loaders/GLTFLoader.js'

import type { Skin } from './meshesOf'
import type { Part } from '../../../furniture/types'

/** What somebody uploaded, as parts like those of all furniture. */
export async function uploaded(url: string): Promise<{ parts: Part[]; skins: Map<string, Skin> }> {
  const { scene } = await new GLTFLoader().loadAsync(url)
  const parts: Part[] = []
  const skins = new Map<string, Skin>()
  // Must come before the walk, which bakes each `matrixWorld` into a cloned geometry.
  scene.updateMatrixWorld(true)
  scene.traverse(object => {
    if (!(object instanceof Mesh)) return
    const mesh = object as Mesh
    // A mesh may carry one material or several; the first stands for the whole mesh.
    const [material] = [mesh.material].flat()
    const look = material instanceof MeshStandardMaterial ? material : new MeshStandardMaterial({ color: '#cfcac2' })
    const geometry = mesh.geometry.clone().applyMatrix4(mesh.matrixWorld)
    if (!geometry.hasAttribute('normal')) geometry.computeVertexNormals()
    const { count } = geometry.getAttribute('position')
    // Some files keep their numbers packed.
    const column = (name: string, size: number) => {
      const given = geometry.hasAttribute(name) ? geometry.getAttribute(name) : undefined
      // Number 7 of a column three wide is component 1 of vertex 2. A missing attribute, often
      // `uv`, is filled with zeros, which keeps all columns at the same vertex count.
      return Float32Array.from(
        { length: count * size },
        (_, i) => given?.getComponent(Math.floor(i / size), i % size) ?? 0,
      )
    }
    parts.push({
      positions: column('position', 3),
      normals: column('normal', 3),
      uvs: column('uv', 2),
      indices: Uint32Array.from(geometry.index?.array ?? Array.from({ length: count }, (_, i) => i)),
      material: {
        key: look.uuid,
        color: look.color.getHex(),
        relief: 0,
        roughness: look.roughness,
        metalness: look.metalness,
        sheen: 0,
        // Scans and drawn models often lack the back of their surfaces.
        thin: 0.01,
        opacity: look.transparent ? look.opacity : 1,
        glow: 0,
      },
    })
    // The same uuid is the part's `key`, so meshes that share a material share one entry.
    if (look.map) skins.set(look.uuid, { picture: look.map, repeat: new Vector2(1, 1) })
  })
  if (!parts.length) throw new Error('The model is empty')
  return { parts, skins }
}
