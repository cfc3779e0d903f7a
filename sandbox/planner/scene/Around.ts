/*
 * Turns six square pictures, taken from one point along cubeSides, into a single panorama. A
 * shader on a full-screen quad computes the direction of each pixel, chooses the side that faces
 * it and reads the colour there. The order and up vectors of cubeSides are written out again in
 * the shader, so both must change together.
 */
import { ShaderMaterial, Vector3, type WebGLRenderer } from 'three'
import { FullScreenQuad } from 'three/addons/postprocessing/Pass.js'

import type { Average } from './Stage'

const side = (x: number, y: number, z: number, up: [number, number, number]) => ({
  way: new Vector3(x, y, z),
  up: new Vector3(...up),
})

/** The six looks that see everything around a point. */
export const cubeSides = [
  side(1, 0, 0, [0, 1, 0]),
  side(-1, 0, 0, [0, 1, 0]),
  side(0, 1, 0, [0, 0, 1]),
  side(0, -1, 0, [0, 0, -1]),
  side(0, 0, 1, [0, 1, 0]),
  side(0, 0, -1, [0, 1, 0]),
]

/** Lays six sides out as one picture, twice as wide as high; its middle looks up the plan. */
export class Around {
  private readonly quad: FullScreenQuad

  /**
   * Expects six sides in the order of cubeSides, since the position becomes the uniform name. The
   * middle of the picture has turn and rise 0, which gives the way (0, 0, -1) and side5; three
   * quarters across, turn is a quarter circle and the way (1, 0, 0) meets the centre of side0.
   * Dividing by depth assumes that each side was taken with a field of view of 90 degrees.
   */
  constructor(sides: readonly Average[]) {
    this.quad = new FullScreenQuad(
      new ShaderMaterial({
        depthTest: false,
        depthWrite: false,
        uniforms: Object.fromEntries(sides.map((average, i) => [`side${i}`, { value: average.texture }])),
        vertexShader: 'varying vec2 at; void main() { at = uv; gl_Position = vec4(position.xy, 0.0, 1.0); }',
        fragmentShader: `uniform sampler2D side0, side1, side2, side3, side4, side5; varying vec2 at;
        vec3 look(sampler2D side, vec3 way, vec3 ahead, vec3 up) {
          float depth = dot(way, ahead);
          return texture2D(side, vec2(dot(way, cross(ahead, up)), dot(way, up)) / depth * 0.5 + 0.5).rgb;
        }
        void main() {
          float turn = (at.x - 0.5) * 6.2831853, rise = (at.y - 0.5) * 3.1415927;
          vec3 way = vec3(sin(turn) * cos(rise), sin(rise), -cos(turn) * cos(rise)), size = abs(way);
          vec3 color;
          if (size.x >= size.y && size.x >= size.z) color = way.x > 0.0 ? look(side0, way, vec3(1, 0, 0), vec3(0, 1, 0)) : look(side1, way, vec3(-1, 0, 0), vec3(0, 1, 0));
          else if (size.y >= size.z) color = way.y > 0.0 ? look(side2, way, vec3(0, 1, 0), vec3(0, 0, 1)) : look(side3, way, vec3(0, -1, 0), vec3(0, 0, -1));
          else color = way.z > 0.0 ? look(side4, way, vec3(0, 0, 1), vec3(0, 1, 0)) : look(side5, way, vec3(0, 0, -1), vec3(0, 1, 0));
          gl_FragColor = vec4(color, 1.0);
          #include <tonemapping_fragment>
          #include <colorspace_fragment>
        }`,
      }),
    )
  }

  /**
   * Draws into the render target that is set on the renderer, so the caller chooses it beforehand.
   */
  draw(renderer: WebGLRenderer) {
    this.quad.render(renderer)
  }

  /**
   * The quad's own dispose does not reach its material, hence both calls. The textures of the
   * sides stay alive, as they belong to whoever passed them in.
   */
  dispose() {
    ;(this.quad.material as ShaderMaterial).dispose()
    this.quad.dispose()
  }
}
