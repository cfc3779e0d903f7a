/*
 * Renders the selected meshes in flat white into an offscreen mask, then lets a full-screen quad
 * colour the pixels just outside the white shape. The mask has no depth buffer, so parts hidden
 * behind other things count as well. Both passes are confined to one screen rectangle, found by
 * projecting the corners of the bounding boxes. The view must already be on the canvas, since the
 * line is blended over it.
 */
import {
  Box2,
  Box3,
  Color,
  DoubleSide,
  Group,
  Mesh,
  MeshBasicMaterial,
  Scene,
  ShaderMaterial,
  Vector2,
  Vector3,
  WebGLRenderTarget,
  type PerspectiveCamera,
  type WebGLRenderer,
} from 'three'
import { FullScreenQuad } from 'three/addons/postprocessing/Pass.js'

import type { Part } from './parts'

/** Meshes, or one layer of a mesh with several materials. */
export interface Marked {
  object: Mesh | Group
  layer?: number
}

/** Draws a line around what is selected, over whatever hides it. */
export class SelectionOutline implements Part {
  private readonly scene = new Scene()
  private readonly white = new MeshBasicMaterial({ color: 0xffffff, side: DoubleSide, toneMapped: false })
  private readonly mask = new WebGLRenderTarget(1, 1, { depthBuffer: false })
  /**
   * Twelve look-ups, 0.5236 rad apart, make a full circle around each pixel. With 6 of 12 white
   * the line is opaque, with 1 of 12 about a tenth; a white pixel itself gets none.
   */
  private readonly quad = new FullScreenQuad(
    new ShaderMaterial({
      transparent: true,
      depthTest: false,
      depthWrite: false,
      toneMapped: false,
      uniforms: { mask: { value: this.mask.texture }, pixel: { value: new Vector2() }, color: { value: new Color() } },
      vertexShader: 'varying vec2 at; void main() { at = uv; gl_Position = vec4(position.xy, 0.0, 1.0); }',
      fragmentShader: `uniform sampler2D mask; uniform vec2 pixel; uniform vec3 color; varying vec2 at;
      void main() {
        float inside = texture2D(mask, at).r, around = 0.0;
        for (int i = 0; i < 12; i++) { float a = float(i) * 0.5236; around += texture2D(mask, at + vec2(cos(a), sin(a)) * pixel).r; }
        float line = smoothstep(0.02, 0.35, around / 12.0) * (1.0 - inside);
        gl_FragColor = vec4(color, line);
        #include <colorspace_fragment>
      }`,
    }),
  )

  constructor(
    private readonly renderer: WebGLRenderer,
    color: Color,
    private readonly marked: () => readonly Marked[],
  ) {
    ;(this.quad.material as ShaderMaterial).uniforms.color.value.copy(color)
  }

  drawOver(camera: PerspectiveCamera) {
    const marked = this.marked()
    if (!marked.length) return
    const { renderer, mask } = this
    const size = renderer.getDrawingBufferSize(new Vector2())
    const area = new Box2()
    this.scene.clear()
    for (const { object, layer } of marked) {
      object.updateWorldMatrix(true, true)
      for (const corner of cornersOf(new Box3().setFromObject(object))) {
        // The camera looks along negative z, so points in front of it have negative values here.
        const away = corner.clone().applyMatrix4(camera.matrixWorldInverse).z
        // Reaches behind the camera: it may be anywhere on the screen.
        if (away > -0.05) area.set(new Vector2(-1, -1), new Vector2(1, 1))
        corner.project(camera)
        area.expandByPoint(new Vector2(corner.x, corner.y))
      }
      object.traverse(child => {
        if (!(child instanceof Mesh)) return
        const copy = new Mesh(child.geometry, layer === undefined ? this.white : onlyLayer(this.white, layer))
        // Otherwise rendering would rebuild the matrix from the copy's own untouched position and
        // lose the one set below.
        copy.matrixAutoUpdate = false
        copy.matrix.copy(child.matrixWorld)
        this.scene.add(copy)
      })
    }
    const width = 2.2 * renderer.getPixelRatio()
    const edge = Math.ceil(width) + 1
    // From -1..1 to pixels: with a pixel ratio of 2, edge is 6, and -0.5 on a buffer 1000 wide
    // gives 250 - 6 = 244.
    const x = Math.max(0, Math.floor(((area.min.x + 1) / 2) * size.x) - edge)
    const y = Math.max(0, Math.floor(((area.min.y + 1) / 2) * size.y) - edge)
    const right = Math.min(size.x, Math.ceil(((area.max.x + 1) / 2) * size.x) + edge)
    const top = Math.min(size.y, Math.ceil(((area.max.y + 1) / 2) * size.y) + edge)
    if (right <= x || top <= y) return

    if (mask.width !== size.x || mask.height !== size.y) mask.setSize(size.x, size.y)
    mask.scissorTest = true
    // A little more than is looked up, as older marks stay outside of it.
    mask.scissor.set(x - edge, y - edge, right - x + 2 * edge, top - y + 2 * edge)
    renderer.setRenderTarget(mask)
    renderer.render(this.scene, camera)
    renderer.setRenderTarget(null)

    ;(this.quad.material as ShaderMaterial).uniforms.pixel.value.set(width / size.x, width / size.y)
    const { autoClear } = renderer
    const ratio = renderer.getPixelRatio()
    // The quad would otherwise wipe the picture it is drawn over.
    renderer.autoClear = false
    renderer.setScissorTest(true)
    // The renderer multiplies these by its pixel ratio, while the mask's scissor is in plain
    // pixels: 244 is passed as 122 at a ratio of 2.
    renderer.setScissor(x / ratio, y / ratio, (right - x) / ratio, (top - y) / ratio)
    this.quad.render(renderer)
    renderer.setScissorTest(false)
    renderer.autoClear = autoClear
  }

  /**
   * The copies borrow their geometries from the selected meshes, so those are left alone.
   */
  dispose() {
    this.mask.dispose()
    this.white.dispose()
    ;(this.quad.material as ShaderMaterial).dispose()
    this.quad.dispose()
  }
}

/**
 * Layer 2 gives [undefined, undefined, material]: the renderer skips geometry groups without a
 * material.
 */
const onlyLayer = (material: MeshBasicMaterial, layer: number) =>
  Array.from({ length: layer + 1 }, (_, i) => (i === layer ? material : undefined)) as MeshBasicMaterial[]

export const cornersOf = ({ min, max }: Box3): Vector3[] =>
  [min.x, max.x].flatMap(x => [min.y, max.y].flatMap(y => [min.z, max.z].map(z => new Vector3(x, y, z))))
