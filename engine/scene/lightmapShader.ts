import { Color, DataTexture, Matrix4, ShaderChunk, Vector2, Vector3, type MeshBasicMaterial, type Texture } from 'three'

import { lightAt } from './Lightmap'
import type { Material } from '../furniture/types'

/** Shared by all surfaces that look up their light. */
export interface LightmapUniforms {
  picture: { value: Texture }
  /** How strongly the shades of lamps shine. */
  glow: { value: number }
}

/**
 * The sun's direct light isn't kept in the lightmap, because its edges are sharper and it moves at once. The stage sets
 * it for every frame.
 */
export const sunlight = {
  sunColor: { value: new Color() },
  /** From the house to the sun. */
  sunAt: { value: new Vector3() },
  /** How far away from the sun the first thing in its way is, and where a place of the house is found there. */
  sunShade: { value: null as Texture | null },
  toSunShade: { value: new Matrix4() },
  /** How far before a surface the shadow map is read (m), or the surface would shade itself. */
  besideSurface: { value: 0 },
  /** The shadow map is read at this offset, another one for each averaged frame, which makes edges soft. */
  besideSun: { value: new Vector2() },
}

export const lightmapUniforms = (): LightmapUniforms => ({ picture: { value: new DataTexture() }, glow: { value: 1 } })

/** The light that a blurred reflection shows, as a share of the light in the room; films use the same value. */
const around = 0.4

/**
 * Lights a plain material with what is kept. `map`: how its texture is read, where that differs. What sets one surface
 * apart from another goes into uniforms, so that few shaders do for all: each new one holds up the view.
 */
export function lightUp(target: MeshBasicMaterial, look: Material | undefined, kept: LightmapUniforms, map?: string) {
  const { metalness = 0, sheen = 0, glow = 0, thin = 0, opacity = 1, key = '' } = look ?? {}
  const isSunny = opacity === 1
  const isFlame = key.startsWith('flame')
  const own = {
    metalness: { value: metalness },
    gloss: { value: sheen ? 0.012 : 0.04 },
    thin: { value: thin },
    shine: { value: isFlame ? new Vector3(0.9, 0.3, 0.05) : new Vector3(1, 0.62, 0.32).multiplyScalar(glow) },
    glow: isFlame ? { value: 1 } : kept.glow,
  }
  target.onBeforeCompile = shader => {
    Object.assign(shader.uniforms, { lightmap: kept.picture }, own, isSunny && sunlight)
    shader.vertexShader = shader.vertexShader
      .replace(
        '#include <common>',
        `#include <common>\nattribute vec2 ${lightAt}; uniform highp sampler2D lightmap; varying vec3 vLight;
        ${onTheWhole}
        ${isSunny ? 'uniform vec3 sunAt; uniform float besideSurface, thin; uniform mat4 toSunShade; varying vec4 vSun;' : ''}`,
      )
      .replace(
        '#include <begin_vertex>',
        `#include <begin_vertex>
        if (${lightAt}.x >= 0.0) vLight = vec3(${lightAt}, -1.0);
        else if (${lightAt}.x >= -1.0) vLight = textureLod(lightmap, vec2(-${lightAt}.x, ${lightAt}.y), 0.0).rgb;
        else vLight = lightOnTheWhole(int(${lightAt}.y), normalize(mat3(modelMatrix) * normal));`,
      )
      .replace('#include <project_vertex>', `#include <project_vertex>\n${isSunny ? sunOnCorner : ''}`)
    if (map) shader.fragmentShader = shader.fragmentShader.replace('#include <map_fragment>', map)
    shader.fragmentShader = shader.fragmentShader
      .replace(
        '#include <common>',
        `#include <common>
        uniform highp sampler2D lightmap; uniform float glow, metalness, gloss; uniform vec3 shine; varying vec3 vLight;
        ${isSunny ? 'uniform highp sampler2D sunShade; uniform vec2 besideSun; uniform vec3 sunColor; varying vec4 vSun;' : ''}`,
      )
      .replace(
        '#include <color_fragment>',
        `#include <color_fragment>
        vec3 light = vLight.z < -0.5 ? texture2D(lightmap, vLight.xy).rgb : vLight;
        ${isSunny ? sunOnPixel : ''}
        vec3 mirrored = mix(vec3(gloss), diffuseColor.rgb, metalness);
        float matt = 1.0 - metalness;
        diffuseColor.rgb = (diffuseColor.rgb * matt * (1.0 - mirrored * matt) + mirrored * ${around}) * light + shine * glow;`,
      )
  }
  target.customProgramCacheKey = () => `lit ${!!map} ${isSunny}`
}

/** The mean light of a thing at one of its corners, mixed from the three sides that the corner faces. */
const onTheWhole = `
  vec3 lightFrom(int point) {
    int width = textureSize(lightmap, 0).x;
    return texelFetch(lightmap, ivec2(point % width, point / width), 0).rgb;
  }
  vec3 lightOnTheWhole(int first, vec3 way) {
    vec3 share = way * way;
    return lightFrom(first + (way.x > 0.0 ? 1 : 0)) * share.x
      + lightFrom(first + (way.y > 0.0 ? 3 : 2)) * share.y
      + lightFrom(first + (way.z > 0.0 ? 5 : 4)) * share.z;
  }`

/** Cloth and leaves let a part of the sun through. */
const sunOnCorner = `
  vec3 facing = normalize(mat3(modelMatrix) * normal);
  float towards = dot(facing, sunAt);
  vSun = toSunShade * (modelMatrix * vec4(transformed + normal * sign(towards) * besideSurface, 1.0));
  vSun.w = (towards > 0.0 ? 1.0 - thin : -thin) * towards * 0.31831;`

const sunOnPixel = `
  if (vSun.w > 0.0 && sunColor.r > 0.0)
    light += sunColor * vSun.w * step(vSun.z - 0.0006, texture2D(sunShade, vSun.xy + besideSun).r);`

/** As on film, bright light is never burnt. See `develop` of the darkroom; what a screen shows is coded again behind it. */
ShaderChunk.tonemapping_pars_fragment = ShaderChunk.tonemapping_pars_fragment.replace(
  'vec3 CustomToneMapping( vec3 color ) { return color; }',
  `vec3 CustomToneMapping( vec3 color ) {
    color = max( mix( color, vec3( dot( color, vec3( 0.2126, 0.7152, 0.0722 ) ) ), 0.1 ), 0.0 ) * toneMappingExposure;
    color /= color + 0.171;
    return color * ( color * ( color * 0.305306011 + 0.682171111 ) + 0.012522878 );
  }`,
)

/**
 * Turns a colour made for plain light into the one that looks the same under the tone mapping for baked light: darker,
 * above all where it is dark.
 */
export function asSeen(color: Color, exposure: number) {
  const least = Math.min(color.r, color.g, color.b)
  const less = least < 0.08 ? least - 6.25 * least ** 2 : 0.04
  color.setRGB(color.r - less, color.g - less, color.b - less)
  const peak = Math.max(color.r, color.g, color.b)
  if (peak > 0.76) color.multiplyScalar((1 - 0.24 ** 2 / (peak - 0.52)) / peak)
  color.convertLinearToSRGB()
  for (const part of ['r', 'g', 'b'] as const) {
    const shown = Math.min(0.97, color[part])
    color[part] = (0.171 * shown) / (1 - shown) / exposure
  }
}
