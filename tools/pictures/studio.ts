/*
 * Turns a piece of furniture into a square PNG, returned as a data URL to whoever calls
 * studio.shoot in the page. shoot builds the model, has fit place the camera, and renders it
 * several times with moved lights. The average pass keeps a running mean of these frames in two
 * targets that swap roles, and the develop pass turns the mean into display colours on the ground.
 * Renderer, workshop, passes and targets are shared by all pictures, so shoot has to leave the
 * renderer as it found it.
 */
import {
  Box3,
  Color,
  DirectionalLight,
  FloatType,
  Group,
  HalfFloatType,
  Mesh,
  MeshBasicMaterial,
  MeshStandardMaterial,
  NeutralToneMapping,
  NoToneMapping,
  PerspectiveCamera,
  PlaneGeometry,
  PMREMGenerator,
  Scene,
  ShaderMaterial,
  ShadowMaterial,
  Vector3,
  WebGLRenderer,
  WebGLRenderTarget,
} from 'three'
import { RoomEnvironment } from 'three/addons/environments/RoomEnvironment.js'
import { FullScreenQuad } from 'three/addons/postprocessing/Pass.js'

import { build, kinds } from '../../engine/furniture/kinds'
import { Workshop } from '../../engine/furniture/three'
import type { Detail, ShapeValues } from '../../engine/furniture/types'

/**
 * Runs in a browser page: photographs single things before a plain ground. Soft light and smooth edges come from
 * averaging frames whose light and camera are shifted a little.
 */
export interface Shot {
  kind: string
  values: ShapeValues
  size: number
  detail?: Detail
  frames?: number
  ground?: string
}

const renderer = new WebGLRenderer({ antialias: false })
renderer.shadowMap.enabled = true
renderer.toneMapping = NoToneMapping
const environment = new PMREMGenerator(renderer).fromScene(new RoomEnvironment(), 0.03).texture
const workshop = new Workshop(512)

/** Throws shadows, and isn't in the picture. */
const unseen = new MeshBasicMaterial({ colorWrite: false, depthWrite: false })

const vertexShader = 'varying vec2 at; void main() { at = uv; gl_Position = vec4(position.xy, 0., 1.); }'
/**
 * Brightness is capped at 6 before it is mixed in, so that a glaring reflection in a single frame
 * can't leave a bright speck in the mean.
 */
const average = new FullScreenQuad(
  new ShaderMaterial({
    uniforms: { before: { value: null }, now: { value: null }, share: { value: 1 } },
    vertexShader,
    fragmentShader:
      'uniform sampler2D before, now; uniform float share; varying vec2 at; void main() { gl_FragColor = mix(texture2D(before, at), min(texture2D(now, at), vec4(6.)), share); }',
  }),
)
/**
 * Alpha is how much of a pixel is covered. Colours were blended over transparent black, so they
 * are divided by it before tone mapping: 0.4 at half cover is really 0.8. The ground is mixed in
 * last, which keeps its colour out of the tone mapping, and .001 avoids a division by zero.
 */
const develop = new FullScreenQuad(
  new ShaderMaterial({
    uniforms: { picture: { value: null }, ground: { value: new Color() } },
    vertexShader,
    fragmentShader: `uniform sampler2D picture; uniform vec3 ground; varying vec2 at;
    void main() {
      vec4 p = texture2D(picture, at);
      gl_FragColor = vec4(p.rgb / max(p.a, .001), 1.);
      #include <tonemapping_fragment>
      #include <colorspace_fragment>
      vec3 c = gl_FragColor.rgb;
      c = mix(c, c * c * (3. - 2. * c), .16);
      float grey = dot(c, vec3(.21, .72, .07));
      gl_FragColor = vec4(mix(ground, mix(vec3(grey), c, 0.98), p.a), 1.);
    }`,
  }),
)

/** Evenly spread numbers between 0 and 1. */
const spread = (index: number, base: number) => {
  // Mirrors the digits of the index behind the point: 6 is 110 in base 2 and gives 0.011, or
  // 0.375. Different bases give shifts that don't move in step.
  let result = 0,
    share = 1
  for (let i = index; i > 0; i = Math.floor(i / base)) {
    share /= base
    result += share * (i % base)
  }
  return result
}

function shoot({ kind, values, size, detail = 'photo', frames = 10, ground = '#f4f1eb' }: Shot): string {
  const scene = new Scene()
  scene.environment = environment
  scene.environmentIntensity = 0.42
  const thing: Group = workshop.group(build({ kind, values }, detail))
  scene.add(thing)
  // shadows are soft: a simpler model throws them in a third of the time
  const stand = workshop.group(build({ kind, values }, 'planner'))
  thing.traverse(o => {
    o.castShadow = false
    // metal and mirrors live from what they reflect
    if (o instanceof Mesh && o.material instanceof MeshStandardMaterial && o.material.metalness > 0.5)
      Object.assign(o.material, { envMap: environment, envMapIntensity: o.material.roughness < 0.05 ? 2.4 : 1.1 })
  })
  stand.traverse(o => {
    if (o instanceof Mesh) o.material = unseen
  })
  scene.add(stand)
  const bounds = new Box3().setFromObject(thing),
    middle = bounds.getCenter(new Vector3()),
    extent = bounds.getSize(new Vector3())
  // Lights, floor, shadows and camera are all measured in this, so a vase and a wardrobe are
  // treated alike.
  const radius = extent.length() / 2
  const { place } = kinds[kind]

  const floor = new Mesh(
    new PlaneGeometry(radius * 16, radius * 16),
    new ShadowMaterial({ opacity: 0.3, color: 0x2a2018 }),
  )
  // The plane shows only the shadows on it. For things on a wall it stands just behind their back,
  // otherwise it lies just below them; the small gap keeps the surfaces from flickering into each
  // other.
  if (place === 'wall') floor.position.set(0, middle.y, bounds.min.z - 0.002)
  else {
    floor.rotation.x = -Math.PI / 2
    floor.position.y = bounds.min.y - 0.001
  }
  floor.receiveShadow = true
  if (place !== 'ceiling') scene.add(floor)

  // Flat means lower than a fifth of the shorter side, as a rug of 2 by 1.4 m and 0.02 m high. It
  // is seen from about 49° above instead of 17°.
  const flat = extent.y < Math.min(extent.x, extent.z) * 0.2
  const azimuth = place === 'wall' || place === 'opening' ? 0.35 : flat ? 0.3 : 0.58,
    elevation = flat ? 0.85 : place === 'ceiling' ? -0.08 : place === 'wall' || place === 'opening' ? 0.1 : 0.3
  const camera = new PerspectiveCamera(24, 1, radius * 0.05, radius * 40)
  const direction = new Vector3(
    Math.sin(azimuth) * Math.cos(elevation),
    Math.sin(elevation),
    Math.cos(azimuth) * Math.cos(elevation),
  )
  fit(camera, thing, middle, direction, radius)

  const key = light(2.3, '#fff3e2', radius),
    sky = light(1.5, '#f2f5ff', radius)
  scene.add(key, key.target, sky, sky.target)

  const { one, targets } = rooms(size)
  let [held, next] = targets
  renderer.setClearColor(0, 0)
  const keyFrom = place === 'ceiling' ? new Vector3(-0.6, 0.3, 1) : new Vector3(-0.75, 1.35, 0.95)
  // Starts at 1, because the share of a frame is 1 / i and spread gives 0 for index 0 in any base.
  for (let i = 1; i <= frames; i++) {
    const s = (base: number) => spread(i, base)
    key.position
      .copy(keyFrom)
      .add(new Vector3(s(2) - 0.5, s(3) - 0.5, s(5) - 0.5).multiplyScalar(0.55))
      .setLength(radius * 4)
      .add(middle)
    // The root spreads the points evenly over a disc, and the height then lifts them onto a dome.
    // The 0.98 keeps the light off the horizon.
    const r = Math.sqrt(s(3)) * 0.98,
      angle = 2 * Math.PI * s(2)
    sky.position
      .set(r * Math.cos(angle), Math.sqrt(1 - r * r), r * Math.sin(angle) * 0.9 + 0.25)
      .setLength(radius * 4)
      .add(middle)
    for (const l of [key, sky]) l.target.position.copy(middle)
    // Shifts the picture by up to half a pixel each way, which smooths the edges in the mean.
    camera.setViewOffset(size, size, s(7) - 0.5, s(11) - 0.5, size, size)
    renderer.setRenderTarget(one)
    renderer.clear()
    renderer.render(scene, camera)
    // With shares of 1, 1/2, 1/3 each frame counts the same: 2, 4 and 6 give 2, then 3, then 4.
    // The first share of 1 also wipes out what an earlier picture left in held.
    set(average, { before: held.texture, now: one.texture, share: 1 / i })
    renderer.setRenderTarget(next)
    average.render(renderer)
    ;[held, next] = [next, held]
  }
  renderer.setRenderTarget(null)
  renderer.setSize(size, size, false)
  renderer.toneMapping = NeutralToneMapping
  renderer.toneMappingExposure = 1.02
  // setStyle makes the colour linear, but develop mixes it in after the conversion for the
  // display, so it is converted back.
  set(develop, { picture: held.texture, ground: new Color().setStyle(ground).convertLinearToSRGB() })
  develop.render(renderer)
  renderer.toneMapping = NoToneMapping
  scene.traverse(o => {
    if (o instanceof Mesh) o.geometry.dispose()
  })
  for (const l of [key, sky]) l.dispose()
  // Has to follow the rendering without a wait: the browser may clear the canvas once it has been
  // shown.
  return renderer.domElement.toDataURL('image/png')
}

const set = (quad: FullScreenQuad, values: Record<string, unknown>) => {
  for (const [name, value] of Object.entries(values)) (quad.material as ShaderMaterial).uniforms[name].value = value
}

function light(strength: number, color: string, radius: number): DirectionalLight {
  const l = new DirectionalLight(color, strength)
  l.castShadow = true
  l.shadow.mapSize.set(768, 768)
  Object.assign(l.shadow.camera, {
    left: -radius * 1.3,
    right: radius * 1.3,
    top: radius * 1.3,
    bottom: -radius * 1.3,
    near: radius * 0.5,
    far: radius * 9,
  })
  l.shadow.normalBias = radius * 0.02
  l.shadow.bias = -0.0008
  return l
}

/** Moves the camera back along `direction` until every corner of the thing is in the picture, and centres it. */
function fit(camera: PerspectiveCamera, thing: Group, middle: Vector3, direction: Vector3, radius: number) {
  const target = middle.clone(),
    point = new Vector3()
  let distance = radius / Math.tan((camera.fov * Math.PI) / 360)
  // Moving the camera changes the perspective and so the outline, therefore it is measured and
  // corrected several times.
  for (let round = 0; round < 6; round++) {
    camera.position.copy(target).addScaledVector(direction, distance)
    camera.lookAt(target)
    camera.updateMatrixWorld()
    camera.updateProjectionMatrix()
    let [left, right, bottom, top] = [9, -9, 9, -9]
    thing.traverse(o => {
      if (!(o instanceof Mesh)) return
      const p = o.geometry.attributes.position,
        step = Math.max(1, Math.floor(p.count / 900))
      for (let i = 0; i < p.count; i += step) {
        point.fromBufferAttribute(p, i).project(camera)
        left = Math.min(left, point.x)
        right = Math.max(right, point.x)
        bottom = Math.min(bottom, point.y)
        top = Math.max(top, point.y)
      }
    })
    const view = distance * Math.tan((camera.fov * Math.PI) / 360)
    target.addScaledVector(new Vector3(1, 0, 0).applyQuaternion(camera.quaternion), ((left + right) / 2) * view)
    target.addScaledVector(new Vector3(0, 1, 0).applyQuaternion(camera.quaternion), ((bottom + top) / 2) * view)
    // Aims at filling 80% of the picture. The whole width is 2, so an extent of 1.2 gives 0.6 /
    // 0.8 and brings the camera a quarter closer.
    distance *= Math.max(right - left, top - bottom) / 2 / 0.8
  }
}

/**
 * The targets for the last size, kept because pictures of one size usually follow each other. The
 * means need full floats but no depth.
 */
let made: { size: number; one: WebGLRenderTarget; targets: [WebGLRenderTarget, WebGLRenderTarget] } | undefined
function rooms(size: number) {
  if (made?.size !== size) {
    const target = (type: typeof FloatType | typeof HalfFloatType, depthBuffer: boolean) =>
      new WebGLRenderTarget(size, size, { type, depthBuffer })
    made = { size, one: target(HalfFloatType, true), targets: [target(FloatType, false), target(FloatType, false)] }
  }
  return made
}

/** Triangles of each kind and detail, to keep an eye on. */
const triangles = (kind: string, detail: Detail) =>
  build({ kind, values: {} }, detail).parts.reduce((sum, part) => sum + part.indices.length / 3, 0)

Object.assign(window, { studio: { shoot, triangles, kinds: Object.keys(kinds) } })
