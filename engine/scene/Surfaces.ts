import {
  CanvasTexture,
  Color,
  DataTexture,
  DoubleSide,
  FrontSide,
  LinearFilter,
  LinearMipmapLinearFilter,
  LinearMipmapNearestFilter,
  MeshBasicMaterial,
  MeshLambertMaterial,
  MeshStandardMaterial,
  NoColorSpace,
  RepeatWrapping,
  ShaderChunk,
  SRGBColorSpace,
  Vector2,
  Vector4,
  type Material as ThreeMaterial,
  type Texture as ThreeTexture,
  type WebGLProgramParametersWithUniforms,
} from 'three'

import { lightmapUniforms, lightUp } from './lightmapShader'
import { finishOr } from '../furniture/materials'
import { TexturePainter } from '../furniture/textures/TexturePainter'
import type { Painted } from '../furniture/textures/painterWorker'
import { texture } from '../furniture/textures/textures'
import type { Finish, Material, Texture } from '../furniture/types'

/**
 * A surface in two qualities: `plain` while the view moves, `fine` for the frames that are averaged at rest. Where a
 * home's light is kept, `lit` looks it up in both.
 */
export type Surfacing = Record<Quality, ThreeMaterial>
export type Quality = 'plain' | 'fine' | 'lit'

/**
 * Furniture stands free; walls darken towards their corners, floors and ceilings towards the walls and below furniture.
 * What closes walls (their tops, the edges of openings, doors) keeps the sun out from both sides, as they do.
 */
export type SurfaceUse = 'thing' | 'closing' | 'wall' | 'floor' | 'ceiling'

/** Pixels of the side of a texture that is painted small, which takes a millisecond. */
const glance = 32

/** Shared by all shell materials: how strongly corners and things darken what is beside them. */
export interface Shade {
  /** Red: beside walls. Green: below furniture. */
  map: { value: ThreeTexture }
  /** Left and upper edge in metres, and 1 / size. */
  area: { value: Vector4 }
  /** Strength of: corners of walls, edge to the ceiling, red, green. */
  strength: { value: Vector4 }
}

/** Drawing a white texture costs less than another shader, for which the first picture would wait. */
const white = new DataTexture(new Uint8Array(4).fill(255))
white.needsUpdate = true

/**
 * All materials of a scene. Each finish is made once; its texture is painted when the page has a moment. Till then a
 * coarse one is shown, with the same shaders.
 */
export class Surfaces {
  readonly shade: Shade = {
    map: { value: new CanvasTexture(blank()) },
    area: { value: new Vector4(0, 0, 1, 1) },
    strength: { value: new Vector4(0.3, 0, 0.5, 0.5) },
  }
  readonly kept = lightmapUniforms()
  private readonly made = new Map<string, Surfacing>()
  private readonly textures = new Map<string, Record<'color' | 'normal', ThreeTexture>>()
  private readonly glances = new Map<string, { color: Color; isQuiet: boolean }>()
  private readonly painter = new TexturePainter(painted => this.hang(painted))
  private toldAt = 0

  constructor(
    private readonly changed: () => void,
    private readonly isSoftware: boolean,
    private readonly textureSize = 512,
  ) {}

  finish(finish: Finish, place: SurfaceUse = 'thing'): Surfacing {
    return this.of(finishOr(finish, '#e9e6df'), place)
  }

  of(look: Material, place: SurfaceUse = 'thing'): Surfacing {
    const key = `${place} ${look.key}`
    let surfacing = this.made.get(key)
    if (!surfacing) {
      surfacing = this.make(look, place)
      this.made.set(key, surfacing)
    }
    return surfacing
  }

  /** The average colour of a material, as it looks from afar. */
  colorOf({ color, texture: name }: Material): Color {
    const seen = new Color(color)
    return name ? seen.multiply(this.glanceAt(name).color) : seen
  }

  /** Resolves when nothing is left to paint: an ordered picture must not show bare colours. */
  async painted(): Promise<void> {
    while (this.painter.isBusy) await new Promise(resolve => setTimeout(resolve, 30))
  }

  private hang({ name, size, metres, color, normal }: Painted) {
    const entry = this.textures.get(name)
    if (!entry) return
    entry.color.dispose()
    entry.normal.dispose()
    fill(entry, { size, metres, color, normal })
    // Textures come one by one. Each would make the picture at rest start anew, so they are told together.
    const now = performance.now()
    if (this.painter.isBusy && now - this.toldAt < 1500) return
    this.toldAt = now
    this.changed()
  }

  dispose() {
    this.painter.dispose()
    for (const surfacing of this.made.values()) for (const material of Object.values(surfacing)) material.dispose()
    for (const { color, normal } of this.textures.values()) {
      color.dispose()
      normal.dispose()
    }
    this.shade.map.value.dispose()
  }

  /**
   * Painted small, which takes a millisecond: its colour on the whole, and whether one sees more than that from a few
   * steps away.
   */
  private glanceAt(name: string): { color: Color; isQuiet: boolean } {
    let known = this.glances.get(name)
    if (!known) {
      const { color } = texture(name, glance)
      const sum = [0, 0, 0]
      for (let i = 0; i < color.length; i++) if (i % 4 < 3) sum[i % 4] += color[i]
      const [r, g, b] = sum.map(c => c / (color.length / 4) / 255)
      let spread = 0
      for (let i = 1; i < color.length; i += 4) spread += Math.abs(color[i] / 255 - g)
      known = { color: new Color().setRGB(r, g, b, SRGBColorSpace), isQuiet: spread / (color.length / 4) < 0.0095 }
      this.glances.set(name, known)
    }
    return known
  }

  private make(look: Material, place: SurfaceUse): Surfacing {
    const shared = {
      color: this.colorOf(look),
      side: look.thin || look.opacity < 1 ? DoubleSide : FrontSide,
      // Walls are open below, and the light must not enter there.
      shadowSide: place === 'thing' ? null : DoubleSide,
      transparent: look.opacity < 1,
      opacity: look.opacity,
      depthWrite: look.opacity === 1,
      forceSinglePass: true,
      emissive: new Color(look.glow ? 0xffd9a8 : 0),
      emissiveIntensity: look.glow,
    }
    const plain = new MeshLambertMaterial({ ...shared, map: white })
    // The sun stands elsewhere in each averaged frame: on a smooth pane it would leave a dot every time.
    // Nor does a mirror see the room here: as bare metal it would be black.
    const isMirror = look.metalness === 1 && look.roughness < 0.05
    const roughness = isMirror || look.opacity < 1 ? Math.max(0.3, look.roughness) : look.roughness
    const fine = new MeshStandardMaterial({ ...shared, roughness, metalness: isMirror ? 0.3 : look.metalness })
    const lit = new MeshBasicMaterial({
      map: white,
      color: shared.color,
      side: shared.side,
      shadowSide: shared.shadowSide,
      transparent: shared.transparent,
      // A pane that mirrors nothing only hides what lies behind it.
      opacity: look.opacity < 1 ? look.opacity * 0.3 : 1,
      depthWrite: shared.depthWrite,
      forceSinglePass: true,
    })
    lightUp(lit, look, this.kept, this.isSoftware ? decoded : undefined)
    plain.name = fine.name = lit.name = look.key
    if (look.texture) {
      const entry = this.textureOf(look.texture)
      const { isQuiet } = this.glanceAt(look.texture)
      fine.color.set(look.color)
      fine.map = entry.color
      // Without a graphics chip, a moving view leaves out what one would hardly see.
      if (!this.isSoftware || !isQuiet)
        for (const material of [plain, lit]) {
          material.color.set(look.color)
          material.map = entry.color
        }
      if (look.relief) {
        fine.normalMap = entry.normal
        fine.normalScale.setScalar(look.relief)
      }
    }
    adapt(plain, place, this.shade, { isFine: false, decodes: this.isSoftware })
    adapt(fine, place, this.shade, { isFine: true, decodes: this.isSoftware })
    return { plain, fine, lit }
  }

  private textureOf(name: string) {
    let entry = this.textures.get(name)
    if (!entry) {
      const [color, normal] = [this.isSoftware ? NoColorSpace : SRGBColorSpace, NoColorSpace].map(space => {
        const map = new DataTexture()
        map.wrapS = map.wrapT = RepeatWrapping
        // Without a graphics chip each further sample of a texture is felt.
        map.minFilter = this.isSoftware ? LinearMipmapNearestFilter : LinearMipmapLinearFilter
        map.magFilter = LinearFilter
        map.generateMipmaps = true
        map.anisotropy = this.isSoftware ? 1 : 8
        map.colorSpace = space
        return map
      })
      entry = { color, normal }
      fill(entry, texture(name, glance))
      this.textures.set(name, entry)
      this.painter.order(name, this.textureSize)
    }
    return entry
  }
}

function fill(maps: Record<'color' | 'normal', ThreeTexture>, { size, metres, ...pixels }: Texture) {
  for (const way of ['color', 'normal'] as const) {
    const map = maps[way]
    map.image = { data: new Uint8Array(pixels[way].buffer), width: size, height: size }
    // The first row of a texture is its top, and v runs up.
    map.repeat.set(1 / metres, -1 / metres)
    map.needsUpdate = true
  }
}

/** Another offset for each averaged frame: together they are evenly spread over a pixel. */
export const scatter = { value: new Vector2() }

/**
 * In averaged frames every pixel looks a little beside its place in the shadow map: the average has no steps between
 * one shadow and the next. `deepen` sets how deep the place lies at which it looks.
 */
const scattering = (deepen: string) => (shader: WebGLProgramParametersWithUniforms) => {
  shader.uniforms.scatter = scatter
  shader.fragmentShader = shader.fragmentShader.replace(
    '#include <shadowmap_pars_fragment>',
    `#include <shadowmap_pars_fragment>
    uniform vec2 scatter;
    vec4 scattered( vec4 at, vec2 reach ) {
      vec2 dice = fract( vec2( rand( gl_FragCoord.xy ), rand( gl_FragCoord.yx + 0.5 ) ) + scatter );
      vec2 aside = vec2( cos( dice.x * PI2 ), sin( dice.x * PI2 ) ) * sqrt( dice.y ) * reach;
      at /= at.w;
      ${deepen}
      return at + vec4( aside, 0.0, 0.0 );
    }
    #define getShadow( map, size, strength, bias, radius, at ) getShadow( map, size, strength, bias, radius, scattered( at, radius / size ) )`,
  )
}

/** The depth follows the surface, or walls that the light grazes would shade themselves. */
export const scatterShadows = scattering(`
  vec2 slope = vec2( dFdx( at.z ), dFdy( at.z ) ) * inverse( mat2( dFdx( at.xy ), dFdy( at.xy ) ) );
  at.z += dot( aside, clamp( slope, -8.0, 8.0 ) );`)

/**
 * For what isn't in the shadow map itself, and can't shade itself. Low sun throws shadows farther than the map is deep:
 * all that stands in it lies before such a place.
 */
export const catchShadows = scattering('at.z = min( at.z, 0.9999 );')

/**
 * Without a graphics chip, turning four texels from sRGB into light takes longer than the rest of a surface; this turns
 * their mix.
 */
const decoded = ShaderChunk.map_fragment.replace(
  'diffuseColor *= sampledDiffuseColor;',
  `
  sampledDiffuseColor.rgb *= sampledDiffuseColor.rgb * (sampledDiffuseColor.rgb * 0.305306011 + 0.682171111) + 0.012522878;
  diffuseColor *= sampledDiffuseColor;`,
)

/**
 * Textures step from one resolution to the next along a visible line. Each averaged frame reads them a little finer or
 * coarser, which blurs the line away.
 */
const blended = decoded.replace('texture2D( map, vMapUv )', 'texture2D( map, vMapUv, scatter.y - 1.5 )')

/**
 * Windows and the studio, mirrored in dark wood, would turn it grey: in a moving view and in baked light it is brown. So
 * the darker a surface is, the less it mirrors, but for a faint gloss: black frames aren't holes. Metal and polished
 * glass, as of cooktops, show nothing else, and do so in full.
 */
const dimmed = `#include <transmission_fragment>
  vec3 gloss = max(min(totalSpecular, 0.02), totalSpecular * min(1.0, 3.0 * luminance(diffuseColor.rgb)));
  float polish = max(metalnessFactor, 1.0 - smoothstep(0.1, 0.4, roughnessFactor));
  totalSpecular = mix(gloss, totalSpecular, polish);`

function adapt(
  target: ThreeMaterial,
  place: SurfaceUse,
  shade: Shade,
  { isFine, decodes }: { isFine: boolean; decodes: boolean },
) {
  const darkens = place !== 'thing' && place !== 'closing'
  target.onBeforeCompile = shader => {
    if (isFine) {
      scatterShadows(shader)
      shader.fragmentShader = shader.fragmentShader.replace('#include <transmission_fragment>', dimmed)
    }
    if (decodes)
      shader.fragmentShader = shader.fragmentShader.replace('#include <map_fragment>', isFine ? blended : decoded)
    if (darkens) darkenCorners(shader, place, shade)
  }
  target.customProgramCacheKey = () => `${darkens && place} ${isFine}`
}

function darkenCorners(shader: WebGLProgramParametersWithUniforms, place: SurfaceUse, shade: Shade) {
  const isWall = place === 'wall'
  shader.uniforms.shadeMap = shade.map
  shader.uniforms.shadeArea = shade.area
  shader.uniforms.shadeStrength = shade.strength
  shader.vertexShader = shader.vertexShader
    .replace(
      '#include <common>',
      `#include <common>\n${isWall ? 'attribute vec4 rim; varying vec4 vRim;' : 'uniform vec4 shadeArea; varying vec2 vShade;'}`,
    )
    .replace(
      '#include <begin_vertex>',
      `#include <begin_vertex>\n${isWall ? 'vRim = rim;' : 'vShade = (position.xz - shadeArea.xy) * shadeArea.zw;'}`,
    )
  shader.fragmentShader = shader.fragmentShader
    .replace(
      '#include <common>',
      `#include <common>\nuniform vec4 shadeStrength;\n${isWall ? 'varying vec4 vRim;' : 'uniform sampler2D shadeMap; varying vec2 vShade;'}`,
    )
    .replace(
      '#include <lights_fragment_end>',
      `#include <lights_fragment_end>
      ${
        isWall
          ? 'vec4 near = clamp(1.0 - vRim * vec4(2.2, 2.2, 3.0, 2.2), 0.0, 1.0); near *= near * shadeStrength.xxxy; float lit = (1.0 - near.x) * (1.0 - near.y) * (1.0 - near.z) * (1.0 - near.w);'
          : 'vec2 near = texture2D(shadeMap, vShade).rg * shadeStrength.zw; float lit = 1.0 - near.x;' +
            (place === 'floor' ? ' lit *= 1.0 - near.y;' : '')
      }
      reflectedLight.indirectDiffuse *= lit; reflectedLight.directDiffuse *= mix(lit, 1.0, 0.5);`,
    )
}

function blank() {
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = 1
  return canvas
}
