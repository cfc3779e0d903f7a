/*
 * Makes a three.js group from the plain arrays of a `Built`, one mesh per part. `group` asks
 * `material` for each part's look, and that asks `maps` for its texture. Both keep what they made
 * for as long as the workshop lives, so things with the same key share one material, whereas
 * geometries are new on each call.
 */
import {
  BufferAttribute,
  BufferGeometry,
  DataTexture,
  DoubleSide,
  Group,
  LinearFilter,
  LinearMipmapLinearFilter,
  LinearSRGBColorSpace,
  Mesh,
  MeshPhysicalMaterial,
  MeshStandardMaterial,
  RepeatWrapping,
  SRGBColorSpace,
  type Texture as ThreeTexture,
} from 'three'

import { texture } from './textures/textures'
import type { Built, Material } from './types'

/** Turns what a kind builds into three.js meshes. Materials and textures are made once and shared. */
export class Workshop {
  private readonly materials = new Map<string, MeshStandardMaterial>()
  private readonly textures = new Map<string, { map: ThreeTexture; normalMap: ThreeTexture }>()

  /**
   * Holds for every texture of this workshop, which is why they can be kept by name alone.
   */
  constructor(private readonly textureSize = 512) {}

  group(built: Built): Group {
    const group = new Group()
    for (const part of built.parts) {
      const geometry = new BufferGeometry()
      geometry.setAttribute('position', new BufferAttribute(part.positions, 3))
      geometry.setAttribute('normal', new BufferAttribute(part.normals, 3))
      geometry.setAttribute('uv', new BufferAttribute(part.uvs, 2))
      geometry.setIndex(new BufferAttribute(part.indices, 1))
      const mesh = new Mesh(geometry, this.material(part.material))
      // Glass and glowing parts cast none: a lamp shade would otherwise shut in the light of its
      // own lamp.
      mesh.castShadow = part.material.opacity === 1 && !part.material.glow
      mesh.receiveShadow = !part.material.glow
      group.add(mesh)
    }
    return group
  }

  material(look: Material): MeshStandardMaterial {
    // The key alone decides. A second look with the same key but other values gets the first one's
    // material, and a change to a material shows on everything that shares it.
    let made = this.materials.get(look.key)
    if (made) return made
    const maps = look.texture ? this.maps(look.texture) : undefined
    made =
      look.sheen > 0.2
        ? new MeshPhysicalMaterial({ sheen: look.sheen * 0.6, sheenRoughness: 0.6, sheenColor: look.color })
        : new MeshStandardMaterial()
    made.name = look.key
    made.color.set(look.color)
    made.roughness = look.roughness
    made.metalness = look.metalness
    if (maps) {
      made.map = maps.map
      // Without relief the normal map is left out altogether.
      made.normalMap = look.relief ? maps.normalMap : null
      made.normalScale.setScalar(look.relief)
    }
    if (look.thin) made.side = DoubleSide
    // Glass that wrote its depth would hide transparent things drawn after it behind it.
    if (look.opacity < 1) Object.assign(made, { transparent: true, opacity: look.opacity, depthWrite: false })
    if (look.glow) {
      made.emissive.set(0xffc98a)
      made.emissiveIntensity = look.glow * 0.6
    }
    this.materials.set(look.key, made)
    return made
  }

  private maps(name: string) {
    let made = this.textures.get(name)
    if (!made) {
      const source = texture(name, this.textureSize)
      const make = (pixels: Uint8ClampedArray) => {
        const row = source.size * 4,
          upwards = new Uint8Array(pixels.length)
        // The source begins with the top row, a `DataTexture` with the bottom one: of 4 rows, row
        // 0 moves to place 3.
        for (let i = 0; i < source.size; i++)
          upwards.set(pixels.subarray(i * row, i * row + row), pixels.length - (i + 1) * row)
        const map = new DataTexture(upwards, source.size, source.size)
        map.wrapS = map.wrapT = RepeatWrapping
        map.magFilter = LinearFilter
        map.minFilter = LinearMipmapLinearFilter
        map.generateMipmaps = true
        map.anisotropy = 8
        // The uvs are in metres, so a texture of 2 m repeats every 2 units at 1 / 2.
        map.repeat.setScalar(1 / source.metres)
        map.needsUpdate = true
        return map
      }
      made = { map: make(source.color), normalMap: make(source.normal) }
      // Only colours are sRGB. Normals are directions, and decoding them would bend them.
      made.map.colorSpace = SRGBColorSpace
      made.normalMap.colorSpace = LinearSRGBColorSpace
      this.textures.set(name, made)
    }
    return made
  }
}
