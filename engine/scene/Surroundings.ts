import {
  BackSide,
  BufferAttribute,
  BufferGeometry,
  CircleGeometry,
  Color,
  DataTexture,
  Group,
  LinearFilter,
  Mesh,
  MeshBasicMaterial,
  ShaderMaterial,
  ShadowMaterial,
  SphereGeometry,
  SRGBColorSpace,
  type Box3,
} from 'three'

import type { Lightmap } from './Lightmap'
import { catchShadows } from './Surfaces'
import { asSeen } from './lightmapShader'
import { texture } from '../furniture/textures/textures'
import type { Daylight } from '../plan/built/daylight'
import { distance, horizon, surroundings } from '../rays/backdrop'
import { outsideAt } from '../rays/develop'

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

/** The distance up to which the ground around a house is shaded on all sides (m). */
const shaded = 2

/** The sky, a table that the plan lies on and, from indoors, a garden out of focus behind the windows. */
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
  private readonly table = new Mesh(
    new CircleGeometry(1, 64).rotateX(-Math.PI / 2),
    new ShadowMaterial({ opacity: 0.28 }),
  )
  private garden?: Mesh<BufferGeometry, MeshBasicMaterial>
  /** The colours of the surroundings in plain light. */
  private readonly colors = { zenith: new Color(), horizon: new Color(), ground: new Color(), garden: new Color() }
  private isIndoors = false

  constructor() {
    this.sky.frustumCulled = false
    // Drawn last, so that only pixels without anything else cost time.
    this.sky.renderOrder = 3
    this.table.material.onBeforeCompile = catchShadows
    this.table.receiveShadow = true
    this.group.add(this.sky, this.table)
  }

  show(daylight: Daylight, bounds: Box3, isIndoors: boolean, isDark: boolean) {
    const { uniforms } = this.sky.material
    // The plan is looked at on a table in front of a quiet wall; from indoors it is a house in a garden.
    const table = new Color(isDark ? '#42454f' : '#e9e6e0').multiplyScalar(daylight.isNight && !isDark ? 0.22 : 1)
    this.isIndoors = isIndoors
    this.colors.zenith.copy(daylight.zenith)
    this.colors.horizon.copy(daylight.horizon)
    this.colors.ground.copy(table)
    uniforms.sun.value.copy(daylight.sun)
    uniforms.sunAt.value = daylight.sunAt
    uniforms.strength.value = daylight.isNight ? 0 : 1
    this.table.visible = !isIndoors
    const size = Math.hypot(bounds.max.x - bounds.min.x, bounds.max.z - bounds.min.z)
    const [x, z] = [(bounds.min.x + bounds.max.x) / 2, (bounds.min.z + bounds.max.z) / 2]
    // The ground reaches as far as the shadow of the walls.
    const { sunAt } = daylight
    const [dx, dz] = [sunAt.x, sunAt.z].map(way => (way / sunAt.y) * bounds.max.y)
    this.table.position.set(x - dx / 2, -0.04, z - dz / 2)
    this.table.scale.setScalar(size / 2 + shaded + Math.hypot(dx, dz) / 2)
    if (isIndoors) this.garden ??= this.plant()
    if (!this.garden) return
    this.garden.visible = isIndoors
    this.colors.garden.copy(daylight.horizon).multiplyScalar(1.45)
    const radius = size / 2 + distance
    this.garden.scale.setScalar(radius)
    this.garden.position.set(x, horizon * (1 - radius), z)
  }

  /**
   * The hard shadow of a moving house is as light as the soft one at rest is on the whole. In baked light the garden is as
   * bright as a photograph shows it, while the table stays the same. Neither depends on the exposure.
   */
  dress(isMoving: boolean, light?: Lightmap, exposure = 1) {
    const { colors, garden, sky } = this
    const outside = light?.surroundings.clone().multiplyScalar(outsideAt(exposure))
    // Averaged frames are laid over each other before tone mapping makes them paler: the shadow must be darker there.
    this.table.material.opacity = isMoving ? 0.15 : outside ? 0.6 : 0.28
    for (const name of ['zenith', 'horizon', 'ground'] as const) {
      const color = (sky.material.uniforms[name].value as Color).copy(colors[name])
      if (!outside) continue
      if (this.isIndoors) color.multiply(outside)
      else asSeen(color, exposure)
    }
    garden?.material.color.copy(outside ?? colors.garden)
  }

  dispose() {
    for (const mesh of [this.sky, this.table, this.garden]) {
      mesh?.geometry.dispose()
      mesh?.material.dispose()
    }
    this.garden?.material.map?.dispose()
  }

  private plant() {
    const { size, color } = texture('garden', 256)
    const map = new DataTexture(new Uint8Array(color.buffer), size, size)
    // The first row of a texture is its top, and v runs up.
    map.repeat.set(1, -1)
    map.offset.set(0, 1)
    map.colorSpace = SRGBColorSpace
    // Out of focus anyway: a finer filter would cost a moving view a fifth of its frames.
    map.minFilter = map.magFilter = LinearFilter
    map.needsUpdate = true
    const { positions, uvs, indices } = surroundings('garden', [0, 0], 1)
    const around = new BufferGeometry()
    around.setAttribute('position', new BufferAttribute(positions, 3))
    around.setAttribute('uv', new BufferAttribute(uvs, 2))
    around.setIndex(new BufferAttribute(indices, 1))
    const garden = new Mesh(around, new MeshBasicMaterial({ map, side: BackSide }))
    garden.renderOrder = 1
    this.group.add(garden)
    return garden
  }
}
