/*
 * Draws the room into a texture for the nearest mirrors in front of the camera, and puts that
 * texture on them. When the view rests inside a baked home, the scene is rendered from a camera
 * reflected in the mirror's plane, and a matrix is stored that leads from the mirror's corners to
 * places in that picture. The pictures are kept by mesh and reused at the next rest. Mirrors that
 * the camera is no longer in front of, or that the house no longer lists, get their lit material
 * back and their picture is freed.
 */
import {
  HalfFloatType,
  Matrix4,
  Mesh,
  Plane,
  ShaderMaterial,
  Vector3,
  Vector4,
  WebGLRenderTarget,
  type PerspectiveCamera,
} from 'three'

import type { Surfacing } from './Surfaces'
import type { Part, Parts } from './parts'

/** Each picture costs as much as a frame: no more mirrors than this show the room, the nearest ones. */
const most = 2
/**
 * Width and height of each picture in pixels, whatever the shape of the mirror.
 */
const side = 768

interface Reflection {
  target: WebGLRenderTarget
  material: ShaderMaterial
}

/** Mirrors show the room as it was when the view came to rest; while it moves, that picture stays on them. */
export class Mirrors implements Part {
  private readonly known = new Map<Mesh, Reflection>()

  constructor(private readonly parts: Pick<Parts, 'stage' | 'house' | 'eye'>) {}

  rest(isAtRest: boolean) {
    const { house, eye } = this.parts
    if (!isAtRest || !eye.isInside || !house.lights.has(true)) return
    // The distance has a sign: it is negative behind the mirror, so those seen from the back drop
    // out too.
    const mirrors = house.furniture.mirrors().filter(mesh => frontOf(mesh).distanceToPoint(eye.camera.position) > 0.05)
    const away = (mesh: Mesh) => middleOf(mesh).distanceTo(eye.camera.position)
    for (const mesh of mirrors.sort((a, b) => away(a) - away(b)).slice(0, most)) this.reflect(mesh, eye.camera)
    for (const [mesh, reflection] of this.known) {
      // The list still holds all mirrors in front, not just the nearest, so one that is overtaken
      // by nearer ones keeps its older picture.
      if (mirrors.includes(mesh)) continue
      mesh.material = (mesh.userData.surfacing as Surfacing).lit
      forget(reflection)
      this.known.delete(mesh)
    }
  }

  dispose() {
    for (const reflection of this.known.values()) forget(reflection)
  }

  private reflect(mesh: Mesh, camera: PerspectiveCamera) {
    const { renderer, scene } = this.parts.stage
    const reflection = this.known.get(mesh) ?? reflectionOf()
    this.known.set(mesh, reflection)
    const eye = behind(frontOf(mesh), camera)
    // From its second picture on, the mirror wears the texture that is being drawn to, and a
    // texture can't be read and written in one pass.
    mesh.visible = false
    renderer.setRenderTarget(reflection.target)
    renderer.clear()
    renderer.render(scene, eye)
    renderer.setRenderTarget(null)
    mesh.visible = true
    // Takes clip space, -1 to 1, to texture space, 0 to 1: -1 becomes -0.5 + 0.5 = 0, and 1
    // becomes 1.
    const toPicture = new Matrix4().set(0.5, 0, 0, 0.5, 0, 0.5, 0, 0.5, 0, 0, 0.5, 0.5, 0, 0, 0, 1)
    ;(reflection.material.uniforms.place.value as Matrix4)
      .copy(toPicture)
      .multiply(eye.userData.wide as Matrix4)
      .multiply(eye.matrixWorldInverse)
      .multiply(mesh.matrixWorld)
    mesh.material = reflection.material
  }
}

const forget = ({ target, material }: Reflection) => {
  target.dispose()
  material.dispose()
}

function reflectionOf(): Reflection {
  const target = new WebGLRenderTarget(side, side, { type: HalfFloatType })
  // The lookup divides by the fourth component, as a projection does. Tone mapping and colour
  // space come here because three.js leaves them out when it draws to a target.
  const material = new ShaderMaterial({
    uniforms: { picture: { value: target.texture }, place: { value: new Matrix4() } },
    vertexShader:
      'uniform mat4 place; varying vec4 at; void main() { at = place * vec4(position, 1.0); gl_Position = projectionMatrix * modelViewMatrix * vec4(position, 1.0); }',
    fragmentShader:
      'uniform sampler2D picture; varying vec4 at; void main() { gl_FragColor = vec4(texture2DProj(picture, at).rgb * 0.85, 1.0);\n#include <tonemapping_fragment>\n#include <colorspace_fragment>\n}',
  })
  return { target, material }
}

/** Mirrors look to the front of their thing. */
function frontOf(mesh: Mesh): Plane {
  const ahead = new Vector3(0, 0, 1).transformDirection(mesh.matrixWorld)
  return new Plane().setFromNormalAndCoplanarPoint(ahead, middleOf(mesh))
}

function middleOf(mesh: Mesh): Vector3 {
  mesh.geometry.computeBoundingBox()
  return (mesh.geometry.boundingBox?.getCenter(new Vector3()) ?? new Vector3()).applyMatrix4(mesh.matrixWorld)
}

/** The same camera on the other side of the mirror. What lies between it and the mirror is cut away. */
function behind(front: Plane, camera: PerspectiveCamera): PerspectiveCamera {
  // A point 2 ahead of the mirror moves by -4 along the normal and ends 2 behind it.
  const across = (point: Vector3) => point.clone().addScaledVector(front.normal, -2 * front.distanceToPoint(point))
  const eye = camera.clone()
  eye.position.copy(across(camera.position))
  // Must be set before `lookAt`, which takes the camera's roll from it.
  eye.up.copy(new Vector3(0, 1, 0).applyQuaternion(camera.quaternion).reflect(front.normal))
  eye.lookAt(across(camera.getWorldDirection(new Vector3()).add(camera.position)))
  eye.updateMatrixWorld()
  // Kept from before the cut, for the lookup in the picture. The cut changes depth alone, so both
  // agree on x and y.
  eye.userData.wide = eye.projectionMatrix.clone()

  const cut = front.clone().applyMatrix4(eye.matrixWorldInverse)
  const plane = new Vector4(cut.normal.x, cut.normal.y, cut.normal.z, cut.constant)
  const { elements } = eye.projectionMatrix
  // The corner of the view's far end that lies on the plane's side, in the eye's space.
  const corner = new Vector4(
    (Math.sign(plane.x) + elements[8]) / elements[0],
    (Math.sign(plane.y) + elements[9]) / elements[5],
    -1,
    (1 + elements[10]) / elements[14],
  )
  // With this scale the far corner keeps depth 1, while points on the mirror get depth -1 and so
  // become the near plane. The four elements below are the depth row of the matrix, which three.js
  // stores by columns.
  plane.multiplyScalar(2 / plane.dot(corner))
  elements[2] = plane.x
  elements[6] = plane.y
  elements[10] = plane.z + 1
  elements[14] = plane.w
  return eye
}
