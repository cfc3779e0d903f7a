/*
 * Builds the three.js group that shows a lit thing: one mesh for each part, and one for the shadow
 * if there is one. Textures become skins first, so that parts with the same texture share one. The
 * light was worked out beforehand and travels to the shader as an attribute of the corners, so no
 * lamps are added here.
 */
import {
  BufferAttribute,
  BufferGeometry,
  Color,
  DataTexture,
  DoubleSide,
  FrontSide,
  Group,
  LinearFilter,
  LinearMipmapLinearFilter,
  Mesh,
  MultiplyBlending,
  RepeatWrapping,
  ShaderMaterial,
  SRGBColorSpace,
  type Texture as ThreeTexture,
  Vector2,
} from 'three'

import type { LitPart, LitThing, Shadow } from './litThing'
import { fragmentShader, vertexShader } from './surfaceShader'
import type { Texture } from '../../furniture/types'

/** The texture of a surface. */
interface Skin {
  picture: ThreeTexture
  bumps: ThreeTexture
  /**
   * Factors for the texture coordinates: a texture with `metres` of 0.5 gives (2, -2).
   */
  repeat: Vector2
}

export function meshesOf({ parts, shadow, textures }: LitThing): Group {
  const painted = new Map(Object.entries(textures).map(([name, texture]) => [name, skinOf(texture)]))
  const group = new Group()
  for (const part of parts) {
    const { texture = '' } = part.material
    // A part whose texture has no entry gets no skin and is drawn in its plain colour.
    group.add(new Mesh(geometryOf(part), surfaceOf(part, painted.get(texture))))
  }
  if (shadow) group.add(shadowOf(shadow))
  return group
}

/**
 * The attributes keep the part's own arrays rather than copies, so these must not be changed or
 * transferred away while the mesh is in use.
 */
function geometryOf({ positions, normals, uvs, light, indices }: LitPart): BufferGeometry {
  const geometry = new BufferGeometry()
  geometry.setAttribute('position', new BufferAttribute(positions, 3))
  geometry.setAttribute('normal', new BufferAttribute(normals, 3))
  geometry.setAttribute('uv', new BufferAttribute(uvs, 2))
  geometry.setAttribute('light', new BufferAttribute(light, 4))
  geometry.setIndex(new BufferAttribute(indices, 1))
  return geometry
}

function skinOf({ size, metres, color, normal }: Texture): Skin {
  const [picture, bumps] = [color, normal].map(pixels => {
    // This views the whole buffer from its start, so the pixels must fill a buffer of their own,
    // with four bytes for each of `size` × `size` pixels.
    const map = new DataTexture(new Uint8Array(pixels.buffer), size, size)
    map.wrapS = map.wrapT = RepeatWrapping
    map.magFilter = LinearFilter
    map.minFilter = LinearMipmapLinearFilter
    map.generateMipmaps = true
    map.anisotropy = 8
    // Without this a data texture is never sent to the graphics card.
    map.needsUpdate = true
    return map
  })
  // Only the picture holds colours to be decoded from sRGB. The bumps are directions, which
  // decoding would bend.
  picture.colorSpace = SRGBColorSpace
  // The first row of a texture is its top, and v runs up.
  return { picture, bumps, repeat: new Vector2(1 / metres, -1 / metres) }
}

function surfaceOf({ material: look }: LitPart, skin: Skin | undefined): ShaderMaterial {
  // Glass is blended and leaves no depth, or it would hide things behind it that are drawn later.
  const isGlass = look.opacity < 1
  return new ShaderMaterial({
    vertexShader,
    fragmentShader,
    defines: {
      ...(skin && { PAINTED: '' }),
      ...(skin && look.relief && { RELIEF: '' }),
      ...(isGlass && { GLASS: '' }),
    },
    uniforms: {
      tint: { value: new Color(look.color) },
      picture: { value: skin?.picture },
      bumps: { value: skin?.bumps },
      repeat: { value: skin?.repeat },
      relief: { value: look.relief },
      roughness: { value: look.roughness },
      metalness: { value: look.metalness },
      sheen: { value: look.sheen },
      glow: { value: look.glow },
      opacity: { value: look.opacity },
    },
    side: look.thin ? DoubleSide : FrontSide,
    transparent: isGlass,
    depthWrite: !isGlass,
  })
}

/**
 * `Turntable` finds the shadow by this name to hide it in portrait pictures.
 */
export const shadowName = 'shadow'

/** A mesh that darkens whatever ground there is. */
function shadowOf({ side, pixels, corners }: Shadow): Mesh {
  const picture = new DataTexture(pixels, side, side)
  picture.magFilter = picture.minFilter = LinearFilter
  picture.needsUpdate = true
  const geometry = new BufferGeometry()
  geometry.setAttribute('position', new BufferAttribute(corners, 3))
  // These follow the order of `corners`, which runs around the square: first pixel, end of the
  // first row, last pixel, start of the last row. Both triangles share the diagonal from 0 to 2,
  // so another order would twist the picture.
  geometry.setAttribute('uv', new BufferAttribute(Float32Array.from([0, 0, 1, 0, 1, 1, 0, 1]), 2))
  geometry.setIndex([0, 1, 2, 0, 2, 3])
  const mesh = new Mesh(
    geometry,
    new ShaderMaterial({
      vertexShader:
        'varying vec2 on; void main() { on = uv; gl_Position = projectionMatrix * modelViewMatrix * vec4(position, 1.0); }',
      fragmentShader:
        'uniform sampler2D picture; varying vec2 on; void main() { gl_FragColor = texture2D(picture, on); }',
      uniforms: { picture: { value: picture } },
      side: DoubleSide,
      blending: MultiplyBlending,
      premultipliedAlpha: true,
      transparent: true,
      depthWrite: false,
    }),
  )
  mesh.name = shadowName
  // The shadow is drawn first, so that glass lies over it.
  mesh.renderOrder = -1
  return mesh
}
