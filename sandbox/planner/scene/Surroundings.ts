import {
  BackSide,
  BufferAttribute,
  CircleGeometry,
  Color,
  CylinderGeometry,
  DataTexture,
  Group,
  LinearFilter,
  LinearMipmapLinearFilter,
  Mesh,
  MeshBasicMaterial,
  MeshLambertMaterial,
  MirroredRepeatWrapping,
  ShaderMaterial,
  ShadowMaterial,
  SphereGeometry,
  SRGBColorSpace,
  type Box3,
  type Material,
} from 'three'

import type { Lightmap } from './Lightmap'
import { reachOf } from './Stage'
import { scatterShadows } from './Surfaces'
import type { Daylight } from './daylight'
import { asSeen } from './keptLight'
import { texture } from '../../furniture/textures/textures'

const skyShader = {
  vertexShader: `varying vec3 way;
    void main() { way = normalize(position); vec4 p = projectionMatrix * vec4(mat3(modelViewMatrix) * position, 1.0); gl_Position = p.xyww; }`,
  fragmentShader: `uniform vec3 zenith, horizon, ground, sun, sunAt; uniform float strength; varying vec3 way;
    void main() {
      vec3 d = normalize(way);
      vec3 color = mix(horizon, zenith, pow(clamp(d.y, 0.0, 1.0), 0.55));
      float near = max(dot(d, sunAt), 0.0);
      color += sun * strength * (0.22 * pow(near, 8.0) + 0.5 * pow(near, 90.0));
      color = mix(ground, color, smoothstep(-0.06, 0.015, d.y));
      gl_FragColor = vec4(color, 1.0);
      #include <tonemapping_fragment>
      #include <colorspace_fragment>
    }`,
}

const lawnColor = '#8d9d6e'
const disc = new CircleGeometry(1, 64).rotateX(-Math.PI / 2)

/** Sky, ground and, from indoors, a garden out of focus behind the windows. */
export class Surroundings {
  readonly group = new Group()
  private readonly sky = new Mesh(
    new SphereGeometry(1, 24, 16),
    new ShaderMaterial({
      ...skyShader,
      side: BackSide,
      depthWrite: false,
      uniforms: {
        zenith: { value: new Color() },
        horizon: { value: new Color() },
        ground: { value: new Color() },
        sun: { value: new Color() },
        sunAt: { value: null },
        strength: { value: 1 },
      },
    }),
  )
  private readonly lawn = new Mesh<CircleGeometry, Material>(disc)
  private readonly table = new Mesh(disc, new ShadowMaterial({ opacity: 0.28 }))
  private garden?: Mesh<CylinderGeometry, MeshBasicMaterial>
  /** As they look in plain light. */
  private readonly colors = { zenith: new Color(), horizon: new Color(), ground: new Color(), garden: new Color() }
  private readonly lawns = {
    plain: new MeshLambertMaterial({ color: lawnColor }),
    lit: new MeshBasicMaterial({ color: lawnColor }),
  }
  private isIndoors = false

  constructor() {
    this.sky.frustumCulled = false
    // Last, where nothing else was drawn.
    this.lawn.renderOrder = 1
    this.sky.renderOrder = 3
    this.table.material.onBeforeCompile = scatterShadows
    this.table.receiveShadow = this.lawn.receiveShadow = true
    this.group.add(this.sky, this.table, this.lawn)
  }

  show(daylight: Daylight, bounds: Box3, isIndoors: boolean, isDark: boolean) {
    const { uniforms } = this.sky.material
    // The plan is looked at on a table in front of a quiet wall; from indoors it is a house in a garden.
    const table = new Color(isDark ? '#42454f' : '#e9e6e0').multiplyScalar(daylight.isNight && !isDark ? 0.22 : 1)
    this.isIndoors = isIndoors
    this.colors.zenith.copy(daylight.zenith)
    this.colors.horizon.copy(daylight.horizon)
    this.colors.ground.copy(isIndoors ? new Color('#93a276') : table)
    uniforms.sun.value.copy(daylight.sun)
    uniforms.sunAt.value = daylight.sunAt
    uniforms.strength.value = daylight.isNight ? 0 : 1
    this.lawn.visible = isIndoors
    this.table.visible = !isIndoors
    const size = Math.hypot(bounds.max.x - bounds.min.x, bounds.max.z - bounds.min.z)
    const [x, z] = [(bounds.min.x + bounds.max.x) / 2, (bounds.min.z + bounds.max.z) / 2]
    this.lawn.position.set(x, -0.06, z)
    this.table.position.set(x, -0.04, z)
    this.lawn.scale.setScalar(60)
    this.table.scale.setScalar(reachOf(bounds) * 0.98)
    if (isIndoors) this.garden ??= this.plant()
    if (!this.garden) return
    this.garden.visible = isIndoors
    this.colors.garden.set(daylight.isNight ? '#1d2740' : '#ffffff').multiplyScalar(daylight.isNight ? 0.4 : 1.15)
    this.garden.position.set(x, 4.2, z)
    this.garden.scale.set(size / 2 + 9, 9.5, size / 2 + 9)
  }

  /**
   * The hard shadow of a moving house is as light as the soft one at rest is on the whole. In kept light the garden is as
   * bright as a photograph shows it, while the table stays the same.
   */
  dress(isMoving: boolean, light?: Lightmap) {
    const { colors, garden, lawn, lawns, sky } = this
    // Averaged frames are laid over each other before the film makes them paler.
    this.table.material.opacity = isMoving ? 0.15 : light ? 0.6 : 0.28
    for (const name of ['zenith', 'horizon', 'ground'] as const) {
      const color = (sky.material.uniforms[name].value as Color).copy(colors[name])
      if (!light) continue
      if (this.isIndoors) color.multiply(light.surroundings)
      else asSeen(color, light.exposure)
    }
    garden?.material.color.copy(light ? light.surroundings : colors.garden)
    lawn.material = light ? lawns.lit : lawns.plain
    if (light) lawns.lit.color.set(lawnColor).multiply(light.surroundings)
  }

  dispose() {
    for (const mesh of [this.sky, this.table, this.garden]) {
      mesh?.geometry.dispose()
      mesh?.material.dispose()
    }
    for (const material of Object.values(this.lawns)) material.dispose()
    this.garden?.material.map?.dispose()
  }

  private plant() {
    const { size, color } = texture('garden', 256)
    const map = new DataTexture(new Uint8Array(color.buffer), size, size)
    map.wrapS = MirroredRepeatWrapping
    map.repeat.set(6, -1)
    map.offset.set(0, 1)
    map.colorSpace = SRGBColorSpace
    map.generateMipmaps = true
    map.minFilter = LinearMipmapLinearFilter
    map.magFilter = LinearFilter
    map.needsUpdate = true
    const around = new CylinderGeometry(1, 1, 1, 48, 4, true)
    const height = around.getAttribute('position')
    // Its own sky fades into the one above, which has the light of the hour.
    around.setAttribute(
      'color',
      new BufferAttribute(
        Float32Array.from({ length: height.count * 4 }, (_, i) =>
          i % 4 < 3 || height.getY(i >> 2) < 0.1 ? 1 : 0.5 - height.getY(i >> 2),
        ),
        4,
      ),
    )
    const garden = new Mesh(
      around,
      new MeshBasicMaterial({ map, side: BackSide, vertexColors: true, transparent: true }),
    )
    // Before the panes that it is seen through.
    garden.renderOrder = -1
    this.group.add(garden)
    return garden
  }
}
