import { DataTexture, ShaderChunk, type Color, type MeshBasicMaterial, type Texture } from 'three'

import { lightAt } from './Lightmap'
import type { Material } from '../../furniture/types'

/** Shared by all surfaces that look up their light. */
export interface KeptLight {
  picture: { value: Texture }
  /** How strongly the shades of lamps shine. */
  glow: { value: number }
}

export const keptLight = (): KeptLight => ({ picture: { value: new DataTexture() }, glow: { value: 1 } })

/** What a blurred reflection shows: a room on the whole sends on about so much of its light. As in films. */
const around = 0.4

const numbers = (values: readonly number[]) => `vec3(${values.map(v => v.toFixed(4)).join(', ')})`

/** Lights a plain material with what is kept. `map`: how its texture is read, where that differs. */
export function lightUp(target: MeshBasicMaterial, look: Material | undefined, kept: KeptLight, map?: string) {
  const { metalness = 0, sheen = 0, glow = 0, key = '' } = look ?? {}
  const isFlame = key.startsWith('flame')
  const shine = isFlame ? [0.9, 0.3, 0.05] : [glow, glow * 0.62, glow * 0.32]
  const mirrored = sheen ? 0.012 : 0.04
  target.onBeforeCompile = shader => {
    Object.assign(shader.uniforms, { keptLight: kept.picture, glow: kept.glow })
    shader.vertexShader = shader.vertexShader
      .replace(
        '#include <common>',
        `#include <common>\nattribute vec2 ${lightAt}; uniform sampler2D keptLight; varying vec3 vLight;`,
      )
      .replace(
        '#include <begin_vertex>',
        `#include <begin_vertex>
        vLight = ${lightAt}.x < 0.0 ? textureLod(keptLight, vec2(-${lightAt}.x, ${lightAt}.y), 0.0).rgb : vec3(${lightAt}, -1.0);`,
      )
    if (map) shader.fragmentShader = shader.fragmentShader.replace('#include <map_fragment>', map)
    shader.fragmentShader = shader.fragmentShader
      .replace(
        '#include <common>',
        '#include <common>\nuniform sampler2D keptLight; uniform float glow; varying vec3 vLight;',
      )
      .replace(
        '#include <color_fragment>',
        `#include <color_fragment>
        vec3 light = vLight.z < -0.5 ? texture2D(keptLight, vLight.xy).rgb : vLight;
        vec3 mirrored = mix(vec3(${mirrored}), diffuseColor.rgb, ${metalness.toFixed(3)});
        float matt = ${(1 - metalness).toFixed(3)};
        diffuseColor.rgb = (diffuseColor.rgb * matt * (1.0 - mirrored * matt) + mirrored * ${around}) * light
          ${glow ? `+ ${numbers(shine)}${isFlame ? '' : ' * glow'}` : ''};`,
      )
  }
  target.customProgramCacheKey = () => `lit ${metalness} ${mirrored} ${glow} ${isFlame} ${!!map}`
}

/** As on film, bright light is never burnt. See `develop` of the darkroom; what a screen shows is coded again behind it. */
ShaderChunk.tonemapping_pars_fragment = ShaderChunk.tonemapping_pars_fragment.replace(
  'vec3 CustomToneMapping( vec3 color ) { return color; }',
  `vec3 CustomToneMapping( vec3 color ) {
    color = max( mix( color, vec3( dot( color, vec3( 0.2126, 0.7152, 0.0722 ) ) ), 0.1 ), 0.0 ) * toneMappingExposure;
    color /= color + 0.171;
    return color * ( color * ( color * 0.305306011 + 0.682171111 ) + 0.012522878 );
  }`,
)

/** The light that such a film shows as this colour. */
export function asSeen(color: Color, exposure: number) {
  color.convertLinearToSRGB()
  for (const part of ['r', 'g', 'b'] as const) {
    const shown = Math.min(0.97, color[part])
    color[part] = (0.171 * shown) / (1 - shown) / exposure
  }
}
