import {
  BasicShadowMap,
  Color,
  CustomToneMapping,
  DirectionalLight,
  FloatType,
  HalfFloatType,
  HemisphereLight,
  NeutralToneMapping,
  PerspectiveCamera,
  PMREMGenerator,
  PointLight,
  Scene,
  ShaderMaterial,
  SpotLight,
  SRGBColorSpace,
  Vector3,
  WebGLRenderer,
  WebGLRenderTarget,
  type Box3,
} from 'three'
import { RoomEnvironment } from 'three/addons/environments/RoomEnvironment.js'
import { FullScreenQuad } from 'three/addons/postprocessing/Pass.js'

import { scatter } from './Surfaces'
import { thingLayer } from './layers'
import { sunlight } from './lightmapShader'
import type { Daylight } from '../plan/built/daylight'

/** A place where daylight enters: the middle of the glass, the way in, half its width and height. Metres. */
export interface Window {
  at: Vector3
  inwards: Vector3
  along: Vector3
  halfHeight: number
}

/** A lit lamp. */
export interface Lamp {
  at: Vector3
  color: Color
  watt: number
}

export interface Setting {
  /** The box of everything that casts and catches shadows. */
  bounds: Box3
  /** Whether roofs are off, so that the sky shines into all rooms. */
  isOpen: boolean
  windows: Window[]
  lamps: Lamp[]
  /** Known before the lamps themselves, whose products have to arrive. */
  isLampOn: boolean
  daylight: Daylight
  /** The colour of the sunlight that is added to baked light. */
  sunlight: Color
}

/**
 * Draws the scene in two ways. A moving view is drawn once a frame, with hard shadows and jagged edges. A view at rest
 * is drawn many times, the sun, a patch of sky and the camera shifted a little each time: the average has soft shadows,
 * shaded corners and smooth edges.
 */
export class Stage {
  readonly scene = new Scene()
  readonly renderer: WebGLRenderer
  private setting?: Setting
  private readonly around = new HemisphereLight()
  private readonly sun = new DirectionalLight()
  private readonly patch = new DirectionalLight()
  private readonly pane = new SpotLight()
  /** Light of lamps while the view moves. A fixed number: another one would mean new shaders. */
  private readonly bulbs = Array.from({ length: 4 }, () => new PointLight(0xffffff, 0, 6))
  private readonly onlyShadows = new PerspectiveCamera(1, 1, 0.001, 0.002)
  private readonly tiny = likeCanvas(new WebGLRenderTarget(1, 1, { internalFormat: 'RGBA8', stencilBuffer: true }))
  private studio?: WebGLRenderTarget
  private fence?: WebGLSync
  /**
   * Surfaces take their light from the lightmap; the scene's own lights only throw the shadow of the house on the
   * table.
   */
  private isLit = false
  private readonly shadows = { areOld: true, drawnAt: 0 }

  constructor() {
    // The drawing buffer is preserved because the averaged picture fades in over the plain one.
    this.renderer = new WebGLRenderer({
      antialias: false,
      powerPreference: 'high-performance',
      preserveDrawingBuffer: true,
    })
    this.isSoftware = this.findSoftware()
    this.renderer.toneMapping = NeutralToneMapping
    this.renderer.shadowMap.enabled = true
    // One look-up per pixel; the average softens the edges.
    this.renderer.shadowMap.type = BasicShadowMap
    this.renderer.info.autoReset = false
    this.scene.environmentIntensity = 0.35
    // What is near hides the rest before it is drawn; changing materials more often costs less.
    this.renderer.setOpaqueSort((a, b) => a.renderOrder - b.renderOrder || a.z - b.z || a.id - b.id)
    for (const light of [this.sun, this.patch]) {
      light.castShadow = true
      light.shadow.normalBias = 0.02
      light.shadow.bias = -0.0006
      this.scene.add(light, light.target)
    }
    this.sun.shadow.mapSize.set(2048, 2048)
    this.patch.shadow.mapSize.set(1024, 1024)
    this.patch.shadow.radius = 5
    this.sun.shadow.radius = 1.5
    this.pane.castShadow = true
    this.pane.angle = 1.25
    this.pane.penumbra = 1
    this.pane.shadow.mapSize.set(1024, 1024)
    this.pane.shadow.normalBias = 0.06
    this.pane.shadow.radius = 2
    this.scene.add(this.pane, this.pane.target, this.around, ...this.bulbs)
    for (const light of [this.sun, this.patch, this.pane, this.around, ...this.bulbs]) light.layers.enable(thingLayer)
    this.onlyShadows.layers.set(thingLayer)
    this.onlyShadows.position.set(0, -1000, 0)
    // Surfaces that look up their light know the sun's shadow map from the first frame on.
    this.renderer.shadowMap.render([this.sun], this.scene, this.onlyShadows)
  }

  /**
   * Gives metal and glaze a studio to mirror. Only pictures at rest need it: a moving view would start a second later.
   */
  private mirrorStudio() {
    if (!this.studio) {
      const room = new RoomEnvironment()
      // The light of a moving view is fitted to a studio that is looked at from near its floor.
      room.position.y = 0
      const maker = new PMREMGenerator(this.renderer)
      this.studio = maker.fromScene(room, 0.04)
      maker.dispose()
      room.dispose()
    }
    this.scene.environment = this.studio.texture
  }

  /** Whether the processor draws, because there is no graphics chip or none that may be used. */
  readonly isSoftware: boolean

  private findSoftware(): boolean {
    const gl = this.renderer.getContext()
    const info = gl.getExtension('WEBGL_debug_renderer_info')
    return !!info && /swiftshader|llvmpipe|software/i.test(String(gl.getParameter(info.UNMASKED_RENDERER_WEBGL)))
  }

  /**
   * False while the last sample is still being drawn. More of them would only queue up behind it, and a finger that
   * comes down would wait for all.
   */
  get isReady(): boolean {
    const gl = this.renderer.getContext() as WebGL2RenderingContext
    if (!this.fence) return true
    // A device that had its graphics chip taken away for a while knows nothing of this any more.
    if (gl.getSyncParameter(this.fence, gl.SYNC_STATUS) === gl.UNSIGNALED) return false
    gl.deleteSync(this.fence)
    this.fence = undefined
    return true
  }

  set(setting: Setting) {
    this.setting = setting
    this.bulbs.forEach((bulb, i) => {
      const lamp = setting.lamps.at(i)
      bulb.intensity = lamp ? lamp.watt * bulbPower * bulbShare : 0
      if (!lamp) return
      bulb.position.copy(lamp.at)
      bulb.color.copy(lamp.color)
    })
    this.shadowsChanged()
  }

  /**
   * From now on surfaces look up their light, and the camera lets in so much of it. Without a number, lamps shine
   * again.
   */
  useLightmaps(exposure?: number) {
    this.isLit = exposure !== undefined
    this.renderer.toneMapping = this.isLit ? CustomToneMapping : NeutralToneMapping
    this.renderer.toneMappingExposure = exposure ?? 1
    this.around.visible = !this.isLit
  }

  /**
   * Draws one frame straight to the screen. In a hurry, shadows follow a little later: they cost as much as a frame.
   */
  draw(camera: PerspectiveCamera, isHurried = false) {
    const { setting } = this
    if (!setting) return
    this.lightPlainly(setting)
    this.castShadows(isHurried)
    if (this.isLit) this.shine(setting)
    this.renderer.info.reset()
    this.renderer.render(this.scene, camera)
  }

  private lightPlainly(setting: Setting) {
    const { daylight, isOpen } = setting
    // It would light plain surfaces, too.
    this.scene.environment = null
    this.patch.visible = this.pane.visible = false
    for (const bulb of this.bulbs) bulb.visible = !this.isLit && setting.isLampOn
    const { around, below, sun, even } = inMotion[isOpen ? 'open' : 'inside']
    this.lightAround(daylight, around)
    this.around.groundColor.multiplyScalar(below)
    const hasLamps = setting.lamps.length > 0
    // Walls and furniture throw the light of lamps back into the whole room, and with it their warmth.
    this.around.color.add((hasLamps && !isOpen ? warm : white).clone().multiplyScalar(even / this.around.intensity))
    if (hasLamps) this.around.groundColor.add(lampColor.clone().multiplyScalar(lampsBelow / this.around.intensity))
    this.sun.color.copy(daylight.sun)
    this.sun.intensity = daylight.sunPower * sun
  }

  /**
   * Makes the shaders of a moving view. They are ready only once they have drawn: a pixel in the corner will do. Where the
   * processor draws, that pixel lies beside the canvas: the page would wait until a changed canvas is complete.
   */
  rehearse(camera: PerspectiveCamera) {
    if (!this.setting) return
    this.lightPlainly(this.setting)
    this.renderer.setRenderTarget(this.isSoftware ? this.tiny : null)
    this.compile(camera)
    this.renderer.setScissor(0, 0, 1, 1)
    this.sun.shadow.map?.scissor.set(0, 0, 1, 1)
    this.clip(true)
    this.draw(camera)
    this.clip(false)
    this.renderer.setRenderTarget(null)
    this.shadowsChanged()
    this.begin()
  }

  /** Whoever asks about a shader waits for all that was drawn before: they are asked before the first one draws. */
  private compile(camera: PerspectiveCamera) {
    this.renderer.compile(this.scene, camera)
    for (const program of this.renderer.info.programs ?? []) program.getUniforms()
  }

  private clip(isClipped: boolean) {
    this.renderer.setScissorTest(isClipped)
    if (this.sun.shadow.map) this.sun.shadow.map.scissorTest = isClipped
  }

  private castShadows(isHurried = false) {
    const { setting, shadows, sun } = this
    if (!setting) return
    this.aim(sun, setting.daylight.sunAt, setting.bounds)
    sun.shadow.autoUpdate = false
    const now = performance.now()
    if (!shadows.areOld || (isHurried && now - shadows.drawnAt < shadowPause)) return
    sun.shadow.needsUpdate = true
    Object.assign(shadows, { areOld: false, drawnAt: now })
  }

  /** Sets the sun for surfaces that take the rest of their light from the lightmap. */
  private shine({ daylight, sunlight: color }: Setting, k = 0) {
    const { map, matrix, camera, normalBias } = this.sun.shadow
    const { sunColor, sunAt, sunShade, toSunShade, besideSurface, besideSun } = sunlight
    sunColor.value.copy(color)
    sunAt.value.copy(daylight.sunAt)
    sunShade.value = map?.depthTexture ?? null
    toSunShade.value = matrix
    besideSurface.value = normalBias
    const reach = k ? (penumbra * Math.sqrt(halton(k, 5))) / (camera.right - camera.left) : 0
    besideSun.value.set(Math.cos(k * 2.4) * reach, Math.sin(k * 2.4) * reach)
  }

  resize(width: number, height: number, ratio: number) {
    const { domElement: canvas } = this.renderer
    if (canvas.width === Math.floor(width * ratio) && canvas.height === Math.floor(height * ratio)) return
    this.renderer.setPixelRatio(ratio)
    this.renderer.setSize(width, height, false)
  }

  /** The sun's shadows are kept while only the camera moves. */
  shadowsChanged() {
    this.shadows.areOld = true
  }

  /** The device had taken its graphics chip away for a while: what was drawn there for later frames is gone. */
  drawAnew() {
    this.studio?.dispose()
    this.studio = undefined
    this.shadowsChanged()
  }

  /** Draws one of the frames that a still is averaged from. `k` counts from 1. */
  sample(camera: PerspectiveCamera, target: WebGLRenderTarget, k: number) {
    const setting = this.setting
    if (!setting) return
    const { daylight, isOpen, bounds, windows, lamps } = setting
    for (const bulb of this.bulbs) bulb.visible = false
    if (this.isLit) {
      this.patch.visible = this.pane.visible = false
      this.castShadows()
      this.shine(setting, k)
      return this.take(camera, target, k)
    }
    this.mirrorStudio()
    const spread = (base: number) => halton(k, base) - 0.5
    scatter.value.set((k * 0.7548776662) % 1, (k * 0.569840291) % 1)

    this.sun.color.copy(daylight.sun)
    this.sun.intensity = daylight.sunPower
    const sunAt = daylight.sunAt.clone()
    sunAt.x += spread(5) * 2 * daylight.sunWidth
    sunAt.y += spread(7) * 2 * daylight.sunWidth
    sunAt.z += spread(3) * 2 * daylight.sunWidth
    this.aim(this.sun, sunAt.normalize(), bounds)
    this.sun.shadow.autoUpdate = true

    this.patch.visible = true
    const turn = 2 * Math.PI * halton(k, 2)
    const v = halton(k, 3)
    if (isOpen) {
      this.pane.visible = lamps.length > 0
      if (lamps.length) this.lightLamp(lamps, k)
      // More often from high up, where the sky is brighter.
      const up = Math.sqrt(1 - v * 0.94)
      const out = Math.sqrt(1 - up * up)
      this.aim(this.patch, new Vector3(out * Math.cos(turn), up, out * Math.sin(turn)), bounds)
      this.patch.color.copy(daylight.sky)
      this.patch.intensity = daylight.skyPower * 0.95
      this.patch.shadow.autoUpdate = true
      this.lightAround(daylight, 0.42)
    } else {
      // Indoors light comes from all sides, mostly from above; walls don't hold it off, furniture does.
      const up = 1 - 0.98 * v
      const out = Math.sqrt(Math.max(0, 1 - up * up))
      this.aim(this.patch, new Vector3(out * Math.cos(turn), up, out * Math.sin(turn)), bounds)
      this.patch.color.copy(daylight.sky).lerp(daylight.ground, 0.5)
      this.patch.intensity = daylight.skyPower * 1.95
      this.patch.shadow.autoUpdate = false
      this.patch.shadow.needsUpdate = true
      this.lightAround(daylight, 0.42)
      // By day every other frame has the light of a window, by night that of a lamp, so that both need only one light.
      const hasLamps = lamps.length > 0 && (daylight.isNight || !windows.length || k % 2 === 0)
      this.pane.visible = hasLamps || windows.length > 0
      if (hasLamps) this.lightLamp(lamps, k, daylight.isNight || !windows.length ? 1 : 2)
      else if (windows.length)
        this.openWindow(windows[(k - 1) % windows.length], windows.length * (lamps.length ? 2 : 1), k, daylight)
      this.shadowsOfThings()
    }
    this.take(camera, target, k)
  }

  /** Takes a frame, each time shifted a little, so that the average has smooth edges. */
  private take(camera: PerspectiveCamera, target: WebGLRenderTarget, k: number) {
    const spread = (base: number) => halton(k, base) - 0.5
    const { width, height } = target
    camera.setViewOffset(width, height, spread(11), spread(13), width, height)
    this.renderer.setRenderTarget(target)
    if (k === 1) this.compile(camera)
    this.renderer.render(this.scene, camera)
    this.renderer.setRenderTarget(null)
    camera.clearViewOffset()
    this.begin()
  }

  /** Has the graphics chip begin with what was drawn, instead of when the result is needed. */
  begin() {
    const gl = this.renderer.getContext() as WebGL2RenderingContext
    if (this.fence) gl.deleteSync(this.fence)
    this.fence = gl.fenceSync(gl.SYNC_GPU_COMMANDS_COMPLETE, 0) ?? undefined
    gl.flush()
  }

  dispose() {
    this.tiny.dispose()
    this.studio?.dispose()
    for (const light of [this.sun, this.patch, this.pane]) light.dispose()
    this.renderer.dispose()
  }

  private lightAround({ sky, ground, skyPower, isNight }: Daylight, share: number) {
    this.around.color.copy(sky)
    // Ceilings get all their light from below: in a bright room that is nearly white.
    this.around.groundColor
      .copy(ground)
      .lerp(sky, this.setting?.isOpen ? 0 : 0.6)
      .multiplyScalar(this.setting?.isOpen ? 1 : 1.35)
    this.around.intensity = skyPower * share
    // By night and without a lamp a ceiling would be black, the only thing in the room that is.
    if (isNight && !this.setting?.isOpen && !this.setting?.lamps.length)
      this.around.groundColor.addScalar(moonlight / this.around.intensity)
  }

  private aim(light: DirectionalLight, from: Vector3, bounds: Box3) {
    const middle = bounds.getCenter(new Vector3())
    const radius = reachOf(bounds)
    light.target.position.copy(middle)
    light.position.copy(middle).addScaledVector(from, radius + 1)
    const frame = light.shadow.camera
    if (frame.right !== radius) {
      Object.assign(frame, {
        left: -radius,
        right: radius,
        top: radius,
        bottom: -radius,
        near: 0.1,
        far: 2 * radius + 2,
      })
      frame.updateProjectionMatrix()
      // A surface must not lie in the shade of its own texel: in a large house these are large.
      light.shadow.normalBias = Math.max(0.02, (3.2 * radius) / light.shadow.mapSize.x)
    }
  }

  /** A patch of one window, a little outside so that what stands at the glass is not burnt. */
  private openWindow(
    { at, inwards, along, halfHeight }: Window,
    count: number,
    k: number,
    { sky, skyPower }: Daylight,
  ) {
    const turn = Math.floor((k - 1) / count) + 1
    this.pane.position
      .copy(at)
      .addScaledVector(along, (halton(turn, 2) - 0.5) * 1.8)
      .addScaledVector(inwards, -0.5)
    this.pane.position.y += (halton(turn, 3) - 0.5) * 1.8 * halfHeight
    this.pane.target.position.copy(this.pane.position).add(inwards)
    this.pane.color.copy(sky)
    const area = 4 * along.length() * halfHeight
    this.pane.intensity = skyPower * area * count * 1.05
  }

  /** Lights one half of a lamp's light at a time: upwards or downwards. */
  private lightLamp(lamps: readonly Lamp[], k: number, share = 1) {
    const turn = Math.floor((k - 1) / 2)
    const { at, color, watt } = lamps[turn % lamps.length]
    this.pane.position.copy(at)
    this.pane.position.x += (halton(k, 3) - 0.5) * 0.08
    this.pane.position.z += (halton(k, 5) - 0.5) * 0.08
    this.pane.target.position.copy(this.pane.position)
    this.pane.target.position.y += k % 2 ? -1 : 1
    this.pane.color.copy(color)
    this.pane.intensity = watt * bulbPower * lamps.length * 2 * share
  }

  /** Draws nothing but the shadow map of the light from all around, with furniture alone. */
  private shadowsOfThings() {
    const { sun, pane } = this
    sun.shadow.autoUpdate = pane.shadow.autoUpdate = false
    const sunWaits = sun.shadow.needsUpdate
    sun.shadow.needsUpdate = pane.shadow.needsUpdate = false
    this.renderer.setRenderTarget(this.tiny)
    this.renderer.render(this.scene, this.onlyShadows)
    sun.shadow.autoUpdate = pane.shadow.autoUpdate = true
    sun.shadow.needsUpdate = sunWaits
  }
}

/** Shaders for the canvas differ from those for other targets, unless the target counts as another screen. */
function likeCanvas(target: WebGLRenderTarget): WebGLRenderTarget {
  target.texture.colorSpace = SRGBColorSpace
  return Object.assign(target, { isXRRenderTarget: true })
}

/** How wide the edges of the sun's shadows are, to each side of their middle (m). */
const penumbra = 0.03
/** The least time between two drawings of the shadows (ms). */
const shadowPause = 400

/** The distance from the middle of a plan up to which shadows are drawn. */
const reachOf = (bounds: Box3) => bounds.getSize(new Vector3()).length() / 2 + 2

/**
 * The light of a moving view, as parts of that at rest: from all around, back from below, and the sun; `even` stands for
 * what surfaces at rest mirror of the studio. Fitted to pictures at rest of one home by day, in the evening, at night and
 * under a white sky: the brightness must not change when a finger comes down.
 */
const inMotion = {
  open: { around: 0.93, below: 0.43, sun: 1.04, even: 0.68 },
  inside: { around: 0.98, below: 0.62, sun: 1.14, even: 1.58 },
}
/** Floors and furniture throw the light of lamps up to the ceiling. */
const lampColor = new Color(1, 0.84, 0.52)
/** What comes from all sides alike, by day alone and while lamps are on. */
const white = new Color(1, 1, 1)
const warm = new Color(0.9, 0.8, 0.6)
const lampsBelow = 0.45
/** The share of a lamp's light that falls from it directly. */
const bulbShare = 0.25

/** The light on a ceiling that gets no other. */
const moonlight = 0.35

/** From watts to the renderer's unit. */
const bulbPower = 0.5

/** Evenly spread numbers from 0 to 1, whenever one stops. */
function halton(index: number, base: number): number {
  let result = 0
  let part = 1
  for (let i = index; i > 0; i = Math.floor(i / base)) {
    part /= base
    result += part * (i % base)
  }
  return result
}

const vertexShader = 'varying vec2 at; void main() { at = uv; gl_Position = vec4(position.xy, 0.0, 1.0); }'

/** The average of all samples so far, in linear light. */
export class Average {
  count = 0
  /** Whether its last sample is on the screen. */
  isShown = false
  private sum: WebGLRenderTarget
  private next: WebGLRenderTarget
  private readonly one: WebGLRenderTarget
  private readonly mix = new FullScreenQuad(
    new ShaderMaterial({
      toneMapped: false,
      depthTest: false,
      depthWrite: false,
      uniforms: { sum: { value: null }, one: { value: null }, share: { value: 1 } },
      vertexShader,
      // A single glint must not stay visible in the average.
      fragmentShader:
        'uniform sampler2D sum, one; uniform float share; varying vec2 at; void main() { gl_FragColor = mix(texture2D(sum, at), min(texture2D(one, at), vec4(8.0)), share); }',
    }),
  )
  private readonly show = new FullScreenQuad(
    new ShaderMaterial({
      depthTest: false,
      depthWrite: false,
      transparent: true,
      uniforms: { sum: { value: null }, opacity: { value: 1 } },
      vertexShader,
      fragmentShader:
        'uniform sampler2D sum; uniform float opacity; varying vec2 at; void main() { gl_FragColor = vec4(texture2D(sum, at).rgb, opacity);\n#include <tonemapping_fragment>\n#include <colorspace_fragment>\n}',
    }),
  )

  constructor(
    private readonly stage: Stage,
    readonly width: number,
    readonly height: number,
  ) {
    const options = { type: FloatType, depthBuffer: false }
    this.sum = new WebGLRenderTarget(width, height, options)
    this.next = new WebGLRenderTarget(width, height, options)
    this.one = new WebGLRenderTarget(width, height, { type: HalfFloatType })
  }

  add(camera: PerspectiveCamera) {
    this.count += 1
    this.isShown = false
    this.stage.sample(camera, this.one, this.count)
    const { uniforms } = this.mix.material as ShaderMaterial
    uniforms.sum.value = this.sum.texture
    uniforms.one.value = this.one.texture
    uniforms.share.value = 1 / this.count
    const { renderer } = this.stage
    renderer.setRenderTarget(this.next)
    this.mix.render(renderer)
    renderer.setRenderTarget(null)
    ;[this.sum, this.next] = [this.next, this.sum]
  }

  /** Draws the average onto the screen, over what is there. */
  draw(opacity = 1) {
    this.isShown = true
    const { renderer } = this.stage
    const { uniforms } = this.show.material as ShaderMaterial
    uniforms.sum.value = this.sum.texture
    uniforms.opacity.value = opacity
    const { autoClear } = renderer
    renderer.autoClear = false
    this.show.render(renderer)
    renderer.autoClear = autoClear
  }

  dispose() {
    for (const target of [this.sum, this.next, this.one]) target.dispose()
    for (const quad of [this.mix, this.show]) {
      ;(quad.material as ShaderMaterial).dispose()
      quad.dispose()
    }
  }
}
